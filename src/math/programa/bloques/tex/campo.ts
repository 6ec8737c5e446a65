import { texEscapa } from '../../../../core/evaluador/muestra/escrito';
import { AST } from '../../../../core/lenguaje';
import { trozosTex } from './trozos';

const MAX_TEXTOS = 26;

const DESHACE: readonly [RegExp, string][] = [
  [/~/g, ' '],
  [/\\textasciicircum(?:\{\}| )?/g, '^'],
  [/\\textasciitilde(?:\{\}| )?/g, '~'],
  // what was typed as a backslash escapes nothing
  [/\\textbackslash(?:\{\}| )?/g, '\u29f5'],
  [/\\nobreakspace ?|\\[ ,;:!]|\u00a0/g, ' '],
  [/\\([{}$&#_%])/g, '$1'],
  [/\u29f5/g, '\\'],
  [/``/g, '“'],
  [/''|′′/g, '”'],
];

/** The text that stands in a text command, as it was typed. */
export const sinEscapes = (tex: string): string => DESHACE.reduce((t, [re, por]) => t.replace(re, por), tex);

const ENTRE_COMILLAS = /^\s*["“«](.*?)["”»]?\s*$/s;

/** A text typed in formula mode: its letters may have come upright or slanted. */
const deFormula = (tex: string): string =>
  sinEscapes(tex.replace(/\\math(?:rm|it)\s*\{([^{}]*)\}/g, '$1').replace(/(?<!\\)[{}]/g, ''));

/** What the formula field writes and the sheet's reader takes otherwise in a program. */
const DE_PROGRAMA: readonly [RegExp, string][] = [
  [/\\(?:leftarrow|gets)(?![A-Za-z])/g, '\\coloneq '],
  [/\\&\s*\\&/g, '\\land '],
  [/\\left\s*\|\s*\\right\s*\|/g, '\\lor '],
  [/\\_/g, '_'],
  [/\\[lcd]?dots[cb]?(?![A-Za-z])|…/g, '..'],
  // n%2: a percent sign with something right behind it is the remainder
  [/\\%(?=[\dA-Za-z(]|\\left\(|\\frac|\\sqrt)/g, '\\bmod '],
];

/** 1,3 typed in a list: the field takes the comma for a decimal one. */
const COMA = /(\d)\{,\}(?=\d)/g;

export interface OpcionesCampo {
  /** A field whose commas separate: the values of a case, what a «para cada» walks. */
  lista?: boolean;
  /** What turns LaTeX into plain text; the sheet's own reader when absent. */
  plano?(tex: string): string;
}

const marca = (k: number): string => ` ZqTxt${String.fromCharCode(97 + k)}Zq `;

/** The plain text of what a field holds, which the engine reads. */
export function textoDeCampo(tex: string, { lista = false, plano = AST.latexToPlain }: OpcionesCampo = {}): string {
  const textos: string[] = [];
  const guarda = (texto: string): string => {
    textos.push(texto.replaceAll('"', ''));
    return marca(textos.length - 1);
  };
  const limpia = (formula: string): string => {
    const sinTextos = formula.replace(/["“]([^"”]*)["”]/g, (todo, dentro: string) =>
      textos.length < MAX_TEXTOS ? guarda(deFormula(dentro)) : todo,
    );
    const leida = DE_PROGRAMA.reduce((t, [re, por]) => t.replace(re, por), sinTextos);
    return lista ? leida.replace(COMA, '$1,') : leida;
  };
  const partes = trozosTex(tex).map(({ formula, texto }) => {
    if (formula !== undefined) return limpia(formula);
    const dentro = textos.length < MAX_TEXTOS ? ENTRE_COMILLAS.exec(sinEscapes(texto))?.[1] : undefined;
    return dentro === undefined ? `\\text{${texto}}` : guarda(dentro);
  });
  return plano(partes.join(''))
    .replace(/\s*ZqTxt([a-z])Zq\s*/g, (_, letra: string) => `"${textos[letra.charCodeAt(0) - 97]}"`)
    .replace(/\.\s*\.\s*(?=\S)/g, '..')
    .trim();
}

/** A text as a field shows it. */
export const textoTex = (texto: string): string => `\\text{“${texEscapa(texto)}”}`;

/** The field would take each half of these quotes for a sign of its own. */
const deUnaPieza = (texto: string): string => texto.replace(/``/g, '“').replace(/''/g, '”');

/** What a field is given to show: texts that were kept between plain quotes go into text commands. */
export const texParaCampo = (tex: string): string =>
  trozosTex(tex)
    .map(({ formula, texto }) =>
      formula === undefined
        ? `\\text{${deUnaPieza(texto)}}`
        : formula.replace(/"([^"]*)"/g, (_, dentro: string) => textoTex(dentro)),
    )
    .join('');
