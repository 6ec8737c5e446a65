import type { EspecGrafo, GraphNode, Posicion, Resultado } from '../grafo/tipos';
import type { Medida } from '../lenguaje/tipos';
import type { Bloque, FormatoTexto } from './contenido';

/** A region's own look; an absent field means the theme's. */
export interface Estilo {
  tam?: number;
  color?: string;
  fondo?: string;
  borde?: string;
  bordeAncho?: number;
  bordeEstilo?: 'solid' | 'dashed' | 'dotted' | 'double';
  radio?: number;
  aire?: number;
  negrita?: boolean;
  cursiva?: boolean;
}

/** The saved form of a region; each type adds its own keys. */
export interface RegionRecord {
  id?: string;
  type: string;
  x?: number;
  y?: number;
  /** null: the size of its content. */
  w?: number | null;
  h?: number | null;
  z?: number;
  locked?: boolean;
  style?: Estilo;
  [clave: string]: unknown;
}

/** The keys that every region has, complete. */
export interface RegistroComun {
  id: string;
  type: string;
  x: number;
  y: number;
  w: number | null;
  h: number | null;
  z: number;
  locked: boolean;
  style: Estilo;
}

export const FORMATO = 'torv-1';

/** Settings of the sheet. Page design, rulers and the sheet view each own their keys. */
export interface Meta {
  grid?: string;
  page?: string;
  zoom?: number;
  zoomModo?: string;
  snap?: boolean;
  rulers?: boolean;
  created?: string;
  pagina?: unknown;
  fondo?: unknown;
  regla?: unknown;
  sitio?: SitioHecho;
  [clave: string]: unknown;
}

/** A worksheet as it is written in files, autosaves and links. */
export interface Hoja {
  formato: string;
  title: string;
  meta: Meta;
  regions: RegionRecord[];
  app?: string;
  saved?: string;
  version?: string | null;
}

/** A worksheet after the reader has checked it. */
export interface HojaLimpia extends Hoja {
  /** Regions dropped. */
  omitidas: number;
  /** Regions of types this version does not know, kept as grey boxes. */
  desconocidas: number;
  /** What was cut, in Spanish. */
  recortes: string[];
  /** The file was damaged: this is what could still be read. */
  danada?: boolean;
  version: string | null;
}

/** One undoable step: it must work any number of times in alternation. */
export interface Comando {
  label: string;
  do(): void;
  undo(): void;
  /** What moved by itself because of the step: it goes back and comes again with it. */
  arrastre?: Pick<Comando, 'do' | 'undo'>[];
  /** What had moved by itself before the step, and belongs to no other: it goes back after it. */
  previo?: Pick<Comando, 'do' | 'undo'>[];
  /** Ids of the regions that the step brings or changes: what one of them moves later, it moves because of the step. */
  de?: readonly string[];
  /** Ids of those that it puts elsewhere: the same holds for them. */
  mueve?: readonly string[];
}

/** A move that made room or gave it back, and that is taken back with the step that needed it. */
export interface Empuje {
  /** By id of the regions because of which it was made: how far down, where up is negative, and how tall they were. */
  readonly por: ReadonlyMap<string, { readonly cuanto: number; readonly alto: number }>;
  readonly movidas: readonly { id: string; arriba: number; abajo: number }[];
}

/** The room that a region has made below itself, as the file keeps it. */
export interface HuecoGuardado {
  cuanto: number;
  /** Where what follows begins. */
  desde: number;
  /** How tall the region is. */
  alto: number;
  /** What begins a later page has been moved less: from which height on, and how far. */
  tramos?: readonly { desde: number; cuanto: number }[];
}

/** By id of the regions that have made it. */
export type SitioHecho = Readonly<Record<string, HuecoGuardado>>;

export interface Caja {
  x: number;
  y: number;
  w: number;
  h: number;
}

export type Direccion = 'n' | 's' | 'e' | 'w' | 'ne' | 'nw' | 'se' | 'sw';

/** What the document, the sheet and the exporters call on a region. Hooks that a type does not support are absent. */
export interface Region {
  readonly doc: Documento;
  readonly id: string;
  readonly type: string;
  x: number;
  y: number;
  w: number | null;
  h: number | null;
  z: number;
  locked: boolean;
  style: Estilo;
  /** The record as last committed, complete: place, size and look are kept nowhere else. */
  readonly data: RegionRecord;
  /** The same, and over it what is being typed. */
  readonly ahora?: RegionRecord;
  selected: boolean;
  el: HTMLElement | null;
  body: HTMLElement | null;
  lastResult: Resultado | null;
  /** A placeholder of a type whose code is still being fetched. */
  pendiente?: boolean;
  /** On a sheet of thousands it has no element yet: nobody has looked where it stands. */
  lejana?: boolean;
  /** On a replaced placeholder: the region that took its place. */
  _sustituta?: Region;
  /** Its open editor hangs where the bar of a chosen region would stand. */
  readonly sinBarra?: boolean;
  /** A hand resizes or moves the region. */
  _gesto?: boolean;
  /** Whenever it grows, what it would cover moves down. */
  readonly vigila?: boolean;
  /** Lies over the others like tracing paper: nothing makes room for it, and it takes no place. */
  readonly calco?: boolean;
  /** Its drawing has no parts that can be deleted: the key for it, pressed there, is meant for the region. */
  readonly dibujoEntero?: boolean;
  /** Its text flows round what lies on it. */
  readonly envuelve?: boolean;
  /** Its height when the others last had room below it. */
  _altoVisto?: number;

  /** `delante`: the element that it comes to stand before; without one it is the last. */
  mount(capa: HTMLElement, delante?: Element | null): void;
  unmount(): void;
  applyGeometry(): void;
  applyStyle(): void;
  setStyle(parche: Partial<Estilo> | null, label?: string): void;
  setSelected(on: boolean): void;
  serialize(): RegionRecord;
  bounds(): Caja;
  /** Its box without what only shows itself to who looks at it, beside which others may stand; else all of `bounds`. */
  ocupa?(): Caja;
  order(): Posicion;
  focus(): void;
  /** Pasted while it is chosen as a whole: true when it was still empty and took the cells. */
  tomaCeldas?(texto: string, deTabla: boolean): boolean;
  commit(parche: Record<string, unknown>, label?: string): void;
  /** A key that is undefined is taken away. Returns exactly false when the region's graph node stays valid. */
  applyPatch(parche: Record<string, unknown>): false | unknown;
  _patchStyle(parche: { style?: Estilo }): void;

  graphSpec?(): EspecGrafo | null;
  onResult?(r: Resultado): void;
  /** Tells screen readers what it holds now. */
  ponNombre?(): void;
  onSymbolic?(respuesta: unknown): void;
  /** Shows what it has to show now, for those that wait with it for their turn. */
  _paint?(): void;
  contextActions?(): OpcionMenu[];
  /** Tools of its own, shown in the sheet's bar while it alone is chosen. */
  barraRegion?(): HTMLElement;
  /** A low row among others that are used in turn: the sheet's bar stands beside it and covers none of them. */
  readonly barraAlLado?: boolean;
  /** For fingers the region's bar is at the foot of the sheet, whatever room there is above: something stays there with it. */
  readonly barraAlPie?: boolean;
  /** What other programs get when the region is copied; without it, the text that it shows. */
  enClaro?(): string;
  /** An answer is still being worked out; what is printed and exported waits for it. */
  readonly aunCalcula?: boolean;
  /** For what takes a while to paint: makes it ready for white paper. Awaited before printing and before `exportHTML`. */
  preparaPapel?(): Promise<void>;
  /** What can be scrolled on the screen stands there whole on paper; the answer takes it back. Nobody waits for it. */
  muestraPapel?(): (() => void) | undefined;
  /** What it holds, for every format of text. A hook of one format, below, comes before it. `taller`: drawings tell no answers. */
  contenido?(o?: { taller?: boolean }): Bloque[];
  /** `taller`: a handout, which tells no answers. */
  exportHTML?(o?: { taller?: boolean }): string;
  exportLatex?(): string;
  exportMarkdown?(): string;
  /** What of it a format does not take along, in words that fit behind its name: «30 de 40 filas». */
  quedaFuera?(formato: FormatoTexto): string[];
  resizable?(): boolean;
  resizeAxes?(): 'x' | 'y' | 'xy';
  keepAspect?(): boolean;
  aspect?(): number;
  altoPara?(ancho: number): number;
  /** Its lines break wherever it ends. */
  readonly parteLineas?: true;
  minSize?(): { w: number; h: number };
  onResizeStart?(d: Direccion): void;
  onResizeEnd?(d: Direccion): void;
  alternaTamanoFijo?(): void;
  /** Just put on the paper and still blank, it goes where one presses next: whether it did. */
  vaDonde?(x: number, y: number): boolean;
  /** What was typed while it was chosen went into this formula below it. */
  alSeguirDebajo?(formula: Region): void;
  /** While a field is half typed it goes on showing what it had, and is as high as that. */
  readonly conLoDeAntes?: boolean;
  /** Something typed has not reached the document yet. */
  readonly escribiendo?: boolean;
  /** What is being typed will be a step: whatever it moves meanwhile belongs to that one. */
  readonly conBorrador?: boolean;
  /** What was typed and is not in the document yet goes there now. */
  _commitNow?(): void;
  alClicSinArrastre?(clientX: number, clientY: number): void;
  /** Blank paper for who presses there, though its box goes on. */
  esPapel?(clientX: number, clientY: number): boolean;
  /** Chosen by a press behind what it holds: Enter leads to the next line, as it does from within. */
  readonly pulsadaDetras?: boolean;
  /** Goes on with a sign that no formula begins with, typed while it is chosen or on the paper beside it: whether it did. */
  continua?(signo: string): boolean;
  onGeometry?(): void;

  /** Formula-editing regions: write at the caret, read the field again at once, type a first key. */
  insert?(latex: string): void;
  _onInput?(): void;
  typeKey?(tecla: string): void;
  /** The spreadsheet: start writing a text in the chosen cell; one that is only offered has to be confirmed there. */
  editaCelda?(texto: string, ofrecida?: boolean): void;
  /** Takes back what is only offered there; false when there is nothing of the kind. */
  declina?(): boolean;
  /**
   * Fields with a way of writing of their own: the text that a key or a card stands for there, and where in it the caret
   * stays. Null: this field takes what others do.
   */
  enTexto?(campo: Element, latex: string): { texto: string; cursor?: number } | null;
}

/** A region type: the class that the registry holds under the type's name. */
export interface ClaseRegion {
  new (doc: Documento, registro: RegionRecord): Region;
  /**
   * The type's reader: its own keys, complete and clean, from any record: of a file, a paste, the ribbon. Null drops it.
   * `avisa` takes what was cut, in Spanish.
   */
  validateData(registro: RegionRecord, avisa: (texto: string) => void): object | null;
  /**
   * Keys whose values are never changed in place, only replaced: the history, the autosave and the clipboard keep
   * references to them instead of copies.
   */
  readonly porReferencia?: readonly string[];
  /** It is calculated, saved and written into every text without an element: on a very long sheet it gets one when it is seen. */
  readonly sinPapel?: true;
}

export interface Eventos {
  add: Region;
  remove: Region;
  move: Region;
  resize: Region;
  /** null: several regions changed at once. */
  update: Region | null;
  select: string[];
  /** These have moved others down to make room. */
  empuja: Region[];
  load: Documento;
  result: { id: string; result: Resultado };
  reemplaza: { antes: Region; region: Region };
  change: { ev: string; payload: unknown };
}

export interface Historial {
  /** Done steps, oldest first, and undone ones, next redo first. */
  pila: Comando[];
  rehacer: Comando[];
  push(c: Comando): void;
  batch<T>(label: string, fn: () => T): T;
  /** Makes one step of the last two. */
  une(label: string): void;
  /**
   * Something moved by itself because of a step, and is undone and made again with it. `de`: the regions that made it
   * move, and those that they calculate with; it belongs to the step that brought or changed one of them last. `escrita`:
   * the one in which somebody is still typing, whose step is to come. `momento`: when they changed, if not just now. False
   * when there is no such step: what moved stays.
   */
  anexa(arrastre: Pick<Comando, 'do' | 'undo'>, de?: readonly string[], escrita?: string, momento?: number): boolean;
  /** A step is being taken back or made again; what is pushed meanwhile is not taken. */
  readonly recorriendo: boolean;
  /** A step was taken back or made again a moment ago: what grows by it stood like that before. */
  recienRecorrido(): boolean;
  /** When a step was last taken back or made again, if no new one has been made since; else 0. */
  readonly recorrido: number;
  /** Runs before a step is taken back or made again: what is under way ends first. */
  antesDeRecorrer(): void;
  /** Takes a step back for good: the last one if none is named. Those after it stay. */
  olvida(paso?: Comando): void;
  undo(): boolean;
  redo(): boolean;
  clear(): void;
  onChange(fn: () => void): void;
}

/** The graph as regions and panels use it. */
export interface GrafoHoja {
  /** By region id. */
  nodes: ReadonlyMap<
    string,
    Readonly<Pick<GraphNode, 'id' | 'order' | 'statement' | 'reads' | 'funcs' | 'posibles' | 'writes' | 'hallazgo'>>
  >;
  ctx: { sig?: number; [clave: string]: unknown };
  /** Grows with whatever changes on the sheet, and once a region has heard of its result. */
  readonly cambios: number;
  isFunction(nombre: string): boolean;
  esMedida(medida: Medida, desde?: Posicion): boolean;
  seDice(nombre: string, desde?: Posicion): boolean;
  esVariable(nombre: string): boolean;
  tieneValor(nombre: string, salvo?: string): boolean;
  set(id: string, espec: EspecGrafo): unknown;
  move(id: string, y: number, x: number): void;
  remove(id: string): void;
  /** What a region has found for some letters, or looks for: the lines below count with it, though it is no definition. */
  halla(id: string, hallazgo: import('../grafo/tipos').Hallazgo | null): void;
  /** What the formulas below a region would come to if other sentences stood in its place. */
  supone(
    id: string,
    escritas: readonly import('../lenguaje/tipos').Sentencia[],
    importa: (nodo: GraphNode) => boolean,
  ): import('../grafo/supuesto').Supuesto[];
  /** What a region would come to if another sentence stood in its place. */
  resultaria(id: string, s: import('../lenguaje/tipos').Sentencia): import('../grafo/tipos').Resultado;
  recompute(): Set<string>;
  /** Does it once everybody has heard of the results that are being told, and at once when none are. */
  trasAvisar(hazlo: () => void): void;
  scopeFor(donde: string | Posicion): import('../evaluador/contexto').Ambito;
  definitions(): import('../grafo/tipos').Definicion[];
  quienesDefinen(nombre: string): string[];
  /** The definition of a name that a place sees. */
  _resuelve(
    nombre: string,
    order: Posicion,
    id?: string | null,
  ): { nodo: { readonly id: string } | null; hallado?: { readonly id: string } | null };
  evalAt(
    posicion: Posicion,
    expr: string | import('../lenguaje/tipos').Sentencia | import('../lenguaje/tipos').Nodo,
    extra?: Record<string, import('../evaluador/valores').Valor>,
  ): import('../evaluador/valores').Valor;
}

/** The open worksheet. */
export interface Documento {
  regions: Map<string, Region>;
  graph: GrafoHoja;
  history: Historial;
  layer: HTMLElement | null;
  title: string;
  meta: Meta;
  selection: Set<string>;
  /** True while a sheet's regions are being attached. */
  cargando: boolean;
  /** True while regions make room by themselves: nothing that the user did. */
  apartando: boolean;
  /** By region id, oldest first: what has moved it, or others because of it, since somebody last put it where it stands. */
  readonly empujes: Map<string, ReadonlySet<Empuje>>;
  create(registro: RegionRecord): Region;
  add(r: RegionRecord | Region, opciones?: { select?: boolean; focus?: boolean }): Region;
  /** Many records as one step, each where it says: they come in turns with the page, as those of an opened sheet. */
  addMuchas(registros: readonly RegionRecord[], label: string): string[];
  remove(ids: string | string[]): void;
  move(id: string, x: number, y: number, silent?: boolean): void;
  /** Puts a region exactly there, as a part of somebody's step. */
  pon(id: string, x: number, y: number): void;
  resize(id: string, w: number | null, h: number | null, silent?: boolean): void;
  update(id: string, parche: Record<string, unknown>, label?: string): void;
  setLocked(ids: string | string[], on: boolean): void;
  select(ids: string[], add?: boolean): void;
  selected(): Region[];
  /**
   * Puts regions elsewhere as one step, and with them what lies on them: tracing paper, and what a text flows round.
   * `callado`: no step, and the sheet stays as saved as it was.
   */
  recoloca(
    lugares: readonly { readonly id: string; readonly x: number; readonly y: number }[],
    o?: { label?: string; callado?: boolean },
  ): void;
  /** Whether what stands at this height is what a page after the first begins with. */
  empiezaPagina: (y: number) => boolean;
  /** Moves down what grown regions would cover; returns the pixels moved. */
  apartaDebajo(crecidas: Region | Region[], margen?: number): number;
  /** Moves down what regions would cover that have come together; returns the pixels moved. */
  apartaJuntas(juntas: readonly Region[]): number;
  /** Gives back the room below a region that it made and needs no longer from that moment on; returns the pixels moved. */
  recogeDebajo(encogida: Region, momento?: number): number;
  /** A region needs this height for what it holds now: it grows, and makes room below, with the step that caused it. */
  crece(r: Region, alto: number): void;
  /** Puts the regions of a type in the place of the boxes that have waited for its code. */
  reemplazaPendientes(tipo: string): number;
  /** Answers when every region has come whose code is there. */
  llegan(): Promise<void>;
  /** Gives regions of a very long sheet their elements where somebody looks; whether the next frame has to go on with it. */
  asoma(): boolean;
  /** The same for one that is going to be used; answers the region that stands there now. */
  muestra(r: Region): Region;
  /** And for all, before paper and pictures show the whole sheet: at once, or with time for the page in between. */
  muestraTodas(): void;
  muestraPorTurnos(senal?: AbortSignal, cuales?: ReadonlySet<Region>): Promise<void>;
  /** Takes in what is still being typed. Whoever saves, undoes or replaces the sheet has it done. */
  asienta(): void;
  serialize(): Hoja;
  load(hoja: Hoja | null, o?: { alto?: number }): void;
  on<E extends keyof Eventos>(ev: E, fn: (payload: Eventos[E]) => void): () => void;
  emit<E extends keyof Eventos>(ev: E, payload: Eventos[E]): void;
  scheduleRecompute(): void;
  recompute(): void;
  _registra(r: Region): void;
}

/** The file a sheet is linked to. */
export type Enlazado = { nombre: string; ruta: string } | { nombre: string; handle: FileSystemFileHandle };

/** An autosaved sheet as the recovery lists it. */
export interface Autoguardada {
  id: string;
  title: string;
  saved: number;
  regiones: number;
  resumen?: string;
  donde: 'navegador' | 'disco' | 'recuperada' | 'respaldo';
  /** Emergency copy only: the session it was written for. */
  sesion?: string | null;
  /** Emergency copy only: images left out of it. */
  imagenesQuitadas?: number;
  /** The same for drawings, workbooks and the like. */
  otrasQuitadas?: number;
  _texto?: string;
}

/** One entry of any menu of the program. */
export type OpcionMenu =
  | {
      label: string;
      icon?: string;
      /** Stands in the place of the icon. */
      dibujo?: Element;
      /** Only a heading of what follows. */
      cabecera?: boolean;
      hint?: string;
      /** What it does, for who rests the pointer on it. */
      title?: string;
      run?: () => void;
      danger?: boolean;
      disabled?: boolean;
      sub?: OpcionMenu[];
      sep?: undefined;
    }
  | { sep: true };
