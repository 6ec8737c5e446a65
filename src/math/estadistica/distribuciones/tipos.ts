/** What a parameter may be. */
export type TipoPar = 'real' | 'pos' | 'prob' | 'ent' | 'entpos';

export type Soporte = readonly [lo: number, hi: number];

/** One probability law. Every function takes the parameters in the order of `p`. */
export interface Ley {
  /** Spanish name, read after the article "la". */
  readonly nombre: string;
  /** Symbols of the parameters. */
  readonly p: readonly string[];
  readonly def: readonly number[];
  readonly tipoPar: readonly TipoPar[];
  /** "λ (tasa: sucesos por unidad de tiempo)" */
  readonly pistaPar?: readonly string[];
  /** Mass on whole numbers only. */
  readonly disc?: boolean;
  /** Density or mass; 0 outside the support and for impossible parameters. */
  d(x: number, ...pars: number[]): number;
  /** P(X ≤ x), exact; NaN for impossible parameters. */
  F?(x: number, ...pars: number[]): number;
  /** P(X > x) with its own digits, where 1 − F would have none left. */
  S?(x: number, ...pars: number[]): number;
  /** The closed quantile. */
  Q?(p: number, ...pars: number[]): number;
  /** ±∞ where the mean diverges, NaN where there is none. */
  media(...pars: number[]): number;
  varianza(...pars: number[]): number;
  readonly soporte?: Soporte;
  soporteDe?(...pars: number[]): Soporte;
  /** A sentence when the parameters do not go together. */
  valida?(...pars: number[]): string | null;
}

/** A law with its place in the catalogue. */
export type Catalogo = Readonly<Record<string, Ley>>;

/** How a probability was obtained. */
export type Camino = 'vacio' | 'suma' | 'resta' | 'agotada' | 'simpson';

/** The probability of an interval and how far it can be trusted. */
export interface Probabilidad {
  /** Between 0 and 1; NaN when there is no honest number. */
  p: number;
  /** False when a sum was cut or a value was lost. */
  completa: boolean;
  camino: Camino;
  /** Masses added. */
  terminos: number;
  aviso: string | null;
}
