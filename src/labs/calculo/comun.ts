import type { Rac } from '../../core/numerico/racional';
import { type Termino, TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';

const { cifTex } = LabRegion;

/** An exact coefficient as a fraction, or the decimal one without the noise of its calculation. */
export function coefRac(exacto: Rac | null | undefined, decimal: number): string | number {
  if (!exacto) {
    const x = Number(decimal.toPrecision(10));
    // a sum of numbers leaves out what is this small, and of data in SI that may be all there is
    return x !== 0 && Math.abs(x) < 1e-11 ? cifTex(x, 10) : x;
  }
  const { n, d } = exacto;
  return d === 1 ? n : `${n < 0 ? TexFmt.MENOS : ''}\\frac{${cifTex(Math.abs(n))}}{${cifTex(d)}}`;
}

/** A polynomial by its coefficients, those of low powers first. `base` stands where the variable would. */
export function poliRac(coefs: readonly number[], exactos?: readonly (Rac | null)[] | null, base = 'x'): string {
  const terminos = coefs.map((c, k): Termino => {
    const coef = coefRac(exactos?.[k], c);
    return k === 0 ? coef : [coef, k === 1 ? base : `${base}^{${k}}`];
  });
  return TexFmt.terminos(terminos.reverse(), 10);
}
