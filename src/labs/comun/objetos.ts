import type {
  AreaPlano,
  LineaPlano,
  P2,
  Pts,
  PuntosPlano,
  TextoPlano,
  VectorPlano,
  Ventana,
} from '../../kits/plano/tipos';
import { LabRegion, type ObjetoPlano, type OpcionesPlano } from '../../regions/lab';

/** A plane for curves: axes and a fine grid. */
export const PLANO: OpcionesPlano = { ejes: true, rejilla: true, menor: true, reglas: false };
/** One for diagrams, which are no graphs of functions: nothing but what is drawn. */
export const PAPEL: OpcionesPlano = { ejes: false, rejilla: false, menor: false, reglas: false, leyenda: false };

type Resto<O> = Omit<Partial<O>, 'tipo' | 'id' | 'color'>;

export const linea = (id: string, pts: Pts, color: string, o: Resto<LineaPlano & ObjetoPlano> = {}): ObjetoPlano => ({
  id,
  tipo: 'linea',
  pts,
  color,
  ...o,
});

export const puntos = (id: string, pts: Pts, color: string, o: Resto<PuntosPlano & ObjetoPlano> = {}): ObjetoPlano => ({
  id,
  tipo: 'puntos',
  pts,
  color,
  ...o,
});

export const area = (id: string, pts: Pts, color: string, o: Resto<AreaPlano & ObjetoPlano> = {}): ObjetoPlano => ({
  id,
  tipo: 'area',
  pts,
  color,
  ...o,
});

export const flecha = (
  id: string,
  de: P2,
  a: P2,
  color: string,
  o: Resto<VectorPlano & ObjetoPlano> = {},
): ObjetoPlano => ({
  id,
  tipo: 'vector',
  de,
  a,
  color,
  ...o,
});

/** v_0 has its index below the line, as in labels and notes. */
export const texto = (
  id: string,
  [x, y]: P2,
  txt: string,
  color: string,
  o: Resto<TextoPlano & ObjetoPlano> = {},
): ObjetoPlano => ({ id, tipo: 'texto', x, y, txt, color, sub: true, ...o });

const extremos = (xs: readonly number[]): [lo: number, hi: number] | null =>
  xs.length === 0 ? null : [xs.reduce((a, b) => Math.min(a, b)), xs.reduce((a, b) => Math.max(a, b))];

/** The points of y = f(x) in `n` equal steps, with breaks where it has no value, passes `tope`, or goes through a pole. */
export function curva(f: (x: number) => number, x0: number, x1: number, n = 400, tope = Infinity): Pts {
  const pts = Array.from({ length: n + 1 }, (_, i): P2 | null => {
    const x = x0 + ((x1 - x0) * i) / n;
    const y = f(x);
    return Number.isFinite(y) && Math.abs(y) < tope ? [x, y] : null;
  });
  return LabRegion.cortaPolos(f, pts);
}

/** The window of some points with `margen` of their width and height, at least `minimo`, around them. */
export function vistaDe(pts: Pts, margen = 0.15, minimo = 0): Ventana {
  const sanos = pts.filter((p) => p !== null).filter((p) => p.every(Number.isFinite));
  const [x0, x1] = extremos(sanos.map(([x]) => x)) ?? [-6, 6];
  const [y0, y1] = extremos(sanos.map(([, y]) => y)) ?? [-6, 6];
  const aire = sanos.length ? Math.max(minimo, margen * (x1 - x0), margen * (y1 - y0)) || 1 : 0;
  return { x0: x0 - aire, x1: x1 + aire, y0: y0 - aire, y1: y1 + aire };
}

/** A vertical window that holds points and values, with some air. */
export function rangoY(pts: Pts, ...mas: number[]): [y0: number, y1: number] {
  const [lo, hi] = extremos([...pts.flatMap((p) => (p ? [p[1]] : [])), ...mas].filter(Number.isFinite)) ?? [];
  if (lo === undefined || hi === undefined) return [-4, 4];
  const aire = (hi - lo) * 0.12 || Math.max(1, Math.abs(hi) * 0.12);
  return [lo - aire, hi + aire];
}

/** From the least to the greatest of some values, with some air. What is not finite does not count. */
export function rangoDe(valores: readonly number[], ...mas: number[]): [desde: number, hasta: number] {
  const [lo, hi] = extremos([...valores, ...mas].filter(Number.isFinite)) ?? [-1, 1];
  // a constant needs room too
  const plano = hi - lo <= 1e-9 * Math.max(Math.abs(lo), Math.abs(hi)) ? 1 : 0;
  const aire = plano + 0.12 * (hi - lo + 2 * plano);
  return [lo - aire, hi + aire];
}
