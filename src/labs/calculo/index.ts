import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from '../comun';
import { fracciones } from './fracciones';
import { limite } from './limite';
import { meta } from './meta';
import { newton } from './newton';
import { sumatoria } from './sumatoria';

const PESTANAS = { limite, sumatoria, fracciones, newton };

export class CalculoLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }
}
LabRegion.registra(CalculoLab);
