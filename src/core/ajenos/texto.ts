import type { OpcionLetra } from '../../kits/selector-letra';
import type { Region } from '../documento/tipos';

/** What colours of a box the user may choose: frame, ground, band and letters of the title, second ground. */
export type ClaveColor = 'marco' | 'fondo' | 'titulo' | 'letraTitulo' | 'fondo2';

/** The frame of a box; what is absent is as its shape says. */
export interface FormaCuadro {
  radio?: number;
  grosor?: number;
  linea?: 'solid' | 'dashed' | 'dotted' | 'double';
  sombra?: number;
  lado?: 'todo' | 'izq' | 'arriba' | 'abajo' | 'izq-arriba' | 'arriba-abajo' | 'ninguno';
  pestana?: 'izq' | 'centro' | 'der';
}

/** A coloured box round a text, as it is saved. */
export interface Cuadro {
  estilo?: string;
  tipo: string;
  aspecto: string;
  color?: string;
  colores?: Partial<Record<ClaveColor, string>>;
  forma?: FormaCuadro;
  /** Plain text, with formulas between dollar signs. */
  titulo: string;
  verTitulo?: false;
  numerar: boolean;
}

export interface Cuadros {
  /** A clean copy of a coloured box, or null when it is not one. */
  sanea(cuadro: unknown): Cuadro | null;
}

export interface OpcionesLimpia {
  /** It comes from another program or page: its typography stays behind. */
  externo?: boolean;
  /** Takes a Spanish note for each text that had to be cut. */
  recorta?(nota: string): void;
}

/** What a live value shows; `exacto` has all its digits, for whoever computes with it. */
export type ValorVivo = { texto: string; latex: string; exacto?: string } | { error: string };

export type SaneaHTML = (html: string, opciones?: OpcionesLimpia) => string;

/** A paragraph style with a name; its id is also its class. */
export interface EstiloParrafo {
  id: string;
  nombre: string;
  tag: string;
}

/** A cell in the grid of its table: its row and place there, its first row and column in the grid, and its spans. */
export interface CeldaRejilla {
  i: number;
  j: number;
  f: number;
  c: number;
  cs: number;
  rs: number;
}

/** A table as a grid. `ocupa` tells for each row and column which cell covers it, or -1. */
export interface Mapa {
  filas: number;
  cols: number;
  celdas: CeldaRejilla[];
  ocupa: number[][];
}

/** The grid with the elements that it was read from: cells by their index, rows, and the index of a cell or -1. */
export interface MapaDom extends Mapa {
  els: HTMLTableCellElement[];
  trs: HTMLTableRowElement[];
  de(celda: Element): number;
}

/** Which text a format applies to: what is chosen, all of it, the word at the caret, or what is typed next. */
export type Alcance = 'eleccion' | 'todo' | 'palabra' | 'cursor';

export interface PeticionColor {
  titulo: string;
  /** The name of the empty choice. */
  ninguno: string;
  /** Theme colours with their names. */
  tema: readonly (readonly [valor: string, nombre: string])[];
  /** The control under which the palette opens. */
  ancla?: HTMLElement;
  pon(valor: string): void;
}

/** The rich text region, as its tools, the ribbon and other modules use it. Each step can be undone. */
export interface RegionTexto extends Region {
  /** The editable body. */
  readonly cuerpo: HTMLElement;
  /** Elements of the region's own, by name; its tools keep theirs there too. */
  readonly ui: Record<string, unknown>;
  /** The text as last committed. */
  readonly html: string;
  readonly cuadro: Cuadro | null;
  /** What was chosen in the text last. */
  _rango: Range | null;

  // After the body was changed by hand.

  /** Makes new content ready to be edited: formulas are typeset, loose text gets its paragraph. */
  prepara(): void;
  normaliza(): void;
  /** The text changed: its undo step comes after a pause. */
  onInput(): void;
  /** Makes the step now. */
  commitNow(): void;
  _commitNow(): void;
  /** The body's clean HTML, read in the one way in which it is saved. */
  htmlLimpio(recorta?: (nota: string) => void): string;
  /** Something shown in the body for a moment only: taken off before it is read and put back after. */
  _ensayo: { quita(): void; pon(): void } | null;

  // The caret.

  /** Remembers the chosen text, which the next operation takes up again. */
  guardaRango(): void;
  /** Gives the body the focus, with the remembered choice unless it has one of its own. */
  restaura(): void;
  /** The same, with exactly what was remembered: after a dialog. */
  restauraGuardado(): void;
  /** Chooses the text that a format is meant for. */
  alcanceFormato(): Alcance;
  /** Letters before the caret; formulas count as one. Null with the caret elsewhere. */
  offsetCaret(): number | null;
  ponCaretEn(n: number | null): void;
  /** Takes a caret that stands between blocks into the nearest one. */
  cursorDentroDeBloque(): boolean;

  // Tables.

  /** The chosen cells of one table, in order. */
  _celdaSel: HTMLTableCellElement[];
  /** The cell that was clicked last, from which a choice reaches to another. */
  _anclaCelda: HTMLTableCellElement | null;
  /** The cell that the caret stands in. */
  _celdaCursor: HTMLTableCellElement | null;

  // Content.

  insertaTexto(texto: string): void;
  /** Puts clean HTML at the caret, over what is chosen. */
  insertaHTML(html: string): void;
  /** What a clipboard holds, at the caret. */
  pegaDatos(html: string, txt: string, pista?: string): void;

  cmd(orden: string, valor?: string): void;
  aplicaInline(propiedad: string, valor: string): void;
  /** Gives the chosen letters a font of the list, or does what the entry stands for. */
  ponLetra(valor: string): void;
  aplicaBloque(propiedad: string, valor: string): void;
  aplicaEstiloNombre(id: string): void;
  abrePaleta(clase: 'color' | 'fondo', ancla: HTMLElement): void;
  _paleta(peticion: PeticionColor): void;
  abreSelectorListas(ancla: HTMLElement): void;
  pideFormula(clase?: 'block'): void;
  pideValorVivo(ancla: HTMLElement): void;
  abreRejillaTabla?(ancla: HTMLElement): void;
  /** Puts a coloured box round the text; `c` may be part of one. */
  ponCuadro(c: object, etiqueta?: string): void;
  /** Changes some entries of the box; null takes one away. */
  cambiaCuadro(cambio: object, etiqueta?: string): void;
  quitaCuadro(): void;
  ponColumnas(cuantas: number, hueco?: number, raya?: boolean): void;
  limpiaFormato(): void;
  togglePanel(abierto?: boolean): void;
}

/** What the text region shares with the controls that format it. */
export interface TextKit {
  /** What each list of fonts offers. */
  FAMILIAS: readonly OpcionLetra[];
  /** "12px" … */
  TAMANOS: readonly string[];
  ESTILOS: readonly EstiloParrafo[];
  /** Values of those lists; empty when none fits. */
  fuenteEnCursor(r: RegionTexto): { familia: string; tamano: string };
  /** The grid of a table, read from its elements. */
  rejillaDe(tabla: HTMLTableElement): MapaDom;
}

type AhoraOLuego<T> = T | Promise<T>;

export interface EstadoDiccionario {
  ok: boolean;
  conocidas?: readonly string[];
  /** The words that the user added. */
  propias?: readonly string[];
  /** The words of science are known too. */
  vocabulario?: boolean;
}

export interface Diccionario {
  estado(): AhoraOLuego<EstadoDiccionario>;
  /** `inicio`: it stood at the beginning of a sentence, where both its forms are right. */
  anade(palabra: string, inicio: boolean): AhoraOLuego<{ ok: boolean; error?: string; formas?: string[] }>;
  quita(palabra: string): AhoraOLuego<unknown>;
  vocabulario(on: boolean): AhoraOLuego<unknown>;
  /** Whether a word is wrong; these two answer at once. */
  mal(palabra: string): boolean;
  sugiere(palabra: string): readonly string[];
}

declare module '../../torv' {
  interface Modulos {
    Cuadros: Cuadros;
    sanitizeHTML: SaneaHTML;
    CuadrosGaleria: {
      /** Gives the chosen text a coloured box, or inserts a new one. */
      desdeCinta(app: unknown, boton: HTMLElement): unknown;
      convierte(app: unknown, boton: HTMLElement): unknown;
      /** The styles, for one text. */
      paraRegion(r: RegionTexto, ancla?: HTMLElement): unknown;
    };
    TextKit: TextKit;
    TablaUnicode: { abre(app: unknown): void };
    OrtografiaUI: { abre(app: unknown): Promise<void>; cierra(): void; abierta(): boolean };
    /** The dictionary of the program around the page; a browser lets no page ask its own. */
    Diccionario: Diccionario;
    /** Words of science that a general dictionary lacks. */
    VocabularioCiencias: { readonly palabras: readonly string[] };
    BuscarUI: {
      abre(app: unknown, o?: { reemplazar?: boolean }): void;
      cierra(): void;
      abierta(): boolean;
      /** Whether the sheet has something to search. */
      hayTextos(app: unknown): boolean;
    };
  }
}
