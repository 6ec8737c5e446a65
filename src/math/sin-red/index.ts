import { registra } from '../../torv';
import { ESTRICTA } from './direccion';
import { enReposo } from './programa';
import * as m from './sin-red';

/** Preparing the program for a class without network: what to store, storing it checked, and proving it. */
export const SinRed = { ...m, ESTRICTA, enReposo };

declare module '../../torv' {
  interface Modulos {
    SinRed: typeof SinRed;
  }
}
registra('SinRed', SinRed);
