import type { Libro, Rectangulo } from '../../math/hojacalc/libro/tipos';
import type { Enlace } from './puro/enlaces';

/** What the region keeps in the sheet. */
export interface DatosHojaCalc {
  /** The file that the workbook was opened from. */
  archivo: string;
  titulo: string;
  /** The format ribbon is shown. */
  cinta: boolean;
  /** The visible sheet. */
  activa: number;
  libro: Libro | null;
  enlaces: readonly Enlace[];
}

/** The chosen range and its active cell. */
export interface Sel extends Rectangulo {
  ac: number;
  ar: number;
  columnaEntera?: boolean;
  filaEntera?: boolean;
}

/** What became of a link when it was last read. */
export interface EstadoEnlace {
  ok: boolean;
  /** The whole story, or the failure. */
  texto: string;
  /** «11 valores» */
  corto: string;
}

/** The field over the cell that is being written. */
export interface Editor {
  campo: HTMLInputElement;
  r: number;
  c: number;
  /** Where the reference that was pointed at last stands in the text. */
  punto: { ini: number; fin: number } | null;
  apuntada: Rectangulo | null;
  /** It began with a key, which replaced what the cell held. */
  estrenada: boolean;
  /** The program offers a formula in place of what the cell holds, and nobody has confirmed it yet, or written on. */
  ofrecida: boolean;
  /** What stood in it when the sheet was last saved. */
  guardado?: string;
}

export type Aviso = (texto: string, tipo?: 'ok' | 'warn' | 'bad' | 'info', ms?: number) => void;

export const A1: Sel = { c0: 0, r0: 0, c1: 0, r1: 0, ac: 0, ar: 0 };
