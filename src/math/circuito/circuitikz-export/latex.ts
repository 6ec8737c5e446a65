/*
 * Turns values and labels typed as plain text into LaTeX math. Escritor walks the text once from
 * left to right, tries numbers, names, negative angles and exponents in that order, and hands
 * whatever is left to caracter. It remembers the kind of the last thing written and whether a
 * blank came after it, because the same letter may be a unit, the imaginary unit or a variable
 * depending on those two. Names and units go through nombreLatex and unidadLatex, which other code
 * can also call alone.
 */
import { texEscapa } from '../../../core/evaluador/muestra/escrito';
import { GRIEGA_A_LATEX } from '../../../core/lenguaje/griegas';
import { conDecimales } from '../../../kits/coma-decimal';
import { esUnidad } from '../simbolos-ctikz/texto';
import { esLetraTex, signo } from './signos';

export interface OpcionesLatex {
  /** How the imaginary unit is written. */
  imaginaria?: 'i' | 'j';
  /** For a printed figure, and not for a formula of the sheet. */
  libro?: boolean;
}

/**
 * The group keeps the prefix, so «kohm» becomes «kΩ». Both characters that look like Ω are
 * accepted.
 */
const OHMIOS = /^([pnµumkMG]?)(?:[Oo]hm(?:ios?|s)?|Ω|Ω)$/;

/** Greek letters as their commands. */
const griegas = (texto: string): string =>
  [...texto]
    .map((c) => (GRIEGA_A_LATEX.has(c) || c === 'µ' ? signo(c)! : c))
    .join('')
    .trim();

/** «kΩ» as \mathrm{k\Omega}. */
export function unidadLatex(nombre: string, libro = false): string {
  const unidad = nombre.replace(OHMIOS, '$1Ω');
  // In print the micro sign is set by \textmu, outside \mathrm, and then cut from the unit. A
  // leading u counts as micro only if the whole is a known unit: «uF» does.
  const micro = libro && (/^[µμ]./u.test(unidad) || (/^u./.test(unidad) && esUnidad(unidad)));
  return `${micro ? '\\mbox{\\textmu}' : ''}\\mathrm{${griegas(micro ? unidad.slice(1) : unidad)}}`;
}

const ACENTO = /[À-ÖØ-öø-ÿ]/;

const FUNCIONES: ReadonlyMap<string, string> = new Map([
  ['sen', '\\operatorname{sen}'],
  ['sin', '\\sin '],
  ['cos', '\\cos '],
  ['tan', '\\tan '],
  ['exp', '\\exp '],
  ['ln', '\\ln '],
  ['log', '\\log '],
  ['sqrt', '\\operatorname{sqrt}'],
]);

function baseLatex(nombre: string): string {
  if (ACENTO.test(nombre)) return `\\text{${nombre}}`;
  const letras = griegas(nombre);
  // A single letter, or a run of Greek ones, stands bare; longer names go in \mathit so that their
  // letters hold together as one word.
  const suelta = [...nombre].length === 1 || [...nombre].every((c) => GRIEGA_A_LATEX.has(c));
  return FUNCIONES.get(nombre) ?? (suelta ? letras : `\\mathit{${letras}}`);
}

/** R_1, X_L, V_{12}. */
export function nombreLatex(nombre: string, sub?: string): string {
  const base = baseLatex(nombre);
  const limpio = (sub ?? '').replace(/^\{|\}$/g, '');
  if (!limpio) return base;
  // Outside accented text, only word characters, blanks and the backslashes of Greek commands
  // survive in a subscript. One character needs no braces: R_1, but V_{12}.
  const abajo = ACENTO.test(limpio) ? `\\text{${limpio}}` : griegas(limpio).replace(/[^\w\\ ]/g, '');
  return `${base.trim()}_${abajo.length === 1 ? abajo : `{${abajo}}`}`;
}

/** What was written last. */
type Previo = 'nada' | 'numero' | 'imaginaria' | 'unidad' | 'variable' | 'operador' | 'cierre';

const LETRA = 'A-Za-zÀ-ÖØ-öø-ÿͰ-ϿµΩ';
/**
 * These patterns are sticky: they match at lastIndex or not at all, which is what lets toma try
 * them at the cursor without skipping text.
 */
const ESPACIO = /\s+/y;
const NUMERO = /\d+(?:[.,]\d+)?/y;
const NOMBRE = new RegExp(`([${LETRA}]+)(?:_(\\{[^{}]*\\}|[A-Za-z0-9Ͱ-Ͽ]+))?`, 'y');
/**
 * Taken whole before the plain ∠ is reached, so that the minus ends up inside braces and is not
 * spaced as a subtraction.
 */
const ANGULO = /∠\s*[−-]\s*(\d+(?:[.,]\d+)?)\s*(°?)/y;
const EXPONENTE = new RegExp(`\\^\\s*(?:\\(([^()]*)\\)|([−-]?\\d+(?:[.,]\\d+)?|[${LETRA}]))`, 'y');
const LLANO = /[\w+\-=/()[\],.:;<>!|?'"]/;

const numero = (texto: string): string => conDecimales(texto, '{,}');

class Escritor {
  private salida = '';
  private previo: Previo = 'nada';
  private hueco = false;
  private i = 0;

  constructor(
    private readonly texto: string,
    private readonly opc: OpcionesLatex,
  ) {}

  escribe(): string {
    while (this.i < this.texto.length) {
      if (this.toma(ESPACIO)) this.hueco = true;
      else {
        this.pieza();
        // Cleared after each piece, so it tells only of a blank directly before the next one.
        this.hueco = false;
      }
    }
    return this.salida.trimEnd();
  }

  private toma(patron: RegExp): RegExpExecArray | null {
    patron.lastIndex = this.i;
    const hallado = patron.exec(this.texto);
    if (hallado) this.i += hallado[0].length;
    return hallado;
  }

  private pon(latex: string, previo: Previo): void {
    this.salida += latex;
    this.previo = previo;
  }

  private pieza(): void {
    const cifras = this.toma(NUMERO);
    if (cifras) {
      this.pon((this.previo === 'numero' && this.hueco ? '\\,' : '') + numero(cifras[0]), 'numero');
      return;
    }
    const nombre = this.toma(NOMBRE);
    if (nombre) {
      this.nombre(nombre[1]!, nombre[2]);
      return;
    }
    const angulo = this.toma(ANGULO);
    if (angulo) {
      this.pon(`\\angle{-${numero(angulo[1]!)}${angulo[2] ? '^\\circ' : ''}}`, 'numero');
      return;
    }
    const exponente = this.toma(EXPONENTE);
    // The exponent is written by an Escritor of its own, and counts as a number afterwards, so a
    // unit may follow «10^3».
    if (exponente) this.pon(`^{${aLatex(exponente[1] ?? exponente[2]!, this.opc)}}`, 'numero');
    else this.caracter(String.fromCodePoint(this.texto.codePointAt(this.i)!));
  }

  /** A run of letters: the imaginary unit, a unit or a variable, by what stands before it. */
  private nombre(base: string, sub?: string): void {
    const { previo, hueco } = this;
    const { imaginaria = 'j', libro } = this.opc;
    // The cursor is already past the name here. A subscript or an opening parenthesis makes it a
    // variable or a function, as in «i(t)».
    const suelto = !sub && !/^\s*\(/.test(this.texto.slice(this.i));
    const trasCifra = previo === 'numero' || previo === 'imaginaria';
    const esI = base === 'i' && !['variable', 'unidad', 'imaginaria'].includes(previo);
    const esJ = base === 'j' && libro && previo === 'numero' && !hueco;
    // In «10000i Ω» the i follows a number and becomes the imaginary unit, after which Ω still
    // counts as a unit. A j is read so only in print and right against its number.
    if (suelto && (esI || esJ)) this.pon(imaginaria, 'imaginaria');
    else if (suelto && (trasCifra || (previo === 'cierre' && hueco)) && (esUnidad(base) || OHMIOS.test(base))) {
      this.pon(`\\,${unidadLatex(base, libro)}`, 'unidad');
    } else this.pon((trasCifra && hueco ? '\\,' : '') + nombreLatex(base, sub), 'variable');
  }

  private caracter(c: string): void {
    // An emoji takes two code units, and both must be stepped over.
    this.i += c.length;
    const escrito = signo(c);
    // The degree sign leaves previo alone, so what follows still sees the number before it.
    if (c === '°') this.salida += escrito;
    else if (escrito) this.pon(escrito, 'operador');
    else if (c === '%' && this.opc.libro) this.pon('\\text{\\char37{}}', 'operador');
    else if (LLANO.test(c) && c !== '_') this.pon(c, c === ')' ? 'cierre' : 'operador');
    else if (!this.opc.libro || esLetraTex(c)) this.pon(`\\text{${texEscapa(c)}}`, 'operador');
  }
}

/** A value or a label in plain text as the LaTeX of a formula. */
export const aLatex = (texto: string | null | undefined, opc: OpcionesLatex = {}): string =>
  new Escritor(String(texto ?? ''), opc).escribe();
