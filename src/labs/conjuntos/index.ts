/*
 * Joins the four tabs into one lab class, which hands each calculation to the function of the
 * chosen tab, and registers it when the module loads.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from '../comun';
import { argumento } from './argumento';
import { conjuntos } from './conjuntos';
import { logica } from './logica';
import { meta } from './meta';
import { relaciones } from './relaciones';

/**
 * The keys must match the tab ids in meta, which index this object.
 */
const PESTANAS = { conjuntos, logica, argumento, relaciones };

export class ConjuntosLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    conjuntos: 'e',
    relaciones: 'r',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }
}
LabRegion.registra(ConjuntosLab);
