import type { Ley } from '../distribuciones';

/** The law of the sum of n values: S = desp + Y, where Y follows this law. */
export interface LeySuma {
  clave: string;
  pars: number[];
  desp: number;
  d: Ley;
}

/**
 * How far the bell may be trusted for the mean: exact, good, usable but leaning, doubtful, or not at all because the
 * law has no mean or no variance.
 */
export type Calidad = 'exacta' | 'buena' | 'aceptable' | 'dudosa' | 'no';

/** The mean of n independent values of one law. */
export interface Analisis {
  clave: string;
  d?: Ley;
  pars: readonly number[];
  n: number;
  /** The central limit theorem holds: mean and variance are finite. */
  aplica: boolean;
  /** Why it does not, in a sentence. */
  motivo: string | null;
  mu: number;
  varianza: number;
  sigma: number;
  /** Mean and standard error of the sample mean. */
  muX: number;
  ee: number;
  /** Skewness of the population and of the mean. */
  asimetria: number;
  asimetriaX: number;
  /** From this size on the bell no longer looks lopsided. */
  nSugerido: number | null;
  calidad: Calidad;
  exacta: LeySuma | null;
  normal: boolean;
}

export interface Simulacion {
  /** In drawing order. */
  medias: number[];
  media: number;
  desv: number;
  min: number;
  max: number;
  n: number;
  m: number;
  /** Drawn by the closed quantile, not from a table. */
  exacto: boolean;
  semilla: number;
}
