import type { P2 } from '../../../kits/plano/tipos';

export type Funcion = (u: number) => number;

/** The letter in which a curve is written: y = f(x) or x = f(y). */
export type Variable = 'x' | 'y';

/** The line y = k, x = k or y = m·x + b, with the texts that name it. */
export type Eje = ({ tipo: 'h' | 'v'; k: number } | { tipo: 'o'; m: number; b: number }) & {
  nombre?: string;
  tex?: string;
};

/** In lowest terms, the denominator positive. */
export interface Fraccion {
  n: bigint;
  d: bigint;
}

export interface Integral {
  valor: number;
  /** The summed estimates of the pieces; NaN where the integral is infinite. */
  error: number;
  intervalos: number;
  /** The first place where the integrand gave no number. */
  indefinida: number | null;
  convergio: boolean;
  /** Where it did not. */
  atasco?: number;
  vacio?: true;
  /** Where the interval was cut, both ends included. */
  tramos?: number[];
  diverge?: 0 | 1 | -1;
  /** An end without bound was summed all the same. */
  impropia?: boolean;
}

/** An integral known exactly: `valor` is factor times the fraction. */
export interface Exacta {
  fraccion: Fraccion;
  valor: number;
  factor: number;
  /** The integrand, the constant first. */
  coefs: Fraccion[];
  grado: number;
}

export interface Opciones {
  /** Relative; 10⁻¹¹ when absent. */
  tol?: number;
  maxIntervalos?: number;
  /** Subdivisions in which places to cut are looked for. */
  nodos?: number;
  /** Steps of `revisa`. */
  puntos?: number;
  /** How messages call the function. */
  nombre?: string;
  variable?: Variable;
  gradoMax?: number;
  sinExacta?: boolean;
}

interface Solido {
  V: number;
  /** The bound of the numeric error. */
  error: number;
}

export interface Discos extends Solido {
  metodo: 'discos';
  integral: Integral;
  exacta: Exacta | null;
  cortes: number[];
  /** The curve lies on both sides of the axis. */
  cruza: boolean;
}

export interface Arandelas extends Solido {
  metodo: 'arandelas';
  integral: Integral;
  exacta: Exacta | null;
  cortes: number[];
  hueco: boolean;
}

export interface Capas extends Solido {
  metodo: 'capas';
  integral: Integral;
  exacta: Exacta | null;
  cortes: number[];
}

export interface Pappus extends Solido {
  metodo: 'pappus';
  area: number;
  /** In the variable of the integral, and on the sheet. */
  centroide?: { u: number; v: number; x: number; y: number };
  /** From the centroid to the axis. */
  d?: number;
  /** False where V is not the volume, which `porque` explains. */
  vale: boolean;
  porque: string;
  integral: Integral;
}

export interface Superficie {
  S: number;
  error: number;
  metodo: 'superficie';
  integral: Integral;
  exacta: Exacta | null;
  /** The curve arrives at an end with a vertical tangent, which `aviso` tells. */
  singular: boolean;
  aviso: string;
}

export interface PorInversa extends Solido {
  vale: true;
  porque: '';
  exacta: Exacta | null;
  /** The part below the lower height, and the part above it. */
  base: number;
  superior: number;
  creciente: boolean;
  R: number;
  r: number;
  yBajo: number;
  yAlto: number;
  integral: Integral;
  inversa: Funcion;
}

/** Refused, for the reason that it gives. */
export interface SinInversa {
  vale: false;
  porque: string;
  V: number;
}

/** The axis as a line of the sheet: a point on it, its direction and its normal, both of length 1. */
export interface RectaEje {
  P: P2;
  D: P2;
  N: P2;
}
