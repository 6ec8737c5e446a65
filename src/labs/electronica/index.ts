/*
 * Makes the op-amp circuits a lab region: `calcula` hands the region itself to `opamp`. Importing
 * the module is enough to register the class and to publish `esquema` and `si` through torv.
 */
import { type DatosLab, LabRegion, type ResultadoLab } from '../../regions/lab';
import { registra } from '../../torv';
import { si } from '../comun';
import { esquema } from './esquema';
import { meta } from './meta';
import { opamp } from './opamp';

export class ElectronicaLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;

  calcula(): ResultadoLab {
    return opamp(this);
  }
}
LabRegion.registra(ElectronicaLab);

const publicas = { esquema, si };

declare module '../../torv' {
  interface Modulos {
    ElectronicaLab: typeof publicas;
  }
}
registra('ElectronicaLab', publicas);
