import type { AreaPlano, LineaPlano, P2, Pts, PuntosPlano, TextoPlano, VectorPlano } from '../../kits/plano/tipos';
import { LabRegion, type ObjetoPlano } from '../../regions/lab';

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

export const texto = (
  id: string,
  [x, y]: P2,
  txt: string,
  color: string,
  o: Resto<TextoPlano & ObjetoPlano> = {},
): ObjetoPlano => ({ id, tipo: 'texto', x, y, txt, color, ...o });

/** The points of y = f(x) in `n` equal steps, with breaks where it has no value, passes `tope`, or goes through a pole. */
export function curva(f: (x: number) => number, x0: number, x1: number, n = 400, tope = Infinity): Pts {
  const pts = Array.from({ length: n + 1 }, (_, i): P2 | null => {
    const x = x0 + ((x1 - x0) * i) / n;
    const y = f(x);
    return Number.isFinite(y) && Math.abs(y) < tope ? [x, y] : null;
  });
  return LabRegion.cortaPolos(f, pts);
}

/** A vertical window that holds points and values, with some air. */
export function rangoY(pts: Pts, ...mas: number[]): [y0: number, y1: number] {
  const ys = [...pts.flatMap((p) => (p ? [p[1]] : [])), ...mas].filter(Number.isFinite);
  if (ys.length === 0) return [-4, 4];
  const lo = ys.reduce((a, b) => Math.min(a, b));
  const hi = ys.reduce((a, b) => Math.max(a, b));
  const aire = (hi - lo) * 0.12 || Math.max(1, Math.abs(hi) * 0.12);
  return [lo - aire, hi + aire];
}
