import { coma, menos } from '../../../core/comun/texto';
import { unitLatex } from '../../../core/unidades/formato';
import { conDecimales } from '../../../kits/coma-decimal';

const sinCeros = (texto: string): string => (texto.includes('.') ? texto.replace(/\.?0+$/, '') : texto);

/** A number for people, with so many significant digits. Whole digits are never dropped, and what is not 0 is not "0". */
export function num(x: number | null | undefined, cifras = 6): string {
  if (x === null || x === undefined || Number.isNaN(x)) return '—';
  if (!Number.isFinite(x)) return x > 0 ? '∞' : '−∞';
  const talla = Math.abs(x);
  if (talla === 0) return '0';
  if (talla >= 1e15 || talla < 1e-4) {
    const [mantisa, exponente] = x.toExponential(cifras - 1).split('e') as [string, string];
    return menos(coma(`${sinCeros(mantisa)}×10^${Number(exponente)}`));
  }
  const decimales = Math.min(12, Math.max(0, cifras - 1 - Math.floor(Math.log10(talla))));
  return menos(coma(sinCeros(x.toFixed(decimales))));
}

/** The same number in LaTeX. */
export function tex(x: number | null | undefined, cifras = 6): string {
  if (x === null || x === undefined || Number.isNaN(x)) return '\\text{—}';
  return conDecimales(num(x, cifras), '{,}')
    .replaceAll('−', '-')
    .replace('∞', '\\infty ')
    .replace(/×10\^(-?\d+)/, '\\times 10^{$1}');
}

/** As a factor or the base of a power. */
export const parTex = (x: number, cifras = 6): string => (x < 0 ? `(${tex(x, cifras)})` : tex(x, cifras));

/** An angle in degrees, with at most two decimals. */
export function grados(x: number | null | undefined): string {
  if (x === null || x === undefined || !Number.isFinite(x)) return '—';
  const redondo = Number(x.toFixed(2));
  return `${menos(coma(String(redondo === 360 ? 0 : redondo + 0)))}°`;
}
export const gradosTex = (x: number): string =>
  conDecimales(grados(x), '{,}').replace('−', '-').replace('°', '^{\\circ}');

/** A unit behind a value in a formula. */
export const unidadTex = (unidad: string): string => unitLatex(unidad);

export const conU = (x: number, unidad: string): string => `${num(x)}${unidad ? ` ${unidad}` : ''}`;

/** "(3; 4) N". */
export const legible = (valores: readonly number[], unidad: string): string =>
  `(${valores.map((v) => num(v)).join('; ')})${unidad ? ` ${unidad}` : ''}`;

/** A list of components in formulas. */
export const vTex = (valores: readonly number[]): string =>
  `\\left\\langle ${valores.map((v) => tex(v)).join(';\\ ')} \\right\\rangle`;
