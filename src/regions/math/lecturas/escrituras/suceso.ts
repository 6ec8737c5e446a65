import { COMPARACION, nameToLatex, SIGNOS_EN_NOMBRE } from '../../../../core/escritura';
import type { Medida } from '../../../../core/lenguaje/tipos';

/** What stands between the parentheses of a probability: P(A), P(A ∪ B), P(A|B), P(Ā), and of the mean E(X) and its variance. */
const PROBABILIDAD =
  /(?<![a-zA-Z\\])([Pp]|(?:E|V|Var)(?=\\left\([XYZ]\\right\)))\\left\(((?:(?!\\left\(|\\right\)).)*)\\right\)/g;
/** P (W) is a power and P (N) a weight, in the heading of a table. */
const UNIDADES_DE_P = new Set(['W', 'N']);

const { '≤': MENOR_O_IGUAL, '≥': MAYOR_O_IGUAL, '≠': DISTINTO, ',': COMA } = SIGNOS_EN_NOMBRE;

const SIGNOS: readonly (readonly [escrito: RegExp, dicho: string])[] = [
  [/\\leq?(?![a-z])|≤/g, MENOR_O_IGUAL!],
  [/\\geq?(?![a-z])|≥/g, MAYOR_O_IGUAL!],
  [/\\neq?(?![a-z])|≠/g, DISTINTO!],
  [/(?<=\d)(?:\{,\}|[,.])(?=\d)/g, COMA!],
  [/\\frac\{((?:[^{}]|\{[^{}]*\})*)\}\{((?:[^{}]|\{[^{}]*\})*)\}/g, '$1si$2'],
  [/\\left\|(.*?)\\right\|/g, 'si$1'],
  [/\\(?:mid|vert)(?![a-z])|[/|]/g, 'si'],
  [/\\cap(?![a-z])/g, 'y'],
  [/\\cup(?![a-z])/g, 'o'],
  [/[\s{}_]|\\,/g, ''],
  [/\\(?:overline|bar)([A-Z]\d?)/g, 'no$1'],
  [/([A-Z]\d?)(?:\^c|\^?\\prime|')/g, 'no$1'],
];
const UNO = `(?:${COMPARACION}|(?:no)?[A-Z]\\d?)`;
const SUCESO = new RegExp(`^${UNO}(?:(?:y|o|si)${UNO})*$`);

const codigo = (escrito: string): string =>
  SIGNOS.reduce((s, [de, a]) => s.replace(de, a), escrito).replace(/[-<>=]/g, (s) => SIGNOS_EN_NOMBRE[s]!);

/** P(X) = X² + 1 is a polynomial: its letter stands outside of any probability. */
function esFuncion(latex: string): boolean {
  const [cabeza, letra] = /^[Pp]\\left\(([A-Z])\\right\)\s*(?:\\coloneq|=)/.exec(latex) ?? [];
  const cuerpo = cabeza ? latex.slice(cabeza.length).replace(PROBABILIDAD, '') : '';
  return !!letra && new RegExp(`(?<![a-zA-Z\\\\])${letra}(?![a-zA-Z])`).test(cuerpo);
}

/** A formula whose probabilities are names: P(A ∪ B) is P_deAoB, which no product nor function is. */
export function conSucesos(latex: string, esNombre: (medida: Medida, escrita: string) => boolean = () => true): string {
  if (!/[PpEVr]\\left\(/.test(latex) || esFuncion(latex)) return latex;
  return latex.replace(PROBABILIDAD, (entero, p: string, dentro: string) => {
    const dicho = codigo(dentro);
    const es = SUCESO.test(dicho) && !UNIDADES_DE_P.has(dicho);
    return es && esNombre({ nombre: `${p}_de${dicho}`, f: p, de: dicho }, entero) ? `${p}_{de${dicho}}` : entero;
  });
}

/** The same formula with its probabilities as people write them. */
export const sinSucesos = (latex: string): string =>
  latex.replace(/((?:[PpEV]|Var)_)\{(de[A-Za-z\dƨƪƽƫƾƿǁƻ]+)\}/g, (_, p: string, dicho: string) =>
    nameToLatex(p + dicho),
  );

/** The «=» of P(X = 0) begins no value: the formula with names in the place of such probabilities alone. */
export const sinComparaciones = (latex: string): string => conSucesos(latex, ({ de }) => /[ƨƪƽƫƾǁ]/.test(de));
