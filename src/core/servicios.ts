import type { CapaInstrumentos, ImagenImportada } from './ajenos';
import type { Caja, Documento, Enlazado, Estilo, Hoja, OpcionMenu, Region, RegionRecord } from './documento/tipos';
import type { BarraLateral, Cinta } from './paneles';

export type TipoAviso = 'ok' | 'warn' | 'bad' | 'info';

export interface BotonDialogo {
  label: string;
  value: unknown;
  primary?: boolean;
  danger?: boolean;
}

export interface OpcionesDialogo {
  title?: string;
  /** Text, or elements already built. Text is shown as text. */
  body?: string | Node | (string | Node)[];
  buttons?: BotonDialogo[];
  wide?: boolean;
  /** Extra class names of the dialog. */
  cls?: string;
  /** The element, or a selector inside the dialog, that takes the focus. */
  focus?: string | HTMLElement;
}

export interface OrigenHoja {
  /** An autosave session to continue. */
  sesion?: string;
  sucia?: boolean;
  sinArchivo?: boolean;
  origen?: Enlazado;
}

/** The field that edits a formula, as the rest of the program sees it. */
export type CampoFormula = HTMLElement & { value: string };

export interface Punto {
  x: number;
  y: number;
}

export type ModoZoom = 'fijo' | 'ajustar' | 'ancho-pagina' | 'ancho-contenido' | 'pagina-completa';

export interface EventosVista {
  zoom: number;
  view: undefined;
  crosshair: Punto | null;
  pages: number;
}

export type Referencia = 'seleccion' | 'pagina' | 'margenes';
export type Alineacion = 'left' | 'right' | 'centerx' | 'top' | 'bottom' | 'centery';
export type Reparto = 'inicio' | 'centro' | 'espacio' | 'fin' | 'fijo';
export type AccionCapa = 'frente' | 'fondo' | 'subir' | 'bajar';

/** The sheet view, as modules outside it use it. Positions are paper pixels, independent of the zoom. */
export interface VistaHoja {
  readonly doc: Documento;
  readonly app: ServiciosApp;
  readonly els: ElementosHoja;
  zoom: number;
  zoomModo: ModoZoom;
  pageMode: 'carta' | 'a4' | 'libre';
  gridMode: string;
  snap: boolean;
  rulers: boolean;
  pages: number;
  _W?: number;
  _H?: number;

  on<E extends keyof EventosVista>(ev: E, fn: (dato: EventosVista[E]) => void): () => void;
  emit<E extends keyof EventosVista>(ev: E, dato: EventosVista[E]): void;

  fitPages(): void;
  refreshView(): void;
  pageSize(): { w: number; h: number };
  /** The page, from 1, that holds a height of the paper. */
  pageOf(y: number): number;
  setZoom(z: number, ancla?: { clientX: number; clientY: number } | null, o?: { modo?: boolean }): number;
  /** A step ("mas", "menos"), a level (1.5, "80") or a fitted mode. */
  zoomA(q: number | string): number;
  menuZoom(x: number, y: number): void;
  setGrid(modo: string): void;
  _drawRulers(): void;
  refrescaAsas(r: Region): void;

  /** Where the next formula goes, or null while it is hidden. */
  readonly crosshair: Punto | null;
  setCrosshair(x: number, y: number): void;
  clearCrosshair(): void;
  /** The crosshair, else a free spot below everything. */
  insertPoint(): Punto;
  nextFreeSpot(): Punto;
  /** Leaves the region's field and shows the crosshair on the line below it. */
  nextLine(r: Region): void;
  scrollToRegion(r: Region): void;
  paperPoint(ev: { clientX: number; clientY: number }): Punto;
  snapTo(v: number): number;

  selectAll(): void;
  selectNext(sentido: 1 | -1): void;
  /** Gives the focus to the selected region, or to the paper. */
  enfoca(): void;
  editSelected(): void;
  nudge(dx: number, dy: number): void;
  duplicate(ids: string[]): void;
  /** Gives the selection a look, as one step; null takes it away. What grows by it makes room. */
  ponAspecto(parche: Partial<Estilo> | null, label: string): void;
  align(clase: Alineacion, o?: { ref?: Referencia }): void;
  distribute(eje: 'x' | 'y', modo?: Reparto, o?: { a?: Referencia; hueco?: number }): void;
  ponerEn(x: number | null, y: number | null): void;
  marcoRef(ref: Referencia, regiones: Region[]): Caja | null;
  setZ(ids: string[], accion: AccionCapa | 1 | -1 | '1' | '-1'): void;
  /** Every region from back to front. */
  ordenCapas(): Region[];
  aplicaOrdenCapas(orden: Region[], label?: string): void;
  updateCtxbar(): void;
}

/** The elements of the page that the sheet view works with. */
export interface ElementosHoja {
  canvas: HTMLElement;
  rulers: HTMLElement;
  rulerH: HTMLCanvasElement;
  rulerV: HTMLCanvasElement;
  zoomBox: HTMLElement;
  zoom: HTMLElement;
  paper: HTMLElement;
  cuts: HTMLElement;
  layer: HTMLElement;
  guides: HTMLElement;
  marquee: HTMLElement;
  crosshair: HTMLElement;
  ctxbar: HTMLElement;
}

/** The services that the application object gives every module. */
export interface OpcionesAviso {
  tipo?: TipoAviso;
  ms?: number;
  /** A button of the notice, which then leaves. */
  accion?: { rotulo: string; run(): void };
}

export interface ServiciosApp {
  doc: Documento;
  sheet: VistaHoja;
  /** The side bar and the ribbon, once their modules are there. */
  palettes?: BarraLateral | null;
  ribbon?: Cinta | null;
  exporters: { label: string; icon: string; desc?: string; run(doc: Documento): void }[];

  insertRegion(tipo: string, extra?: Partial<RegionRecord>, punto?: { x: number; y: number }): Region | null;
  /** The same, once the code of the type is there. */
  nuevaRegion(tipo: string, extra?: Partial<RegionRecord>, punto?: Punto): Promise<Region | null>;
  createMathAt(x: number, y: number, tecla?: string): Region;
  insertLatex(latex: string, opciones?: { typed?: boolean; source?: string }): Region | null;
  insertFormula(latex: string, nombre?: string): Region;
  insertUnit(latex: string): void;
  activeMathField(): CampoFormula | null;
  mathCommand(comando: string): void;
  pickImage(fn: (imagen: ImagenImportada) => void): void;
  /** The field of plain text in which the user is typing: a laboratory's, the solver's, a cell. */
  _campoLlanoActivo?(): HTMLInputElement | HTMLTextAreaElement | null;
  /** Writes at the caret of a plain field, as if typed. */
  _escribeEnCampo?(campo: HTMLInputElement | HTMLTextAreaElement, texto: string): void;
  /** The region that holds an element. */
  _regionOf?(nodo: Element | null): Region | null;
  /** Pastes rich text into a new text region; false when there can be none. */
  _pegaComoTexto?(html: string, texto: string, pista: string): boolean;
  /** The address, when a text is one web address and nothing more. */
  _urlPegada?(texto: string): string | null;
  /** A web address as a region, at a point or at the insertion point; null when it cannot be shown. */
  _insertaUrl?(url: string, punto?: Punto): Region | null;

  toast(mensaje: string, opciones?: OpcionesAviso): HTMLElement;
  modal(opciones: OpcionesDialogo): Promise<unknown>;
  /**
   * Whether another sheet may replace the open one: asked when that has work that is in no file. `acordado`: the user has
   * said yes to it, and is asked only when no copy could be kept.
   */
  _confirmDiscard?(pregunta: string, acordado?: boolean): Promise<boolean>;
  confirm(mensaje: string, o?: { title?: string; ok?: string; cancel?: string; danger?: boolean }): Promise<boolean>;
  prompt(o: { title?: string; label?: string; value?: string; mono?: boolean; ok?: string }): Promise<string | null>;
  menu(opciones: OpcionMenu[], x: number, y: number): HTMLElement;
  closeMenus(): void;
  /** A dialog, or something else, lies over the whole page. `salvo`: over this element, which covers it itself. */
  modalOpen(salvo?: HTMLElement): boolean;
  /**
   * An element that is on the page lies over all of it: the rest takes neither focus nor presses, and `modalOpen` says
   * so, until the answer is called.
   */
  cubre(raiz: HTMLElement): () => void;
  /** Closes the open dialog, whose promise answers the value; answers when the sheet is seen again, `alMenos` ms later. */
  _cierraModal?(valor?: unknown, alMenos?: number): Promise<void>;

  markDirty(): void;
  /** Saves a copy now when there are changes; answers whether all is kept. */
  _autosaveTick?(): Promise<boolean>;
  setTitle(titulo: string): void;
  setTheme(tema: 'light' | 'dark'): void;
  toggleTheme(): void;
  command(nombre: string, boton?: HTMLElement): void;
  /** A short help: how formulas are written, keys, or about the program. */
  showHelp?(tema: 'sintaxis' | 'atajos' | 'acerca'): void;
  /** Opens the demonstration sheet. */
  loadDemo?(): Promise<void>;
  clipboard(accion: 'copy' | 'cut' | 'paste', ev?: ClipboardEvent): void;
  /** Copy, cut or paste asked for by a key; the browser's own event still arrives and is not done twice. */
  clipboardTecla(accion: 'copy' | 'cut' | 'paste'): void;
  /** The drawing instruments' layer, once one was taken out. */
  _instrumentos?: CapaInstrumentos | null;
  cambiaHoja(hoja: Hoja, opciones?: OrigenHoja): void;
  /** Brings the status bar up to date. */
  _updateStatus?(): void;
}

declare module '../torv' {
  interface Modulos {
    App: ServiciosApp;
  }
}
