/*
 * Gathers the special functions, the reading of integrands and limits, the recogniser, its TeX
 * helpers and the numeric check into one object, and registers it under a name. Importing this
 * module is what performs the registration. The object mostly passes functions through unchanged,
 * some under another key, such as polSuma for suma.
 */
import { numEs } from '../../../core/comun/texto';
import { toText } from '../../../core/lenguaje/imprime';
import { gaussLegendre } from '../../../core/numerico/cuadratura';
import { digamma, factorial, gamma, lnGamma } from '../../../core/numerico/gamma';
import { erf, erfc } from '../../../core/numerico/incompletas';
import { grado, mul, suma } from '../../../core/numerico/polinomio';
import { registra } from '../../../torv';
import { aplana, nombresSueltos } from './aplana';
import { type Entorno, evalua, llamada } from './evalua';
import { aFraccion, betaExacta, confirma, fraccionCasi, frPow, gammaExacta } from './exactos';
import { beta, betaI, gammaP, gammaQ } from './funciones';
import { limite } from './limite';
import { constante, polinomio, usaVariable } from './polinomio';
import { reconoce } from './reconoce';
import { frac, GAM, integralTex, L, Ldec, Llim, Lp, mas, mismo, otraLetra, pot, producto, senCos } from './tex';
import { motivo } from './tipos';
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

  // Reading the integrand
  evalua,
  llamada,
  usaVariable,
  constante,
  polinomio,
  polSuma: suma,
  polMul: mul,
  grado,
  aplana,
  nombresSueltos,
  textoDe: toText,
  // Takes an object with consts, where the inner function wants the constants themselves. No
  // variable is needed, because a limit must evaluate without one.
  limite: (escrito: unknown, { consts }: Pick<Entorno, 'consts'>) => limite(escrito, consts),

  // The recogniser, and the pieces that its steps are written with
  reconoce,
  motivo,
  integralTex,
  L,
  Ldec,
  Lp,
  Llim,
  pot,
  frac,
  producto,
  GAM,
  senCos,
  mas,
  mismo,
  otraLetra,

  verifica,
  nodosGL: gaussLegendre,
};

/**
 * Adds the key to the registry's types. It must match the string given to registra below, and
 * typeof keeps the type in step with the object.
 */
declare module '../../../torv' {
  interface Modulos {
    Eulerianas: typeof Eulerianas;
  }
}
registra('Eulerianas', Eulerianas);
