/*
 * Gathers the arithmetic tabs into one lab: the region asks calcula for a result, and the function
 * filed under the active tab's id computes it. Importing the module also registers the lab.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from '../comun';
import { binomio } from './binomio';
import { cientifica } from './cientifica';
import { divisores } from './divisores';
import { ecuaciones } from './ecuaciones';
import { factorizar } from './factorizar';
import { fracciones } from './fracciones';
import { mcdmcm } from './mcdmcm';
import { meta } from './meta';
import { porcentajes } from './porcentajes';
import { primos } from './primos';
import { progresiones } from './progresiones';

const PESTANAS = {
  divisores,
  primos,
  mcdmcm,
  fracciones,
  porcentajes,
  ecuaciones,
  binomio,
  progresiones,
  cientifica,
  factorizar,
};

export class AritmeticaLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    primos: 'c',
    ecuaciones: 'izq der p s ts v',
    progresiones: 'l p',
    factorizar: 'p r tr',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    // The tab id is the key, so a tab declared in meta needs an entry of the same name in
    // PESTANAS. Functions that don't draw simply ignore the colours.
    return PESTANAS[id](this, colores());
  }
}
LabRegion.registra(AritmeticaLab);
