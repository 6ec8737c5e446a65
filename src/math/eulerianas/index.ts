/*
 * Gathers the gamma and beta functions, their exact forms, the recogniser and the numeric check in
 * one object, and registers it as soon as the module is imported. Nothing is calculated here.
 */
import { numEs } from '../../core/comun/texto';
import { digamma, factorial, gamma, lnGamma } from '../../core/numerico/gamma';
import { erf, erfc } from '../../core/numerico/incompletas';
import { registra } from '../../torv';
import { aplana } from './aplana';
import { evalua } from './evalua';
import { aFraccion, betaExacta, confirma, fraccionCasi, frPow, gammaExacta } from './exactos';
import { beta, betaI, gammaP, gammaQ } from './funciones';
import { limite } from './limite';
import { reconoce } from './reconoce';
import { verifica } from './verifica';

/** Euler's integrals: the gamma and beta functions, a recogniser with worked steps, and a numeric check. */
export const Eulerianas = {
  numEs,
  factorial,
  gamma,
  lnGamma,
  digamma,
  beta,
  gammaP,
  gammaQ,
  betaI,
  erf,
  erfc,
  gammaExacta,
  betaExacta,
  frPow,
  aFraccion,
  fraccionCasi,
  confirma,
  evalua,
  aplana,
  limite,
  reconoce,
  verifica,
};

/**
 * Adds the entry to the registry's type; the key has to match the name passed to `registra`.
 */
declare module '../../torv' {
  interface Modulos {
    Eulerianas: typeof Eulerianas;
  }
}
registra('Eulerianas', Eulerianas);
