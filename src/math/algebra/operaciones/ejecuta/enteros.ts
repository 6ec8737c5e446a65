/** Counts as big integers, and how they are written. */

/** The largest number that counts take: its factorial has 2,568 digits. */
export const TOPE_N = 1000;

export const factB = (n: number): bigint => nPrB(n, n);

/** n!/(n − r)!; nobody takes more than there are. */
export function nPrB(n: number, r: number): bigint {
  if (r > n) return 0n;
  let p = 1n;
  for (let i = 0; i < r; i++) p *= BigInt(n - i);
  return p;
}

export const nCrB = (n: number, r: number): bigint =>
  r > n ? 0n : nPrB(n, Math.min(r, n - r)) / factB(Math.min(r, n - r));

/** With repetition: r balls in n boxes. Of nothing, nothing can be taken in one way. */
export const nCRB = (n: number, r: number): bigint => (r === 0 ? 1n : nCrB(n + r - 1, r));

export const potB = (a: number, b: number): bigint => BigInt(a) ** BigInt(b);

const CIFRAS_A_LA_VISTA = 30;

export const esLargo = (v: bigint): boolean => String(v).length > CIFRAS_A_LA_VISTA;

/** In groups of three; of a long number its beginning and its size. */
export function bigTex(v: bigint): string {
  const cifras = String(v);
  if (!esLargo(v)) return cifras.replace(/\B(?=(?:\d{3})+$)/g, '\\,');
  return `${cifras[0]}.${cifras.slice(1, 10)}\\ldots\\times 10^{${cifras.length - 1}}`;
}

export const bigTxt = (v: bigint): string =>
  esLargo(v) ? `unos 10^${String(v).length - 1}` : String(v).replace(/\B(?=(?:\d{3})+$)/g, ' ');

/** A count as an ordinary number, when none of its digits is lost. */
export const comoNumero = (v: bigint): number | null => (String(v).length <= 15 ? Number(v) : null);

/** n · (n − 1) · … with r factors. */
export const productoTex = (n: number, r: number): string =>
  Array.from({ length: r }, (_, i) => n - i).join(' \\cdot ');
