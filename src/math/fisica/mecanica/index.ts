import { agm } from '../../../core/numerico/elipticas';
import { registra } from '../../../torv';

export type * from './tipos';

/** Motions of bodies, each a function of time. */
export const Mecanica = { agm };

declare module '../../../torv' {
  interface Modulos {
    Mecanica: typeof Mecanica;
  }
}
registra('Mecanica', Mecanica);
