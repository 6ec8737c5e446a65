export type Lista = readonly number[];
export type Curva = (x: number) => number;
export type Fila = (x: number) => number[];

export interface Fallo {
  error: string;
}
export const fallo = (r: object): r is Fallo => 'error' in r;

/** Goodness of fit, tests and residual diagnostics. What a definition does not cover is NaN. */
export interface Est {
  /** Points, coefficients and residual degrees of freedom. */
  n: number;
  p: number;
  gl: number;
  /** Sums of squares: residual, total about the mean, explained. */
  sse: number;
  sst: number;
  ssr: number;
  r2: number;
  r2aj: number;
  /** Residual standard error. */
  s: number;
  F: number;
  pF: number;
  /** Durbin-Watson, in the order of x. */
  readonly dw: number;
  aic: number;
  bic: number;
  readonly res: number[];
  readonly pred: number[];
  /** Leverages, studentised residuals and Cook's distances. */
  readonly lev: number[];
  readonly rest: number[];
  readonly cook: number[];
  /** The design row of an abscissa, and (XᵀX)⁻¹ in the same basis. */
  gradiente: Fila | null;
  XtXinv: number[][] | null;
}

export interface FilaCoef {
  nombre: string;
  valor: number;
  se: number;
  t: number;
  p: number;
  /** The 95 % confidence interval. */
  ic: [number, number];
}

/** u = (v − x0)/esc */
export interface Centro {
  x0: number;
  esc: number;
  u: Curva;
}

/** The straight line behind a model: Y = a + b·X. */
export interface Recta {
  X: string;
  Y: string;
  a: number;
  b: number;
  r: number;
  /** The parameters that undoing the logarithm gives. */
  atajo?: number[];
}

export interface Opciones {
  /** Degree of the polynomial; 2 when absent. */
  grado?: number;
  /** Least squares on y itself, not on its logarithm. */
  real?: boolean;
  /** The coefficients of nearly the same data, which a hand is moving: a search from scratch would take its frames. */
  desde?: Lista;
}

export interface Modelo {
  nombre: string;
  minPuntos?: number;
  /** Why the data do not suit the model, or null. */
  valida(x: Lista, y: Lista, o: Opciones): string | null;
  ajusta(x: Lista, y: Lista, o: Opciones): Ajuste | Fallo;
}

export interface Ajuste {
  coef: number[];
  nombres: string[];
  predice: Curva;
  /** Worked out when first read: a line through 10,000 points is often all that is asked for. */
  readonly est: Est;
  readonly coefs: FilaCoef[];
  /** Linear in its parameters, so solved exactly. */
  lineal: boolean;
  centro?: Centro;
  grado?: number;
  /** The polynomial has to be shown in the centred variable, with these coefficients. */
  enU?: boolean;
  coefU?: number[];
  trans?: Recta;
  /** The highest angular frequency that was tried. */
  wMax?: number;
  modelo?: Modelo;
  id?: string;
  real?: boolean;
}

/** A value made once, when it is first asked for. */
export function perezoso<T>(hazlo: () => T): () => T {
  let hecho: { valor: T } | null = null;
  return () => (hecho ??= { valor: hazlo() }).valor;
}
