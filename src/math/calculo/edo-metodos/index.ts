/*
 * Gathers the functions of this folder, together with two quadrature routines from the numerical
 * core, in the one object EdoMetodos. Importing the module has a side effect: it registers that
 * object under its name with torv. The types that go with the results are re-exported beside it,
 * so callers need not reach into the separate modules.
 */
import { adaptativa, simpson } from '../../../core/numerico/cuadratura';
import { registra } from '../../../torv';
import { bernoulli } from './bernoulli';
import { cotejoRK } from './coteja';
import { cauchyEuler } from './euler';
import { exactitud, potencial } from './exactas';
import { factorIntegrante } from './factor';
import { baseFundamental, derivaTerminos, evalTerminos, funcionFamilia } from './familia';
import { agrupaRaices } from './grupos';
import { gradoHomogeneo, homogenea } from './homogenea';
import { lineal1 } from './lineal';
import { curvasNivel } from './nivel';
import { raicesPolinomio } from './raices';
import { rk4Denso, rk4Paso } from './rk4';
import { gauss, resuelveSistema } from './sistema';
import { ordenSuperior } from './superior';
import { reducidaHomogenea, sinUnos, sustituyeVars } from './textos';
import { curvaSolucion } from './trayectoria';

export type { Bernoulli, SinBernoulli } from './bernoulli';
export type { CauchyEuler } from './euler';
export type { Exactitud, Potencial } from './exactas';
export type { Factor } from './factor';
export type { Etiqueta, FuncionFamilia, MiembroBase, Termino } from './familia';
export type { RaizAgrupada } from './grupos';
export type { Grado, Homogenea } from './homogenea';
export type { Lineal } from './lineal';
export type { CurvaNivel, Punto } from './nivel';
export type { Superior } from './superior';
export type { Reducida } from './textos';
export type { Campo, Cotejo, Densa, Funcion, Funcion2, Opciones, Resumen, Ventana } from './tipos';
export type { Curva } from './trayectoria';

/** The classical methods for ordinary differential equations, each with an independent numerical check. */
export const EdoMetodos = {
  rk4Paso,
  rk4Denso,
  cotejoRK,
  simpson,
  integralAdaptativa: adaptativa,
  gauss,
  resuelveSistema,
  raicesPolinomio,
  agrupaRaices,
  lineal1,
  bernoulli,
  gradoHomogeneo,
  homogenea,
  reducidaHomogenea,
  sustituyeVars,
  sinUnos,
  exactitud,
  factorIntegrante,
  potencial,
  curvasNivel,
  curvaSolucion,
  evalTerminos,
  derivaTerminos,
  funcionFamilia,
  baseFundamental,
  ordenSuperior,
  cauchyEuler,
};

/**
 * Declaration merging adds the entry to the Modulos interface of torv. It exists for the type
 * checker alone and has no effect at run time, so the key here and the name passed to registra
 * must be kept equal by hand.
 */
declare module '../../../torv' {
  interface Modulos {
    EdoMetodos: typeof EdoMetodos;
  }
}
// Runs once, when the module is first loaded.
registra('EdoMetodos', EdoMetodos);
