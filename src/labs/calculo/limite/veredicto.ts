import type { Tendencia } from '../../../math/curvas/funciones/tendencia';

export interface Veredicto {
  txt: string;
  clase: 'ok' | 'warn' | 'bad';
  /** The limit, when it is a number. */
  L?: number;
  /** Where f goes without bound. */
  infinito?: 1 | -1;
  /** Where it goes from each side, when those are two numbers. */
  laterales?: readonly [number, number];
  /** There is no f to have a limit. */
  sinF?: boolean;
}

const EXTRAPOLA = ' (extrapolando la tabla)';
export const extra = (...ts: Tendencia[]): string => (ts.some((t) => t.extrapolado) ? EXTRAPOLA : '');
export const esInfinita = (t: Tendencia): boolean => t.tipo === 'inf' || t.tipo === '-inf';
export const infTxt = (t: Tendencia): string => (t.tipo === 'inf' ? '+∞' : '−∞');

const DESBORDA =
  'En las últimas filas los números se pasan del mayor que cabe (10³⁰⁸) y la tabla se queda sin valor; el límite se lee justo antes.';
export const avisoDe = (...ts: Tendencia[]): string | undefined => (ts.some((t) => t.desborda) ? DESBORDA : undefined);

/** The sign of an infinite tendency. */
export const signoDe = (t: Tendencia): 1 | -1 => (t.tipo === 'inf' ? 1 : -1);
