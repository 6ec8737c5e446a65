import { escribe } from './escribe';
import { lee } from './lee';
import { MENOS, num, txt } from './numero';
import { respaldo } from './respaldo';
import { base, bin, grados, par, poli, terminos } from './suma';

export type { Escribible } from './numero';
export type { OpcionesPoli, Termino } from './suma';

const ALTOS = '⁰¹²³⁴⁵⁶⁷⁸⁹';
const EN_ALTO = /[⁰¹²³⁴⁵⁶⁷⁸⁹⁻]+/g;

const bajados = (altos: string): string => [...altos].map((c) => (c === '⁻' ? '-' : ALTOS.indexOf(c))).join('');

/** A root without parentheses reaches over a number or a name, and its power. */
const RAIZ = /√\s*((?:\d+(?:[.,]\d+)?|\p{L}[\p{L}\d_]*(?![\p{L}\d_]|\s*\())(?:\^(?:\w+|\([^()]*\)))?)/gu;

/** What a user typed as plain text, as LaTeX. Never fails: half a formula is shown as far as it goes. */
function texto(expr: unknown): string {
  const escrito = String(expr ?? '')
    .trim()
    .replace(EN_ALTO, (altos) => `^(${bajados(altos)})`)
    .replaceAll('**', '^')
    .replace(/√\s*\(/g, 'sqrt(')
    .replace(RAIZ, 'sqrt($1)');
  if (!escrito) return '';
  try {
    return escribe(lee(escrito));
  } catch {
    return respaldo(escrito);
  }
}

/** Numbers, sums and typed formulas as the laboratories write them: decimal comma, typographic minus, resolved signs. */
export const TexFmt = { MENOS, num, txt, par, base, grados, bin, terminos, poli, texto };
