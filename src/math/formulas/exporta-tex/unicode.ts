import { signoLatex } from '../signos-latex';

const ACENTOS: Readonly<Record<string, string>> = {
  '\u0300': 'grave',
  '\u0301': 'acute',
  '\u0302': 'hat',
  '\u0303': 'tilde',
  '\u0304': 'bar',
  '\u0305': 'overline',
  '\u0306': 'breve',
  '\u0307': 'dot',
  '\u0308': 'ddot',
  '\u030c': 'check',
  '\u0331': 'underline',
  '\u0332': 'underline',
  '\u0338': 'not',
  '\u20d7': 'vec',
};

const ALTOS = '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾ⁿⁱᵃᵇᶜᵈᵉᶠᵍʰʲᵏˡᵐᵒᵖʳˢᵗᵘᵛʷˣʸᶻ';
const DE_ALTOS = '0123456789+-=()niabcdefghjklmoprstuvwxyz';
const BAJOS = '₀₁₂₃₄₅₆₇₈₉₊₋₌₍₎ₐₑₕᵢⱼₖₗₘₙₒₚᵣₛₜᵤᵥₓ';
const DE_BAJOS = '0123456789+-=()aehijklmnoprstuvx';

/** Signs that the table of signs lacks, and those whose command is in no usual package. */
const PROPIOS = new Map<string, string>([
  ...Array.from('ΑΒΕΖΗΙΚΜΝΟΡΤΧ', (c, k): [string, string] => [c, `\\mathrm{${'ABEZHIKMNOPTX'[k]}}`]),
  ['Υ', '\\Upsilon'],
  ['ο', 'o'],
  ['✓', '\\checkmark'],
  ['✔', '\\checkmark'],
  ['✗', '\\times'],
  ['✘', '\\times'],
  ['☐', '\\square'],
  ['●', '\\bullet'],
  ['∛', '\\sqrt[3]{\\ }'],
  ['∜', '\\sqrt[4]{\\ }'],
  ['∌', '\\not\\ni'],
  ['∯', '\\iint'],
  ['∰', '\\iiint'],
  ['↤', '\\leftarrow'],
  ['⟦', '[\\![\\,'],
  ['⟧', '\\,]\\!]'],
  ['⊷', '\\multimap'],
  ['°', '^{\\circ}'],
  // frames of tables that programs print
  ...Array.from('─━═', (c): [string, string] => [c, '-']),
  ...Array.from('│┃║', (c): [string, string] => [c, '|']),
  ...Array.from('┌┐└┘├┤┬┴┼╔╗╚╝╠╣╦╩╬', (c): [string, string] => [c, '+']),
]);

/** What running text takes as it is: Latin letters, and the marks of Spanish typography. */
const DE_TEXTO = /[\n\t -~\u00a0-\u017f–—‘’“”„…•€†‡]/;
const DE_FORMULA = /[\n\t -~]/;
/** A word with letters that formulas lack, and what else they lack. */
const NO_EN_FORMULA = /(?<![\\A-Za-z])[A-Za-z]*[À-ÖØ-öø-ſ][A-Za-zÀ-ÖØ-öø-ſ]*|[^\n\t -~]/gu;
const LETRA = /[À-ÖØ-öø-ſ]/;

const CON_ACENTO = new RegExp(`(.)([${Object.keys(ACENTOS).join('')}])`, 'gu');
const SON_ALTOS = new RegExp(`[${ALTOS}]+`, 'gu');
const SON_BAJOS = new RegExp(`[${BAJOS}]+`, 'gu');

const junta = (texto: string, desde: string, hasta: string): string =>
  Array.from(texto, (c) => hasta[[...desde].indexOf(c)] ?? c).join('');

function orden(c: string): string | undefined {
  const tex = PROPIOS.get(c) ?? signoLatex(c)?.trim();
  return tex?.replaceAll('\\mathscr', '\\mathcal');
}

/** A letter under an accent of formulas, which take no accented letters themselves. */
const conBase = (c: string): string => (DE_FORMULA.test(c) ? c : (orden(c) ?? `\\text{${c}}`));

/**
 * A text in which LaTeX can set every character. What is LaTeX already, and the letters of Spanish, stay. `enTexto`: it
 * stands among words and not in a formula.
 */
export function unicodeATex(s: string, enTexto = false): string {
  const formula = (tex: string): string =>
    enTexto ? `\\ensuremath{${tex}}` : /\\[a-z]+$/i.test(tex) ? `${tex} ` : tex;
  const llano = enTexto ? DE_TEXTO : DE_FORMULA;
  const uno = (c: string): string => {
    if (!enTexto && LETRA.test(c)) return `\\text{${c}}`;
    if (llano.test(c)) return c;
    const tex = orden(c);
    if (tex !== undefined) return tex && formula(tex);
    const otro = c.normalize('NFKC');
    if (otro !== c) return unicodeATex(otro, enTexto);
    const codigo = `[U+${c.codePointAt(0)!.toString(16).toUpperCase().padStart(4, '0')}]`;
    return enTexto ? codigo : `\\text{${codigo}}`;
  };
  return s
    .normalize('NFC')
    .replace(/\u200b|\u200d|\ufe0e|\ufe0f/g, '')
    .replace(/[\u2000-\u200a\u202f\u205f]/g, ' ')
    .replace(CON_ACENTO, (_, c: string, acento: string) => formula(`\\${ACENTOS[acento]}{${conBase(c)}}`))
    .replace(SON_ALTOS, (t) => formula(`^{${junta(t, ALTOS, DE_ALTOS)}}`))
    .replace(SON_BAJOS, (t) => formula(`_{${junta(t, BAJOS, DE_BAJOS)}}`))
    .replace(enTexto ? /[^\n\t -~]/gu : NO_EN_FORMULA, uno);
}

/** Lines for the preamble that let LaTeX set what is left in a text where no command can stand: that of programs. */
export function declaraSignos(documento: string): string[] {
  const signos = new Set(Array.from(documento.matchAll(/[^\n\t -~]/gu), ([c]) => c));
  return [...signos]
    .filter((c) => !DE_TEXTO.test(c))
    .sort()
    .map((c) => {
      const codigo = c.codePointAt(0)!.toString(16).toUpperCase().padStart(4, '0');
      return `\\DeclareUnicodeCharacter{${codigo}}{${/\p{M}/u.test(c) ? '' : unicodeATex(c, true)}}`;
    });
}

const RESERVADOS: Readonly<Record<string, string>> = {
  '\\': '\\textbackslash{}',
  '^': '\\textasciicircum{}',
  '~': '\\textasciitilde{}',
};

/** Signs that LaTeX would make one of: `<<` is printed as a quotation mark. */
const SE_FUNDEN = /([<>,'`-])(?=\1)|([?!])(?=`)/g;

/** Any text as it stands among words: nothing in it is a command. */
export const escTex = (s: string): string =>
  unicodeATex(s.replace(/[\\^~{}$&#_%]/g, (c) => RESERVADOS[c] ?? `\\${c}`).replace(SE_FUNDEN, '$&{}'), true);
