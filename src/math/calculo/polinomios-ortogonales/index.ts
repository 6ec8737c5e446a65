/*
 * Gathers the functions of the neighbouring modules into one object and registers it with torv
 * under its own name. The fraction helpers get names that begin with r; the one written here gives
 * null as soon as either coefficient of the linear factor is null, while a zero fraction still
 * counts as a value. Importing the module is enough to register the object.
 */
import { derivaRac, escalaRac, mulRac, type PoliRac, sumaRac } from '../../../core/numerico/polinomio';
import * as R from '../../../core/numerico/racional';
import { registra } from '../../../torv';
import { legendreAsociado } from './asociado';
import { familia, ortogonalidad, residuoEcuacion } from './cotejos';
import { evalua } from './evalua';
import { coefsRecurrencia, gamma, lnGamma } from './familias';
import { gauss, pule, raicesChebyshev, simetriza } from './gauss';
import { autovaloresTridiagonal, golubWelsch, jacobi } from './jacobi';
import { chebyshev, legendre, poli, polinomio, tabla } from './serie';
import { compruebaAlfa, compruebaN, normalizaTipo, TIPOS, TOPE_N } from './valida';

export type { LegendreAsociado } from './asociado';
export type { Ecuacion, Familia, Residuo } from './cotejos';
export type { Jacobi, Regla } from './jacobi';
export type { FilaTabla, Polinomio } from './serie';
export type { Tipo } from './valida';

/** p·(alfa·x + beta) */
const rPoliMulLineal = (p: PoliRac | null, alfa: R.RacN, beta: R.RacN) =>
  alfa && beta ? mulRac(p, [beta, alfa]) : null;

/** The classical orthogonal polynomials: exact coefficients, values, quadratures and checks. */
export const PolinomiosOrtogonales = {
  TIPOS,
  TOPE_N,
  MAX_SEGURO: Number.MAX_SAFE_INTEGER,
  racional: R.racional,
  rSuma: R.suma,
  rResta: R.resta,
  rMul: R.mul,
  rDiv: R.div,
  rNeg: R.neg,
  rNum: R.valor,
  rDesde: R.rDesde,
  rPoliMulLineal,
  rPoliSuma: sumaRac,
  rPoliEscala: escalaRac,
  rPoliDeriva: derivaRac,
  poli,
  normalizaTipo,
  compruebaN,
  compruebaAlfa,
  coefsRecurrencia,
  evalua,
  polinomio,
  chebyshev,
  legendre,
  tabla,
  legendreAsociado,
  familia,
  gamma,
  lnGamma,
  jacobi,
  autovaloresTridiagonal,
  golubWelsch,
  pule,
  simetriza,
  raicesChebyshev,
  gauss,
  ortogonalidad,
  residuoEcuacion,
};

/**
 * Declaration merging adds the object's type to the Modulos interface of torv. It exists for the
 * type checker alone and leaves nothing at run time.
 */
declare module '../../../torv' {
  interface Modulos {
    PolinomiosOrtogonales: typeof PolinomiosOrtogonales;
  }
}
// Runs once, when the module is first loaded. The string repeats the key declared in Modulos
// above, so rename both together.
registra('PolinomiosOrtogonales', PolinomiosOrtogonales);
