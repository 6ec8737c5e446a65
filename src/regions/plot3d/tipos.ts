import type { Lugar } from '../plot/tipos';

export type { Lugar };

export type Clase3D = 'sup' | 'param' | 'curva' | 'campo' | 'puntos' | 'revolucion' | 'corte';
export type Eje = 'x' | 'y' | 'z';
/** The formulas of a trace, which an example may fill. */
export type CampoEjemplo = 'expr' | 'expr2' | 'expr3' | 'datos';

/** One thing drawn in space. Kinds that this version does not know are kept. */
export interface Trazo3D {
  tipo: Clase3D | (string & {});
  expr: string;
  expr2: string;
  expr3: string;
  /** Points typed, or the name of a matrix. */
  datos: string;
  /** Which of the four above still hold the program's example: another kind may put its own there. */
  ejemplos: CampoEjemplo[];
  /** The parameters and their ranges. */
  u: string;
  v: string;
  u0: number;
  u1: number;
  v0: number;
  v1: number;
  /** Samples along each parameter. */
  nu: number;
  nv: number;
  /** A colour scale by its name; empty: the automatic one. */
  escala: string;
  color: string | null;
  opacidad: number;
  malla: boolean;
  soloMalla: boolean;
  contornos: boolean;
  proyecta: boolean;
  invertida: boolean;
  label: string;
  visible: boolean;
  /** Of a solid of revolution, or across which a plane cuts. */
  eje: Eje;
  grosor: number;
  tamPunto: number;
  escalaCono: number;
  /** Heights of a field; null: those of v. */
  w0: number | null;
  w1: number | null;
  /** Contour lines; null: where they fall. */
  nivel0: number | null;
  nivel1: number | null;
  nivelPaso: number | null;
}

export interface Opciones3D {
  titulo: string;
  xlab: string;
  ylab: string;
  zlab: string;
  proyeccion: 'perspective' | 'orthographic';
  aspecto: 'cube' | 'data' | 'auto';
  ejes: boolean;
  leyenda: boolean;
  barra: boolean;
  mismaEscala: boolean;
}

export interface P3 {
  x: number;
  y: number;
  z: number;
}

/** Where the viewer stands, what is up, and what is looked at, in the scene's own measure. */
export interface Camara {
  eye: P3;
  up: P3;
  center: P3;
}

export interface DatosPlot3D {
  traces: Trazo3D[];
  opts: Opciones3D;
  /** Null: the initial view. */
  camara: Camara | null;
}

type Lista = number[];
type Rejilla = number[][];

/** Numbers to draw. A surface has a grid of heights over a list of places, or three grids. */
export type Datos3D =
  | { clase: 'superficie'; x: Lista | Rejilla; y: Lista | Rejilla; z: Rejilla }
  | { clase: 'curva' | 'puntos'; x: Lista; y: Lista; z: Lista }
  | { clase: 'campo'; x: Lista; y: Lista; z: Lista; u: Lista; v: Lista; w: Lista }
  | { clase: 'plano'; x: Rejilla; y: Rejilla; z: Rejilla; curva?: { x: Lista; y: Lista; z: Lista } };

export interface Serie3D {
  datos: Datos3D | null;
  error: string | null;
  /** It is drawn, and yet something is missing. */
  aviso: string | null;
  unidad: string;
  /** Of a solid of revolution. */
  volumen?: number;
}

export type Formato = 'png' | 'svg';
