/** One decade of standard values, IEC 60063. */
export const SERIES = {
  E12: [1, 1.2, 1.5, 1.8, 2.2, 2.7, 3.3, 3.9, 4.7, 5.6, 6.8, 8.2],
  E24: [
    1, 1.1, 1.2, 1.3, 1.5, 1.6, 1.8, 2, 2.2, 2.4, 2.7, 3, 3.3, 3.6, 3.9, 4.3, 4.7, 5.1, 5.6, 6.2, 6.8, 7.5, 8.2, 9.1,
  ],
} as const;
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
