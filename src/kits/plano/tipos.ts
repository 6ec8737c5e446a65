/** A place, in world units (y upwards) or in pixels (y downwards). */
export type P2 = [number, number];

/** Points in a row; `null` breaks the line. */
export type Pts = (P2 | null)[];

/** The part of the world that a plane shows. */
export interface Ventana {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

/** A box in pixels. `tipo` says what stands there. */
export interface Recuadro {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
  tipo?: string;
}

export type Alinea = 'left' | 'center' | 'right';
export type BaseTexto = 'top' | 'middle' | 'bottom';

/** Laboratories and sheets may hold other words: what is not known is drawn as the first of its list. */
export type EstiloRaya = 'solid' | 'dash' | 'dot' | 'dashdot' | (string & {});
export type PuntaVector = 'flecha' | 'tri' | 'dardo' | 'ninguna' | (string & {});

interface Comun {
  /** Styles, selection, drags and the places of labels go by it. */
  id?: string;
  color?: string;
  alpha?: number;
  visible?: boolean;
  nombre?: string;
  /** False keeps it out of the legend. */
  leyenda?: boolean;
  /** Objects of one group share a row of the style palette. */
  grupo?: string;
  seleccionable?: boolean;
  /** To be pressed: neither on paper nor in a picture. */
  mando?: boolean;
  /** False: not counted when the view is framed. */
  encuadrar?: boolean;
  /** It tells an answer: a sheet that is handed out to be solved leaves it out. False: it does not, whatever it says. */
  respuesta?: boolean;
  /** What is different there: without the colour that marks a result, or the part that had to be found. */
  planteado?: { color?: string; pts?: (P2 | null)[] };
}

interface Raya {
  grosor?: number;
  estilo?: EstiloRaya;
  /** A dash pattern of its own, in pixels on and off. */
  trazo?: number[];
}

/** Small arrows along a line that say in which order its points go. */
interface Sentido {
  sentido?: boolean;
  sentidoEn?: number;
  sentidoMin?: number;
}

/** A picture: a canvas that its owner goes on painting, or bytes (a new array for new content). */
interface Imagen {
  lienzo?: HTMLCanvasElement | OffscreenCanvas;
  rgba?: Uint8Array | Uint8ClampedArray;
  ancho?: number;
  alto?: number;
  suave?: boolean;
}

/** One drawable, in world units; sizes are CSS pixels. */
export type ObjetoPlano = Comun &
  (
    | ({
        tipo: 'linea';
        pts: Pts;
        halo?: true | number | { ancho?: number; alfa?: number };
        /** Writes the name beside the curve. */
        rotular?: boolean;
        nombreSub?: boolean;
        /** A short number in a disc, near where the line leaves the view. */
        distintivo?: string;
      } & Raya &
        Sentido)
    | ({ tipo: 'vector'; de: P2; a: P2; punta?: PuntaVector } & Raya & Sentido)
    | {
        tipo: 'puntos';
        pts: Pts;
        simbolo?: string;
        radio?: number;
        drag?: boolean;
        /** Dragged in x only: the owner works out y. */
        sobreCurva?: boolean;
      }
    | { tipo: 'area'; pts: Pts; fill?: string; borde?: boolean }
    | {
        tipo: 'texto';
        x: number;
        y: number;
        txt: string;
        size?: number;
        /** In place of `size`, how high its letters are in world units: they grow with the drawing. */
        alto?: number;
        /** In world units: smaller letters where it would be wider. */
        ancho?: number;
        /** Where a unit has fewer pixels than this, the letters shrink with the drawing. */
        encoge?: number;
        align?: Alinea;
        /**
         * To the right and down, unless the plane says `dyArriba`. Without either, the name of a drawn point stands
         * beside it.
         */
        dx?: number;
        dy?: number;
        /** Null writes without a halo. */
        halo?: string | null;
        sub?: boolean;
        /** The text names the tip of the arrow from `de`, and finds free room by itself. */
        colocar?: 'punta';
        de?: P2;
      }
    | ({ tipo: 'imagen' } & Ventana & Imagen)
  );

export type ClaseObjeto = ObjetoPlano['tipo'];
export type LineaPlano = Extract<ObjetoPlano, { tipo: 'linea' }>;
export type VectorPlano = Extract<ObjetoPlano, { tipo: 'vector' }>;
export type PuntosPlano = Extract<ObjetoPlano, { tipo: 'puntos' }>;
export type AreaPlano = Extract<ObjetoPlano, { tipo: 'area' }>;
export type TextoPlano = Extract<ObjetoPlano, { tipo: 'texto' }>;
export type ImagenPlano = Extract<ObjetoPlano, { tipo: 'imagen' }>;

/** What is painted: the user's choice, else the object's own, else the default. */
export interface Estilo {
  color: string;
  grosor: number;
  estilo: EstiloRaya;
  punta: PuntaVector;
  simbolo: string;
  radio: number;
  alpha: number;
  /** Opacity of the fill, when the user chose one. */
  relleno: number | null;
  borde: boolean;
  grosorArea: number;
  visible: boolean;
  rotular: boolean;
}

/** The user's styles by object id, as hosts keep them in their records. */
export type EstilosUsuario = Record<string, Partial<Estilo>>;

export interface Tema {
  papel: string;
  menor: string;
  mayor: string;
  eje: string;
  texto: string;
  halo: string;
  reglaTxt: string;
  acento: string;
  oscuro: boolean;
}

export interface OpcionesPlano {
  rejilla?: boolean;
  menor?: boolean;
  ejes?: boolean;
  reglas?: boolean;
  leyenda?: boolean;
  /** A corner of the drawing, which the legend then covers; without one it stands above. */
  leyendaEn?: 'arriba-izquierda' | 'arriba-derecha' | 'abajo-izquierda' | 'abajo-derecha' | (string & {});
  leyendaBaja?: number;
  iguales?: boolean;
  titulo?: string;
  xlab?: string;
  ylab?: string;
  /** x is the decimal logarithm of the magnitude. */
  logX?: boolean;
  /** The same upwards. */
  logY?: boolean;
  /** "borde": the heights stand on the left edge instead of on x = 0. */
  ejeY?: string;
  /** An axis number that a main line crosses is not written. */
  numerosCeden?: boolean;
  /** Stored by hosts that ask for names with room of their own; here every name looks for it. */
  rotulosColocados?: boolean;
}

/** What a view change was: the program framed or reset it, or (nothing of these) the user moved it. */
export interface ExtraVista {
  iguales?: boolean;
  fit?: boolean;
  reset?: boolean;
}

/** Who chose what a plane shows: the user's hand, or the program, which measured what there is to see. */
export type QuienVista = 'mano' | 'medida';

export interface Muestra {
  /** With equal scales the side that is too short grows, also in another size later: nothing is cut off. */
  entera?: boolean;
  /** The window is also the one that the plane goes back to. */
  casa?: boolean;
  /** Equal scales, or not, from now on. */
  iguales?: boolean;
  /** A window that is given back: who had chosen it. */
  quien?: QuienVista;
  /** The host is told, as when the plane frames what is drawn. */
  avisa?: boolean;
}

export type ModoPlano = 'pan' | 'zoom' | 'select' | 'escx' | 'escy';

export interface ConfPlano {
  view?: Partial<Ventana>;
  xlab?: string;
  ylab?: string;
  /** False: the hint line shows no fixed help. */
  pista?: boolean;
  /** The host's own buttons take so much, in pixels, of the right end of a line above the drawing. */
  botonera?: number;
  /** The view panel begins folded. */
  plegado?: boolean;
  /** Where the style palette opens instead of in the plane. */
  paletaEn?: HTMLElement | null;
  /** Angles and circles are read on it: two fingers leave equal axes equal, however they lie. */
  conAngulos?: boolean;
  /**
   * A finger that moves over the plane scrolls the page until one has tapped the plane, and again once something else is
   * touched. Answers whether such a tap is a press, and two fingers are the plane's: not on what nobody has chosen.
   */
  trasToque?(): boolean;
  /** `dy` of texts counts upwards. */
  dyArriba?: boolean;
  /** What a screen reader calls the plane. */
  nombre?: string;
  /** What the host draws over the plane, in words; in place of the plane's own things. */
  dice?(): string;
  /** The window is another: a hand moved it, or it was framed or reset. Of one that is shown whole, what was chosen. */
  onView?(v: Ventana, quien: QuienVista, extra: ExtraVista): void;
  /** The user goes back to the home window: the last moment to give another one. */
  onCasa?(): void;
  /** What the plane has to say (a limit, an advice), for a host that shows it itself. */
  onAviso?(texto: string): void;
  onOpts?(tocado: Partial<OpcionesPlano>): void;
  onMode?(m: ModoPlano): void;
  onStyle?(id: string, estilo: Partial<Estilo> | null, ids: string[]): void;
  /** `y` is null for a point that lives on a curve. False: the host rounds, and the point stays where it was. */
  onDrag?(id: string, k: number, x: number, y: number | null): unknown;
  onDragEnd?(id: string, k: number): void;
  /** A press. True: it did something, so that two quick ones are two of them and no double click. */
  onPuntoClic?(id: string, k: number): boolean | undefined;
  onClick?(x: number, y: number, objeto: ObjetoPlano | null): boolean | undefined;
  /** After every frame painted on the screen. */
  onDibuja?(v: Ventana, reglas: boolean): void;
}

export interface OpcionesExporta {
  leyenda?: boolean;
  /** With the colours of white paper, whatever the theme of the screen. */
  claro?: boolean;
  /** With `claro`, for who gives objects the colours that it read on the screen: what each of them is at a light place. */
  enClaro?(lugar: Element): (color: string) => string;
  /** What it shows, where that is not the window on the screen. */
  vista?: Ventana;
  /** What is drawn of the objects, where it is not all of them. */
  elige?(objetos: readonly ObjetoPlano[]): readonly ObjetoPlano[];
  /** Of a PNG: paints what the host lays over the plane, in CSS pixels. */
  encima?(ctx: CanvasRenderingContext2D): void;
}

/** A live plane. Setters repaint with the next frame, `redraw` at once. */
export interface Plano {
  readonly el: HTMLElement;
  readonly canvas: HTMLCanvasElement;
  setObjects(lista?: ObjetoPlano[] | null): void;
  getObjects(): ObjetoPlano[];
  setOpts(o: Partial<OpcionesPlano>): void;
  getOpts(): OpcionesPlano;
  setMode(m: ModoPlano): void;
  getMode(): ModoPlano;
  /** The bounds that are present; an unsound window is refused. `quiet`: no notice. */
  setView(v: Partial<Ventana>, quiet?: boolean): void;
  getView(): Ventana;
  /** Shows a window that the program chose. */
  muestra(v: Ventana, o?: Muestra): void;
  /** Who chose the window that it shows. */
  quien(): QuienVista;
  /** Tells the host now of a view change that it would hear of in a moment. */
  settle(): void;
  setHome(v: Ventana, iguales?: boolean): void;
  setEqual(on: boolean): void;
  fit(): void;
  reset(): void;
  redraw(): void;
  select(id: string | null): void;
  getSelection(): string | null;
  /** The style palette is open: what is drawn should not change under it. */
  paletaAbierta(): boolean;
  getStyle(id: string): Estilo | null;
  setStyle(id: string, s: Partial<Estilo> | null): void;
  getStyles(): EstilosUsuario;
  setStyles(mapa?: EstilosUsuario | null): void;
  toPNG(escala?: number, w?: number, h?: number, o?: OpcionesExporta): string;
  toPNG(o: { escala?: number; w?: number; h?: number } & OpcionesExporta): string;
  toSVG(w?: number, h?: number, o?: OpcionesExporta): string;
  toSVG(o: { w?: number; h?: number } & OpcionesExporta): string;
  /** Where the labels that look for room were put last. */
  getLabels(): RotuloPuesto[];
  destroy(): void;
}

/** A placed label; without a box it was left out, and with `choca` it covers something. */
export interface RotuloPuesto {
  clave: string;
  caja: Recuadro | null;
  choca: boolean;
  txt: string;
}

declare global {
  // A property of the page, so that hosts ask for it when they need it.
  var VOZEV: ((host: HTMLElement, cfg?: ConfPlano) => Plano) | undefined;
}

/** The drawing operations that screen and exports share; all in CSS pixels of the picture. */
export interface Pintor {
  image(x: number, y: number, w: number, h: number, o: Imagen & { alpha?: number }): void;
  rect(x: number, y: number, w: number, h: number, o: Relleno): void;
  line(pts: Pts, o: OpcionesLinea): void;
  poly(pts: P2[], o: Relleno & { join?: 'miter' }): void;
  circle(x: number, y: number, r: number, o: Relleno): void;
  text(x: number, y: number, t: string, o: OpcionesTexto): void;
  clip(x: number, y: number, w: number, h: number): void;
  unclip(): void;
}

export interface Relleno {
  fill?: string | null;
  stroke?: string | null;
  width?: number;
}

export interface OpcionesLinea {
  color: string;
  width?: number;
  /** Lengths in pixels for a thin line; they grow with the width. */
  dash?: number[] | null;
  /** How far into the pattern the line begins, in painted pixels. */
  dashOffset?: number;
  cap?: CanvasLineCap;
  glow?: number;
  alpha?: number;
}

export interface OpcionesTexto {
  size?: number;
  color: string;
  align?: Alinea;
  base?: BaseTexto;
  halo?: string | null;
  bold?: boolean;
  italic?: boolean;
  /** Only on a canvas. */
  font?: string;
  sub?: boolean;
}

/** A segment of something that is drawn strongly; `clave` is the group of its object. */
export interface TramoPrincipal {
  a: P2;
  b: P2;
  clave: string | null;
}

/** One paint. Screen and exports each make their own, so nothing is swapped and put back. */
export interface CuadroPlano {
  p: Pintor;
  W: number;
  H: number;
  /** The plot area. */
  caja: Recuadro;
  v: Ventana;
  X(x: number): number;
  Y(y: number): number;
  op: OpcionesPlano;
  tema: Tema;
  /** What is visible, in painting order. */
  objs: { o: ObjetoPlano; e: Estilo }[];
  /** Boxes of the texts already painted. */
  ocupado: Recuadro[];
  principales(): TramoPrincipal[];
}

/** A segment that labels keep away from: `r` to each side, `de` its owner. */
export interface TramoObstaculo {
  a: P2;
  b: P2;
  r?: number;
  de?: string;
  eje?: boolean;
}

/** What labels keep away from, in pixels. */
export interface Obstaculos {
  cajas?: Recuadro[];
  tramos?: TramoObstaculo[];
  limites?: Recuadro;
}

/** A label that looks for room, in pixels. */
export type PedidoRotulo = {
  clave: string;
  w?: number;
  h?: number;
  /** Where the user put it, from its reference point. */
  manual?: { dx: number; dy: number } | null;
  prio?: number;
  opcional?: boolean;
  lejos?: boolean;
  enSitio?: boolean;
  deCanto?: boolean;
} & (
  | { tipo: 'punta'; punta: P2; cola: P2 }
  | { tipo: 'angulo'; centro: P2; u: P2; radio: number; arco?: P2[] }
  | { tipo: 'lado'; a: P2; b: P2 }
  /** `radio`: that of the disc drawn at the point. */
  | { tipo: 'punto'; p: P2; radio?: number }
  | { tipo: 'curva'; pts: Pts }
);
