import { texEscapa } from '../../../core/evaluador/muestra/escrito';
import { GRIEGA_A_LATEX } from '../../../core/lenguaje/griegas';

const SUBIDAS = '⁰¹²³⁴⁵⁶⁷⁸⁹';
const BAJADAS = '₀₁₂₃₄₅₆₇₈₉';

/** Signs of formulas, in math mode. */
const SIGNOS: ReadonlyMap<string, string> = new Map([
  ['·', '\\cdot '],
  ['⋅', '\\cdot '],
  ['*', '\\cdot '],
  ['×', '\\times '],
  ['÷', '\\div '],
  ['−', '-'],
  ['–', '-'],
  ['±', '\\pm '],
  ['≈', '\\approx '],
  ['≠', '\\neq '],
  ['≤', '\\leq '],
  ['≥', '\\geq '],
  ['∞', '\\infty '],
  ['→', '\\to '],
  ['∥', '\\parallel '],
  ['√', '\\surd '],
  ['∠', '\\angle '],
  ['°', '^\\circ '],
  ['′', "'"],
  ['µ', '\\mu '],
  ['Ω', '\\Omega '],
  ...[...SUBIDAS].map((c, k): [string, string] => [c, `^{${k}}`]),
  ['⁻', '^{-}'],
  ...[...BAJADAS].map((c, k): [string, string] => [c, `_{${k}}`]),
  ...[...GRIEGA_A_LATEX].map(([letra, orden]): [string, string] => [
    letra,
    orden === 'omicron' ? 'o' : `\\${orden === 'varphi' ? 'varphi' : orden} `,
  ]),
]);

export const signo = (c: string): string | undefined => SIGNOS.get(c);

/** Whether LaTeX has the letter in its ordinary fonts. */
export const esLetraTex = (c: string): boolean => /[\x20-\x7eÀ-ÖØ-öø-ÿ¿¡]/.test(c);

/** What printed texts cannot hold; it is left out of them. */
export const sinLetra = (texto: string): string[] => [
  ...new Set([...texto].filter((c) => !/\s/.test(c) && !esLetraTex(c) && !SIGNOS.has(c) && !COMILLAS.has(c))),
];

const COMILLAS: ReadonlyMap<string, string> = new Map([
  ['«', '``'],
  ['»', "''"],
  ['“', '``'],
  ['”', "''"],
  ['‘', '`'],
  ['’', "'"],
  ['—', '---'],
  ['…', '...'],
]);

/** A percent sign without its own character, which would hide the rest of its line. */
const PORCIENTO = '\\char37{}';

/** Plain words for LaTeX, outside of formulas. */
export const textoTex = (texto: string): string =>
  [...texto]
    .map((c) => {
      if (/\s/.test(c)) return ' ';
      if (c === '%') return PORCIENTO;
      const de = COMILLAS.get(c) ?? (esLetraTex(c) ? texEscapa(c) : undefined);
      return de ?? (SIGNOS.has(c) ? `$${SIGNOS.get(c)!.trim()}$` : '');
    })
    .join('');
