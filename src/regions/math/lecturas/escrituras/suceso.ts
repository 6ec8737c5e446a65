import { COMPARACION, DE_PALABRA, nameToLatex, PALABRA, SIGNOS_EN_NOMBRE } from '../../../../core/escritura';
import type { Medida } from '../../../../core/lenguaje/tipos';

/** What stands between the parentheses of a probability: P(A), P(A ∪ B), P(A|B), P(Ā), and of the mean E(X) and its variance. */
const PROBABILIDAD =
  /(?<![a-zA-Z\\])([Pp]|(?:E|V|Var)(?=\\left\([XYZ]\\right\)))\\left\(((?:(?!\\left\(|\\right\)).)*)\\right\)/g;
/** P (W) is a power and P (N) a weight, in the heading of a table. */
const UNIDADES_DE_P = new Set(['W', 'N']);

const { '≤': MENOR_O_IGUAL, '≥': MAYOR_O_IGUAL, '≠': DISTINTO, ',': COMA, '+': MAS, '-': MENOS } = SIGNOS_EN_NOMBRE;

const NOMBRADO = `[A-Z]\\d?|${PALABRA}`;
const SIGNOS: readonly (readonly [escrito: RegExp, dicho: string])[] = [
  [/\\leq?(?![a-z])|≤/g, MENOR_O_IGUAL!],
  [/\\geq?(?![a-z])|≥/g, MAYOR_O_IGUAL!],
  [/\\neq?(?![a-z])|≠/g, DISTINTO!],
  [/(?<=\d)(?:\{,\}|[,.])(?=\d)/g, COMA!],
  [/\\frac\{((?:[^{}]|\{[^{}]*\})*)\}\{((?:[^{}]|\{[^{}]*\})*)\}/g, '$1si$2'],
  [/(?:\\left)?\|(.*?)(?:\\right)?\|/g, 'si$1'],
  [/\\(?:mid|vert)(?![a-z])|[/|]/g, 'si'],
  [/\\cap(?![a-z])/g, 'y'],
  [/\\cup(?![a-z])/g, 'o'],
  [/[\s{}_]|\\,/g, ''],
  [new RegExp(`\\\\(?:overline|bar)(${NOMBRADO})`, 'g'), 'no$1'],
  [new RegExp(`(${NOMBRADO})(?:\\^c|\\^?\\\\prime|')`, 'g'), 'no$1'],
];
/** The result of a test is an event too: P(+|E). */
const UNO = `(?:${COMPARACION}|(?:no)?(?:${NOMBRADO})|[${MAS}${MENOS}])`;
const SUCESO = new RegExp(`^${UNO}(?:(?:y|o|si)${UNO})*$`);
/** P(total) is named after its letter, as m(total) is, and P(joven ∩ sano) as P(joven y sano). */
const SOLO_PALABRA = new RegExp(`^${PALABRA}$`);
const COMO_MEDIDA = new RegExp(`^(?=.*${DE_PALABRA})(?:${NOMBRADO}|[yo])+$`);

/** «A si B» and «no A» are signs between letters, and no words; P (kg/ha) heads a table, and P(largo/ancho) may be a product. */
const conPalabras = (escrito: string): string =>
  /\\frac|\//.test(escrito)
    ? escrito
    : escrito.replace(
        /(?<=(?<![\\\p{L}])(?:no)?)(?:\p{Lu}?\p{Ll}{2,}|\p{Lu}{2,})(?![\p{L}\d])/gu,
        `${DE_PALABRA}$&${DE_PALABRA}`,
      );

const codigo = (escrito: string): string =>
  SIGNOS.reduce((s, [de, a]) => s.replace(de, a), conPalabras(escrito)).replace(
    /[-−+<>=]/g,
    (s) => SIGNOS_EN_NOMBRE[s] ?? MENOS!,
  );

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
    const es = SUCESO.test(dicho) && !UNIDADES_DE_P.has(dicho) && !SOLO_PALABRA.test(dicho);
    const indice = COMO_MEDIDA.test(dicho) ? dicho.replaceAll(DE_PALABRA, '') : `de${dicho}`;
    return es && esNombre({ nombre: `${p}_${indice}`, f: p, de: dicho }, entero) ? `${p}_{${indice}}` : entero;
  });
}

/** The same formula with its probabilities as people write them. */
export const sinSucesos = (latex: string): string =>
  latex.replace(/((?:[PpEV]|Var)_)\{(de[\p{L}\d]+)\}/gu, (_, p: string, dicho: string) => nameToLatex(p + dicho));

/** The «=» of P(X = 0) begins no value: the formula with names in the place of such probabilities alone. */
export const sinComparaciones = (latex: string): string => conSucesos(latex, ({ de }) => /[ƨƪƽƫƾǁ]/.test(de));
