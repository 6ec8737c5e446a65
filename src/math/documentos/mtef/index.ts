/*
 * Turns an equation, given as bare bytes, behind its native header or inside an OLE object, into
 * LaTeX with a list of what could not be written faithfully. The ways in lead into one another:
 * the object yields its stream, the stream is cut behind its header, and the rest is read into a
 * tree and written. What the reader or the writer throws becomes a result with empty `latex`.
 */
import { registra } from '../../../torv';
import { conDecimal } from '../../formulas/signos-latex';
import { OleLector } from '../ole';
import { verifica } from './comprueba';
import { BLANCO, escribe } from './escribe';
import type { Escrito, GlifoEcuacion } from './escrito';
import { lector, leeEcuacion } from './lee';

export interface ResultadoEcuacion {
  /** Empty when nothing could be read. */
  latex: string;
  /** What could not be written faithfully. */
  problemas: string[];
  /**
   * In the order of noting, so a pair of fences comes before what it encloses.
   */
  glifos: GlifoEcuacion[];
}

const MAX_BYTES = 512 * 1024;
const CABECERA = 28;

const ilegible = (problema: string): ResultadoEcuacion => ({ latex: '', problemas: [problema], glifos: [] });

/** The LaTeX of an equation in the format of the old equation programs. */
function convierte(bytes: Uint8Array): ResultadoEcuacion {
  if (bytes.length > MAX_BYTES) return ilegible('ecuación demasiado grande');
  // New for each equation, because reader results are written into it by pushing.
  const e: Escrito = { problemas: [], glifos: [], rol: '', indice: '' };
  let crudo: string;
  try {
    crudo = escribe(leeEcuacion(bytes), e);
  } catch (error) {
    return ilegible((error as Error).message);
  }
  // The order matters: dropping empty scripts can leave blanks side by side, and BLANCO is put
  // back last so that blanks inside \text{…} are neither merged nor trimmed.
  const latex = conDecimal(
    crudo
      .replace(/[\^_]\{\s*\}/g, '')
      .replace(/\s+/g, ' ')
      .trim(),
    '{,}',
  ).replaceAll(BLANCO, ' ');
  if (!latex) e.problemas.push('la ecuación está vacía');
  return { latex, problemas: e.problemas, glifos: e.glifos };
}

function desdeNativo(bytes: Uint8Array): ResultadoEcuacion {
  if (bytes.length < CABECERA) return ilegible('sin datos de la ecuación');
  // The header tells its own length, low byte first: [28, 0] is 28. At least one byte must remain
  // behind it.
  const largo = bytes[0]! + 256 * bytes[1]!;
  if (largo < CABECERA || largo >= bytes.length) return ilegible('cabecera de la ecuación dañada');
  return convierte(bytes.subarray(largo));
}

function desdeOle(bytes: Uint8Array): ResultadoEcuacion {
  const nativo = OleLector.abre(bytes).flujo('Equation Native');
  return nativo ? desdeNativo(nativo) : ilegible('el objeto no trae la ecuación');
}

/** Equation objects of old documents as formulas, and whether those can be trusted. */
export const MtefLatex = { desdeOle, desdeNativo, convierte, verifica, lector };

declare module '../../../torv' {
  interface Modulos {
    MtefLatex: typeof MtefLatex;
  }
}
registra('MtefLatex', MtefLatex);
