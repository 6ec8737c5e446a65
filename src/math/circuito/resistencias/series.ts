import { SERIES_E, type SerieE } from '../../../datos/resistencias';
import { limpio } from './numeros';

export const NOMBRES_SERIE = Object.keys(SERIES_E) as SerieE[];

export interface Normalizado {
  valor: number;
  /** How far the value is above the standard one, as a share of this. */
  diferencia: number;
  exacto: boolean;
}

/** The nearest standard value, by ratio. Null when the value or the series is none. */
export function normalizado(R: number, serie: string): Normalizado | null {
  if (!(R > 0) || !Number.isFinite(R) || !Object.hasOwn(SERIES_E, serie)) return null;
  const decada = Number(R.toExponential().split('e')[1]);
  const lejos = (x: number): number => Math.abs(Math.log(x / R));
  const valor = [decada - 1, decada, decada + 1]
    .flatMap((e) => SERIES_E[serie as SerieE].map((x) => limpio(Number(`${x}e${e}`))))
    .reduce((mejor, x) => (lejos(x) < lejos(mejor) - 1e-15 ? x : mejor));
  return { valor, diferencia: (R - valor) / valor, exacto: Math.abs(R / valor - 1) <= 1e-9 };
}

/** The series that have this very value. */
export const seriesDe = (R: number): SerieE[] => NOMBRES_SERIE.filter((s) => normalizado(R, s)?.exacto);
