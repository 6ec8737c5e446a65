import { GRIEGA_A_LATEX, NOMBRE_GRIEGO } from '../../../../core/lenguaje/griegas';

const LIMPIA: readonly [RegExp, string | ((todo: string, a: string, b: string) => string)][] = [
  [/\(\(([^()]*)\)\/\(([^()]*)\)\)/g, (_, a, b) => `${junto(a, /^[\w.\u0370-\u03ff]+$/)}/${junto(b, UNA_COSA)}`],
  [/\^\((\w+)\)/g, '^$1'],
  [/\(\(([^()]*)\)\)/g, '($1)'],
  [/unidad_percent/g, '%'],
  [/\*?unidad_/g, ' '],
];

/** What may stand under a fraction's line without parentheses: not 2n, which would read as (1/2)·n. */
const UNA_COSA = /^(?:[\d.]+|[A-Za-z_\u0370-\u03ff][\w\u0370-\u03ff]*)$/;

const junto = (t: string, solo: RegExp): string => (solo.test(t.trim()) ? t.trim() : `(${t})`);

/** The name of a Greek letter in plain text → the letter. */
const GRIEGAS: ReadonlyMap<string, string> = new Map(
  [...GRIEGA_A_LATEX].map(([letra, orden]): [string, string] => [NOMBRE_GRIEGO.get(orden)!, letra]).toReversed(),
);
const NOMBRE = /(?<![\p{L}\d_])\p{L}+(?![\p{L}\d(])/gu;
const ENTRE_COMILLAS = /("[^"]*")/;

/** The signs of a formula as the cards show them. */
const signos = (formula: string): string =>
  formula
    .replaceAll('**', '^')
    .replace(/\s*%\s*(?=[\p{L}\d(])/gu, ' mod ')
    .replace(/\s*([∧∨])\s*/g, ' $1 ')
    .replace(NOMBRE, (nombre) => GRIEGAS.get(nombre) ?? nombre);

/** A field's text without the parentheses and marks that no person writes: ((20m)/(s)) is 20m/s. */
export function legible(txt: string): string {
  let actual = txt
    .split(ENTRE_COMILLAS)
    .map((trozo, i) => (i % 2 ? trozo : signos(trozo)))
    .join('');
  for (let pasada = 0; pasada < 10; pasada++) {
    const limpio = LIMPIA.reduce((t, [re, por]) => t.replace(re, por as string), actual);
    if (limpio === actual) break;
    actual = limpio;
  }
  return actual;
}
