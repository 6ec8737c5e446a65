import { fraccionContinua, mcd, type Rac } from '../../../core/numerico/racional';
import type { Coeficientes, Recta } from './tipos';

const NADA = 1e-12;
/** Beyond this a square root is not worth taking apart. */
const TOPE_RAIZ = 1e9;

/** The fraction with a denominator up to qMax that x stands for, or null. A number that is not 0 is never the fraction 0. */
export function fraccion(x: number, qMax: number): Rac | null {
  if (x === 0) return { n: 0, d: 1 };
  const r = fraccionContinua(x, { tol: 1e-9 + 4 * Number.EPSILON * Math.abs(x), dMax: qMax });
  return r?.n ? r : null;
}

/** n = fuera²·dentro, with the largest `fuera`. */
function cuadrados(n: number): { fuera: number; dentro: number } {
  let [fuera, dentro] = [1, n];
  for (let k = 2; k * k <= dentro; k++) {
    for (; dentro % (k * k) === 0; dentro /= k * k) fuera *= k;
  }
  return { fuera, dentro };
}

const tfrac = (num: string, den: number): string => (den === 1 ? num : `\\tfrac{${num}}{${den}}`);

/** √v as it is written in class; null when v is no simple fraction. */
export function raizTex(v: number): string | null {
  if (!(v >= 0 && v <= TOPE_RAIZ)) return null;
  const f = fraccion(v, 60);
  if (!f || f.n > TOPE_RAIZ) return null;
  if (f.n === 0) return '0';
  const [p, q] = [cuadrados(f.n), cuadrados(f.d)];
  const radicando = p.dentro * q.dentro;
  const den = q.fuera * q.dentro;
  const m = mcd(p.fuera, den);
  const num = p.fuera / m;
  const texto = radicando === 1 ? String(num) : `${num === 1 ? '' : num}\\sqrt{${radicando}}`;
  return tfrac(texto, den / m);
}

function decimalTex(a: number, cifras: number): string {
  const [mantisa = '', exp] = String(Number(a.toPrecision(cifras))).split('e');
  if (!exp) return mantisa;
  const potencia = `10^{${Number(exp)}}`;
  return mantisa === '1' ? potencia : `${mantisa} \\cdot ${potencia}`;
}

/** A number with a decimal point, exact where it is a simple fraction or root. */
export function numTex(x: number, cifras = 6): string {
  if (!Number.isFinite(x)) return '\\text{—}';
  const a = Math.abs(x);
  if (a < NADA) return '0';
  const f = fraccion(a, 24);
  const raiz = !f && fraccion(a * a, 24) ? raizTex(a * a) : null;
  return (x < 0 ? '-' : '') + (f ? tfrac(String(f.n), f.d) : (raiz ?? decimalTex(a, cifras)));
}

/** v, or with `raiz` its square root. */
export const valTex = (v: number, raiz = false): string => (raiz ? (raizTex(v) ?? numTex(Math.sqrt(v))) : numTex(v));

export function ecuacionTex(c: Coeficientes, [x, y]: readonly [string, string] = ['x', 'y']): string {
  const terminos: [number, string][] = [
    [c.A, `${x}^2`],
    [c.B, x + y],
    [c.C, `${y}^2`],
    [c.D, x],
    [c.E, y],
    [c.F, ''],
  ];
  const escritos = terminos
    .filter(([k]) => Number.isFinite(k) && Math.abs(k) >= NADA)
    .map(([k, letra], i) => {
      const a = Math.abs(k);
      const numero = letra && Math.abs(a - 1) <= NADA ? '' : numTex(a);
      const signo = k < 0 ? '-' : i ? '+' : '';
      return (i ? ` ${signo} ` : signo) + numero + letra;
    });
  return `${escritos.join('') || '0'} = 0`;
}

function pendienteTex(m: number): string {
  if (Math.abs(m) < NADA) return '';
  if (Math.abs(m - 1) < NADA) return 'x';
  return Math.abs(m + 1) < NADA ? '-x' : `${numTex(m)}x`;
}

/** y = m·x + n, or x = k. */
export function rectaTex(r?: Recta | null): string {
  if (!r) return '';
  if (Math.abs(r.b) <= NADA * Math.abs(r.a)) return `x = ${numTex(-r.c / r.a)}`;
  const mx = pendienteTex(-r.a / r.b);
  const n = -r.c / r.b;
  if (!mx) return `y = ${numTex(n)}`;
  if (Math.abs(n) < NADA) return `y = ${mx}`;
  return `y = ${mx} ${n < 0 ? '-' : '+'} ${numTex(Math.abs(n))}`;
}
