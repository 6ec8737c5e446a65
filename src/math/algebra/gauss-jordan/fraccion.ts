import { numEs } from '../../../core/comun/texto';
import { cociente } from '../../../core/numerico/racional';

/** An exact fraction of any size, in lowest terms; the numerator carries the sign. */
export interface Q {
  readonly n: bigint;
  readonly d: bigint;
}

export type MatrizQ = Q[][];

const abs = (a: bigint): bigint => (a < 0n ? -a : a);

function mcd(a: bigint, b: bigint): bigint {
  let [x, y] = [abs(a), abs(b)];
  while (y) [x, y] = [y, x % y];
  return x;
}

export function Q(n: bigint, d = 1n): Q {
  if (d === 0n) throw new Error('Una fracción no puede tener denominador 0.');
  const m = d < 0n ? -mcd(n, d) : mcd(n, d);
  return { n: n / m, d: d / m };
}

export const CERO = Q(0n);
export const UNO = Q(1n);

export const esCero = (a: Q): boolean => a.n === 0n;
export const esUno = (a: Q): boolean => a.n === 1n && a.d === 1n;
export const neg = ({ n, d }: Q): Q => ({ n: -n, d });
export const absoluto = ({ n, d }: Q): Q => ({ n: abs(n), d });
export const suma = (a: Q, b: Q): Q => Q(a.n * b.d + b.n * a.d, a.d * b.d);
export const resta = (a: Q, b: Q): Q => suma(a, neg(b));
export const por = (a: Q, b: Q): Q => Q(a.n * b.n, a.d * b.d);
export const entre = (a: Q, b: Q): Q => Q(a.n * b.d, a.d * b.n);
export const igual = (a: Q, b: Q): boolean => a.n === b.n && a.d === b.d;
export const mayor = (a: Q, b: Q): boolean => a.n * b.d > b.n * a.d;

export const valor = ({ n, d }: Q): number => cociente(n, d);

/** "−3/2" */
export const texto = ({ n, d }: Q): string => `${n < 0n ? '−' : ''}${abs(n)}${d === 1n ? '' : `/${d}`}`;

export const tex = ({ n, d }: Q): string => `${n < 0n ? '-' : ''}${d === 1n ? abs(n) : `\\frac{${abs(n)}}{${d}}`}`;

/** Whole numbers up to here are written whole, whatever digits are asked for. */
const ENTERO = 10n ** 15n;

/** With so many significant digits and a decimal comma: "−0,333333". */
export const decimal = (a: Q, cifras = 6): string =>
  a.d === 1n && abs(a.n) < ENTERO ? texto(a) : numEs(valor(a), cifras);

/** A number in lowered digits, for labels: F₂, a₂₃. */
export const sub = (k: number): string => [...String(k)].map((c) => String.fromCharCode(0x2080 + Number(c))).join('');

/** The simplest fraction within 10⁻¹² of a double, relative to it. */
export function deReal(v: number): Q {
  if (!Number.isFinite(v)) throw new Error('No es un número real.');
  if (Number.isInteger(v)) return Q(BigInt(v));
  let [h0, h1, k0, k1] = [0n, 1n, 1n, 0n];
  let resto = v;
  for (let i = 0; i < 40; i++) {
    const a = Math.floor(resto);
    [h0, h1] = [h1, BigInt(a) * h1 + h0];
    [k0, k1] = [k1, BigInt(a) * k1 + k0];
    if (Math.abs(Number(h1) / Number(k1) - v) <= 1e-12 * Math.abs(v) || resto === a) break;
    resto = 1 / (resto - a);
  }
  return Q(h1, k1);
}
