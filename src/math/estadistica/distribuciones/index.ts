/*
 * Gathers the catalogue of laws, the functions that work on a law and the special functions into
 * one object, and registers it under the name Estadistica as soon as the module is loaded.
 */
import { factorial, gamma, lnGamma } from '../../../core/numerico/gamma';
import { erf, erfc, gammaP, gammaQ, lnErfc } from '../../../core/numerico/incompletas';
import { Fi, FiInversa } from '../../../core/numerico/normal';
import { registra } from '../../../torv';
import { DISTRIB, DISTRIB_ORDEN, densidad, soporte, TIPO_TEXTO, valida } from './catalogo';
import { acumuladas, clases, marcas } from './clases';
import { cuantil } from './cuantil';
import { armonico, betaIncompleta, binomialPmf, comb, lnBesselI } from './especiales';
import { acumulada, probEntre, probEntreConAviso } from './probabilidad';

export type { Clases } from './clases';
export type { Ley, Probabilidad, Soporte, TipoPar } from './tipos';

export const Estadistica = {
  DISTRIB,
  DISTRIB_ORDEN,
  TIPO_TEXTO,
  valida,
  soporte,
  densidad,
  probEntre,
  probEntreConAviso,
  acumulada,
  cuantil,
  clases,
  marcas,
  acumuladas,
  gamma,
  lgamma: lnGamma,
  fact: factorial,
  comb,
  binomialPmf,
  gammaIncompletaP: gammaP,
  gammaIncompletaQ: gammaQ,
  betaIncompleta,
  erf,
  erfc,
  lnErfc,
  normalEstandar: Fi,
  normalInversa: FiInversa,
  lnBesselI,
  armonico,
};

/**
 * The type is taken from the object itself, so a new member needs no second declaration here.
 */
declare module '../../../torv' {
  interface Modulos {
    Estadistica: typeof Estadistica;
  }
}
// Registration is a side effect of loading; an import of types alone is erased and would not
// trigger it.
registra('Estadistica', Estadistica);
