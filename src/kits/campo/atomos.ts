import type { Atomo } from './nucleo';

/** What a sign of the formula is, for all rules of typing alike. */

export const esCifra = (a?: Atomo): a is Atomo => a?.mode === 'math' && /^\d$/.test(a.value ?? '');
/** A letter of the English alphabet, as names and units have them. */
export const esLetra = (a?: Atomo): boolean => /^[a-z]$/i.test(a?.value ?? '');
/** The decimal comma, which LaTeX writes in braces. */
export const esDecimal = (a?: Atomo): boolean => a?.type === 'group' && a.branch('body')?.[1]?.value === ',';
/** A sign of a number. */
export const esDeNumero = (a: Atomo): boolean => /^[\d.]$/.test(a.value ?? '') || esDecimal(a);
/** The thin space that stands before a unit and parts numbers. */
export const esHueco = (a?: Atomo): boolean => a?.command === '\\,';
export const esProducto = (a?: Atomo): boolean => /^\\(?:cdot|times)$/.test(a?.command ?? '');
export const esMenos = (a?: Atomo): boolean => /^[-−]$/.test(a?.value ?? '');
export const esMasOMenos = (a?: Atomo): boolean => /^[+\-−]$/.test(a?.value ?? '');
/** Whether nothing was typed yet where these stand. */
export const sinEscribir = (atomos: readonly Atomo[]): boolean =>
  atomos.every((a) => a.type === 'first' || a.type === 'placeholder');

/** The sign of «6·10³», which belongs to the number. */
export function esDeDiez(signo: Atomo): boolean {
  const [uno, cero, potencia] = signo.siblings.slice(signo.siblings.indexOf(signo) + 1);
  return esProducto(signo) && uno?.value === '1' && cero?.value === '0' && potencia?.type === 'subsup';
}
