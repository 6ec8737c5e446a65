import { EN_LINEA } from '../../../core/comun/llano';
import { volado } from '../../../core/comun/texto';
import { BUILTIN_FUNCTIONS } from '../../../core/lenguaje/funciones';
import { SIMBOLO_LLANO } from './simbolos';

const GRUPO = '\\{([^{}]*)\\}';
const PROPIOS: Record<string, string> = {
  pi: 'π',
  degree: '°',
  infty: '∞',
  cdot: '·',
  times: '×',
  div: '÷',
  quad: ' ',
  approx: ' ≈ ',
};

const ESTRUCTURA: readonly (readonly [RegExp, string])[] = [
  [/\{,\}/g, ','],
  ...EN_LINEA,
  [/&/g, ' '],
  [/\\lbrack(?![a-zA-Z]) ?/g, '['],
  [/\\rbrack(?![a-zA-Z]) ?/g, ']'],
  [/\\euro(?![a-zA-Z]) ?/g, '€'],
  [/\\([%$])/g, '$1'],
  [/\\(left|right)(?![a-zA-Z])/g, ''],
  [/\\coloneqq?(?![a-zA-Z])/g, ' := '],
  [/\^(\{\\circ ?\}|\\circ(?![a-zA-Z]))/g, '°'],
  // their braces would hide a fraction's own
  [new RegExp(`([_^])${GRUPO}`, 'g'), '$1$2'],
  // the command before it, as in \cdot\mathrm{e}, keeps its end
  [new RegExp(`(\\\\[a-zA-Z]+)(?=\\\\(?:operatorname|mathrm|text)${GRUPO})`, 'g'), '$1 '],
  [new RegExp(`\\\\(?:operatorname|mathrm|text)${GRUPO}`, 'g'), '$1'],
  [/\\[,;! ]/g, ' '],
];

/** The field writes short fractions without braces. */
const FRACCION = new RegExp(`\\\\frac ?(?:${GRUPO}|(\\d))(?:${GRUPO}|(\\w))`, 'g');
const RAIZ = new RegExp(`\\\\sqrt${GRUPO}`, 'g');

const junta = (parte: string, suelta: RegExp): string =>
  suelta.test(parte) && !/^\([^()]*\)$/.test(parte) ? `(${parte})` : parte;
const SUMA = /.[-+]/;
const VARIOS = /.(?:[-+/]|\\cdot)|\d[a-zA-Z]/;

/** Roots and fractions in one line, from the inside out. */
function enLinea(tex: string): string {
  const t = tex
    .replace(RAIZ, (_, dentro: string) => `√${junta(dentro, VARIOS)}`)
    .replace(FRACCION, (_, a = '', n = '', b = '', m = '') => `${junta(a + n, SUMA)}/${junta(b + m, VARIOS)}`);
  return t === tex ? t : enLinea(t);
}

/** A function keeps its name and a letter its face; a command that only shapes the formula leaves nothing. */
const orden = (_: string, nombre: string): string =>
  PROPIOS[nombre] ?? (BUILTIN_FUNCTIONS.has(nombre) ? nombre : (SIMBOLO_LLANO.get(`\\${nombre}`) ?? ''));

/** LaTeX in one line, as people read it: R = 10 Ω, v_y²/(2g). */
export const formulaEscrita = (tex: string): string =>
  enLinea(
    ESTRUCTURA.reduce(
      (t, [re, por]) => t.replace(re, por),
      tex.replace(/\^(?:\{(-?\d+)\}|(\d))/g, (_, n?: string, cifra?: string) => volado(n ?? cifra!)),
    ),
  )
    .replace(/\\([a-zA-Z]+) ?/g, orden)
    .replace(/[{}]/g, '')
    .replace(/\s+/g, ' ')
    .trim();
