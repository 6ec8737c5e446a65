/*
 * Builds the spreadsheet functions for probability distributions out of the laws in a shared
 * catalogue. Small factories take the key of a law and its number of parameters and return a
 * function for the density or cumulative value, the upper tail or the quantile. Those functions go
 * through one check of the parameters before the law is evaluated. The table at the end gives them
 * their spreadsheet names, with old and new names often sharing one function.
 */
import { biseca } from '../../../../core/numerico/ceros';
import { DISTRIB, valida } from '../../../estadistica/distribuciones/catalogo';
import { cuantil } from '../../../estadistica/distribuciones/cuantil';
import { acumulada } from '../../../estadistica/distribuciones/probabilidad';
import type { Ley } from '../../../estadistica/distribuciones/tipos';
import type { ErrorHC } from '../valores';
import { deNumeros, type Funcion, NUM } from './base';

const MALOS = NUM('los parámetros no valen para esta distribución');

/**
 * Runs `fn` only when `valida` answers null, which means the parameters fit the law. The key has
 * to exist in the catalogue.
 */
const conLey = (clave: string, pars: readonly number[], fn: (ley: Ley) => number): number | ErrorHC => {
  const ley = DISTRIB[clave]!;
  return valida(ley, pars) === null ? fn(ley) : MALOS;
};

/** The value, the parameters, and at the end whether the probability up to the value is meant. */
const distribucion = (clave: string, n: number, ajusta: (pars: number[]) => number[] = (p) => p): Funcion =>
  deNumeros(n + 2, n + 2, (x, ...resto) => {
    // Taking the last argument off leaves just the parameters in `resto`, so this has to come
    // before `ajusta`. Zero asks for the density, any other number for the cumulative value.
    const hasta = resto.pop() !== 0;
    const pars = ajusta(resto);
    return conLey(clave, pars, (ley) => (hasta ? acumulada(ley, pars, x!) : ley.d(x!, ...pars)));
  });

/**
 * Prefers the law's own tail. 1 minus a cumulative value near 1 loses its digits, and gives 0 once
 * the tail is below about 1e-16.
 */
const cola = (clave: string, n: number): Funcion =>
  deNumeros(n + 1, n + 1, (x, ...pars) =>
    conLey(clave, pars, (ley) => ley.S?.(x!, ...pars) ?? 1 - acumulada(ley, pars, x!)),
  );

const inversa = (clave: string, n: number): Funcion =>
  deNumeros(n + 1, n + 1, (p, ...pars) =>
    p! <= 0 || p! >= 1 ? NUM('la probabilidad va de 0 a 1') : conLey(clave, pars, (ley) => cuantil(ley, pars, p!)),
  );

/** The quantile from the upper end of a law of positive values. A small probability has its digits in the tail alone. */
const inversaCola = (clave: string, n: number): Funcion => {
  const porAbajo = inversa(clave, n);
  return deNumeros(n + 1, n + 1, (p, ...pars) => {
    // Zero, negatives and NaN also go this way, and `inversa` refuses 0 because it receives 1 − 0
    // = 1.
    if (!(p! > 0 && p! < 1e-3)) return porAbajo([1 - p!, ...pars]) as number | ErrorHC;
    return conLey(clave, pars, (ley) => {
      const sobra = (x: number): number => ley.S!(x, ...pars) - p!;
      let hasta = 1;
      // Doubles the upper end until the tail there is no larger than p, so that the root lies
      // between 0 and `hasta`. For chi2 with one degree of freedom and p = 1e-4 the root is near
      // 15.1 and the search stops at 16.
      while (sobra(hasta) > 0) hasta *= 2;
      return biseca(sobra, 0, hasta) ?? Number.NaN;
    });
  });
};

/** A law without parameters of its own. */
const estandar = (fn: Funcion): Funcion => deNumeros(1, 1, (x) => fn([x!, 0, 1]) as number | ErrorHC);

const normal = distribucion('normal', 2);
const normalInversa = inversa('normal', 2);
const binomial = distribucion('binomial', 2, ([n = 0, p = 0]) => [Math.trunc(n), p]);
const poisson = distribucion('poisson', 1);
const exponencial = distribucion('exponencial', 1);
/**
 * Cuts the decimals of the first argument when it is a number; anything else passes on as it came.
 */
const enteros =
  (fn: Funcion): Funcion =>
  ([k, ...resto]) =>
    fn([typeof k === 'number' ? Math.trunc(k) : k!, ...resto]);

/**
 * Twice the upper tail is a probability only from 0 upwards: for a negative x it would exceed 1.
 */
const dosColas = deNumeros(2, 2, (x, n) =>
  x! < 0 ? NUM('el número no puede ser negativo') : conLey('t', [n!], (ley) => 2 * ley.S!(x!, n!)),
);
/**
 * Half of p lies in the lower tail, whose quantile is negative or zero, hence the sign change.
 * Adding 0 turns −0 into 0, as for p = 1.
 */
const tDosColas = deNumeros(2, 2, (p, n) =>
  p! <= 0 || p! > 1 ? NUM('la probabilidad va de 0 a 1') : conLey('t', [n!], (ley) => -cuantil(ley, [n!], p! / 2) + 0),
);

/**
 * Half the width of the interval. With alfa 0.05, deviation 10 and 100 data, the normal version
 * gives about 1.96 × 10 / 10 = 1.96.
 */
const confianza = (cuantas: (alfa: number, n: number) => number): Funcion =>
  deNumeros(3, 3, (alfa, s, n) => {
    const N = Math.trunc(n!);
    if (alfa! <= 0 || alfa! >= 1 || s! <= 0 || N < 1)
      return NUM('hace falta 0 < alfa < 1, una desviación positiva y datos');
    return (cuantas(alfa!, N) * s!) / Math.sqrt(N);
  });
const z = confianza((alfa) => -cuantil(DISTRIB.normal!, [0, 1], alfa / 2));

/**
 * The factories expect the probability or value first, so BINOM.INV, which receives it last,
 * reorders its arguments. NORMSDIST adds the 1 that asks for the cumulative value, while
 * NORM.S.DIST takes that choice from the caller.
 */
export const distribuciones: Record<string, Funcion> = {
  'NORM.DIST': normal,
  NORMDIST: normal,
  'NORM.INV': normalInversa,
  NORMINV: normalInversa,
  NORMSDIST: estandar(([x, m, s]) => normal([x!, m!, s!, 1])),
  'NORM.S.DIST': deNumeros(2, 2, (x, hasta) => normal([x!, 0, 1, hasta!]) as number | ErrorHC),
  NORMSINV: estandar(normalInversa),
  'NORM.S.INV': estandar(normalInversa),
  'BINOM.DIST': enteros(binomial),
  BINOMDIST: enteros(binomial),
  'BINOM.INV': deNumeros(3, 3, (n, p, alfa) => inversa('binomial', 2)([alfa!, Math.trunc(n!), p!]) as number | ErrorHC),
  'POISSON.DIST': enteros(poisson),
  POISSON: enteros(poisson),
  'EXPON.DIST': exponencial,
  EXPONDIST: exponencial,
  'T.DIST': distribucion('t', 1),
  'T.DIST.RT': cola('t', 1),
  'T.DIST.2T': dosColas,
  'T.INV': inversa('t', 1),
  'T.INV.2T': tDosColas,
  'CHISQ.DIST': distribucion('chi2', 1),
  'CHISQ.DIST.RT': cola('chi2', 1),
  'CHISQ.INV': inversa('chi2', 1),
  'CHISQ.INV.RT': inversaCola('chi2', 1),
  'F.DIST': distribucion('F', 2),
  'F.DIST.RT': cola('F', 2),
  'F.INV': inversa('F', 2),
  'F.INV.RT': inversaCola('F', 2),
  CONFIDENCE: z,
  'CONFIDENCE.NORM': z,
  'CONFIDENCE.T': confianza((alfa, n) => -cuantil(DISTRIB.t!, [n - 1], alfa / 2)),
};
