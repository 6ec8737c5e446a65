import { registra } from '../../../torv';
import { curva, lagrange } from './lagrange';
import { newton } from './newton';
import { nodosChebyshev, nodosEquiespaciados } from './nodos';
import { valida } from './valida';

export type { Base, Lagrange } from './lagrange';
export type { Newton } from './newton';

/** The polynomial through given points, in both classical forms, and the nodes that show Runge's phenomenon. */
export const Interpolacion = { valida, lagrange, newton, curva, nodosChebyshev, nodosEquiespaciados };

declare module '../../../torv' {
  interface Modulos {
    Interpolacion: typeof Interpolacion;
  }
}
registra('Interpolacion', Interpolacion);
