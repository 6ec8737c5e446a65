import { SERIES_E } from '../../../datos/resistencias';

/** The series that the card offers. */
export const SERIES = { E12: SERIES_E.E12, E24: SERIES_E.E24 };
export type Serie = keyof typeof SERIES;

const HOLGURA = 1e-9;

/** The next commercial value above or below one; null when the value or the series is none. */
export function pasoSerie(v: number, serie: string, dir: number): number | null {
  const valores: readonly number[] | undefined = Object.hasOwn(SERIES, serie) ? SERIES[serie as Serie] : undefined;
  if (!valores || !(v > 0) || !Number.isFinite(v)) return null;
  const decada = Number(v.toExponential(11).split('e')[1]);
  const m = v / 10 ** decada;
  const cual =
    dir > 0
      ? (valores.find((x) => x > m * (1 + HOLGURA)) ?? 10 * valores[0]!)
      : (valores.findLast((x) => x < m * (1 - HOLGURA)) ?? valores.at(-1)! / 10);
  return Number((cual * 10 ** decada).toPrecision(12));
}
