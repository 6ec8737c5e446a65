import { escribeNumero, milesDudosos } from '../../math/formulas/lectura-llana';
import { TexFmt } from '../../math/formulas/texfmt';

/** A number for reading: decimal comma, and a dash when there is none. A text stays as it is. */
export const cif = (x: unknown, n?: number): string =>
  x === null || x === undefined || typeof x === 'number' ? TexFmt.txt(x, n) : String(x);

/** The same as LaTeX. */
export const cifTex = (x: unknown, n?: number): string =>
  x === null || x === undefined || typeof x === 'number' ? TexFmt.num(x, n) : String(x);

/** A number as it is written into a field, which reads a decimal point: 10 digits unless said. */
export const cifCampo = (x: number, n = 10): string => escribeNumero(x, n);

const SOLO_NUMEROS = /^-?\d+(?:\.\d+)?(?:, ?-?\d+(?:\.\d+)?)*$/;

/** Numbers that a hand dragged or a button wrote: «3.235» may be thousands to who opens the sheet, «3,235» may not. */
export const sinDuda = (texto: string): string =>
  SOLO_NUMEROS.test(texto) && milesDudosos(texto).length ? texto.replaceAll(',', ';').replaceAll('.', ',') : texto;
