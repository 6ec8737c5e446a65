import { FAMILIAS } from './familias';
import { compruebaAlfa, compruebaN, normalizaTipo, type Tipo } from './valida';

/** The symmetric tridiagonal matrix whose eigenvalues are the zeros of a family's member. */
export interface Jacobi {
  diag: number[];
  sub: number[];
  /** The integral of the weight. */
  mu0: number;
}

export interface Regla {
  nodos: number[];
  pesos: number[];
}

export function matriz(tipo: Tipo, n: number, alfa: number): Jacobi {
  const { diag, sub, mu0 } = FAMILIAS[tipo].monica;
  return {
    diag: Array.from({ length: n }, (_, k) => diag(k, alfa)),
    sub: Array.from({ length: Math.max(0, n - 1) }, (_, k) => sub(k + 1, alfa)),
    mu0: mu0(alfa),
  };
}

export function jacobi(tipo: string, n: number, alfa?: unknown): Jacobi {
  const t = normalizaTipo(tipo);
  compruebaN(n);
  return matriz(t, n, compruebaAlfa(alfa));
}

/** The state of the QL method: diagonal, entries beside it, and the first row of all rotations made. */
interface Estado {
  d: number[];
  e: number[];
  z: number[];
}

/** One implicit QL sweep from m down to l. */
function barre({ d, e, z }: Estado, l: number, m: number): void {
  let g = (d[l + 1]! - d[l]!) / (2 * e[l]!);
  const raiz = Math.hypot(g, 1);
  g = d[m]! - d[l]! + e[l]! / (g >= 0 ? g + raiz : g - raiz);
  let [s, c, p] = [1, 1, 0];
  for (let i = m - 1; i >= l; i--) {
    const [f, b] = [s * e[i]!, c * e[i]!];
    const r = Math.hypot(f, g);
    e[i + 1] = r;
    if (r === 0) {
      d[i + 1]! -= p;
      e[m] = 0;
      return;
    }
    [s, c] = [f / r, g / r];
    g = d[i + 1]! - p;
    const t = (d[i]! - g) * s + 2 * c * b;
    p = s * t;
    d[i + 1] = g + p;
    g = c * t - b;
    [z[i], z[i + 1]] = [c * z[i]! - s * z[i + 1]!, s * z[i]! + c * z[i + 1]!];
  }
  d[l]! -= p;
  e[l] = g;
  e[m] = 0;
}

/** The eigenvalues, in no order, and the first component of the unit eigenvector of each. */
export function autovaloresTridiagonal(
  diag: readonly number[],
  sub: readonly number[],
): { val: number[]; v0: number[] } {
  const n = diag.length;
  const estado: Estado = { d: [...diag], e: [...sub.slice(0, n - 1), 0], z: diag.map((_, i) => (i === 0 ? 1 : 0)) };
  const { d, e } = estado;
  for (let l = 0; l < n; l++) {
    for (let vuelta = 0; ; vuelta++) {
      let m = l;
      while (m < n - 1 && Math.abs(e[m]!) > Number.EPSILON * (Math.abs(d[m]!) + Math.abs(d[m + 1]!))) m++;
      if (m === l) break;
      if (vuelta === 200) {
        throw new Error(
          `El método QL no converge para la matriz de Jacobi: no debería pasar; avisa con los datos (n = ${n}).`,
        );
      }
      barre(estado, l, m);
    }
  }
  return { val: d, v0: estado.z };
}

/** The quadrature of a Jacobi matrix: its eigenvalues, ascending, and the weights from the eigenvectors. */
export function golubWelsch(diag: readonly number[], sub: readonly number[], mu0: number): Regla {
  const { val, v0 } = autovaloresTridiagonal(diag, sub);
  const orden = val.map((_, i) => i).sort((i, j) => val[i]! - val[j]!);
  return { nodos: orden.map((i) => val[i]!), pesos: orden.map((i) => mu0 * v0[i]! ** 2) };
}
