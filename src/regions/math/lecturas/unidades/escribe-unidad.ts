import { unidadEnFormula } from '../../../../core/escritura';
import { toText } from '../../../../core/lenguaje/imprime';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { dondeSeDa } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { trasNumeros } from '../grados/marca';

/** A definition of a plain number, and what it is worth. */
const SOLO_NUMERO = /^([^=]*\\coloneq)\s*(-?[\d{},.]+(?:\\cdot\s*10\^(?:\d|\{-?\d+\}))?)\s*(=?)\s*$/;
/** T := 27 + 273, ω := 2·π·1450/60 = */
const CUENTA = /^([^=]*\\coloneq)\s*([^=]+?)\s*(=?)\s*$/;

/** The definition of a plain number with its unit; null where the name has its value otherwise. */
export function conUnidadEscrita(
  nombre: string,
  unidad: string,
  e: EstadoFormula,
): { latex: string; en: string } | null {
  const { id: en, escrita } = dondeSeDa(nombre, e) ?? {};
  if (!en || !escrita) return null;
  const conUnidad = `\\,${unidadEnFormula(unidad).replace(/^\\,/, '')}`;
  const latex = SOLO_NUMERO.test(escrita)
    ? escrita.replace(SOLO_NUMERO, (_, antes, numero, pide) => antes + numero + conUnidad + pide)
    : escrita.replace(CUENTA, (_, antes, cuenta, pide) => `${antes}\\left(${cuenta}\\right)${conUnidad}${pide}`);
  return latex === escrita ? null : { latex, en };
}

export const ayudaDeUnidad = (nombre: string): string => `Pone la unidad donde «${nombre}» tiene su valor`;

/** A letter or a parenthesis that a number multiplies without a sign. */
const PEGADO = /(\\mathrm\{[^{}]*\}) ?(?=[a-zA-Z(]|\\(?!cdot|times|right|,|degree)[a-z])/g;

const enLatex = (unidad: string): string =>
  `\\,\\mathrm{${unidad
    .replace('ohm', 'Ω')
    .replace(/[*·]/g, '\\cdot ')
    .replace(/\^(-\d)/, '^{$1}')}}`;

/** «\frac Q2»: the figure that is all of a numerator or denominator gets the braces that its unit needs. */
const ARRIBA = /\\frac\s*(\d)/g;
const ABAJO = /(\\frac\s*(?:\{(?:[^{}]|\{(?:[^{}]|\{[^{}]*\})*\})*\}|\\[a-zA-Z]+|[a-zA-Z]))\s*(\d)/g;
const conLlaves = (latex: string): string => latex.replace(ARRIBA, '\\frac{$1}').replace(ABAJO, '$1{$2}');

/** A number of a formula and its unit. `escrito` finds one that is more than figures: 3·10⁸, (80 − 20). */
export interface ConUnidad {
  nodo: Nodo;
  escrito?: RegExp;
  unidad: string;
}

/** What is squared with its unit needs parentheses: (0,05 m)². */
const ELEVADO = /((?:\d|\{,\})+\\,\\mathrm\{[^{}]*\})§(?=\^)/g;

/** The formula with units behind some of its numbers; null where one of them cannot be told from others. */
export function conUnidadesTras(latex: string, s: Sentencia, numeros: readonly ConUnidad[]): string | null {
  const llanos = numeros.filter((n) => !n.escrito);
  const cortos = llanos.some(({ nodo }) => toText(nodo).length === 1);
  const signos = new Map(llanos.map(({ nodo, unidad }) => [nodo, `${enLatex(unidad)}§`]));
  const puestas = trasNumeros(cortos ? conLlaves(latex) : latex, s, signos)?.replace(ELEVADO, '\\left($1\\right)');
  let otro = puestas?.replaceAll('§', '').replace(PEGADO, '$1\\cdot ') ?? null;
  for (const { escrito, unidad } of numeros)
    if (escrito) otro = otro?.match(escrito)?.length === 1 ? otro.replace(escrito, (n) => n + enLatex(unidad)) : null;
  return otro;
}
