import { numeroEscrito } from '../../../core/comun/bloque';
import { statementReads } from '../../../core/lenguaje/nombres';
import { isUnit } from '../../../core/unidades/registro';
import { lee as leeLlano } from '../../formulas/lectura-llana';
import { azimutDeRumbo, vuelta } from '../base/busca-rumbo';
import { lee } from '../base/lee';
import { conAngulo, sinNombre } from '../base/texto';

/** How a text is written, so that it can be rewritten in the same way. */
export type FormaTexto = 'vacio' | 'cart' | 'rumbo' | 'azimut' | 'polar' | 'formula';

const CARTESIANA = /^[[(⟨<][^[\]()⟨⟩]*[\])⟩>](?!\s*\/\s*[\w.]+$)[^[\]()⟨⟩]*$/;
const RUMBO = /(?:^|\s)[NS]\s*\d+(?:[.,]\d+)?\s*[°º]?\s*[EOW](?:\s|$)/i;
const DESDE_UN_EJE = /\d\s*(?:[°º]|grados)?\s*al\s+\p{L}+\s+del\s+\p{L}+/iu;
const AZIMUT = /^az(?:imut)?\s*\d+(?:[.,]\d+)?\s*[°º]?\s+[^\s+*·/−-]/i;

export function forma(escrito: string): FormaTexto {
  const texto = sinNombre(escrito).trim();
  if (!texto) return 'vacio';
  if (AZIMUT.test(texto)) return 'azimut';
  if (/^[^∠]+∠[^∠]*$/.test(conAngulo(texto))) return 'polar';
  if (CARTESIANA.test(texto)) return 'cart';
  return RUMBO.test(texto) || DESDE_UN_EJE.test(texto) ? 'rumbo' : 'formula';
}

/** «F_1 k»: with no other unit vector beside it, k may be a number of the sheet. */
const CON_K = /^(?!.*(?<![\p{L}\d_])[ij](?![\p{L}\d_])).*(?<![\p{L}_])k(?![\p{L}\d_])/su;

/**
 * The pieces of a vector's text that only the sheet can read: the same that the reader asks for, whatever the form. With
 * `formula`, the text is a name or a formula as a whole.
 */
export function trozosDeHoja(texto: string, formula = false): string[] {
  if (formula) return texto.trim() ? [texto.trim()] : [];
  const trozos = new Set<string>();
  // A plain 0 goes with any unit, so that all pieces are asked for.
  lee(texto, {
    evalua(trozo) {
      trozos.add(trozo);
      return 0;
    },
  });
  if (trozos.size && forma(texto) === 'formula' && CON_K.test(texto)) trozos.add(texto.trim());
  return [...trozos];
}

const SOLO_NUMEROS = new Set(['pi', 'e', 'i']);

/** Whether a piece takes something from the sheet; √2 and 2π do not. */
export function usaNombres(trozo: string): boolean {
  try {
    const { vars } = statementReads(leeLlano(trozo));
    // A unit that stands alone is a variable called so.
    return [...vars].some((n) => !SOLO_NUMEROS.has(n) && (!isUnit(n) || n === trozo));
  } catch {
    return true;
  }
}

export interface RumboTarjeta {
  a: 'N' | 'S';
  grados: number;
  b: 'E' | 'O';
  azimut: number;
}

/** The bearing of an angle. One on an axis keeps its letters: 0° is N 90° E. */
export function rumboDe(angulo: number | null): RumboTarjeta | null {
  if (angulo === null || !Number.isFinite(angulo)) return null;
  const azimut = vuelta(90 - angulo);
  const a = azimut <= 90 || azimut > 270 ? 'N' : 'S';
  const desdeNorte = Math.min(azimut, 360 - azimut);
  return { a, grados: a === 'N' ? desdeNorte : 180 - desdeNorte, b: azimut <= 180 ? 'E' : 'O', azimut };
}

/** The angle of a bearing, in [0, 360); NaN when it is none. */
export function anguloDeRumbo(a: string, grados: number, b: string): number {
  const [ns, eo] = [a.toUpperCase(), b.toUpperCase().replace('W', 'O')];
  if (!/^[NS][EO]$/.test(ns + eo) || Number.isNaN(grados)) return Number.NaN;
  return vuelta(90 - azimutDeRumbo(ns as 'N' | 'S', grados, eo as 'E' | 'O'));
}

/** The angle that a text is written with, «0 N∠30°»: a vector of length 0 has no other. */
export function anguloEscrito(texto: string): number | undefined {
  const grados = numeroEscrito(/∠([^°∠]+)°$/.exec(texto.trim())?.[1] ?? '');
  return Number.isNaN(grados) ? undefined : grados;
}
