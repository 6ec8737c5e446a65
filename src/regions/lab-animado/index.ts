import { registra } from '../../torv';
import { LabAnimado } from './animado';

export { LabAnimado } from './animado';

declare module '../../torv' {
  interface Modulos {
    LabAnimado: typeof LabAnimado;
  }
}
registra('LabAnimado', LabAnimado);
