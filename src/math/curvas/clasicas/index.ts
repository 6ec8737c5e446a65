import { registra } from '../../../torv';
import { parametros } from './parametros';

export type * from './tipos';

/** The classical curves, and what is measured on any of them. */
export const Curvas = { parametros };

declare module '../../../torv' {
  interface Modulos {
    Curvas: typeof Curvas;
  }
}
registra('Curvas', Curvas);
