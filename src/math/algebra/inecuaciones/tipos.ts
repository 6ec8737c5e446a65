import type { Rac } from './rac';

export type Rel = '<' | '<=' | '>' | '>=' | '=' | '!=';

/** Plain text for reading and LaTeX for the typesetter. */
export interface Escrito {
  txt: string;
  tex: string;
}

/** What the reader makes of a typed side. */
export type Nodo =
  | { t: 'num'; v: Rac; x: number }
  | { t: 'cte'; n: 'pi' | 'e' }
  | { t: 'var'; n: string }
  | { t: 'neg'; a: Nodo }
  | { t: 'op'; o: '+' | '-' | '*' | '/' | '^'; a: Nodo; b: Nodo; implicito?: boolean }
  | NodoFn;

export interface NodoFn {
  t: 'fn';
  n: string;
  a: Nodo;
  /** Only for a logarithm whose base is written and is not e. */
  base?: number;
  baseR?: Rac;
}

/** A point of the line: a critical point, or an end of an interval. */
export interface Punto extends Escrito {
  x: number;
  /** Its value when it is rational. */
  exacta: Rac | null;
  /** The exact square, for the roots ±√q. */
  cuadrado?: Rac;
  /** How its opposite is written, when not just with a minus: −ln(1/9) is ln(9). */
  opuesto?: Escrito;
  /** Written with a square root: exact, though not rational. */
  radical?: boolean;
  /** How far from the true place it may stand, when it was found by sampling. */
  holgura?: number;
}

/** From a to b; `ai` and `bi` tell whether the ends belong. */
export interface Intervalo {
  a: Punto;
  ai: boolean;
  b: Punto;
  bi: boolean;
}

export type TipoMarca = 'cero' | 'polo' | 'hueco' | 'frontera';

export interface Marca extends Escrito {
  x: number;
  tipo: TipoMarca;
  /** It does not belong to the solution. */
  fuera: boolean;
  /** Its multiplicity as a root of the numerator. */
  multP: number;
  punto: Punto;
}

export interface Paso {
  tex?: string;
  txt?: string;
  nota: string;
  /** `clave` marks the step that must not be missed. */
  clase?: 'clave' | 'final' | 'enunciado';
  /** The line of a region is drawn, or a step changes nothing, as dividing by 1. */
  hace?: 'recta' | 'nada';
}

export interface FilaSignos {
  rot: string;
  tex: string | null;
  signos: string[];
  ceros: string[];
  denominador?: boolean;
  constante?: boolean;
  sinRaices?: boolean;
  total?: boolean;
}

export interface TablaSignos {
  columnas: Escrito[];
  filas: FilaSignos[];
  total: FilaSignos;
  puntos: (Escrito & { x: number; polo: boolean })[];
}

export interface PuntoRecta extends Escrito {
  x: number;
  lleno: boolean;
  tipo?: TipoMarca;
  fuera?: boolean;
}

export interface Recta {
  x0: number;
  x1: number;
  trozos: { a: number; b: number; ai: boolean; bi: boolean; infA: boolean; infB: boolean }[];
  puntos: PuntoRecta[];
  marcas: (Escrito & { x: number; tipo: TipoMarca })[];
}

export type Tipo =
  | 'lineal'
  | 'cuadratica'
  | 'polinomica'
  | 'racional'
  | 'absoluto'
  | 'radical'
  | 'exponencial'
  | 'logaritmica'
  | 'numerica'
  | 'sistema'
  | 'doble'
  | 'union'
  | 'interseccion';

/** One branch of an inequality with absolute values. */
export interface Caso {
  rango: Intervalo[];
  rangoTxt: string;
  rangoTex: string;
  /** Which form each absolute value took on the way. */
  historia: string[];
  expresion: string;
  expresionTex: string;
  parcial: Intervalo[];
  parcialTxt: string;
  trozo: Intervalo[];
  trozoTxt: string;
}

/** What a solver found; `empaqueta` writes it out. */
export interface Base {
  tipo: Tipo;
  variable: string;
  solucion: Intervalo[];
  dominio: Intervalo[];
  criticos: Marca[];
  tablaSignos: TablaSignos | null;
  pasos: Paso[];
  normalizada?: Escrito | null;
  factorizacion?: Escrito | null;
  aprox: boolean;
  /** Where a numeric study looked; its ends are no points of the inequality. */
  ventana?: { x0: number; x1: number };
  nota?: string | undefined;
  aviso?: string | undefined;
  casos?: Caso[];
  partes?: Resultado[];
  entrada?: Escrito;
}

export interface Resultado extends Base {
  ok: true;
  intervalos: string;
  intervalosTex: string;
  conjunto: string;
  conjuntoTex: string;
  desigualdad: string;
  desigualdadTex: string;
  vacia: boolean;
  todaLaRecta: boolean;
  recta: Recta;
  relacion?: Rel;
  /** Left side minus right side. */
  expr?: Nodo;
}

/** Passed down a whole solve: whether π or e had to be taken as a fraction. */
export interface Estima {
  aprox: boolean;
}

export interface Opciones {
  variable?: string | undefined;
  /** Where the numeric study looks; −10 to 10 when absent. */
  ventana?: { x0: number; x1: number } | undefined;
  /** False: only exact answers. */
  numerico?: boolean | undefined;
  /** The letters that the reader takes as variables. */
  vars?: string[] | undefined;
}
