import type { Region } from '../../core/documento/tipos';
import type { Valor } from '../../core/evaluador/valores';
import type { P2, Plano } from '../../kits/plano/tipos';
import type { Camara, Lectura, Modelo, OperacionVector, Vector, Vista } from '../../math/vectores/base/modelo';
import type { AsaVector, MapaPlano } from '../../math/vectores/tarjeta/tipos';
import type { RegionDe } from '../base';
import type { HazFilas } from './ficha/valor';
import type { PlanRotulos } from './rotulos/plan';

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
  /** A line parts the groups. */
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
  /** The chosen rows, in order. */
  elegidos?(): string[];
}

/** The vectors region as its card, table, operations, space view and physics see it. */
export interface RegionVectores extends RegionDe<Modelo> {
  /** As last saved. */
  readonly modelo: Modelo;
  /** It came with a sheet that was opened. */
  readonly _deHoja: boolean;
  selId: string | null;
  /** The key of the chosen label. */
  _rotElegido: string | null;
  /** Where the labels of the last frame stand. */
  _plan: PlanRotulos | null;
  herramienta: Herramienta;
  plano: Plano | null;
  /** By vector id: the readings of the last evaluation. */
  _lect: Record<string, Lectura>;
  /** The model as a card would leave it, with the readings that differ: drawn, never saved or computed with. */
  _previa: Modelo | null;
  _lectPrevia: Record<string, Lectura> | null;
  _errores: { id?: string; texto: string }[];
  /** `_gesto` is the sheet's own, while it resizes the region. */
  gesto: GestoVector | null;
  _esp: Espacio | null;
  _tabla: TablaVectores | null;
  _tarjeta: TarjetaAbierta | null;
  /** The host of the plane, the overlay on it, the view bar and the footer. */
  _lienzo: HTMLElement | null;
  _capa: HTMLCanvasElement | null;
  _barra2: HTMLElement | null;
  _pie: HTMLElement | null;

  /** A deep copy, to be changed and saved. */
  _copia(): Modelo;
  /** One undo step. */
  _guarda(m: Modelo, etiqueta?: string): void;
  cambiaModelo(cambio: Partial<Modelo>, etiqueta?: string): void;
  /**
   * A change that the pointer holds: drawn at once, and the sheet follows. `suelta` makes it one step, `deja` takes it
   * back; an undo meanwhile does both.
   */
  arrastra(cambio: Partial<Modelo>, etiqueta: string): void;
  suelta(): void;
  deja(): void;
  cambiaVista(cambio: Partial<Vista>, etiqueta?: string): void;
  /** Where the user looks: saved without a step. True when it changed. */
  _guardaVista(cambio: Partial<Vista>): boolean;
  /** The same of space. `calla`: the program chose the view, and the sheet has not changed by it. */
  _guardaCamara(camara: Camara, calla?: boolean): void;
  ponOperaciones(ops: OperacionVector[], etiqueta?: string): void;

  /** Chooses a vector, or none; an open card follows. */
  elige(id: string | null): void;
  _vector(id: string): Vector | null;
  /** The model on show: with what is being typed or dragged. */
  _vigente(): Modelo;
  lecturas(): Record<string, Lectura>;
  leidos(): Leido[];
  leidosSI(): OpcionesVectores['valores'];
  opcionesVectores(): OpcionesVectores;
  /** The rows chosen in the table, else the chosen vector. */
  vectoresElegidos(): string[];

  /** The names that the sheet defines outside this region. */
  nombresOcupados(): Record<string, true>;
  _usados(menosId?: string): Record<string, true>;
  nombreNuevo(base?: string): string;
  /** Reads a piece of a vector's text through the sheet above the region; throws when it cannot. */
  _leeHoja(texto: string): Valor;
  /** Reads a text as the region does, in the plane or in space. */
  _interpreta(texto: string, op?: { lee?(texto: string): Valor; formula?: boolean }): Lectura;

  agregaVector(o?: Partial<Vector> & { base?: string; comps?: number[] }): Vector;
  cambiaVector(id: string, cambio: Partial<Vector>, etiqueta?: string): Cambio;
  borra(id: string): void;
  aplicaPlantilla(id: string): void;
  fijaVector(id: string, fijo: boolean): void;
  /** A slider of the sheet takes the place of a number of the vector. */
  hazDeslizador(id: string, que: 'modulo' | 'angulo', nombre?: string): Promise<Region | null>;
  hazDeslizadorComp(id: string, k: number, nombre?: string): Promise<Region | null>;
  aseguraVisible(id: string): boolean;
  /** Shows a vector as it would be; null ends it. */
  vistaPrevia(id: string, cambio: Partial<Vector> | null): void;
  abreTarjeta(id: string): void;
  eligeModo(modo: Modelo['modo']): void;
  eligeHerramienta(t: Herramienta): void;
  encuadra(): void;

  /** Null before the plane has a size. */
  _mapa(): MapaPlano | null;
  colaDe(v: Vector): P2;
  _kF(): number;
  escalaFuerzas(): EscalaFuerzas | null;
  _papel(): string;
  /** Where a pointer is on the canvas, in its pixels; `f` from the screen to them. */
  _px(ev: { clientX: number; clientY: number }): { p: P2; f: number; W: number; H: number } | null;
  /** Repaints the overlay now; with `pintaLuego`, overlay and footer once with the next frame. */
  _pintaCapa(): void;
  _pintaPie(): void;
  pintaLuego(): void;
  _acomodaBarras(): void;
  _sincronizaUI(): void;
  _ponCursor(accion?: AccionCursor | ''): AccionCursor | '';
  /** A panel of the region elsewhere on the page. */
  flotante(el: HTMLElement, cerrar?: () => void): void;
  _menu(boton: HTMLElement, items: ItemMenu[]): void;
  _cierraMenu(): void;
}
