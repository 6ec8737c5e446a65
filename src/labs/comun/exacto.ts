import { fraccionDe } from '../../core/unidades/numero';
import { type Termino, TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';

const { cif, cifTex } = LabRegion;

/** Larger fractions say less than their decimals. */
const MAX_DENOMINADOR = 999;
const MAX_NUMERADOR = 99999;

/** A decimal that ends stays one. */
const TERMINA = 10;

/** The fraction behind a number whose decimals do not end: 1/3, but not 1/2. */
function fraccion(x: number): { p: number; q: number } | null {
  if (!Number.isFinite(x) || Math.abs(Number(x.toPrecision(TERMINA)) - x) <= 1e-13 * Math.abs(x)) return null;
  const f = fraccionDe(x, 1e-12, MAX_DENOMINADOR);
  return f && f.q > 1 && Math.abs(f.p) <= MAX_NUMERADOR ? f : null;
}

/** A number as it is written in class: 1/3 and not 0,333333. */
export function exacto(x: number, n = 6): string {
  const f = fraccion(x);
  return f ? `${f.p < 0 ? TexFmt.MENOS : ''}\\frac{${cifTex(Math.abs(f.p))}}{${cifTex(f.q)}}` : cifTex(x, n);
}

/** The same with its decimals beside it, for results. */
export const conDecimal = (x: number, n = 6): string =>
  fraccion(x) ? `${exacto(x, n).replace('\\frac', '\\dfrac')} \\approx ${cifTex(x, n)}` : cifTex(x, n);

/** In plain text: «1/3». */
export function llano(x: number, n = 5): string {
  const f = fraccion(x);
  return f ? `${f.p < 0 ? '−' : ''}${Math.abs(f.p)}/${f.q}` : cif(x, n);
}

export const par = (x: number, n = 6): string => (x < 0 ? `(${exacto(x, n)})` : exacto(x, n));

/** A sum of numbers, each with what it multiplies. No value is too small for it, only 0 is left out. */
export const suma = (terminos: readonly (readonly [x: number, tex: string])[], n = 5): string =>
  TexFmt.terminos(
    terminos.flatMap(([x, tex]): Termino[] => {
      if (x === 0) return [];
      return [tex && Math.abs(x) === 1 ? [x, tex] : [exacto(x, n), tex]];
    }),
  );
