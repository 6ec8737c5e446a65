import { cosPi, digamma, factorial, gamma, lnGamma, sinPi } from '../../../core/numerico/gamma';
import { registra } from '../../../torv';
import { airy, kEscalada, maclaurinAiry } from './airy';
import { besselJ, besselJY, besselY } from './bessel';
import { cerosAiry, cerosBessel } from './ceros';
import { schrodinger } from './schrodinger';
import { hankel, serieJ } from './series';

export type { Airy } from './airy';
export type { Bessel } from './bessel';
export type { Disparo, Onda } from './disparo';
export type { Pozo } from './pozo';
export type { Nivel, Solucionador } from './schrodinger';

/** The gamma family, Bessel and Airy functions with their zeros, and bound states of a quantum well. */
export const FuncionesEspeciales = {
  gamma,
  lnGamma,
  digamma,
  factorial,
  besselJY,
  besselJ,
  besselY,
  cerosBessel,
  airy,
  cerosAiry,
  schrodinger,
  _serieJ: serieJ,
  _hankel: hankel,
  _sinPi: sinPi,
  _cosPi: cosPi,
  _maclaurinAiry: maclaurinAiry,
  _kEscalada: kEscalada,
};

declare module '../../../torv' {
  interface Modulos {
    FuncionesEspeciales: typeof FuncionesEspeciales;
  }
}
registra('FuncionesEspeciales', FuncionesEspeciales);
