import type { Tendencia } from '../numerico/tendencia';

export interface Veredicto {
  txt: string;
  clase: 'ok' | 'warn' | 'bad';
  /** The limit, when it is a number. */
  L?: number;
}

export const EXTRAPOLA = ' (extrapolando la tabla)';
export const extra = (...ts: Tendencia[]): string => (ts.some((t) => t.extrapolado) ? EXTRAPOLA : '');
export const esInfinita = (t: Tendencia): boolean => t.tipo === 'inf' || t.tipo === '-inf';
export const infTxt = (t: Tendencia): string => (t.tipo === 'inf' ? '+∞' : '−∞');

const DESBORDA =
  'En las últimas filas los números se pasan del mayor que cabe (10³⁰⁸) y la tabla se queda sin valor; el límite se lee justo antes.';
export const avisoDe = (...ts: Tendencia[]): string | undefined => (ts.some((t) => t.desborda) ? DESBORDA : undefined);
