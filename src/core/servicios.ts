import type { Documento, Enlazado, Hoja, OpcionMenu, Region, RegionRecord } from './documento/tipos';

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

/** The sheet view, as modules outside it use it. Positions are paper pixels, independent of the zoom. */
export interface VistaHoja {
  doc: Documento;
  canvas: HTMLElement;
  paper: HTMLElement;
  zoom: number;
  /** Where the next region goes: the crosshair, else a free spot below everything. */
  insertPoint(): { x: number; y: number };
  setCursor(x: number, y: number): void;
  nextFreeSpot(): { x: number; y: number };
  nextLine(region: Region): { x: number; y: number };
  toPaper(clientX: number, clientY: number): { x: number; y: number };
  setZoom(zoom: number, modo?: string): void;
  refreshView(): void;
  refreshPages(): void;
  reveal(region: Region): void;
}

/** The services that the application object gives every module. */
export interface ServiciosApp {
  doc: Documento;
  sheet: VistaHoja;
  exporters: { label: string; icon: string; desc?: string; run(doc: Documento): void }[];

  insertRegion(tipo: string, extra?: Partial<RegionRecord>, punto?: { x: number; y: number }): Region | null;
  createMathAt(x: number, y: number, tecla?: string): Region;
  insertLatex(latex: string, opciones?: { typed?: boolean; source?: string }): Region | null;
  insertFormula(latex: string, nombre?: string): Region;
  insertUnit(latex: string): void;
  activeMathField(): CampoFormula | null;
  mathCommand(comando: string): void;
  pickImage(fn: (imagen: { src: string; w: number; h: number }) => void): void;

  toast(mensaje: string, opciones?: { tipo?: TipoAviso; ms?: number }): HTMLElement;
  modal(opciones: OpcionesDialogo): Promise<unknown>;
  confirm(mensaje: string, o?: { title?: string; ok?: string; cancel?: string; danger?: boolean }): Promise<boolean>;
  prompt(o: { title?: string; label?: string; value?: string; mono?: boolean; ok?: string }): Promise<string | null>;
  menu(opciones: OpcionMenu[], x: number, y: number): HTMLElement;
  closeMenus(): void;
  modalOpen(): boolean;

  markDirty(): void;
  setTitle(titulo: string): void;
  setTheme(tema: 'light' | 'dark'): void;
  toggleTheme(): void;
  command(nombre: string, boton?: HTMLElement): void;
  clipboard(accion: 'copy' | 'cut' | 'paste', ev?: ClipboardEvent): void;
  cambiaHoja(hoja: Hoja, opciones?: OrigenHoja): void;
}
