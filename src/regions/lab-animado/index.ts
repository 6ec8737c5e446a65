/*
 * Gathers the exports for laboratories that move; importing it also registers LabAnimado in the
 * shared module registry.
 */
import { registra } from '../../torv';
import { LabAnimado } from './animado';

export { LabAnimado } from './animado';
export { type DatosInstante, LabInstante } from './instante';
export type { TextosBarra } from './instante-barra';
export { Reloj } from './reloj';

declare module '../../torv' {
  interface Modulos {
    LabAnimado: typeof LabAnimado;
  }
}
registra('LabAnimado', LabAnimado);
