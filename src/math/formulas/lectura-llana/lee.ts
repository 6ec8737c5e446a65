import { comoLaLee } from '../../../core/evaluador/como-formula';
import type { Ambito } from '../../../core/evaluador/contexto';
import { isFn } from '../../../core/evaluador/valores';
import { conHijos } from '../../../core/lenguaje/arbol';
import { parse } from '../../../core/lenguaje/sentencia';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/registro';
import { juntaCifras } from './cifras';
import { comaDecimal } from './coma';
import { conDivisores } from './divisores';
import { juntaExponentes } from './exponentes';
import { sinPuntosSeguros } from './miles';
import { nombresDeFormula } from './nombres';
import { separaFunciones } from './pegadas';

/** What a reader asks of the sheet around a field. The graph answers it. */
export interface Hoja {
  isFunction?(nombre: string): boolean;
  esVariable?(nombre: string): boolean;
  /** A value by its definition, or because an equation has found one. */
  tieneValor?(nombre: string): boolean;
}

/** A blank ends the fraction, as in formula fields: 1/2 g t^2 begins with a half. «100 m/20 s» goes on. */
const MEDIO = /(?<![\p{L}\d_.^/)²³]\s*)(\d+\s*\/\s*\d+)[^\S\n]+(?=[\p{L}(])/gu;

/** The same text with parentheses around those fractions, for a reader that doesn't look at blanks. */
export const conMedios = (texto: string): string => texto.replace(MEDIO, '($1) ');

/** The parentheses of (1/2) g, which nobody typed, are not shown either. */
function sinMedios(n: Nodo): Nodo {
  const hecho = conHijos(n, sinMedios);
  if (hecho.type !== 'bin' || !hecho.implicit || hecho.left.type !== 'group') return hecho;
  const { arg } = hecho.left;
  const medio = arg.type === 'bin' && arg.op === '/' && arg.left.type === 'num' && arg.right.type === 'num';
  return medio ? { ...hecho, left: arg } : hecho;
}

/** A formula writes the blank between a number and its unit as a thin one: «½ m» is a measure, and 2m twice the sheet's m. */
const TRAS_NUMERO = /(?<=[\d)½⅓¼¾⅔²³⁰¹⁴-⁹][^\S\n]*)[^\S\n](?=[\p{L}°])/gu;

/** «5 m 20 cm» is one length, also below a mass m. */
const EN_PARTES = /(?<=\d\u2009)\p{L}+(?=[^\S\n]+\d)/gu;

/** How people write on a line what a formula field draws: e^{2x}, ³√x. */
const COMO_SE_TECLEA: readonly [RegExp, string][] = [
  [/\^\{([^{}]*)\}/g, '^($1)'],
  [/³√/g, '∛'],
  [/⁴√/g, '∜'],
];

const enLinea = (texto: string): string =>
  juntaExponentes(COMO_SE_TECLEA.reduce((t, [de, a]) => t.replace(de, a), texto));

/** The statement that a plain field holds. Throws the parser's sentence. */
export function lee(texto: string, hoja: Hoja = {}, liga?: (nombre: string) => boolean): Sentencia {
  const conPuntos = comaDecimal(juntaCifras(sinPuntosSeguros(enLinea(texto))), {
    esFuncion: (n) => hoja.isFunction?.(n) ?? false,
    esValor: (n) => liga?.(n) || hoja.esVariable?.(n) || false,
  });
  const escrito = conDivisores(separaFunciones(conPuntos, hoja)).replace(TRAS_NUMERO, '\u2009');
  const cerrado = conMedios(escrito);
  const unidades = cerrado.match(EN_PARTES);
  const s = parse(nombresDeFormula(cerrado), {
    isUnit,
    isFunction: (n) => hoja.isFunction?.(n) ?? false,
    esVariable: (n) => !unidades?.includes(n) && (hoja.esVariable?.(n) ?? false),
    liga,
  });
  if (cerrado === escrito) return s;
  if (s.type === 'equation') return { ...s, left: sinMedios(s.left), right: sinMedios(s.right) };
  return 'expr' in s && s.expr ? ({ ...s, expr: sinMedios(s.expr) } as Sentencia) : s;
}

/**
 * The same below a sheet: what a blank parts from its number is a unit there too, as in formulas. Names that the reader
 * binds itself are the scope's `isLocal`.
 */
export const leeMedidas = (texto: string, ambito: Ambito | null, hoja: Hoja = hojaDe(ambito)): Sentencia =>
  comoLaLee(
    lee(texto, hoja, (n) => ambito?.isLocal?.(n) === true),
    ambito,
  );

const CABEZA = /^\s*\p{L}[₀-₉]?(?:['’′]+|\s*\(\s*\p{L}\s*\))\s*:?=/u;

/** What a function or a derivative is equal to: «f(x) = x²» is x², and «x' = y» is y. */
export const sinCabeza = (texto: string): string => texto.replace(CABEZA, '');

/** The sides of the equation that a statement is: also of «x + y = a», whose right one could be a unit. */
export const ladosDe = (s: Sentencia): [left: Nodo, right: Nodo] | null => {
  const ecuacion = s.type === 'equation' ? s : s.type === 'eval' ? s.alt : undefined;
  return ecuacion ? [ecuacion.left, ecuacion.right] : null;
};

/** What a reader asks, answered by a scope, for readers that have nothing else. */
export function hojaDe(ambito: Ambito | null | undefined): Hoja {
  const valor = (nombre: string): unknown => {
    try {
      return ambito?.get(nombre);
    } catch {
      // defined, if not for this place: whoever reads the value is told why
      return null;
    }
  };
  return { isFunction: (n) => isFn(valor(n)), esVariable: (n) => valor(n) !== undefined };
}
