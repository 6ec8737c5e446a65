import type { ContextoOperacion } from '../../../../core/ajenos';
import { latexToPlain } from '../../../../core/lenguaje/latex';
import * as llana from '../../../formulas/lectura-llana';
import { num } from './escribe';

const ES_LATEX = /\\|[\^_]\{/;

/** A field's text in the formula language. Only LaTeX is translated: plain text would lose its parentheses. */
export const llano = (escrito: string | undefined): string => {
  const texto = (escrito ?? '').trim();
  return ES_LATEX.test(texto) ? latexToPlain(texto).trim() : texto;
};

/** The lines of a field. «\n» typed as two characters ends one too, unless it begins a command such as \nu. */
export const renglonesDe = (escrito: string | undefined): string[] =>
  (escrito ?? '')
    .split(/\r?\n|;|\\\\|\\n(?![A-Za-z])/)
    .map((r) => r.trim())
    .filter(Boolean);

/** The parts of a line that a comma separates outside every bracket. */
function partesSueltas(linea: string): string[] {
  let hondura = 0;
  let desde = 0;
  const partes: string[] = [];
  for (const [i, c] of linea.split('').entries()) {
    if ('([{'.includes(c)) hondura++;
    else if (')]}'.includes(c)) hondura--;
    else if (c === ',' && hondura === 0) {
      partes.push(linea.slice(desde, i));
      desde = i + 1;
    }
  }
  return [...partes, linea.slice(desde)];
}

const DESIGUAL = /<=|>=|=<|=>|[<>≤≥]/;
const esRelacion = (t: string): boolean => DESIGUAL.test(t) || t.split('=').length === 2;

/** «x² + y² = 0,5, x − y = 0» is two equations; a decimal comma and one between arguments part nothing. */
export const igualdadesDe = (escritas: string | undefined): string[] =>
  renglonesDe(escritas).flatMap(
    (linea) => [conPunto(linea), linea].map(partesSueltas).find((partes) => partes.every(esRelacion)) ?? [linea],
  );

interface ComoNumero {
  /** What an empty field is worth; without it, it is refused. */
  omision?: number;
  /** The unit in which the field counts. */
  unidad?: string;
}

/** A field as a number: a plain one, or a formula of the sheet. */
export function numero(escrito: string | undefined, ctx: ContextoOperacion, o: ComoNumero = {}): number {
  const texto = llano(escrito);
  if (!texto && o.omision !== undefined) return o.omision;
  const lugar = { ambito: ctx.scope, unidad: o.unidad };
  const duda = ctx.dudas && llana.dudaDeAngulo(texto, lugar);
  if (duda) ctx.dudas?.push({ ...duda, texto: escrito! });
  return llana.numero(texto, lugar);
}

/** One expression for the engine, which takes every comma for a separator: 0,5 is 0.5. */
export const conPunto = (escrita: string | undefined): string => llana.comaDecimal(llano(escrita));

/** So many items for the engine: «0,5; 1» is 0.5, 1. */
export const listaConPunto = (escrita: string | undefined, cuantos: number): string =>
  cuantos === 1
    ? conPunto(escrita)
    : llana
        .partirLista(llano(escrita).replace(/^[([]|[)\]]$/g, ''))
        .map(conPunto)
        .join(', ');

/** «u(t − 1,5)»: a step has one box here, what it is worth at its jump does not count. */
const EN_ESCALON = /(?<=(?<!\p{L})(?:[Hh]eaviside|escal[oó]n|rampa|dirac|delta|[Huδ])\s*\([^()]*\d),(?=\d+\s*\))/gu;

/** A text about steps, with the decimal points of their jumps. */
export const conSaltos = (escrito: string | undefined): string => llano(escrito).replace(EN_ESCALON, '.');

/** The elements of a set may be decimals: what is said of a field in which commas have parted them, and the other reading. */
export function dudaDeElementos(escrito: string | undefined, { dudas }: ContextoOperacion): void {
  const otra = llana.palabrasConDecimales(escrito ?? '');
  const [, antes, despues] = /(\d+),(\d+)/.exec(escrito ?? '') ?? [];
  const aviso = `«${antes},${despues}» se leyó como dos elementos, ${antes} y ${despues}. Los decimales se separan con «;».`;
  if (otra) dudas?.push({ texto: escrito!, aviso, boton: `Es ${antes},${despues}`, otra });
}

export const vacio = (escrito: string | undefined): boolean => !escrito?.trim();

/** Numbers by commas, semicolons, blanks or lines. Where blanks separate them, a comma is a decimal one. */
export const lista = (escrito: string | undefined, ctx: ContextoOperacion): number[] =>
  llana.lista(llano(escrito), { ambito: ctx.scope });

/** A whole number between two limits; what is wrong with it is told with the field's name. */
export function entero(
  escrito: string | undefined,
  ctx: ContextoOperacion,
  rotulo: string,
  min?: number,
  max?: number,
): number {
  const x = numero(escrito, ctx);
  const n = Math.round(x);
  if (!(Math.abs(x - n) <= 1e-9)) {
    throw new Error(`${rotulo} tiene que ser un número entero (has escrito ${num(x)}).`);
  }
  if (min !== undefined && n < min) throw new Error(`${rotulo} no puede ser menor que ${min} (has escrito ${n}).`);
  if (max !== undefined && n > max) {
    throw new Error(
      `${rotulo} no puede pasar de ${max} en esta operación: con más, el resultado no cabe en la pantalla (has escrito ${n}).`,
    );
  }
  return n;
}
