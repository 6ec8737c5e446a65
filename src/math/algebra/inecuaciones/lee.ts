import { GRIEGA_A_LATEX } from '../../../core/lenguaje/griegas';
import { err } from './error';
import type { NodoFn, Rel } from './tipos';

export type Ficha =
  | { t: 'num' | 'var'; v: string }
  | { t: 'op'; v: '+' | '-' | '*' | '/' | '^' }
  | { t: 'rel'; v: Rel }
  | { t: 'fn'; v: string; base?: number }
  | { t: 'cte'; v: 'pi' | 'e' }
  | { t: '(' | ')' | '|' | '_' | ','; v?: undefined };

/** The functions as typed, each with its name in the tree. */
export const FUNCS = new Map<string, NodoFn['n']>([
  ...['abs', 'sqrt', 'exp', 'ln', 'log', 'sen', 'cos', 'tan', 'arcsen', 'arccos', 'arctan', 'senh', 'cosh', 'tanh'].map(
    (n): [string, string] => [n, n],
  ),
  ['raiz', 'sqrt'],
  ['raíz', 'sqrt'],
  ['sin', 'sen'],
  ['seno', 'sen'],
  ['coseno', 'cos'],
  ['tg', 'tan'],
  ['tangente', 'tan'],
  ['logaritmo', 'log'],
  ['arcsin', 'arcsen'],
  ['arctg', 'arctan'],
  ['sinh', 'senh'],
]);

export const VARIABLES = ['x', 'y', 't', 'z', 'n', 'a', 'b', 'm', 'u', 'v', 'w'];

const digitos = (texto: string, desde: string): string =>
  [...texto].map((c) => (c === '⁻' ? '-' : String(desde.indexOf(c)))).join('');

/** By its name, in the usual one of its forms; pi is the number. */
const GRIEGAS = new Map(
  [...GRIEGA_A_LATEX].reverse().flatMap(([letra, n]): [string, string][] => (/^pi$/i.test(n) ? [] : [[n, letra]])),
);
const nombres = [...GRIEGAS.keys()].join('|');
const NOMBRADA = new RegExp(`\\\\(?:${nombres})(?![A-Za-z])|(?<![\\p{L}\\\\])(?:${nombres})(?!\\p{L})`, 'gu');

/** «beta» and \beta are β. */
export const conGriegas = (texto: string): string =>
  texto.replace(NOMBRADA, (m) => GRIEGAS.get(m.replace('\\', ''))!).replaceAll('µ', 'μ');

const LARGO_MAX = 2000;

// In this order: a later rule reads what an earlier one wrote.
const LIMPIEZA: [RegExp, string | ((m: string) => string)][] = [
  // The blank keeps x²3 from being x^23.
  [/⁻?[⁰¹²³⁴⁵⁶⁷⁸⁹]+(?=\d)/g, (m) => `^${digitos(m, '⁰¹²³⁴⁵⁶⁷⁸⁹')} `],
  [/⁻?[⁰¹²³⁴⁵⁶⁷⁸⁹]+/g, (m) => `^${digitos(m, '⁰¹²³⁴⁵⁶⁷⁸⁹')}`],
  [/[₀₁₂₃₄₅₆₇₈₉]+/g, (m) => `_${digitos(m, '₀₁₂₃₄₅₆₇₈₉')}`],
  [/\\(?:left|right)(?![a-z])|\\[!,; ]/g, ' '],
  [/\\leq?(?![a-z])/g, '<='],
  [/\\geq?(?![a-z])/g, '>='],
  [/\\neq?(?![a-z])/g, '!='],
  [/\\(?:cdot|times)(?![a-z])/g, '*'],
  [/\\div(?![a-z])/g, '/'],
  [/\\(sqrt|ln|log)(?![a-z])/g, '$1'],
  [/\\pi(?![a-z])/g, 'π'],
  [/[−–—]/g, '-'],
  [/[·×∙⋅]/g, '*'],
  [/÷/g, '/'],
  [/[“”«»]/g, ''],
  [/≤|=<|⩽/g, '<='],
  [/≥|=>|⩾/g, '>='],
  [/≠/g, '!='],
  [/[\u00a0\u202f\u2009]/g, ' '],
  [/\{,\}/g, ','],
  // 1 000, 1.000.000 and 1.000,5 have their thousands apart.
  [/(?<![\w.,^]|\^-)\d{1,3}(?: \d{3})+(?!\d)/g, (m) => m.replaceAll(' ', '')],
  [/(?<![\w.,])\d{1,3}(?:(?:\.\d{3}){2,}(?![\d.])|(?:\.\d{3})+(?=,\d))/g, (m) => m.replaceAll('.', '')],
  // √2 x is √2 times x, and √2x the root of 2x.
  [/(?:√|sqrt) ?(?:\d+(?:[.,]\d+)?|[a-zΑ-ω]) +(?=[\wΑ-ω√(])/gi, (m) => `${m.trimEnd()}*`],
];

/** The typed or pasted text in plain signs. */
export function limpiaEntrada(texto: unknown): string {
  const t = String(texto ?? '');
  if (t.length > LARGO_MAX) throw err(`La inecuación es demasiado larga: escríbela con menos de ${LARGO_MAX} signos.`);
  if (/\\sqrt\s*\[/.test(t))
    throw err('La raíz con índice no se admite: escribe solo raíces cuadradas, √(x) o sqrt(x).');
  return LIMPIEZA.reduce(
    (s, [de, a]) => (typeof a === 'string' ? s.replace(de, a) : s.replace(de, a)),
    conGriegas(t),
  ).trim();
}

const NUMERO = /(?:\d+(?:\.\d*|,\d+)?|\.\d+)(?:e[+-]?\d+)?/iy;
const SIN_EXPONENTE = /\d+(?:\.\d*|,\d+)?|\.\d+/y;
// Without π, which is a number.
const PALABRA = /[A-Za-zÀ-ÖØ-öø-ÿΑ-Ωα-ορ-ωϑϕϵ][A-Za-zÀ-ÖØ-öø-ÿΑ-Ωα-ορ-ωϑϕϵ0-9]*/y;
const SIGNOS = /<=|>=|!=|[<>=]/y;
const SUELTOS = new Map<string, Ficha>([
  ...[...'+-*/^'].map((v): [string, Ficha] => [v, { t: 'op', v } as Ficha]),
  ...[...'([{'].map((c): [string, Ficha] => [c, { t: '(' }]),
  ...[...')]}'].map((c): [string, Ficha] => [c, { t: ')' }]),
  ['|', { t: '|' }],
  ['√', { t: 'fn', v: 'sqrt' }],
  ['π', { t: 'cte', v: 'pi' }],
  ['_', { t: '_' }],
  [',', { t: ',' }],
  [';', { t: ',' }],
]);

/** One word: a name, or letters written together, which multiply; "xsen(" is x times a sine. */
function palabra(texto: string, vars: readonly string[], abre: boolean): Ficha[] {
  const baja = texto.toLowerCase();
  if (FUNCS.has(baja)) return [{ t: 'fn', v: baja }];
  if (baja === 'log10' || baja === 'log2') return [{ t: 'fn', v: 'log', base: baja === 'log2' ? 2 : 10 }];
  if (vars.includes(texto)) return [{ t: 'var', v: texto }];
  if (baja === 'pi') return [{ t: 'cte', v: 'pi' }];
  const letras = [...texto];
  if (letras.length === 1) return [texto === 'e' ? { t: 'cte', v: 'e' } : { t: 'var', v: texto }];
  // "lnx", "sen2x": no product of letters begins with the name of a function.
  const suelta = [...FUNCS.keys()].filter((f) => baja.startsWith(f)).sort((a, b) => b.length - a.length)[0];
  if (suelta) throw err(`A «${suelta}» le faltan los paréntesis: ${suelta}(x).`);
  const funcion = abre ? [...FUNCS.keys()].filter((f) => baja.endsWith(f)).sort((a, b) => b.length - a.length)[0] : '';
  const antes = funcion ? letras.slice(0, -funcion.length) : letras;
  if (!antes.every((c) => vars.includes(c) || /[A-Za-z\u0370-\u03ff]/.test(c))) return [{ t: 'var', v: texto }];
  const sueltas = antes.map((c): Ficha => (c === 'e' && !vars.includes(c) ? { t: 'cte', v: 'e' } : { t: 'var', v: c }));
  return funcion ? [...sueltas, { t: 'fn', v: funcion }] : sueltas;
}

/** Letters written together stand side by side, as 2x does: the grammar multiplies them. */
export function tokeniza(texto: string, vars: readonly string[] = ['x', 'y']): Ficha[] {
  const fichas: Ficha[] = [];
  const numero = vars.includes('e') ? SIN_EXPONENTE : NUMERO;
  let i = 0;
  const toma = (patron: RegExp): string | null => {
    patron.lastIndex = i;
    const m = patron.exec(texto);
    if (m) i += m[0].length;
    return m ? m[0] : null;
  };
  while (i < texto.length) {
    let v: string | null;
    if (/\s/.test(texto[i]!)) i++;
    else if ((v = toma(numero))) fichas.push({ t: 'num', v });
    else if ((v = toma(SIGNOS))) fichas.push({ t: 'rel', v: v as Rel });
    else if ((v = toma(PALABRA))) fichas.push(...palabra(v, vars, /^\s*\(/.test(texto.slice(i))));
    else {
      const suelto = SUELTOS.get(texto[i]!);
      if (!suelto) {
        throw err(
          `No entiendo el símbolo «${String.fromCodePoint(texto.codePointAt(i)!)}». Se escriben con < , > , <= , >= , = , ≠ ; el valor absoluto con |x| o abs(x) y la raíz con √ o sqrt( ).`,
        );
      }
      fichas.push(suelto);
      i++;
    }
  }
  return fichas;
}
