import { EvalError } from '../../../core/comun/errores';
import { mcdEntero, razon } from '../../../core/numerico/enteros';
import { fraccionContinua } from '../../../core/numerico/racional';
import { limpiaCon } from '../../../core/numerico/ruido';
import { type Filas, llano } from './revisa';

interface Fraccion {
  n: bigint;
  d: bigint;
  /** The relative error that x may carry: 0 for a number recognised as written. */
  ruido: number;
}

/** A double as the fraction that was meant: a written decimal, a third or a seventh; else all its digits. */
function fraccion(x: number): Fraccion {
  const [mantisa, exponente] = x.toExponential().split('e') as [string, string];
  const digitos = mantisa.replace('.', '');
  const cuantos = digitos.replace('-', '').length;
  const conPotencia = (n: bigint, d: bigint, k: number, ruido: number): Fraccion =>
    k >= 0 ? { n: n * 10n ** BigInt(k), d, ruido } : { n, d: d * 10n ** BigInt(-k), ruido };
  // Results are written with 12 digits, so from there on the last ones may be the end of a calculation.
  const ruido = cuantos < 12 ? 0 : Math.max(10 ** (1 - cuantos), 2 * Number.EPSILON);
  const q = ruido ? fraccionContinua(Number(mantisa), { tol: 4 * ruido, dMax: 1000 }) : null;
  if (q) return conPotencia(BigInt(q.n), BigInt(q.d), Number(exponente), 0);
  return conPotencia(BigInt(digitos), 1n, Number(exponente) - cuantos + 1, ruido);
}

export interface Caracteristico {
  /** det(λI − A), whole coefficients up to a common factor, the constant term first. */
  p: bigint[];
  /** The relative error of the entries; 0 when all were recognised as written. */
  ruido: number;
}

/** Cells times digits, with what the elimination itself takes: beyond this the exact calculation would keep the page waiting. */
const TRABAJO = 40_000;

/** The characteristic polynomial, exactly, by traces of products (Faddeev-LeVerrier). */
export function caracteristico(A: Filas): Caracteristico {
  const n = A.length;
  const F = A.map((f) => f.map(fraccion));
  const d = F.flat().reduce((m, x) => (m / mcdEntero(m, x.d)) * x.d, 1n);
  const M = F.map((f) => f.map((x) => x.n * (d / x.d)));
  const cifras = Math.max(...M.flat().map((x) => String(x).length));
  if (n * n * (cifras + 20) > TRABAJO) {
    throw new EvalError(
      `Los valores propios de esta matriz ${n}×${n} piden demasiado cálculo. Prueba con una matriz más pequeña o con números de menos cifras.`,
    );
  }
  const c = new Array<bigint>(n + 1).fill(1n);
  let B = M.map((f) => f.map(() => 0n));
  for (let k = 1; k <= n; k++) {
    const C = B.map((f, i) => f.map((x, j) => (i === j ? x + c[n - k + 1]! : x)));
    B = M.map((f) => M.map((_, j) => f.reduce((s, x, l) => (x === 0n ? s : s + x * C[l]![j]!), 0n)));
    c[n - k] = -B.reduce((s, f, i) => s + f[i]!, 0n) / BigInt(k);
  }
  const p = c.map((x, k) => x * d ** BigInt(k));
  const ruido = Math.max(...F.flat().map((x) => x.ruido));
  return { p: ruido ? sinRuido(p, ruido) : p, ruido };
}

/** Without the coefficients that are nothing beside what roots of this size give. */
function sinRuido(p: bigint[], ruido: number): bigint[] {
  const n = p.length - 1;
  const c = p.map((x) => razon(x, p[n]!));
  const radio = Math.max(...c.slice(0, n).map((x, k) => Math.abs(x) ** (1 / (n - k))));
  return p.map((x, k) => (Math.abs(c[k]!) <= 16 * n * ruido * radio ** (n - k) ? 0n : x));
}

/** The coefficients of the monic polynomial as doubles. */
export const coeficientes = ({ p }: Caracteristico): number[] => p.map((x) => limpiaCon(razon(x, p.at(-1)!), 0));

type Escritura = { menos: string; potencia: (k: number) => string };
const TEXTO: Escritura = { menos: '−', potencia: (k) => (k > 1 ? `λ^${k}` : 'λ') };
const LATEX: Escritura = { menos: '-', potencia: (k) => (k > 1 ? `\\lambda^{${k}}` : '\\lambda') };

function ecuacion(c: readonly number[], { menos, potencia }: Escritura): string {
  let t = '';
  for (let k = c.length - 1; k >= 0; k--) {
    const x = c[k]!;
    if (x === 0) continue;
    const signo = t ? (x < 0 ? ` ${menos} ` : ' + ') : x < 0 ? menos : '';
    const a = limpiaCon(Math.abs(x), 0);
    t += signo + (a === 1 && k > 0 ? '' : llano(a)) + (k > 0 ? potencia(k) : '');
  }
  return t ? `${t} = 0` : '0';
}

export const polinomioTexto = (c: readonly number[]): string => ecuacion(c, TEXTO);
export const polinomioLatex = (c: readonly number[]): string => ecuacion(c, LATEX);
