import type { Documento } from '../documento/tipos';
import type { VistaHoja } from '../servicios';

/** A band: the header or the footer of every page. */
export type Lugar = 'enc' | 'pie';
export type Zona = 'izq' | 'centro' | 'der';
export type PorZona<T> = Record<Zona, T>;

/** What a piece of text in a band has of its own; what is absent follows the band. */
export interface Formato {
  /** 0 takes the bold of the band away. */
  b?: 0 | 1;
  i?: 0 | 1;
  u?: 1;
  s?: 1;
  sup?: 1;
  sub?: 1;
  /** "#rrggbb". */
  c?: string;
  fondo?: string;
  /** A font of the list: "var(--serif)". */
  f?: string;
  /** In paper pixels. */
  z?: number;
}

export interface Trozo extends Formato {
  t: string;
  /** The page number, in what a page shows. It is never stored. */
  num?: 1;
}

export type EstiloBanda = Pick<Formato, 'f' | 'z' | 'c' | 'b' | 'i'>;

export interface Logo {
  src: string;
  lugar: Lugar;
  zona: Zona;
  alto: number;
  lado: 'antes' | 'despues';
}

export interface NumeroPagina {
  activo: boolean;
  donde: Lugar;
  alinea: Zona | 'exterior' | 'interior';
  formato: string;
  empieza: number;
  estilo: EstiloBanda;
}

/** Header and footer of a sheet. The order of the keys is that of the file. */
export interface Hf {
  diseno: string;
  /** Null follows the theme. */
  color: string | null;
  letra: string;
  enc: PorZona<string>;
  pie: PorZona<string>;
  /** Only zones that carry a format. */
  rico: Record<Lugar, Partial<PorZona<Trozo[]>>>;
  estilo: Record<Lugar, EstiloBanda>;
  num: NumeroPagina;
  /** The first page goes without. */
  primera: boolean;
  /** Left and right change places on even pages. */
  espejo: boolean;
  autor: string;
  logos: Logo[];
  /** The first logo of the header, for older versions. */
  logo: string | null;
  logoDonde: 'izq' | 'der';
}

export interface Encabezados {
  pinta(hoja: unknown, capa: HTMLElement, medidas: { pages: number; ph: number; W: number }): boolean;
  zonaEn(hoja: unknown, punto: { x: number; y: number }): Lugar | null;
  paginaEn(hoja: unknown, punto: { x: number; y: number }): number;
  editar(zona: Lugar, pagina: number, tercio: Zona): boolean;
  /** Ends what is being written in a band and keeps it, or not. */
  cierra(o?: { descartar?: boolean }): void;
  abrir(o: { zona: Lugar | 'num' }): void;
  conservar(): HTMLElement | null;
  /** Puts what is being written in a band into the sheet; it goes on being written. */
  asienta(): void;
  /** Done when every band is there as it is printed. */
  preparaPapel(): Promise<void>;
  /** Menus at a point of the window. */
  menuZona(zona: Lugar, x: number, y: number): void;
  menuNumero(x: number, y: number): void;
  /** Moves regions out of the bands, as one undo step, and tells. */
  encajar(doc?: Documento, o?: { callado?: boolean }): unknown;
}

export interface Fondo {
  id: string;
  paso: number;
  color: string | null;
  opacidad: number;
}

export interface Margenes {
  arriba: number;
  abajo: number;
  izq: number;
  der: number;
}

export interface DisenoPagina {
  tamano: string;
  orientacion: 'vertical' | 'apaisada';
  anchoCm: number;
  altoCm: number;
  /** In millimetres. */
  margenes: Margenes;
  numeracion: boolean;
  saltos: boolean;
  hf?: Hf;
}

export interface OpcionesPagina {
  /** Label of the undo step. */
  label?: string;
  /** Apply without an undo step. */
  silencioso?: boolean;
}

/** Page design: size, margins, numbering and background of the paper. */
export interface Pagina {
  doc: Documento | null;
  PX_CM: number;
  MIN_CM: number;
  MAX_CM: number;
  FONDOS: { id: string; nombre: string; icono: string }[];
  init(hoja: VistaHoja): void;
  normaliza(): DisenoPagina;
  medidas(): { w: number; h: number; wpx: number; hpx: number };
  margenesPx(): Margenes;
  get(): DisenoPagina & { fondo: Fondo };
  fondo(): Fondo;
  /** One margin may change alone. */
  set(parche: Partial<Omit<DisenoPagina, 'margenes'>> & { margenes?: Partial<Margenes> }, o?: OpcionesPagina): void;
  setAnchoCm(cm: number, o?: OpcionesPagina): void;
  anchoEstandar(): void;
  setFondo(id: string, o?: Partial<Fondo> & { silencioso?: boolean }): void;
  aplicar(): void;
  pintaMargenes(): void;
  /** The patterns that are drawn, when the paper's size changed. */
  pintaFondo(): void;
  /** For the printer, a drawn pattern in one piece for each page. The answer puts it together again. */
  parteFondo(): () => void;
  menuFondos(x?: number, y?: number): Promise<void>;
  abrirModal(): Promise<void>;
}

/** Left, centred, right and decimal. */
export type TipoTabulador = 'L' | 'C' | 'R' | '.';

export interface Tabulador {
  /** From the left margin. */
  cm: number;
  tipo: TipoTabulador;
}

export interface AjustesRegla {
  tabs: Tabulador[];
  /** First line, from the left indent, in cm. */
  primera: number;
  /** Left indent, from the left margin, in cm. */
  sangria: number;
  /** Kind of the next tab stop. */
  tipo: TipoTabulador;
}

/** In centimetres and in paper pixels. */
export type MargenesRegla = Margenes & { izqPx: number; derPx: number; arribaPx: number; abajoPx: number };

export type EstadoRegla = AjustesRegla & { margenes: MargenesRegla };

/** The rulers of the paper: margins, indents and tab stops. */
export interface Regla {
  /** Null until there is a sheet view. */
  sheet: VistaHoja | null;
  init(hoja: VistaHoja): void;
  normaliza(): AjustesRegla;
  margenes(): MargenesRegla;
  /** Tab stops in paper pixels from the left margin, ascending. */
  tabs(): number[];
  /** In paper pixels; the first line counts from the left indent. */
  sangrias(): { primeraPx: number; izquierdaPx: number };
  tipoActivo(): TipoTabulador;
  /** The kind of the next tab stops; without one, the next kind in turn. */
  cambiarTipo(tipo?: TipoTabulador): TipoTabulador;
  /** Entries are records in cm, or positions in paper pixels. */
  setTabs(lista: (number | (Partial<Tabulador> & { x?: number }))[], label?: string): void;
  reset(): void;
  dibujar(): void;
  estado(): EstadoRegla;
  /** Margins, indents or tab stops changed. The answer takes the listener away. */
  on(ev: 'cambio', fn: (estado: EstadoRegla) => void): () => void;
}

declare module '../../torv' {
  interface Modulos {
    Encabezados: Encabezados;
    Pagina: Pagina;
    Regla: Regla;
  }
}
