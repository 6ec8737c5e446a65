import type { Cuadro } from '../../core/ajenos';

export interface Lugar {
  x: number;
  y: number;
}

export interface Tamano {
  w: number;
  h: number;
}

/** What a text keeps in its record. */
export interface DatosTexto {
  html: string;
  /** As wide as the page between its margins, or as wide as the user wants. */
  caja: 'pagina' | 'libre';
  /** The format panel is open; folded; where and how big it is. */
  panel: boolean;
  panelPlegado: boolean;
  panelPos: Lugar | null;
  panelTam: Tamano | null;
  /** The height stays, also when the text does not fit. */
  altoFijo: boolean;
  columnas: number;
  /** Between columns, in px; null: as the style sheet says. */
  hueco: number | null;
  rayaColumnas: boolean;
  /** The text flows round what lies over it. */
  envolver: boolean;
  cuadro?: Cuadro;
}

/** The elements of a text region. Those of its tools are made when they are first shown. */
export interface PartesTexto {
  env: HTMLElement;
  /** Where the tools for tables are drawn. */
  overlay: HTMLElement;
  panel?: HTMLElement;
  /** Changes between the width of the page and one of its own. */
  btnCaja?: HTMLElement;
  paleta?: HTMLElement | null;
  selector?: HTMLElement | null;
  [parte: string]: unknown;
}
