import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import '../base/plano';
import estilo from './estilo.css?inline';
import { LabRegion } from './region';

export { leeMatrices, leeVectores, type MatrizCampo, type VectorCampo } from './lee/lista';
export { LabRegion } from './region';
export type * from './tipos';

declare module '../../torv' {
  interface Modulos {
    LabRegion: typeof LabRegion;
  }
}
ponEstilo(estilo, 'laboratorios');
registra('LabRegion', LabRegion);
