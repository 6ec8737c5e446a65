import type { Lectura, Vector } from '../../math/vectores/base/modelo';
import type { AsaVector } from '../../math/vectores/tarjeta/tipos';
import type { HazFilas } from './ficha/valor';

export type { MapaPlano } from '../../math/vectores/tarjeta/tipos';

/** Choose and drag vectors; draw one; move the canvas. */
export type Herramienta = 'sel' | 'nuevo' | 'mano';

export type AccionCursor =
  | 'mano'
  | 'manoCerrada'
  | 'crear'
  | 'punta'
  | 'cuerpo'
  | 'cuerpoArrastrando'
  | 'rotulo'
  | 'cola'
  | 'ejeX'
  | 'ejeY'
  | 'ejeZ'
  | 'acercar'
  | 'alejar';

/** A vector with its reading, in the one unit that all arrows of its magnitude are drawn in. */
export interface Leido {
  v: Vector;
  r: Lectura | null;
  /** In the common unit; null when it cannot be read. */
  comps: number[] | null;
  /** That unit; empty when it has none. */
  comun: string;
  /** Own unit ÷ common unit: what is written back into the text is divided by it. */
  f: number;
}

/** An entry of the region's menus. */
export interface ItemMenu {
  /** The heading above it and its neighbours. */
  grupo?: string;
  texto: string;
  /** Classes of the icon font. */
  icono?: string;
  titulo?: string;
  fn(): void;
}

/** A drag under way. */
export interface GestoVector {
  tipo: 'nuevo' | AsaVector | 'rotuloOp';
  /** The vector, or the key of an operation's label. */
  id: string;
}

/** What is drawn per unit of force when positions and forces share a plane. */
export interface EscalaFuerzas {
  /** Units of force per unit of the plane, and its inverse. */
  q: number;
  k: number;
  texto: string;
  manual: boolean;
  unidadF: string;
  unidadPos: string;
  montaje: boolean;
  velocidades: boolean;
}

/** What operations need of the region: its readings in SI, and the sheet's scalars (NaN: none). */
export interface OpcionesVectores {
  valores: Record<string, { comps: number[]; unidad: string; legible: string }>;
  escalar(nombre: string): number;
}

/** The result of a change of fields: refused names say why and propose another. */
export type Cambio = { ok: true } | { ok: false; error: string; propuesta?: string };

/** Where a box is in the window, in pixels. */
export interface Hueco {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** A card that edits one vector. */
export interface TarjetaAbierta {
  abierta: boolean;
  /** The vector in it. */
  vid: string | null;
  refresca(): void;
  /** Follows its vector. */
  sigue?(): void;
  cierra(guarda: boolean): void;
}

/** The space view, while the region shows it. */
export interface Espacio {
  readonly host: HTMLElement;
  readonly barra: HTMLElement;
  /** The canvas of the scene. */
  readonly lienzo: HTMLElement | null;
  /** In which the card writes a vector of space. */
  readonly filas: HazFilas;
  /** Where a vector is in the window; null when it cannot be seen. */
  rect(id: string): Hueco | null;
  pinta(): void;
  /** Fits its bar into its width. */
  acomoda(): void;
  encuadra(): void;
  /** Frames the view when a point, or without one any arrow, cannot be seen; true when it did. */
  asegura(p?: [number, number, number]): boolean;
  teclaVista(ev: KeyboardEvent): boolean;
  imagen(): string;
  itemsMas(): ItemMenu[];
  /** Of the operations drawn last. */
  errores(): { id: string; error: string }[];
}

/** The table of vectors below the drawing. */
export interface TablaVectores {
  refresca(): void;
  /** Takes in the vector that stands in the last row, if it is whole. */
  recoge?(): void;
  /** The chosen rows, in order. */
  elegidos?(): string[];
}
