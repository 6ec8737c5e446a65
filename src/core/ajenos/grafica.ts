import type { P2, Pts } from '../../kits/plano/tipos';

export type ClaseTrazo =
  | 'fx'
  | 'gy'
  | 'param'
  | 'polar'
  | 'implicita'
  | 'trozos'
  | 'puntos'
  | 'campo'
  | 'area'
  | 'vector'
  | 'argand'
  | 'riemann'
  | 'vline'
  | 'hline'
  | 'histograma'
  | 'poligono'
  | 'ojiva'
  | 'barras'
  | 'distribucion';

/** A branch of a piecewise curve. An end that is no number means the window's edge; `ia` and `ib` false leave the end out. */
export interface PiezaGrafica {
  expr: string;
  a: number | string;
  b: number | string;
  ia?: boolean;
  ib?: boolean;
}

/** One curve of a plot, as the sheet stores it. A kind that this version does not know stays as it came. */
export interface TrazoGrafica {
  tipo: ClaseTrazo | (string & {});
  expr: string;
  /** y(t) of a parametric curve, Q of a field, the lower curve of an area. */
  expr2: string;
  /** Data as text, or the name of a matrix of the sheet. */
  datos: string;
  variable: string;
  variable2: string;
  /** null: the window's edge, or what the kind uses by itself. */
  t0: number | null;
  t1: number | null;
  /** A count whose meaning depends on the kind; 0 leaves it to the kind. */
  n: number;
  piezas: PiezaGrafica[];
  /** null: the colour of its place in the list. */
  color: string | null;
  grosor: number;
  style: string;
  alpha: number;
  marcador: string;
  label: string;
  /** The unit in which the abscissas are counted. */
  xunit: string;
  visible: boolean;
  notables: boolean;
  asintotas: boolean;
  relleno: boolean;
  /** How a Riemann sum is taken. */
  metodo?: string;
  /** The law of a distribution, its parameters and the limits of the shaded probability: numbers or names of the sheet. */
  dist?: string;
  par1?: string | number | null;
  par2?: string | number | null;
  par3?: string | number | null;
  desde?: string | number | null;
  hasta?: string | number | null;
  acumulada?: boolean;
  clases?: number;
  /** The formula of the sheet that it was drawn from, and what was drawn of it. */
  de?: { id: string; expr: string };
}

/** A plot's window. The edges are those that are drawn: with a logarithmic axis they are exponents of ten. */
export interface VistaGrafica {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
  /** The y edges follow what is drawn. */
  auto: boolean;
  /** The program chose the y edges for a curve: they grow when a value of the sheet lifts it out of them. */
  crece?: boolean;
  /** What a person chose of it; the rest is the program's. Records of before do not say it. */
  aMano?: readonly ('x0' | 'x1' | 'y0' | 'y1' | 'iguales')[];
  iguales: boolean;
  logx: boolean;
  logy: boolean;
}

/** A plot that a result offers. */
export interface EspecGrafica {
  traces: Partial<TrazoGrafica>[];
  view?: Partial<VistaGrafica>;
  titulo: string;
  /** What the button that makes the plot says. */
  pie: string;
  /** The names of the axes. */
  ejes?: { xlab: string; ylab: string };
}

/**
 * What is drawn of a curve. Abscissas are in the unit of the curve's variable, ordinates in SI. `apoyo` draws in a colour
 * of the theme and cannot be picked; `leyenda` false leaves it out when a window is fitted.
 */
export type FormaTrazo = { apoyo?: 'accent' | 'copper' | 'ok' | 'bad' | 'ink'; leyenda?: false } & (
  | { f: 'linea'; pts: Pts; rotula: boolean; grosor?: number; estilo?: string }
  | { f: 'puntos'; pts: Pts; simbolo: string; radio: number; arrastre?: string }
  | { f: 'area'; pts: Pts }
  | { f: 'vector'; de: P2; a: P2; propio?: boolean; grosor?: number; estilo?: string }
  | {
      f: 'texto';
      x: number;
      y: number;
      txt: string;
      size?: number;
      align?: 'center' | 'right';
      colocar?: 'punta';
      de?: P2;
    }
);

/** A curve after sampling. */
export interface SerieTrazo {
  formas: FormaTrazo[];
  /** Why nothing was drawn. */
  error: string | null;
  /** What whoever reads the curve should know. */
  aviso: string | null;
  /** The data of the notice, written as they may be meant. */
  corregidos?: string[];
  unidad: string;
  /** What one of `unidad` is in SI: its axis counts in it. */
  medida?: { factor: number; offset: number };
  xunidad: string;
  /** The unit that the variable lacks: with it the curve could be drawn. */
  falta?: { unidad: string; nombre: string; datos?: readonly { escrito: string; unidad: string }[] };
  /** Explicit curves: the samples, NaN where there is no value. */
  xs?: number[] | null;
  ys?: number[] | null;
  oculto?: true;
  /** The curve that is still drawn while what is typed in its place cannot be read. */
  trazo?: TrazoGrafica;
}

/** What a typed plot command says. */
export interface LecturaComando {
  error?: string;
  trazos: TrazoGrafica[];
  /** The curves whose variable was named: f(m) = 2m + 1. */
  nombradas: ReadonlySet<TrazoGrafica>;
  vista: VistaGrafica | null;
  avisos: string[];
}
