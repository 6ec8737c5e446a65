/*
 * Holds the table of regression models, each pairing a check of the data with a fit that returns a
 * record or an error. Straight lines, transformed lines and polynomials go through ajusteBase and
 * arma; the exponential and the power law share conLogaritmo, which starts from a line in ln|y|
 * and may refine it with marquardt. The fits rely on valida having run first: conLogaritmo, for
 * one, takes a single sign for the whole of y.
 */
import { type AjusteBase, ajusteBase } from './base';
import { tablaCoef } from './estadisticos';
import { logistica } from './logistica';
import { armaNoLineal, type Familia, marquardt } from './marquardt';
import { media, pearson } from './momentos';
import { sinusoidal } from './sinusoidal';
import { type Ajuste, type Curva, type Fallo, fallo, type Lista, type Modelo, perezoso, type Recta } from './tipos';

/** The fit record of a model that is linear in its parameters. */
function arma(b: AjusteBase, nombres: string[], enU = false): Ajuste {
  // With enU the table shows the coefficients of the other basis, paired with the covariance of
  // that basis, while coef stays b.coef; the labels change from a_0 to b_0.
  const [valores, cov] = enU ? [b.coefU, b.covU] : [b.coef, b.cov];
  const coefs = perezoso(() => tablaCoef(b.est, valores, enU ? nombres.map((n) => n.replace('a', 'b')) : nombres, cov));
  return {
    coef: b.coef,
    nombres,
    predice: b.predice,
    lineal: true,
    get est() {
      return b.est;
    },
    get coefs() {
      return coefs();
    },
  };
}

const AB = ['a', 'b'];

/** y = a + b·phi(x) */
const rectaEn =
  (X: string, phi: Curva) =>
  (x: Lista, y: Lista): Ajuste | Fallo => {
    const b = ajusteBase(x, y, phi, 1);
    if (fallo(b)) return b;
    const trans: Recta = { X, Y: 'y', a: b.coef[0]!, b: b.coef[1]!, r: pearson(x.map(phi), y) };
    // The record must be the target of Object.assign: as a source its getters would be read at
    // once and copied as plain values.
    return Object.assign(arma(b, [...AB]), { trans });
  };

/**
 * y = a·g(x)^b, fitted as a line in ln|y| and, with `real`, then by the squares of y itself. `t` is ln g(x); the
 * refinement counts it from its mean, where a and b hardly depend on each other.
 */
const conLogaritmo =
  (X: string, t: Curva) =>
  (x: Lista, y: Lista, real: boolean): Ajuste | Fallo => {
    const signo = y.some((v) => v < 0) ? -1 : 1;
    // Zeros have no logarithm and are left out of the line, but the refinement below still gets
    // the full x and y.
    const usados = x.map((_, i) => i).filter((i) => signo * y[i]! > 0);
    const xs = usados.map((i) => x[i]!);
    const lny = usados.map((i) => Math.log(signo * y[i]!));
    const linea = ajusteBase(xs, lny, t, 1);
    if (fallo(linea)) return linea;
    const [A, B] = linea.coef as [number, number];
    const atajo = [signo * Math.exp(A), B];
    const m = media(xs.map(t));
    const F: Familia = {
      f: (v, [a, b]) => a! * Math.exp(b! * (t(v) - m)),
      df: (v, [a, b]) => {
        const e = Math.exp(b! * (t(v) - m));
        return [e, a! * (t(v) - m) * e];
      },
    };
    // In the centred form a is the height at the mean of t, so the search starts from exp(A + B·m)
    // with its sign.
    const fino = real ? marquardt(x, y, F, [signo * Math.exp(A + B * m), B]) : null;
    // Moves a back to t = 0: a centred a of 6 with b = 0.5 and m = 2 becomes 6·e⁻¹ ≈ 2.21.
    const th = fino?.ok ? [fino.th[0]! * Math.exp(-fino.th[1]! * m), fino.th[1]!] : atajo;
    // Calendar years as x can do this: b = 0.5 and m = 2000 need e⁻¹⁰⁰⁰, which underflows to 0.
    if (th[0] === 0 || !Number.isFinite(th[0])) {
      return {
        error:
          'El coeficiente a se sale del alcance de los números. Resta a todas las x su primer valor (cuenta los años desde el primero, por ejemplo) y vuelve a ajustar.',
      };
    }
    // The statistics use the uncentred form, so that the errors belong to the a and b reported.
    const curva: Familia = {
      f: (v, [a, b]) => a! * Math.exp(b! * t(v)),
      df: (v, [a, b]) => {
        const e = Math.exp(b! * t(v));
        return [e, a! * t(v) * e];
      },
    };
    const trans: Recta = { X, Y: 'ln y', a: A, b: B, r: pearson(xs.map(t), lny), atajo };
    return Object.assign(armaNoLineal(x, y, th, curva, [...AB]), { trans });
  };

const exponencial = conLogaritmo('x', (v) => v);
const potencial = conLogaritmo('ln x', Math.log);

/** The y of a curve that never meets the axis. */
function validaSigno(y: Lista, real: boolean | undefined, cual: string): string | null {
  if (!y.every(Number.isFinite)) return 'Hay valores de y que no son números.';
  if (y.some((v) => v > 0) && y.some((v) => v < 0)) {
    return `${cual} nunca cruza el eje horizontal, y estos datos tienen y positivas y negativas.`;
  }
  if (y.filter((v) => v !== 0).length < 2) return `${cual} necesita al menos dos valores de y distintos de cero.`;
  if (y.includes(0) && !real) {
    return 'Hay alguna y igual a cero y su logaritmo no existe. Marca «mínimos cuadrados reales»: ese ajuste no usa logaritmos.';
  }
  return null;
}

const positivas = (x: Lista, cual: string): string | null =>
  x.every((v) => v > 0) ? null : `${cual} usa el logaritmo de x: todas las x tienen que ser mayores que cero.`;

const polinomica: Modelo = {
  nombre: 'polinómico',
  valida(x, _y, { grado: g = 2 }) {
    const distintas = new Set(x).size;
    // One point more than the g + 1 coefficients leaves at least one degree of freedom for s.
    if (x.length < g + 2) {
      return `Con ${x.length} puntos no se puede ajustar (y medir el error de) un polinomio de grado ${g}: hacen falta al menos ${g + 2}.`;
    }
    // Repeats add points but no new x: 1, 1, 2, 2 passes the count above for a parabola, yet has
    // two distinct values where three are needed.
    return distintas < g + 1
      ? `Un polinomio de grado ${g} necesita al menos ${g + 1} valores de x distintos; hay ${distintas}.`
      : null;
  },
  ajusta(x, y, { grado: g = 2 }) {
    const b = ajusteBase(x, y, null, g);
    if (fallo(b)) return b;
    const nombres = b.coef.map((_, k) => `a_${k}`);
    const { centro, enU, coefU } = b;
    return Object.assign(arma(b, nombres, enU), { centro, grado: g, enU, ...(enU && { coefU }) });
  },
};

/** The model table, by id. */
export const MOD: Record<string, Modelo> = {
  lineal: {
    nombre: 'lineal',
    valida: () => null,
    ajusta(x, y) {
      const b = ajusteBase(x, y, null, 1);
      return fallo(b) ? b : arma(b, [...AB]);
    },
  },
  polinomica,
  exponencial: {
    nombre: 'exponencial',
    valida: (_x, y, o) => validaSigno(y, o.real, 'La exponencial'),
    ajusta: (x, y, o) => exponencial(x, y, !!o.real),
  },
  logaritmica: {
    nombre: 'logarítmico',
    valida: (x) => positivas(x, 'El modelo logarítmico'),
    ajusta: rectaEn('ln x', Math.log),
  },
  potencial: {
    nombre: 'potencial',
    // The ?? stops at the first message, so y is checked only once every x is positive.
    valida: (x, y, o) => positivas(x, 'El modelo potencial') ?? validaSigno(y, o.real, 'La curva potencial'),
    ajusta: (x, y, o) => potencial(x, y, !!o.real),
  },
  hiperbolica: {
    nombre: 'hiperbólico',
    valida: (x) => (x.includes(0) ? 'El modelo hiperbólico divide por x: ninguna x puede ser cero.' : null),
    ajusta: rectaEn('1/x', (v) => 1 / v),
  },
  logistica,
  sinusoidal,
};

/** The order in which the models are listed and compared. */
export const ORDEN = Object.keys(MOD);
