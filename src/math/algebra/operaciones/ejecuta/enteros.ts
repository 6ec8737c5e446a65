/** The largest number that counts take: its factorial has 2,568 digits. */
export const TOPE_N = 1000;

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
