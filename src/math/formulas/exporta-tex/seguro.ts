import { limpiaLatex } from './limpia';
import { unicodeATex } from './unicode';

/** Commands of the sheet and of its palettes that no usual package has. */
const ORDENES: Readonly<Record<string, string>> = {
  mathscr: '\\mathcal',
  notni: '\\not\\ni',
  oiint: '\\iint',
  oiiint: '\\iiint',
  mapsfrom: '\\leftarrow',
  llbracket: '[\\![',
  rrbracket: ']\\!]',
  imageof: '\\multimap',
  omicron: 'o',
  assign: ':=',
  imaginaryJ: '\\mathrm{j}',
  ohm: '\\Omega',
  overrightharpoon: '\\overrightarrow',
  overleftharpoon: '\\overleftarrow',
  lt: '<',
  gt: '>',
  R: '\\mathbb{R}',
  N: '\\mathbb{N}',
  Z: '\\mathbb{Z}',
  Q: '\\mathbb{Q}',
};

const DE_TEXTO = /^\\(?:text(?:rm|bf|it|sf|tt|normal|up|md)?|mbox)$/;
/** Commands that stand among words as they are. */
const ENTRE_PALABRAS = /^\\(?:text\w+|mbox|emph|ensuremath|quad|qquad|nobreakspace|dots|ldots|guillemot\w+|[^a-zA-Z])$/;

const PIEZA = /\\(?:[a-zA-Z]+|.|\n)|[{}$%#&^_]|[^\\{}$%#&^_]+/gu;

const orden = (p: string): string => (Object.hasOwn(ORDENES, p.slice(1)) ? ORDENES[p.slice(1)]! : p);

/** Reads a formula piece by piece, and knows where words begin in it. */
class Lector {
  private readonly piezas: string[];
  private i = 0;

  constructor(latex: string) {
    this.piezas = latex.match(PIEZA) ?? [];
  }

  private sigue(c: string): boolean {
    let j = this.i;
    while (/^\s+$/.test(this.piezas[j] ?? '')) j++;
    if (this.piezas[j] !== c) return false;
    this.i = j + 1;
    return true;
  }

  /** Up to the end of the group that is open, or of all. */
  formula(enGrupo = false, tablas = 0): string {
    let tex = '';
    let hondo = tablas;
    while (this.i < this.piezas.length) {
      const p = this.piezas[this.i++]!;
      if (p === '}') {
        if (enGrupo) return tex;
        continue;
      }
      if (p === '{') tex += `{${this.formula(true, hondo)}}`;
      else if (DE_TEXTO.test(p) && this.sigue('{')) tex += `${p}{${this.palabras()}}`;
      else if (p === '\\begin' || p === '\\end') {
        hondo += p === '\\begin' ? 1 : -1;
        tex += p;
      } else if (p === '&') tex += hondo > 0 ? p : '\\&';
      else if (/^[$%#]$/.test(p)) tex += `\\${p}`;
      else if (p.startsWith('\\')) tex += orden(p);
      else tex += unicodeATex(p);
    }
    return tex;
  }

  /** A group of words. Formulas among them stand between dollar signs, or are a lone command. */
  private palabras(): string {
    let tex = '';
    while (this.i < this.piezas.length) {
      const p = this.piezas[this.i++]!;
      if (p === '}') break;
      if (p === '{') tex += `{${this.palabras()}}`;
      else if (p === '$') tex += `$${this.entreDolares()}$`;
      else if (p === '^') tex += '\\textasciicircum{}';
      else if (/^[%#&_]$/.test(p)) tex += `\\${p}`;
      else if (!p.startsWith('\\')) tex += unicodeATex(p, true);
      else if (ENTRE_PALABRAS.test(p)) tex += p;
      else tex += `\\ensuremath{${orden(p)}${this.grupos()}}`;
    }
    return tex;
  }

  private grupos(): string {
    let tex = '';
    while (this.piezas[this.i] === '{') {
      this.i++;
      tex += `{${this.formula(true)}}`;
    }
    return tex;
  }

  private entreDolares(): string {
    const fin = this.piezas.indexOf('$', this.i);
    const dentro = this.piezas.slice(this.i, fin < 0 ? undefined : fin).join('');
    this.i = fin < 0 ? this.piezas.length : fin + 1;
    return new Lector(dentro).formula();
  }
}

/** A formula from a field, a result or a laboratory, ready to stand between the signs of a formula in a document. */
export const texSeguro = (latex: string | null | undefined): string =>
  new Lector(limpiaLatex(latex))
    .formula()
    // an empty line ends a formula before its time
    .replace(/\n\s*\n/g, '\n');
