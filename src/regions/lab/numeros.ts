import { escribeNumero } from '../../math/formulas/lectura-llana';
import { TexFmt } from '../../math/formulas/texfmt';

/** A number for reading: decimal comma, and a dash when there is none. A text stays as it is. */
export const cif = (x: unknown, n?: number): string =>
  x === null || x === undefined || typeof x === 'number' ? TexFmt.txt(x, n) : String(x);

/** The same as LaTeX. */
export const cifTex = (x: unknown, n?: number): string =>
  x === null || x === undefined || typeof x === 'number' ? TexFmt.num(x, n) : String(x);

/**
 * A number as it is written into a field, which reads a decimal point: 10 digits unless said. 1.375 gets a zero more, as
 * nobody parts thousands that way.
 */
export const cifCampo = (x: number, n = 10): string => escribeNumero(x, n).replace(/^-?\d{1,3}\.\d{3}$/, '$&0');
