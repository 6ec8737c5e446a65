/*
 * Gathers the pointer functions into one registered module and, on load, publishes the pointers as
 * style variables.
 */
import { registra } from '../../torv';
import { circuito, para, vectores } from './elige';
import { instala } from './instala';
import { css } from './valor';

export const Cursores = { css, para, circuito, vectores, instala };

declare module '../../torv' {
  interface Modulos {
    Cursores: typeof Cursores;
  }
}
registra('Cursores', Cursores);
instala(document);
