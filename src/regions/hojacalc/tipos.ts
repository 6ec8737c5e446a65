import type { Elegido } from '../../math/hojacalc/libro/rangos';
import type { HojaCal, Libro, Rectangulo } from '../../math/hojacalc/libro/tipos';
import type { RegionDe } from '../base';
import type { Pantalla } from './pantalla';
import type { Enlace } from './puro/enlaces';
import type { Formato } from './puro/formatos';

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
}

export type Aviso = (texto: string, tipo?: 'ok' | 'warn' | 'bad' | 'info', ms?: number) => void;

/** The region as the files of this folder see it. */
export interface RegionHoja extends RegionDe<DatosHojaCalc> {
  sel: Sel;
  /** Further ranges chosen with Ctrl, in the order of choosing. */
  otros: Elegido[];
  ui: Pantalla | null;
  editor: Editor | null;
  estados: ReadonlyMap<string, EstadoEnlace>;

  /** The visible sheet; an empty one without a workbook. */
  hoja(): HojaCal;
  /** All that is chosen, the active range last. */
  rangos(): Elegido[];
  nombreDe(): string;
  /** There is a workbook and it may be changed. What is being typed is taken in first. */
  editable(): boolean;
  /** Puts a changed visible sheet in its place, as one undo step; `recalcula` when values may have changed. */
  ponHoja(hoja: HojaCal, etiqueta: string, recalcula?: boolean): void;
  /** Writes a block of cells, and their formats, as one undo step; false, with a notice, when it cannot be. */
  ponCeldas(
    r0: number,
    c0: number,
    bloque: import('./puro/celdas').BloqueCeldas,
    etiqueta: string,
    fmts?: readonly (readonly Formato[])[],
  ): boolean;

  pinta(): void;
  pintaFilas(forzar?: boolean): void;
  pintaSeleccion(): void;
  pintaCaja(): void;
  pintaCinta(): void;
  /** Chooses a range, and shows it. */
  elige(sel: Sel, otros?: Elegido[]): void;
  eligeRangoTxt(texto: string): boolean;
  cambiaPestana(i: number): void;
  editaCelda(inicial: string | null): void;
  terminaEdicion(guarda: boolean): void;
  avisa: Aviso;
  flotante(el: HTMLElement, cerrar?: () => void): void;
}

export const A1: Sel = { c0: 0, r0: 0, c1: 0, r1: 0, ac: 0, ar: 0 };
