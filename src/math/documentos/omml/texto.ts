import { texEscapa } from '../../../core/evaluador/muestra/escrito';
import { conDecimal, FUNCIONES, signoLatex } from '../../formulas/signos-latex';
import { hijo, type NodoMat, propiedad } from './arbol';
import { ACENTO } from './tablas';

/** One conversion on its way. */
export interface Conversion {
  /** How a decimal comma is written. */
  decimal: string;
  problemas: string[];
  /** Inside an array of equations some characters only place them. */
  enFilas: boolean;
}

/** Blanks inside \text{…} while the others are tidied: no document holds this character for itself. */
export const BLANCO = '\ue020';
/** Stands for a blank that parts two words of a formula, which LaTeX would run together. */
export const HUECO = '\ue021';

const DE_FILAS = new Map([
  ['&', ''],
  ['#', '\\quad '],
]);

const ESTILOS = new Map([
  ['double-struck', '\\mathbb'],
  ['script', '\\mathscr'],
  ['fraktur', '\\mathfrak'],
  ['sans-serif', '\\mathsf'],
  ['monospace', '\\mathtt'],
]);

/** One character, which may carry accents of its own. */
function signo(escrito: string, c: Conversion): string {
  const [s = '', ...marcas] = escrito;
  const latex = (c.enFilas ? DE_FILAS.get(s) : undefined) ?? signoLatex(s) ?? s;
  return marcas.reduce((dentro, marca) => `${ACENTO.get(marca) ?? marca}{${dentro.trim()}}`, latex);
}

export function caracteres(texto: string, c: Conversion): string {
  // the fields of the sheet need no blanks, and read none
  const aparte = c.decimal === '.' ? texto : texto.replace(/(?<=[\p{L}\d]|^)\s+(?=\p{L})|(?<=\d)\s+$/gu, HUECO);
  const latex = (aparte.normalize('NFC').match(/\P{M}\p{M}*|\p{M}/gu) ?? []).map((s) => signo(s, c)).join('');
  return conDecimal(latex, c.decimal);
}

function redonda(latex: string): string {
  if (latex.startsWith(HUECO)) return HUECO + redonda(latex.slice(1));
  const nombre = latex.trim();
  if (FUNCIONES.has(nombre)) return `\\${nombre} `;
  if (/^[a-záéíóúñ]{2,}$/i.test(nombre)) return `\\operatorname{${nombre}} `;
  return /^[a-z]$/i.test(nombre) ? `\\mathrm{${nombre}}` : latex;
}

const textoDe = (r: NodoMat): string => r.h.map((h) => (h.n === '#t' ? h.t : h.n === 't' ? textoDe(h) : '')).join('');

/** How a run is set. Alike neighbours are one run that the program split; null for upright names, which stand alone. */
export function aspecto(r: NodoMat): string | null {
  const estilo = propiedad(r, 'rPr', 'sty', '');
  return estilo === 'p'
    ? null
    : `${hijo(hijo(r, 'rPr'), 'nor') ? 'nor' : ''} ${estilo} ${propiedad(r, 'rPr', 'scr', '')}`;
}

export function tramo(runs: readonly NodoMat[], c: Conversion): string {
  const [r] = runs as readonly [NodoMat];
  const texto = runs.map(textoDe).join('').replaceAll(BLANCO, '');
  if (hijo(hijo(r, 'rPr'), 'nor')) return texto && `\\text{${texEscapa(texto).replace(/\s+/g, BLANCO)}}`;
  const latex = caracteres(texto, c);
  const estilo = propiedad(r, 'rPr', 'sty', '');
  const letra = ESTILOS.get(propiedad(r, 'rPr', 'scr', '')) ?? (estilo === 'b' ? '\\mathbf' : '');
  if (letra && /^[a-z\d]+$/i.test(latex.trim())) return `${letra}{${latex.trim()}}`;
  if (estilo === 'bi' && latex.trim()) return `\\boldsymbol{${latex.trim()}}`;
  return estilo === 'p' ? redonda(latex) : latex;
}
