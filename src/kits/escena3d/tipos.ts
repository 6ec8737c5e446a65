import type { Rgba } from '../color';
import type { Entrada } from '../paleta/entradas';
import type { Caja3, Camara, P3, VistaCamara } from '../proyeccion3d/tipos';

export type { Caja3, Camara, P3, VistaCamara };

/** Points of a line; null lifts the pen. */
export type Pts3 = (P3 | null)[];

export type RayaEscena = 'solid' | 'dash' | 'dot' | 'dashdot';

interface Comun {
  /** Selection and chosen styles are kept by it. The scene writes one into an object that has none. */
  id?: string;
  color?: string;
  /** False: not painted. */
  visible?: boolean;
  /** Written beside the object. On an arc, in place of its degrees; an empty one writes nothing. */
  nombre?: string;
  /** How the palette calls the object; `nombre` when absent. */
  etiqueta?: string;
  /** Objects of a group are one entry of the palette and change their style together. */
  grupo?: string;
  /** False: framing does not count it; true: also when it is not painted. */
  encuadrar?: boolean;
  /** False: the scene neither selects nor styles it. */
  seleccionable?: boolean;
  /** Pixels. */
  grosor?: number;
  estilo?: RayaEscena;
}

/** One thing to draw. Coordinates are of the world. */
export type ObjetoEscena = Comun &
  (
    | { tipo: 'vector'; a: P3; de?: P3; punta?: 'flecha' | 'ninguna'; fino?: boolean }
    | { tipo: 'punto'; p: P3; radio?: number }
    /** `dx` and `dy` are pixels to the right and down. */
    | { tipo: 'texto'; p: P3; txt: string; size?: number; dx?: number; dy?: number; align?: CanvasTextAlign }
    | { tipo: 'linea'; pts: Pts3; cerrada?: boolean }
    | { tipo: 'poligono'; pts: Pts3; opacidad?: number; borde?: boolean }
    | {
        tipo: 'superficie';
        /** Rows of points; made from `u`, `v` and `f` when absent. */
        malla?: Pts3[];
        u?: readonly number[];
        v?: readonly number[];
        f?: (u: number, v: number) => P3;
        opacidad?: number;
        alambre?: boolean;
      }
    /** The angle at `centro` between the directions of two points. `radio` is in world units. */
    | { tipo: 'arco'; de: P3; a: P3; centro?: P3; radio?: number; sector?: boolean }
  );

export type TipoEscena = ObjetoEscena['tipo'];
export type De<T extends TipoEscena> = Extract<ObjetoEscena, { tipo: T }>;

/** How an object is painted: the user's choices over its own keys over the defaults of its kind. */
export interface EstiloEscena {
  color: string;
  grosor: number;
  radio?: number;
  opacidad: number;
  estilo: RayaEscena;
  punta: 'flecha' | 'ninguna';
  borde: boolean;
  alambre: boolean;
  sector: boolean;
  visible: boolean;
}

export type MapaEstilos = Record<string, Partial<EstiloEscena>>;

export interface OpcionesEscena {
  rejilla: boolean;
  /** Fine lines of the grid. */
  menor: boolean;
  /** Walls behind the scene, only with `rejilla`. */
  planoXZ: boolean;
  planoYZ: boolean;
  ejes: boolean;
  numeros: boolean;
  nombres: boolean;
  /** Frames again when new objects need another room. */
  autoEncuadre: boolean;
  /** The line that tells the view. */
  ayuda: boolean;
  /** Adds to it how long the frame took. */
  diagnostico: boolean;
  /** Framing fills the canvas with what is seen. */
  apretar: boolean;
  /** Other names of the three axes; an empty one is not written. */
  letras?: readonly [string, string, string];
}

export interface TemaEscena {
  /** Dark. */
  osc: boolean;
  papel: string;
  menor: string;
  mayor: string;
  eje: string;
  texto: string;
  tenue: string;
  halo: string;
  linea: string;
  fuerte: string;
  acento: string;
  suelo: string;
  mal: string;
  letra: string;
}

/** The place of a number of an axis, in pixels. */
export interface CajaEje {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
  tipo: 'numero';
  eje: 0 | 1 | 2;
}

/** What a thin arrow measures on the screen, in pixels. */
export interface MedidaFina {
  id: string;
  grosor: number;
  punta: number;
  base: number;
  largoPx: number;
}

/** How the marks of an axis were drawn. */
export interface RayaEje {
  eje: 0 | 1 | 2;
  modo: 'pantalla' | 'mundo' | 'horizontal';
  dir: [number, number];
}

/** What a frame tells a host that paints over it. */
export interface InfoCuadro {
  W: number;
  H: number;
  rapido: boolean;
  /** Leave out what only serves the pointer. */
  exportando: boolean;
  tema: TemaEscena;
  cajasEjes: CajaEje[];
  medidasFinas: MedidaFina[];
  rayas: RayaEje[];
}

/** A text that waits until everything else is painted: nothing covers it then. */
export interface RotuloEscena {
  x: number;
  y: number;
  texto: string;
  color: string;
  size: number;
  align?: CanvasTextAlign;
  italic?: boolean;
  anchoHalo?: number;
}

/** One paint. Screen and exports each make their own. Every painter takes it first. */
export interface Cuadro3D extends InfoCuadro {
  ctx: CanvasRenderingContext2D;
  cam: Camara;
  caja: Caja3;
  op: OpcionesEscena;
  pasoComun: boolean;
  coloresEjes: readonly [string, string, string];
  /** Towards the light. */
  luz: P3;
  rotulos: RotuloEscena[];
  /** Reads a colour as the page knows it; one that it does not know is the accent. */
  rgba(color: string): Rgba;
  estiloDe(o: ObjetoEscena): EstiloEscena;
  /** Whether the object is chosen, alone or with its group. */
  esSel(o: ObjetoEscena): boolean;
}

export interface ConfEscena {
  vista?: Partial<Pick<VistaCamara, 'azimut' | 'elevacion' | 'tipo'>>;
  opciones?: Partial<OpcionesEscena>;
  autoEncuadre?: boolean;
  coloresEjes?: { claro?: string[]; oscuro?: string[] };
  /** One step for the three axes, and numbers that leave each other room. */
  pasoComun?: boolean;
  /** What the scene shows, in words; in place of the names of its objects. */
  dice?(): string;
  /** Paints over every frame, exports too, in CSS pixels. */
  alPintar?(ctx: CanvasRenderingContext2D, cam: Camara, info: InfoCuadro): void;
  onVista?(v: VistaCamara): void;
  /** The palette changed a group; null gave it back its own style. */
  onStyle?(id: string, estilo: Partial<EstiloEscena> | null, ids: string[]): void;
  onCoste?(ms: number, calidad: 'rapido' | 'completo'): void;
}

/** A line of the palette: one group of objects. */
export type EntradaPaleta = Entrada<TipoEscena>;

/** A scene in its element. What does not answer a question answers the scene. */
export interface Escena3D {
  setObjetos(lista?: readonly (ObjetoEscena | null | undefined)[] | null): Escena3D;
  /** Those that can be drawn. */
  getObjetos(): ObjetoEscena[];
  setVista(v: Partial<VistaCamara>, silencio?: boolean): Escena3D;
  getVista(): VistaCamara;
  /** Where `reset` goes back to; the angles of now when absent. */
  setInicial(v?: Partial<VistaCamara> | null): Escena3D;
  setOpciones(o: Partial<OpcionesEscena>): Escena3D;
  getOpciones(): OpcionesEscena;
  getOpts(): OpcionesEscena;
  preset(nombre?: string): Escena3D;
  zoom(f: number, px?: number, py?: number): Escena3D;
  encuadrar(): Escena3D;
  reset(): Escena3D;
  getCaja(): Caja3;
  select(id?: string | null): Escena3D;
  getSelection(): string | null;
  getStyle(id: string): EstiloEscena | null;
  setStyle(id: string, estilo: Partial<EstiloEscena> | null): Escena3D;
  getStyles(): MapaEstilos;
  setStyles(mapa?: MapaEstilos | null): Escena3D;
  candidatos(): EntradaPaleta[];
  camara(): Camara;
  /** While the host drags something, frames are as light as in a turn. */
  prisa(si: boolean): Escena3D;
  /** Milliseconds of the last frame of each quality. */
  coste(): { completo: number; rapido: number };
  /** Reads the theme again and paints. */
  redraw(): Escena3D;
  /** A PNG as data URL, `escala` times as large as on the screen; 2 when absent. `claro`: as on white paper. */
  toPNG(escala?: number, o?: { claro?: boolean }): string;
  destroy(): void;
}
