import type { SerieTrazo, VistaGrafica } from '../../core/ajenos';

/** Of many values, the outermost parts are left out, since an asymptote would flatten the rest. */
const COLA = 0.02;
/** Beside a pole the curve is everywhere: the middle of its values is what is looked at. */
const COLA_CON_POLOS = 0.12;

const cuantil = (orden: Float64Array, parte: number): number => orden[Math.round((orden.length - 1) * parte)]!;

/** The drawn heights that count when a window is chosen, in order. */
function alturas(series: readonly SerieTrazo[], logy: boolean): Float64Array {
  const ys: number[] = [];
  const anota = (y: number): void => {
    const altura = logy ? Math.log10(y) : y;
    if (Number.isFinite(altura)) ys.push(altura);
  };
  for (const { formas, ys: muestras } of series) {
    // the samples stand evenly; what is drawn has more points where the curve is steep
    muestras?.forEach(anota);
    for (const f of formas) {
      if (muestras && f.f === 'linea') continue;
      if (f.leyenda === false || f.f === 'texto') continue;
      const pts = f.f === 'vector' ? [f.de, f.a] : f.pts;
      for (const p of pts) if (p) anota(p[1]);
    }
  }
  return new Float64Array(ys).sort();
}

/** The heights that show what is drawn; null when nothing has one of its own. */
export function rangoY(series: readonly SerieTrazo[], logy: boolean): [number, number] | null {
  const orden = alturas(series, logy);
  if (!orden.length) return null;
  let [y0, y1] = orden.length > 40 ? [cuantil(orden, COLA), cuantil(orden, 1 - COLA)] : [orden[0]!, orden.at(-1)!];
  const [p, q] = [cuantil(orden, COLA_CON_POLOS), cuantil(orden, 1 - COLA_CON_POLOS)];
  // values that run away: nine tenths of them take a small part of the whole
  if (orden.length > 40 && orden.at(-1)! - orden[0]! > 40 * (q - p)) [y0, y1] = [p - (q - p) / 2, q + (q - p) / 2];
  if (y1 - y0 < 1e-9 * Math.max(1e-300, Math.abs(y0), Math.abs(y1)) || y1 === y0)
    [y0, y1] = [y0 - (Math.abs(y0) || 1), y1 + (Math.abs(y1) || 1)];
  const aire = 0.1 * (y1 - y0);
  return [y0 - aire, y1 + aire];
}

/** A window around everything that is drawn; null when nothing has a place of its own. */
export function ventanaDeTodo(series: readonly SerieTrazo[], v: VistaGrafica): VistaGrafica | null {
  const xs = series
    .flatMap((s) => s.formas)
    .flatMap((f) => {
      if (f.leyenda === false || f.f === 'texto') return [];
      return (f.f === 'vector' ? [f.de, f.a] : f.pts).flatMap((p) => (p ? [p[0]] : []));
    });
  const ys = rangoY(series, v.logy);
  if (!xs.length || !ys) return null;
  const [a, b] = [xs.reduce((m, x) => Math.min(m, x)), xs.reduce((m, x) => Math.max(m, x))];
  const aire = 0.08 * (b - a) || 1;
  return { ...v, x0: a - aire, x1: b + aire, y0: ys[0], y1: ys[1] };
}
