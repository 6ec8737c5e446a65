import type { P2 } from '../../../kits/plano/tipos';

/** The values of a curve's parameters, by their key. */
export type Valores = Record<string, number>;

export interface ParametroCurva {
  k: string;
  rot: string;
  def: number;
  min: number;
  max: number;
  /** From 1 on, the parameter is a whole number. */
  paso: number;
  ayuda?: string;
}

/** The wheel that draws a curve, at one instant. */
export interface RuedaCurva {
  c: P2;
  r: number;
  /** The point that draws. */
  punto: P2;
  /** The wheel on which, or in which, it rolls. */
  fija?: { c: P2; r: number };
  /** It rolls on y = 0. */
  suelo?: boolean;
}

export interface ExactoCurva {
  L?(p: Valores): number;
  A?(p: Valores): number;
  texL?: string;
  texA?: string;
}

export interface Curva {
  id: string;
  nombre: string;
  familia: string;
  /** f(t) is a point of the curve, the point at angle t, or the vertex number t of a chain. */
  tipo: 'param' | 'polar' | 'poligonal';
  params: ParametroCurva[];
  f(t: number, p: Valores): P2;
  rango(p: Valores): [number, number];
  cerrada(p: Valores): boolean;
  tex: { param?: string; polar?: string; cart?: string };
  historia: string;
  exacto?: ExactoCurva;
  rueda?(t: number, p: Valores): RuedaCurva;
  /** Samples of a drawing; of a chain, its sides. */
  pasos?: number;
  /** Where the drawing is cut. */
  corte?: number[];
  /** What is measured piece by piece: branches, and what lies between two cusps. */
  tramos?(p: Valores): [number, number][];
  /** The loops whose areas are added. */
  lazos?(p: Valores): [number, number][];
  /** Why it encloses none; null for the values with which it does. */
  sinArea?: string | ((p: Valores) => string | null);
  notaArea?(p: Valores): string;
  /** It has branches without end. */
  infinita?: true;
}

export interface AreaCurva {
  valor: number | null;
  nota: string | null;
  partes?: number[];
}

export interface CurvaturaCurva {
  p: P2;
  /** The unit tangent, and the same turned by 90°. */
  T?: P2;
  N?: P2;
  /** Positive where the curve turns to the left. */
  kappa?: number;
  v?: number;
  radio?: number;
  centro?: P2;
  /** A point of no speed. */
  singular?: true;
  nota?: string;
}
