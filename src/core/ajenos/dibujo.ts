export interface PaletaColor {
  /** The ink that reads well on a background, or null when the colour cannot be read. */
  contraste(fondo: string): string | null;
  /** Colours that may stand in saved text. */
  RE_COLOR: RegExp;
  /** What a person typed as "#rrggbb", or null. */
  normalizaHex(texto: unknown): string | null;
  /** Rows of entries: a colour "#rrggbb" and its name. */
  tonos(): [string, string][][];
  grises(): [string, string][][];
  /** The colours chosen last, newest first. `apunta` puts one first. */
  recientes(): [string, string][];
  apunta(color: string): [string, string][];
}

export type ClaveInstrumento = 'regla' | 'transportador' | 'escuadra' | 'cartabon' | 'compas';

export type HerramientaDibujo = 'puntero' | 'lapiz' | 'pluma' | 'borrador' | 'figura' | 'emoji' | 'texto';

/** Sides of a polygon, points of a star and teeth of a gear. */
export interface CuentasFigura {
  lados: number;
  puntas: number;
  dientes: number;
}

/** The drawing instruments' layer, made the first time one is taken out. */
export interface CapaInstrumentos {
  /** The tool held. */
  readonly modo: HerramientaDibujo;
  setModo(modo: HerramientaDibujo): void;
  /** The tool in hand goes on with a press that another part of the page took. */
  empieza(ev: PointerEvent): void;
  hay(clave: ClaveInstrumento): boolean;
  hayAlguno(): boolean;
  abiertos(): ClaveInstrumento[];
  /** Takes an instrument out or puts it away. */
  alterna(clave: ClaveInstrumento): void;
  cierraTodo(): void;
  /** The tool, the figure or the open instruments changed. */
  on(ev: 'cambio', fn: (abiertos: ClaveInstrumento[]) => void): unknown;
  /** An angle or an opening is being measured. */
  on(ev: 'medida', fn: () => void): unknown;
  /** Takes up the figure tool with a figure; a fill that is given, and the counts, serve for the next figures too. */
  setFigura(id: string, relleno?: string | null, cuentas?: Partial<CuentasFigura>): void;
  readonly figuraId: string;
  readonly figuraRelleno: string | null;
  readonly figuraLados: number;
  readonly figuraPuntas: number;
  readonly figuraDientes: number;
  /** Colour by its name in the palette of drawings; thickness in pixels. */
  readonly lapiz: { color: string; grosor: number };
  setLapiz(cambios: Partial<CapaInstrumentos['lapiz']>): void;
  /** What the protractor reads, in degrees. */
  angulo(): number | null;
  /** The opening of the compass, in cm. */
  radioCompas(): number | null;
  /** Puts a physics piece on the sheet; false when it could not. */
  ponePieza(id: string): boolean;
  /** Puts an emoji in the middle of what is seen, chosen. */
  poneEmoji(ch: string, lado?: number): boolean;
  /** Takes up the stamp with an emoji. */
  setEmoji(ch: string): void;
  seleccionados(): string[];
  haySeleccion(): boolean;
  enCaja(x: number, y: number, w: number, h: number): string[];
  selecciona(claves: string[], anade?: boolean): unknown;
  deselecciona(): void;
  mueveSeleccionados(dx: number, dy: number): void;
  /** Puts the selected instruments away; nothing to undo. */
  cierraSeleccionados(): void;
}

export interface Figura {
  id: string;
  nombre: string;
  grupo: string;
  /** The word for what the arrows change: sides, points, teeth. */
  param?: string;
  /** "solido" for solids. */
  tipo?: string;
  /** Search keywords. */
  clave?: string;
  /** Vector markup of the catalogue's own, or the class of an icon of the font. */
  icono?: string;
}

export type ModoPuntero = 'laser' | 'resaltador';

/** The laser and highlighter of a class. */
export interface PunteroClase {
  activo: boolean;
  /** Null while it is off. */
  modo: ModoPuntero | null;
  activa(modo: ModoPuntero): void;
  apaga(): void;
  /** Off when it is on in that mode, else on in it. */
  alterna(modo: ModoPuntero): void;
  /** Called after every change, for the life of the page. */
  on(fn: () => void): void;
}

declare module '../../torv' {
  interface Modulos {
    PaletaColor: PaletaColor;
    Instrumentos: { para(app: unknown): CapaInstrumentos | null; CLAVES: readonly ClaveInstrumento[] };
    Figuras: {
      FIGURAS: readonly Figura[];
      figura(id: string): Figura | null;
      /** Spanish name of the polygon with so many sides. */
      nombrePoligono(lados: number): string;
    };
    FigurasFisica: { PIEZAS: readonly { id: string; nombre: string; grupo: string; clave?: string }[] };
    /** Every emoji, with its name and its keywords. */
    Emojis: { TODOS: readonly { ch: string; n: string; k: string }[] };
    PunteroClase: PunteroClase;
  }
}
