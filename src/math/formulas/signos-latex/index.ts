import { SimbolosUnicodeDatos } from '../../../datos/simbolos-unicode';

/** What formulas write otherwise than the catalogue of signs, and what would end or break them. */
const PROPIOS: readonly (readonly [signo: string, latex: string])[] = [
  ['{', '\\{'],
  ['}', '\\}'],
  ['%', '\\%'],
  ['#', '\\#'],
  ['$', '\\$'],
  ['&', '\\&'],
  ['_', '\\_'],
  ['\\', '\\backslash '],
  ['^', '\\text{\\textasciicircum}'],
  ['~', '\\sim '],
  ['−', '-'],
  ['∗', '*'],
  ['⁎', '*'],
  ['′', "'"],
  ['″', "''"],
  ['‴', "'''"],
  ['·', '\\cdot '],
  ['∙', '\\cdot '],
  ['⋅', '\\cdot '],
  ['⋯', '\\cdots '],
  ['µ', '\\mu '],
  ['∆', '\\Delta '],
  ['°', '°'],
  ['√', '\\surd '],
  ['⊄', '\\not\\subset '],
  ['⊅', '\\not\\supset '],
  ['½', '\\frac{1}{2}'],
  ['¼', '\\frac{1}{4}'],
  ['¾', '\\frac{3}{4}'],
  ['ı', '\\imath '],
  ['ȷ', '\\jmath '],
  ['\u2329', '\\langle '],
  ['\u3008', '\\langle '],
  ['\u232a', '\\rangle '],
  ['\u3009', '\\rangle '],
  // upright letters of calculus
  ['ⅆ', '\\mathrm{d}'],
  ['ⅅ', '\\mathrm{D}'],
  ['ⅇ', '\\mathrm{e}'],
  ['ⅈ', '\\mathrm{i}'],
  ['ⅉ', '\\mathrm{j}'],
  // blanks of several widths, and signs that are only thought
  ['\u00a0', '\\;'],
  ['\u2002', '\\;'],
  ['\u2003', '\\quad '],
  ['\u2004', '\\;'],
  ['\u2005', '\\:'],
  ['\u2006', '\\,'],
  ['\u2009', '\\,'],
  ['\u200a', '\\,'],
  ['\u205f', '\\:'],
  ['\u200b', ''],
  ['\u2061', ''],
  ['\u2062', ''],
  ['\u2063', ''],
  ['\u2064', ''],
];

/** A command may be followed by a letter. */
const conHueco = (tex: string): string => (/^\\[a-zA-Z]+$/.test(tex) ? `${tex} ` : tex);

let tabla: Map<string, string> | null = null;

function hazTabla(): Map<string, string> {
  const signos = SimbolosUnicodeDatos.familias.flatMap((familia) =>
    familia.s.flatMap(([codigo, , , tex]): [string, string][] => {
      // letters of a formula are in italics without being asked
      const llano = /^\\mathit\{(.*)\}$/.exec(tex)?.[1] ?? tex;
      return tex && codigo > 0x7e ? [[String.fromCodePoint(codigo), conHueco(llano)]] : [];
    }),
  );
  return new Map([...signos, ...PROPIOS]);
}

/** A character of another program's formula in LaTeX; undefined when it stands for itself or nobody knows it. */
export const signoLatex = (c: string): string | undefined => (tabla ??= hazTabla()).get(c);

/** Names that LaTeX writes as commands. */
export const FUNCIONES: ReadonlySet<string> = new Set(
  (
    'sin cos tan cot sec csc sinh cosh tanh coth arcsin arccos arctan ln log lg exp lim max min sup inf liminf limsup ' +
    'det dim gcd arg deg ker hom Pr'
  ).split(' '),
);

/** A comma between two figures is a decimal one; several in a row part the numbers of a list. */
export const conDecimal = (latex: string, decimal: string): string =>
  latex.replace(/\d+(?:,\d+)+/g, (numero) =>
    numero.indexOf(',') === numero.lastIndexOf(',') ? numero.replace(',', decimal) : numero,
  );
