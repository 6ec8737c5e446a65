import { registra } from '../../../torv';
import { agm } from './numerico';

export type * from './tipos';

/** Motions of bodies, each a function of time. */
export const Mecanica = { agm };

declare module '../../../torv' {
  interface Modulos {
    Mecanica: typeof Mecanica;
  }
}
registra('Mecanica', Mecanica);
