import { escalaRac, mul, mulRac, type PoliRac, sumaRac } from '../../../core/numerico/polinomio';
import { div, mul as mulR, neg, type Rac, type RacN, resta, valor } from '../../../core/numerico/racional';
import { desescala, escalaDe, exactos, reales, rellena } from './datos';
import { valida } from './valida';

export interface Base {
  j: number;
  /** The other abscissas, in order. */
  factores: { xi: number }[];
  /** The product of x_j − x_i. */
  den: number;
  denRac: Rac | null;
  coefs: number[];
  coefsRac: Rac[] | null;
  L: (x: number) => number;
}

export interface Lagrange {
  n: number;
  xs: number[];
  ys: number[];
  bases: Base[];
  /** The barycentric weights 1/den. */
  pesos: number[];
  /** Ascending. */
  coefs: number[];
  coefsRac: Rac[] | null;
  f: (x: number) => number;
  exacto: boolean;
}

const UNO: Rac = { n: 1, d: 1 };

/** The product of x − x_i over the other nodes, and its value at the node itself. */
function exacta(x: readonly Rac[], j: number): { num: PoliRac | null; den: RacN } {
  let num: PoliRac | null = [UNO];
  let den: RacN = UNO;
  for (const [i, xi] of x.entries()) {
    if (i === j) continue;
    num = mulRac(num, [neg(xi)!, UNO]);
    den = mulR(den, resta(x[j]!, xi));
  }
  return { num, den };
}

function armaBase(xs: readonly number[], j: number, u: number, xRac: readonly Rac[] | null): Base {
  const xj = xs[j]!;
  const otras = xs.filter((_, i) => i !== j);
  const den = otras.reduce((p, xi) => p * (u * (xj - xi)), 1);
  const num = otras.reduce<number[]>((p, xi) => mul(p, [-u * xi, 1]), [1]);
  const { num: numRac, den: denRac } = xRac ? exacta(xRac, j) : { num: null, den: null };
  const coefsRac = rellena(escalaRac(numRac, div(UNO, denRac)), xs.length);
  const calculados = desescala(
    num.map((c) => c / den),
    u,
  );
  return {
    j,
    factores: otras.map((xi) => ({ xi })),
    den: denRac ? valor(denRac) : den / u ** otras.length,
    denRac,
    coefs: reales(coefsRac, calculados),
    coefsRac,
    // Factor by factor: the sum of powers loses its digits from some twenty points on.
    L: (x) => otras.reduce((p, xi) => p * ((x - xi) / (xj - xi)), 1),
  };
}

/** P(x) in barycentric form; at a node, its ordinate. */
function baricentrica(xs: readonly number[], ys: readonly number[], pesos: readonly number[]): (x: number) => number {
  return (x) => {
    let [arriba, abajo] = [0, 0];
    for (let j = 0; j < xs.length; j++) {
      if (x === xs[j]) return ys[j]!;
      const w = pesos[j]! / (x - xs[j]!);
      arriba += w * ys[j]!;
      abajo += w;
    }
    return arriba / abajo;
  };
}

/** The polynomial through the points as a function alone: no coefficients, so many points cost nothing. */
export function curva(xs: readonly number[], ys: readonly number[]): (x: number) => number {
  valida(xs, ys);
  const u = escalaDe(xs);
  const pesos = xs.map((xj, j) => 1 / xs.reduce((p, xi, i) => (i === j ? p : p * (u * (xj - xi))), 1));
  return baricentrica([...xs], [...ys], pesos);
}

/** The polynomial through the points as a sum of basis polynomials. */
export function lagrange(xs: readonly number[], ys: readonly number[]): Lagrange {
  valida(xs, ys);
  const u = escalaDe(xs);
  const { x, y } = exactos(xs, ys);
  const bases: Base[] = [];
  for (const j of xs.keys()) {
    // Where one basis has outgrown the fractions, so will the others.
    const cabe = bases.at(-1)?.coefsRac !== null;
    bases.push(armaBase(xs, j, u, cabe ? x : null));
  }
  const suma = y && bases.reduce<PoliRac | null>((p, b) => sumaRac(p, escalaRac(b.coefsRac, y[b.j]!)), []);
  const coefsRac = rellena(suma, xs.length);
  const calculados = xs.map((_, k) => bases.reduce((s, b) => s + ys[b.j]! * b.coefs[k]!, 0));
  return {
    n: xs.length - 1,
    xs: [...xs],
    ys: [...ys],
    bases,
    pesos: bases.map((b) => 1 / b.den),
    coefs: reales(coefsRac, calculados),
    coefsRac,
    f: curva(xs, ys),
    exacto: coefsRac !== null,
  };
}
