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
  // what word processors put before the lines of a list
  ...Array.from('◦○◯▪►▸▶▷‣◆', (c, k): [string, string] => [
    c,
    `\\${['circ', 'bigcirc', 'bigcirc', 'blacksquare', ...Array<string>(5).fill('triangleright'), 'blacklozenge'][k]}`,
  ]),
  ['⌀', '\\varnothing'],
  ['ħ', '\\hbar'],
  // frames of tables that programs print
  ...Array.from('─━═', (c): [string, string] => [c, '-']),
  ...Array.from('│┃║', (c): [string, string] => [c, '|']),
  ...Array.from('┌┐└┘├┤┬┴┼╔╗╚╝╠╣╦╩╬', (c): [string, string] => [c, '+']),
]);

/** Latin letters with an accent or a shape of their own that LaTeX's fonts have: not ħ nor ŧ. */
const LATINAS = 'À-ÖØ-öø-ĥĨ-ķĹ-ľŁ-ňŊ-ťŨ-ž';
const LETRA = new RegExp(`[${LATINAS}]`);
/** What running text takes as it is: those, and the marks of Spanish typography. */
const DE_TEXTO = new RegExp(`[\\n\\t -~\\u00a0-¿×÷${LATINAS}–—‘’“”„…•€†‡‰‹›]`);
const DE_FORMULA = /[\n\t -~]/;
/** A word with letters that formulas lack, and what else they lack. */
const NO_EN_FORMULA = new RegExp(`(?<![\\\\A-Za-z])[A-Za-z]*[${LATINAS}][A-Za-z${LATINAS}]*|[^\\n\\t -~]`, 'gu');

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
  const acentuada = (c: string, acento: string): string => formula(`\\${ACENTOS[acento]}{${conBase(c)}}`);
  const llano = enTexto ? DE_TEXTO : DE_FORMULA;
  const uno = (c: string): string => {
    if (!enTexto && LETRA.test(c)) return `\\text{${c}}`;
    if (llano.test(c)) return c;
    const tex = orden(c);
    if (tex !== undefined) return tex && formula(tex);
    // ẋ is one letter for a computer, and none that LaTeX has
    const [base = '', acento = '', ...mas] = c.normalize('NFD');
    if (mas.length === 0 && ACENTOS[acento]) return acentuada(base, acento);
    const otro = c.normalize('NFKC');
    if (otro !== c) return unicodeATex(otro, enTexto);
    if (DE_TEXTO.test(c)) return `\\text{${c}}`;
    const codigo = `[U+${c.codePointAt(0)!.toString(16).toUpperCase().padStart(4, '0')}]`;
    return enTexto ? codigo : `\\text{${codigo}}`;
  };
  return (
    s
      .normalize('NFC')
      .replace(/[\u200b-\u200f\u2028-\u202e\u2060-\u2064\ufeff]|\ufe0e|\ufe0f/g, '')
      // hyphens of word processors, and the bar of ⅓
      .replace(/[\u2010\u2011]/g, '-')
      .replace(/[\u2044\u2215]/g, '/')
      .replace(/[\u2000-\u200a\u202f\u205f]/g, ' ')
      .replace(CON_ACENTO, (_, c: string, acento: string) => acentuada(c, acento))
      .replace(SON_ALTOS, (t) => formula(`^{${junta(t, ALTOS, DE_ALTOS)}}`))
      .replace(SON_BAJOS, (t) => formula(`_{${junta(t, BAJOS, DE_BAJOS)}}`))
      .replace(enTexto ? /[^\n\t -~]/gu : NO_EN_FORMULA, uno)
  );
}

/** In programs an apostrophe is a command, which never ends within a formula. */
const sinApostrofos = (tex: string): string => tex.replace(/'+/g, (t) => `^{${'\\prime'.repeat(t.length)}}`);

/** Lines for the preamble that let LaTeX set what is left in a text where no command can stand: that of programs. */
export function declaraSignos(documento: string): string[] {
  const signos = new Set(Array.from(documento.matchAll(/[^\n\t -~]/gu), ([c]) => c));
  return [...signos]
    .filter((c) => !DE_TEXTO.test(c))
    .sort()
    .map((c) => {
      const codigo = c.codePointAt(0)!.toString(16).toUpperCase().padStart(4, '0');
      return `\\DeclareUnicodeCharacter{${codigo}}{${/\p{M}/u.test(c) ? '' : sinApostrofos(unicodeATex(c, true))}}`;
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
