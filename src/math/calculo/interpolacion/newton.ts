/*
 * Builds the interpolating polynomial from a table of divided differences, calculated twice: in
 * doubles on scaled abscissas, and in fractions on the original ones. The top entry of each column
 * is a coefficient of Newton's form, which is then expanded into powers. Where the whole fraction
 * calculation succeeds, its values replace the doubles in the table and coefficients; otherwise
 * the doubles are scaled back. Evaluation uses the scaled doubles in either case.
 */
import { escalaRac, mulRac, type PoliRac, sumaRac } from '../../../core/numerico/polinomio';
import { div, neg, type Rac, resta } from '../../../core/numerico/racional';
import { desescala, escalaDe, exactos, reales, rellena, todos } from './datos';
import { valida } from './valida';

export interface Newton {
  n: number;
  xs: number[];
  ys: number[];
  /** Divided differences by columns: the first holds the ordinates. */
  tabla: number[][];
  tablaRac: Rac[][] | null;
  /** f[x_0, …, x_k], the coefficients of Newton's form. */
  a: number[];
  aRac: Rac[] | null;
  /** Ascending powers. */
  coefs: number[];
  coefsRac: Rac[] | null;
  f: (x: number) => number;
  exacto: boolean;
}

/**
 * Entry i of column k spans x_i to x_{i+k}, so each column is one shorter than the last. The
 * abscissas must be distinct, or a divisor is 0.
 */
function diferencias(xs: readonly number[], ys: readonly number[]): number[][] {
  const tabla = [[...ys]];
  for (let k = 1; k < xs.length; k++) {
    const previa = tabla[k - 1]!;
    tabla.push(previa.slice(1).map((y, i) => (y - previa[i]!) / (xs[i + k]! - xs[i]!)));
  }
  return tabla;
}

function diferenciasRac(xs: readonly Rac[], ys: readonly Rac[]): Rac[][] | null {
  const tabla = [[...ys]];
  for (let k = 1; k < xs.length; k++) {
    const previa = tabla[k - 1]!;
    const columna = todos(previa.slice(1).map((y, i) => div(resta(y, previa[i]!), resta(xs[i + k]!, xs[i]!))));
    // One entry without a fraction discards the earlier columns too, as the later ones cannot be
    // built.
    if (!columna) return null;
    tabla.push(columna);
  }
  return tabla;
}

/** Newton's form written out in powers, from the innermost bracket outwards. */
function expande(a: readonly number[], xs: readonly number[]): number[] {
  const c = new Array<number>(a.length).fill(0);
  for (let k = a.length - 1; k >= 0; k--) {
    // Runs downwards so that c[i − 1] still holds its value from before this bracket. With a = [1,
    // 2, 1] and xs = [0, 1, 2], c goes [1, 0, 0], [1, 1, 0], [1, 1, 1].
    for (let i = a.length - 1; i > 0; i--) c[i] = c[i - 1]! - xs[k]! * c[i]!;
    c[0] = a[k]! - xs[k]! * c[0]!;
  }
  return c;
}

function expandeRac(a: readonly Rac[], xs: readonly Rac[]): PoliRac | null {
  let p: PoliRac | null = [];
  for (let k = a.length - 1; k >= 0; k--) {
    p = sumaRac(mulRac(p, [neg(xs[k]!)!, { n: 1, d: 1 }]), escalaRac([{ n: 1, d: 1 }], a[k]!));
  }
  return p;
}

interface Fracciones {
  tabla: Rac[][];
  a: Rac[];
  coefs: Rac[];
}

/** All exact parts, or none. */
function fracciones(xs: readonly number[], ys: readonly number[]): Fracciones | null {
  const { x, y } = exactos(xs, ys);
  const tabla = x && y && diferenciasRac(x, y);
  if (!tabla) return null;
  const a = tabla.map((columna) => columna[0]!);
  const coefs = rellena(expandeRac(a, x), xs.length);
  return coefs && { tabla, a, coefs };
}

/** The polynomial through the points by divided differences. */
export function newton(xs: readonly number[], ys: readonly number[]): Newton {
  valida(xs, ys);
  const u = escalaDe(xs);
  // Dividing by differences of u·x leaves column k too large by u^−k, hence the factor u ** k when
  // the table is returned.
  const t = xs.map((x) => x * u);
  const escalada = diferencias(t, ys);
  const a = escalada.map((columna) => columna[0]!);
  const exacta = fracciones(xs, ys);
  const tabla = escalada.map((columna, k) =>
    reales(
      exacta?.tabla[k] ?? null,
      columna.map((y) => y * u ** k),
    ),
  );
  return {
    n: xs.length - 1,
    xs: [...xs],
    ys: [...ys],
    tabla,
    tablaRac: exacta?.tabla ?? null,
    a: tabla.map((columna) => columna[0]!),
    aRac: exacta?.a ?? null,
    coefs: reales(exacta?.coefs ?? null, desescala(expande(a, t), u)),
    coefsRac: exacta?.coefs ?? null,
    // Nested brackets from the last coefficient inwards. Here a and t are both in scaled units;
    // the a in the result is not, and mixing them would give wrong values.
    f: (x) => a.reduceRight((s, ak, k) => s * (u * x - t[k]!) + ak, 0),
    exacto: exacta !== null,
  };
}
