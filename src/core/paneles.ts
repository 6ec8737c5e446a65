import type { Documento, Region, RegionRecord } from './documento/tipos';
import type { ServiciosApp, TipoAviso, VistaHoja } from './servicios';

/** The small service object that a panel gets to read the sheet and write into it. */
export interface ApiPanel {
  pal: BarraLateral;
  app: ServiciosApp;
  doc: Documento;
  id: string;
  /** What stands in the panel's search box. */
  consulta(): string;
  insertar(latex: string, opciones?: { typed?: boolean; source?: string }): Region | null;
  formula(latex: string, nombre?: string): Region;
  region(tipo: string, extra?: Partial<RegionRecord>): Region | null;
  aviso(texto: string, opciones?: { tipo?: TipoAviso; ms?: number }): void;
}

/** A side panel, as its owner registers it. */
export interface DefinicionPanel {
  id: string;
  titulo?: string;
  icono?: string;
  orden?: number;
  /** The panel reads a search text. */
  buscar?: boolean;
  ayuda?: string;
  /** False keeps the panel out of the side bar: what it shows or inserts is missing from this page. */
  hay?(): boolean;
  /** Fills the empty host. Also called at each change of the search text. */
  render(host: HTMLElement, api: ApiPanel): void;
  /** Brings a panel on show up to date after a change of the sheet; without it the panel stays as it was painted. */
  refrescar?(host: HTMLElement, api: ApiPanel): void;
  alAbrir?(): void;
  alCerrar?(): void;
}

/** The upper and the lower place for panels in the side bar. */
export type Muelle = 'a' | 'b';

export interface GeometriaVentana {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** The window of a floating panel, in window pixels. */
export interface RegistroVentana extends GeometriaVentana {
  max?: boolean;
  /** Where it was before it was maximised. */
  antes?: GeometriaVentana;
}

/** How the user arranged the panels, as it is stored. Ids without a registered panel are kept. */
export interface Disposicion {
  /** Empty until the user reorders. */
  orden: string[];
  cerrados: string[];
  /** Panels of the lower dock; the others go to the upper one. */
  dock: Record<string, 'b'>;
  activo: Record<Muelle, string | null>;
  dobleDock: boolean;
  /** A panel floats exactly while it stands here. */
  flot: Record<string, RegistroVentana>;
  /** The upper dock's share of the height. */
  reparto: number;
}

/** The on-screen keyboard, as the side bar uses it. */
export interface TecladoLateral {
  /** Stands at the end of the side bar's element while the keyboard does not float. */
  el: HTMLElement;
  /** Without an argument, the other way round. */
  alterna(abierto?: boolean): void;
  /** Folds to its tabs for the sake of a panel, until it is wanted again. */
  cede(): void;
  /** Takes it out of the side bar, or back to its end. */
  ponFlotante(flota: boolean): void;
  /** Its width changed: the keys are measured again. */
  mide(): void;
}

/** The side bar, as the rest of the program uses it. */
export interface BarraLateral {
  readonly el: HTMLElement;
  readonly doc: Documento;
  readonly app: ServiciosApp;
  /** Null when the keyboard's module is missing. */
  readonly teclado: TecladoLateral | null;
  /** Folds (true), unfolds (false) or, without an argument, the other way round. */
  toggleCollapsed(plegada?: boolean, o?: { sinGuardar?: boolean }): void;
  /** Shows a panel wherever it is, and unfolds the side bar. */
  mostrar(id: string): BarraLateral;
  abreOperacion(id: string): Region | null;
  /** Unfolds (true) or folds (false) the on-screen keyboard. */
  toggleKeyboard(abierto?: boolean): void;
  /** Floats a panel, with the window's corner at a point. */
  desacopla(id: string, punto?: { x: number; y: number }): BarraLateral;
  acopla(id: string, muelle: Muelle): BarraLateral;
  /** The width applied. */
  setAncho(ancho: number, silencioso?: boolean): number;
  ancho(): number;
  restablece(): BarraLateral;
}

export interface ClaseBarraLateral {
  new (o: { el: HTMLElement; doc: Documento; app: ServiciosApp }): BarraLateral;
  /** The panel's id, or null when the record was refused. The same id again changes the record. */
  registrar(panel: DefinicionPanel): string | null;
  definicion(id: string): DefinicionPanel | undefined;
  /** The panels of this page in the order of the menu, for search and menus. */
  paneles(): DefinicionPanel[];
}

/** What the module of the on-screen keyboard offers the side bar. */
export interface ModuloTeclado {
  /** Builds the keyboard of a side bar, once, when the bar is made; the bar puts its element in place. */
  monta(barra: BarraLateral): TecladoLateral;
}

/** The ribbon, as the application object uses it. */
export interface Cinta {
  /** The id of the tab on show. */
  tab?: string | null;
  showTab?(id: string): void;
  /** Shows the sheet view's state in the controls. */
  sync(): void;
  /** Folds while something else needs its height, and comes back as the user had it. */
  cede?(on: boolean): void;
}

export interface ClaseCinta {
  new (o: { el: HTMLElement; app: ServiciosApp; doc: Documento; sheet: VistaHoja }): Cinta;
}

declare module '../torv' {
  interface Modulos {
    Palettes: ClaseBarraLateral;
    Teclado: ModuloTeclado;
    Ribbon: ClaseCinta;
  }
}
