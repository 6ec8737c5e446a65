import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { registra } from '../../torv';
import { ajuste } from './ajuste';
import { escritura } from './escritura';
import { derivada } from './formula';
import { leeVariables } from './medidas';
import { meta } from './meta';
import { propaga } from './propaga';
import { compacta, redondea } from './redondea';
import { serie } from './serie';
import { tStudent } from './student';
import { ab } from './tipo-ab';

const PESTANAS = { propaga, serie, ab, ajuste, escritura };

export class IncertidumbreLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    ajuste: 'recta mas menos res',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this);
  }
}
LabRegion.registra(IncertidumbreLab);

/** How uncertainties are worked out and written, for others. */
export const Incertidumbre = { redondea, compacta, tStudent, derivada, leeVariables };

declare module '../../torv' {
  interface Modulos {
    Incertidumbre: typeof Incertidumbre;
  }
}
registra('Incertidumbre', Incertidumbre);
