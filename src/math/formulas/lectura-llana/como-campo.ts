import { queToma } from '../../../core/evaluador/funciones/toma';
import { isUnit } from '../../../core/unidades/registro';
import { comillasATexto } from '../../../kits/comillas';
import { juntaCifras } from './cifras';
import { comaDecimal } from './coma';
import { conDivisores } from './divisores';
import { conPares } from './pares';

/** Signs of LaTeX that group without being parentheses, written so that every place stays where it is. */
const LLANO: readonly [RegExp, string][] = [
  [/\\text\{“(?:[^\\{}]|\\.)*\}/g, 't'],
  [/_\{[^{}]*\}/g, '_'],
  [/\\(?:left|right|big[lr]?)(?![a-zA-Z])/gi, ' '],
  [/\\(?:cdot|times)(?![a-zA-Z])/g, '·'],
  [/(?<!\\)[{}]/g, ' '],
  [/\\(?=[a-zA-Z])/g, ' '],
];

const EN_LATEX = /\\(?!coloneq)|\{/;

const CIFRAS = String.raw`\d+(?:(?:\{,\}|\.)\d+)?`;
/** One exponent of a plain text: 10, −3, 0,5, (n+1), −x, −pH, and the −2t of e^-2t. */
const ALTO = String.raw`(?:\((?:[^()]|\((?:[^()]|\([^()]*\))*\))*\)|[-−](?:(?<=e\^.)${CIFRAS})?\p{L}+|[+\-−]?${CIFRAS}|\p{L}(?=\^))`;
const ALTOS = new RegExp(String.raw`\^\s*(${ALTO}(?:\^${ALTO})*)`, 'gu');

/** What a plain text raises or lowers, in braces: LaTeX raises only the next sign, and a_10 would be a₁·0. */
const conExponentes = (llana: string): string =>
  llana
    .replace(/_(\d{2,})/g, '_{$1}')
    .replace(/(?<=[\d)])[¹²³⁴-⁹](?![¹²³⁰-ⁿ])/g, (alto) => `^${alto.normalize('NFKC')}`)
    .replace(/[¹²³⁰-ⁿ]{2,}/g, (alto) => `^{${alto.normalize('NFKC')}}`)
    .replace(ALTOS, (todo, alto: string) => (alto.length > 1 ? `^{${conExponentes(alto)}}` : todo));

/** A per cent sign that can be nothing else: «15 %» at an end, and the «15% » of «15% 20%». */
const TANTO = /%(?!\s*\d)|\d%\s/;

/** To LaTeX all that follows «%» is a comment. Where it stands between numbers alone it asks for the remainder. */
const conTantos = (llana: string): string => llana.replaceAll('%', TANTO.test(llana) ? '\\%' : '\\bmod ');

/**
 * The blanks beside numbers and words, «5 m», «ln 2», and the one behind «1.» or «Total: 2 + 3 =», as the field keeps them:
 * LaTeX has none. That of «1,25 E3» parts nothing, and E1 may be a letter in «3 E1».
 */
const conBlancos = (llana: string): string =>
  llana
    .replace(/^(\s*(?:(?:\d+|\p{L})[.)]-?|\p{L}{3,}:(?=[^=]*=\s*$))) +/u, '$1\\;')
    .replace(/(?<=\d(?:\.|\{,\})\d+) +(?=E[+\-−]?\d)/g, '')
    .replace(/(?<=(?<!\\\p{L}*)\p{L}|[\d)\]½²³⁰-⁹]) +(?=[\p{L}\d°])/gu, '\\,');

/** What a stroke stands between, up to the next sign: a number, a measure, a letter or something in parentheses. */
const PARTE = String.raw`(?:\((?:[^()]|\([^()]*\))*\)|\^[-−]|(?<=\d),(?=\d)|[\p{L}\d.\s^_√∛!%°½⅓¼¾⅔²³¹⁰⁴-⁹⁻])+`;
const FRACCION_DETRAS = new RegExp(
  String.raw`(?<!\p{L}{3})([:÷]\s*)(?=\S)([+\-−]?${PARTE}(?:\/${PARTE})+)(?<!\s)`,
  'gu',
);

/** «3/4 h» is so many hours. */
const TANTOS_DE = /^[\d.,]+\/[\d.,]+(?=\s+\p{L})/u;

/** «12 : 4», «½ : 2», and «3/4 : 2/3» with its second fraction whole. The colon of «Total: 12 + 5» divides nothing. */
const conDosPuntos = (llana: string): string =>
  llana
    .replace(FRACCION_DETRAS, (_, signo: string, parte: string) => `${signo}(${parte.replace(TANTOS_DE, '($&)')})`)
    .replace(/(?<=½)\s*:\s*(?!=)/g, '÷')
    .replace(/\s+:\s*(?!=)/g, ':');

const ASPAS = /(?<=(\p{L}+|[\d)%°½²³⁰-⁹])\s+)x(?=\s+(?:(\d)|[(√½π]|\p{L}{2,}\())/gu;
/** A letter that is no unit: neither the first of «F = 3 x (4+5)» nor behind a number. */
const LETRA = /(?<![\p{L}\d]\s*)(?!π)\p{L}(?!\p{L}|\s*:?=)/u;

/** «4 x 2,5», «5 m x 3 m»: the sign of a product. Among numbers alone «3 x (4+5)» has one too. */
function conPor(llana: string): string {
  const con = (soloCifras: boolean): string =>
    llana.replace(ASPAS, (x, antes: string, cifra?: string) =>
      (cifra || !soloCifras) && (!/^\p{L}/u.test(antes) || antes === 'π' || isUnit(antes)) ? '×' : x,
    );
  const todas = con(false);
  return LETRA.test(todas) ? con(true) : todas;
}

/** Braces beside a sign, around something that is no list: «20 − {5 + 2·[8 − 3]}», «{2 + 3}²». */
const LLAVES = /(?:(?<=[-−+·×*:÷/\d]\s*)\{|\{(?=[^{}]*\}\s*[-−+·×*:÷/^\d(²³]))((?:[^{};|<>=,]|,(?=\d+(?![\d,])))*)\}/g;
const DE_LATEX = /\\(?!coloneq)|[\^_]\s*\{|\{,\}/;

/** What braces group in a plain text, between signs of its own: LaTeX doesn't show its braces, and what they hold falls apart. */
function conLlaves(llana: string): string {
  const otra = DE_LATEX.test(llana) ? llana : llana.replace(LLAVES, '⦃$1⦄');
  return otra === llana ? llana : conLlaves(otra);
}

const POTENCIA = String.raw`10(?:\^[-−]?\d+|[⁻⁰¹²³⁴-⁹]+)`;
const TRAS_POTENCIA = new RegExp(String.raw`${POTENCIA}\s*$`);
const DIEZ = String.raw`\d+(?:[.,]\d+)?\s*[·×*]\s*${POTENCIA}`;
const BAJO_RAYA = new RegExp(String.raw`\/\s*(${DIEZ}(?:\s+\p{L}+(?!\p{L}|\())?)`, 'gu');
const EN_LOGARITMO = new RegExp(String.raw`(?<!\p{L})(log|ln|lg)\s*(${DIEZ})`, 'gu');

/** «3·10⁸/550·10⁻⁹», «log 2,5·10⁻³»: a number with its power of ten is one, but for the 10³ of ½·10³. */
const conDiez = (llana: string): string =>
  llana
    .replace(BAJO_RAYA, (todo, n: string, en: number) =>
      /^\d+[.,]/.test(n) || TRAS_POTENCIA.test(llana.slice(0, en)) ? `/(${n})` : todo,
    )
    .replace(EN_LOGARITMO, '$1($2)');

/** «2'5»: many write the decimal comma high. Beside degrees and seconds the sign says minutes. */
const conComaBaja = (llana: string): string =>
  /[°º"”″]/.test(llana) ? llana : llana.replace(/(?<=\d)['’´](?=\d)/g, ',');

/** What other programs put around a formula, a sign and a name: `$…$`, `\[…\]`, `\cdot{}`, `\operatorname{mcd}(12; 18)`. */
const sinEnvoltorio = (latex: string): string =>
  latex
    .replace(/^\s*(?:\$\$?|\\[([])(.*?)(?:\$\$?|\\[)\]])\s*$/s, (_, dentro: string) => dentro.trim())
    .replace(/(\\(?:cdot|times|div|pi))\{\}/g, '$1 ')
    .replace(/\\operatorname\s*\{(\p{L}+)\}(?=\s*(?:\\left\s*)?\()/gu, (todo, nombre: string) =>
      (queToma(nombre)?.maximo ?? 1) > 1 ? ` ${nombre}` : todo,
    );

/** A pasted formula, in LaTeX or plain, with its texts, decimal commas and parentheses as formula fields write them. */
export function comoCampo(escrita: string): string {
  const entera = conLlaves(juntaCifras(sinEnvoltorio(comillasATexto(escrita))));
  const esLatex = EN_LATEX.test(entera);
  const latex = esLatex ? entera : conDiez(conDosPuntos(conPor(conComaBaja(entera))).replaceAll('–', '−'));
  const sombra = LLANO.reduce((t, [que, por]) => t.replace(que, (m) => por.padEnd(m.length)), latex);
  const leida = comaDecimal(sombra);
  const hecha = latex.replace(/,/g, (coma, i: number) => (leida[i] === '.' ? '{,}' : coma));
  return conPares(esLatex ? hecha : conTantos(conExponentes(conBlancos(conDivisores(hecha)))))
    .replaceAll('⦃', '\\left\\lbrace ')
    .replaceAll('⦄', '\\right\\rbrace ');
}
