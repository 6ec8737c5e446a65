import { numEs } from '../../../core/comun/texto';
import { nombreTex, toLatex } from '../../../core/evaluador/muestra';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { comaTex } from '../../../kits/comun';
import { aFraccion, fraccionCasi } from './exactos';

const infinito = (x: number): string => (x > 0 ? '\\infty' : '-\\infty');

function decimal(x: number, corto: number, largo: number): string {
  const talla = Math.abs(x);
  if (talla !== 0 && (talla < 1e-4 || talla >= 1e6)) {
    const [mantisa, exponente] = x.toExponential(largo - 1).split('e');
    return `${comaTex(mantisa!)}\\times 10^{${Number(exponente)}}`;
  }
  return comaTex(String(Number(x.toPrecision(corto))));
}

/** A number in the steps: whole numbers in full, simple fractions as such, others with few digits. */
export function L(x: number): string {
  if (Number.isNaN(x)) return '\\text{indefinido}';
  if (!Number.isFinite(x)) return infinito(x);
  if (Number.isInteger(x) && Math.abs(x) < 1e15) return String(x);
  const f = aFraccion(x) ?? fraccionCasi(x);
  if (f && f.d > 1 && f.d <= 100 && Math.abs(f.n) <= 10_000) {
    return `${f.n < 0 ? '-' : ''}\\frac{${Math.abs(f.n)}}{${f.d}}`;
  }
  return decimal(x, 8, 6);
}

/** The number that answers «how much is it?»: always decimal. */
export function Ldec(x: number): string {
  if (Number.isNaN(x)) return '\\text{indefinido}';
  return Number.isFinite(x) ? decimal(x, 8, 8) : infinito(x);
}

/** A number that can be raised to a power. */
export const Lp = (x: number): string => (/^[\d{},]+$/.test(L(x)) ? L(x) : `\\left(${L(x)}\\right)`);

/** A power; empty for the exponent 0, the base alone for 1. */
export const pot = (base: string, e: number): string => (e === 0 ? '' : e === 1 ? base : `${base}^{${L(e)}}`);

export const producto = (...factores: string[]): string =>
  factores.filter((f) => f !== '' && f !== '1').join(' \\cdot ') || '1';

export const frac = (arriba: string, abajo: string): string =>
  abajo === '' || abajo === '1' ? arriba || '1' : `\\frac{${arriba || '1'}}{${abajo}}`;

/** A factor written before something else; a 1 is not written. */
export const delante = (factor: string): string => (factor === '1' || factor === '' ? '' : `${factor}\\,`);

/** The integrand's constant before a line's expression. */
export const coefTex = (coef: number): string => (coef === 1 ? '' : coef === -1 ? '-' : `${L(coef)} \\cdot `);

export const GAM = (s: number): string => `\\Gamma\\!\\left(${L(s)}\\right)`;
export const BETA = (p: number, q: number): string => `\\mathrm{B}\\!\\left(${L(p)},\\,${L(q)}\\right)`;

/** sen^M v · cos^N v */
export function senCos(M: number, N: number, v: string): string {
  const uno = (f: string, e: number): string => (e === 0 ? '' : `${pot(f, e)} ${v}`);
  return [uno('\\operatorname{sen}', M), uno('\\cos', N)].filter(Boolean).join('\\,');
}

/** Equality up to the rounding of two computations of one value. */
export const mismo = (a: number, b: number): boolean =>
  a === b || (Number.isFinite(a - b) && Math.abs(a - b) <= 1e-12 * Math.max(Math.abs(a), Math.abs(b)));

/** A limit: π and π/2 by their sign. */
export function Llim(x: number): string {
  if (mismo(x, Math.PI)) return '\\pi';
  return mismo(x, Math.PI / 2) ? '\\frac{\\pi}{2}' : L(x);
}

/** A signed term inside a message. */
export const mas = (x: number): string => (x < 0 ? ` − ${numEs(-x)}` : ` + ${numEs(x)}`);

export const variableTex = nombreTex;

/** The integral as it was stated. */
export const integralTex = (nodo: Nodo, v: string, abajo: number, arriba: number): string =>
  `\\int_{${Llim(abajo)}}^{${Llim(arriba)}} ${comaTex(toLatex(nodo))}\\,d${variableTex(v)}`;

/** The letter of a change of variable: none that the integral or the steps already use. */
export const otraLetra = (v: string): string => (v === 'u' ? 't' : 'u');
