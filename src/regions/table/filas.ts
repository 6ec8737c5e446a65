import { numeroLlano } from '../../core/comun/texto';
import { conDecimales } from '../../kits/coma-decimal';
import { juntaMiles } from '../../math/formulas/lectura-llana';
import type { DatosTabla } from './tipos';

/** More rows than this say less than a plot, and would make typing wait. */
export const MAX_FILAS = 1000;

const SOLO_NUMEROS = /^[\d+\-−.,;\seE]+$/;
const SEPARADOR = /[,;\s]+/;

const ESCRITO = /^[+\-−]?\d+(?:[.,]\d+)?$/;

/** «1,5, 2,75, 3»: a blank follows the commas that part the values. */
const CON_COMA_Y_BLANCO = /^\s*[+\-−]?\d+(?:[.,]\d+)?(?:,\s+[+\-−]?\d+(?:[.,]\d+)?)+\s*$/;

/**
 * A list as it is typed, or pasted from a spreadsheet, in the form that is kept. Where blanks or semicolons separate,
 * «0,5; 0,8», «0,5, 0,8» or «0,5 0,8», the glued commas can only be decimal ones; the blank of «10 000; 20 000»
 * separates nothing.
 */
export function listaEscrita(escrito: string): string {
  const texto = juntaMiles(escrito);
  return esListaDeNumeros(texto) || CON_COMA_Y_BLANCO.test(texto) ? conDecimales(texto, '.') : texto;
}

/** Several numbers with blanks or semicolons between them. */
export function esListaDeNumeros(texto: string): boolean {
  const trozos = texto.split(/[;\s]+/).filter(Boolean);
  return trozos.length > 1 && trozos.every((t) => ESCRITO.test(t));
}

export const demasiados = (n: number): Error => new Error(`Demasiados valores (${n}); el máximo es ${MAX_FILAS}.`);

/**
 * The numbers of a list: "0, 0.5, 1". A comma always separates, it is never a decimal one. Null when the text is a
 * single number or an expression.
 */
export function listaDeNumeros(texto: string): number[] | null {
  if (!SOLO_NUMEROS.test(texto) || !SEPARADOR.test(texto)) return null;
  const numeros = texto
    .split(SEPARADOR)
    .filter(Boolean)
    .map((trozo) => Number(trozo.replace('−', '-')));
  if (numeros.length === 0 || !numeros.every(Number.isFinite)) {
    throw new Error(`La lista de valores tiene algo que no es número: «${texto}».`);
  }
  if (numeros.length > MAX_FILAS) throw demasiados(numeros.length);
  return numeros;
}

/**
 * Takes away the rounding error of a sum of steps, so that three steps of 0.1 are 0.3. A value that has no short
 * form, as a multiple of π, stays as it is.
 */
function sinResto(v: number, escala: number): number {
  const decimales = 11 - Math.floor(Math.log10(escala));
  if (decimales < 0 || decimales > 100) return v;
  const corto = Number(v.toFixed(decimales)) + 0;
  return Math.abs(corto - v) <= 4 * Number.EPSILON * escala ? corto : v;
}

/** The values of a range, both ends included when the step lands on the last. */
export function valoresDeRango({ from, to, step }: Pick<DatosTabla, 'from' | 'to' | 'step'>): number[] {
  if (!(step > 0)) throw new Error('El paso debe ser mayor que cero.');
  const n = Math.floor((to - from) / step + 1e-9) + 1;
  if (n < 1) {
    throw new Error(`«hasta» debe ser mayor o igual que «desde» (${numeroLlano(from)} → ${numeroLlano(to)}).`);
  }
  if (n > MAX_FILAS) throw new Error(`El rango da ${n} filas; el máximo es ${MAX_FILAS}. Aumenta el paso.`);
  const escala = Math.max(Math.abs(from), Math.abs(to), step);
  return Array.from({ length: n }, (_, i) => sinResto(from + i * step, escala));
}
