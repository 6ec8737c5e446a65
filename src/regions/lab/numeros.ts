import { escribeNumero } from '../../math/formulas/lectura-llana';
import { TexFmt } from '../../math/formulas/texfmt';

/** A number for reading: decimal comma, and a dash when there is none. A text stays as it is. */
export const cif = (x: unknown, n?: number): string =>
  x === null || x === undefined || typeof x === 'number' ? TexFmt.txt(x, n) : String(x);

/** The same as LaTeX. */
export const cifTex = (x: unknown, n?: number): string =>
  x === null || x === undefined || typeof x === 'number' ? TexFmt.num(x, n) : String(x);

/** A number as it is written into a field, which reads a decimal point: 10 digits unless said. */
export const cifCampo = (x: number, n = 10): string => escribeNumero(x, n);
