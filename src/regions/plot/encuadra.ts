import type { SerieTrazo, TrazoGrafica, VistaGrafica } from '../../core/ajenos';
import type { P2 } from '../../kits/plano/tipos';
import { empieza } from '../../math/curvas/funciones';
import { dominio } from './muestrea';
import { cuentaY } from './pinta/escala';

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

/** Heights at which curves begin or end within the window, where they do not run away. */
function puntas(series: readonly SerieTrazo[], v: VistaGrafica): number[] {
  const { x0, x1 } = dominio(v);
  return series.flatMap(({ xs, ys }) => {
    const vivos = (xs ?? []).flatMap((x, i): P2[] => {
      const y = v.logy ? Math.log10(ys![i]!) : ys![i]!;
      return Number.isFinite(y) ? [[x, y]] : [];
    });
    const [a, b, c] = vivos;
    const [p, q, r] = vivos.slice(-3);
    if (!c || !r) return [];
    return [
      // who looks from 0 on looks from the start
      ...((a![0] > x0 || x0 === 0) && empieza(a![1], b![1], c[1]) ? [a![1]] : []),
      ...(r[0] < x1 && empieza(r[1], q![1], p![1]) ? [r[1]] : []),
    ];
  });
}

/** The heights that show what is drawn; null when nothing has one of its own. */
export function rangoY(series: readonly SerieTrazo[], v: VistaGrafica): [number, number] | null {
  const orden = alturas(series, v.logy);
  if (!orden.length) return null;
  let [y0, y1] = orden.length > 40 ? [cuantil(orden, COLA), cuantil(orden, 1 - COLA)] : [orden[0]!, orden.at(-1)!];
  const [p, q] = [cuantil(orden, COLA_CON_POLOS), cuantil(orden, 1 - COLA_CON_POLOS)];
  // values that run away: nine tenths of them take a small part of the whole
  if (orden.length > 40 && orden.at(-1)! - orden[0]! > 40 * (q - p)) [y0, y1] = [p - (q - p) / 2, q + (q - p) / 2];
  if (y1 - y0 < 1e-9 * Math.max(1e-300, Math.abs(y0), Math.abs(y1)) || y1 === y0)
    [y0, y1] = [y0 - (Math.abs(y0) || 1), y1 + (Math.abs(y1) || 1)];
  for (const y of puntas(series, v)) [y0, y1] = [Math.min(y0, y), Math.max(y1, y)];
  const aire = 0.1 * (y1 - y0);
  // an arm that ends soon is seen to its end: that of √x at 0
  const [abajo, arriba] = [orden[0]!, orden.at(-1)!];
  return [
    abajo > y0 - 2 * aire ? Math.min(y0 - aire, abajo - aire / 2) : y0 - aire,
    arriba < y1 + 2 * aire ? Math.max(y1 + aire, arriba + aire / 2) : y1 + aire,
  ];
}

/** What takes less of a window's width, and of its height, is as good as not there. */
const ESQUINA = 0.2;

/** Whether a window has the heights of more than a corner of what is drawn. */
export function seVe(series: readonly SerieTrazo[], v: VistaGrafica): boolean {
  const orden = alturas(series, v.logy);
  const vistas = orden.filter((y) => y >= v.y0 && y <= v.y1);
  if (!vistas.length) return false;
  return vistas.length >= ESQUINA * orden.length || vistas.at(-1)! - vistas[0]! >= ESQUINA * (v.y1 - v.y0);
}

/** With equal scales the heights fit no curve: they only move to where it is, when it can't be seen. Null: they stay. */
export function alturasConEscala(series: readonly SerieTrazo[], v: VistaGrafica): [number, number] | null {
  const orden = (v.auto || v.crece) && !seVe(series, v) ? alturas(series, v.logy) : [];
  if (!orden.length) return null;
  const [medio, mitad] = [cuantil(orden as Float64Array, 0.5), (v.y1 - v.y0) / 2];
  return [medio - mitad, medio + mitad];
}

/** A window around everything that is drawn; null when nothing has a place of its own. */
export function ventanaDeTodo(series: readonly SerieTrazo[], v: VistaGrafica): VistaGrafica | null {
  const xs = series
    .flatMap((s) => s.formas)
    .flatMap((f) => {
      if (f.leyenda === false || f.f === 'texto') return [];
      return (f.f === 'vector' ? [f.de, f.a] : f.pts).flatMap((p) => (p ? [p[0]] : []));
    });
  const ys = rangoY(series, v);
  if (!xs.length || !ys) return null;
  const [a, b] = [xs.reduce((m, x) => Math.min(m, x)), xs.reduce((m, x) => Math.max(m, x))];
  const aire = 0.08 * (b - a) || 1;
  return { ...v, x0: a - aire, x1: b + aire, y0: ys[0], y1: ys[1] };
}

/** Kinds whose curves stand where they are, whatever the window. */
const CON_SITIO: ReadonlySet<string> = new Set(['polar', 'param', 'vline', 'hline']);
/** A curve that takes less of the window than this cannot be seen. */
const MENOR = 0.2;

const redondo = (x: number): number => Number(x.toPrecision(3));

const entre = (xs: readonly number[], a: number, b: number): [number, number] => {
  const [lo, hi] = [xs.reduce((m, x) => Math.min(m, x), a), xs.reduce((m, x) => Math.max(m, x), b)];
  const aire = 0.1 * (hi - lo);
  return [lo < a ? redondo(lo - aire) : a, hi > b ? redondo(hi + aire) : b];
};

/** So many times as far away as most points of a curve lie only those that run away to a pole: r = 1/cos θ. */
const HUIDA = 8;

function sinHuidas(pts: readonly P2[]): P2[] {
  const lejos = new Float64Array(pts.map(([x, y]) => Math.hypot(x, y))).sort();
  const tope = lejos.length ? HUIDA * cuantil(lejos, 0.75) : 0;
  return pts.filter(([x, y]) => Math.hypot(x, y) <= tope);
}

/** The usual window for curves that stand somewhere, or one that shows them where they would be outside it or tiny. */
export function ventanaDeCurvas(
  traces: readonly TrazoGrafica[],
  series: readonly SerieTrazo[],
  v: VistaGrafica,
): VistaGrafica | null {
  // a function between two ends is seen whole
  if (traces.every((t) => t.tipo === 'fx' && t.t0 !== null && t.t1 !== null)) {
    const ys = rangoY(series, v);
    const cero = cuentaY(series, v).offset;
    const alto = (y: number): number => redondo(y - cero) + cero;
    return ys && { ...v, y0: alto(Math.min(ys[0], cero)), y1: alto(Math.max(ys[1], cero)) };
  }
  if (!traces.every((t) => CON_SITIO.has(t.tipo))) return null;
  const puntos = (tipos: readonly string[]): P2[] =>
    series.flatMap((s, i) =>
      tipos.includes(traces[i]!.tipo)
        ? s.formas.flatMap((f) => ('pts' in f ? f.pts.filter((p) => p !== null) : []))
        : [],
    );
  const libres = sinHuidas(puntos(['polar', 'param']));
  const [xs, ys] = [
    [...libres, ...puntos(['vline'])].map((p) => p[0]),
    [...libres, ...puntos(['hline'])].map((p) => p[1]),
  ];
  const caja =
    libres.length > 0
      ? ventanaDeTodo(
          series.filter((_, i) => !/line$/.test(traces[i]!.tipo)),
          v,
        )
      : null;
  const chica = caja && Math.max((caja.x1 - caja.x0) / (v.x1 - v.x0), (caja.y1 - caja.y0) / (v.y1 - v.y0)) < MENOR;
  const base = chica ? caja : v;
  const [x0, x1] = entre(xs, base.x0, base.x1);
  const [y0, y1] = entre(ys, base.y0, base.y1);
  const igual = x0 === v.x0 && x1 === v.x1 && y0 === v.y0 && y1 === v.y1;
  return igual ? null : { ...v, x0, x1, y0, y1 };
}
