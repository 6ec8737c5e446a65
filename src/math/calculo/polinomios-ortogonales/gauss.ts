import { gaussLegendre } from '../../../core/numerico/cuadratura';
import { lnGamma } from '../../../core/numerico/gamma';
import { golubWelsch, type Jacobi, matriz, type Regla } from './jacobi';
import { normales } from './normales';
import { compruebaAlfa, compruebaN, normalizaTipo, type Tipo } from './valida';

/** The zero near x0 of the last member of the matrix by Newton's method; x0 itself when that makes nothing better. */
function afina(J: Jacobi, x0: number, hueco: number): number {
  const paso = (x: number) => {
    const { q, dq } = normales(J, x);
    return q.at(-1)! / dq;
  };
  const primero = paso(x0);
  let [x, d] = [x0, primero];
  for (let i = 0; i < 8 && Number.isFinite(d) && Math.abs(d) > 2 * Number.EPSILON * Math.abs(x); i++) {
    x -= d;
    d = paso(x);
  }
  return Math.abs(x - x0) <= 0.25 * hueco && Math.abs(d) <= Math.abs(primero) ? x : x0;
}

/** The zero of p_n near x0, `hueco` being the distance to its nearer neighbour. */
export function pule(tipo: string, n: number, alfa: unknown, x0: number, hueco: number): number {
  const t = normalizaTipo(tipo);
  const grado = compruebaN(n);
  return afina(matriz(t, grado + 1, compruebaAlfa(alfa)), x0, hueco);
}

/** Makes −x and x exact opposites, and their weights equal, in place. */
export function simetriza(nodos: number[], pesos: number[] | null): void {
  for (let i = 0, j = nodos.length - 1; i <= j; i++, j--) {
    const h = (nodos[j]! - nodos[i]!) / 2;
    nodos[i] = 0 - h;
    nodos[j] = h;
    if (pesos) pesos[i] = pesos[j] = (pesos[i]! + pesos[j]!) / 2;
  }
}

/** The zeros of T_n or U_n, ascending. */
export function raicesChebyshev(tipo: string, n: number): number[] {
  const t = normalizaTipo(tipo);
  compruebaN(n);
  if (t !== 'chebyshevT' && t !== 'chebyshevU') {
    throw new Error(`raicesChebyshev(tipo, n): el tipo es «chebyshevT» o «chebyshevU», no «${t}».`);
  }
  const angulo = (k: number) => (t === 'chebyshevT' ? (k - 0.5) / n : k / (n + 1));
  const nodos = Array.from({ length: n }, (_, i) => Math.cos(Math.PI * angulo(n - i)));
  simetriza(nodos, null);
  return nodos;
}

function reglaChebyshev(tipo: Tipo, n: number): Regla {
  const nodos = raicesChebyshev(tipo, n);
  if (tipo === 'chebyshevT') return { nodos, pesos: nodos.map(() => Math.PI / n) };
  const pesos = nodos.map((_, i) => (Math.PI / (n + 1)) * Math.sin(((n - i) * Math.PI) / (n + 1)) ** 2);
  simetriza(nodos, pesos);
  return { nodos, pesos };
}

/** Nodes from the matrix, weights from the sums of squares: those of the eigenvectors have no digits in the tails. */
function reglaDeMatriz(tipo: Tipo, n: number, alfa: number): Regla {
  const J = matriz(tipo, n + 1, alfa);
  const x = golubWelsch(J.diag.slice(0, n), J.sub.slice(0, n - 1), 1).nodos;
  const lejos = Number.POSITIVE_INFINITY;
  const nodos = x.map((x0, i) => afina(J, x0, Math.min(x0 - (x[i - 1] ?? -lejos), (x[i + 1] ?? lejos) - x0)));
  const pesos = nodos.map((y) => {
    const { suma, ln } = normales(J, y);
    if (Number.isFinite(J.mu0)) return (J.mu0 / suma) * Math.exp(2 * ln);
    return Math.exp(lnGamma(alfa + 1) - Math.log(suma) + 2 * ln);
  });
  if (tipo !== 'laguerre') simetriza(nodos, pesos);
  return { nodos, pesos };
}

export function regla(tipo: Tipo, n: number, alfa: number): Regla {
  if (tipo === 'legendre') {
    const { x, w } = gaussLegendre(n);
    return { nodos: [...x], pesos: [...w] };
  }
  return tipo === 'hermite' || tipo === 'hermiteProb' || tipo === 'laguerre'
    ? reglaDeMatriz(tipo, n, alfa)
    : reglaChebyshev(tipo, n);
}

/** The quadrature with n points of a family: exact for its weight times any polynomial up to degree 2n − 1. */
export function gauss(tipo: string, n: number, alfa?: unknown): Regla {
  const t = normalizaTipo(tipo);
  compruebaN(n);
  const a = compruebaAlfa(alfa);
  if (n === 0) throw new Error('Una cuadratura de Gauss necesita al menos 1 punto (recibí n = 0).');
  return regla(t, n, a);
}
