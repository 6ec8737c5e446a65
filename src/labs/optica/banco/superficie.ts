import type { P2 } from '../../../kits/plano/tipos';
import type { ElementoOptico, PasoLuz } from '../../../math/fisica/optica';
import { mas, menos } from '../comun/vectores';

/** The centre of an element's sphere, on the axis; null for what is flat. */
function centroDe(e: ElementoOptico): number | null {
  if ((e.tipo !== 'espejo' && e.tipo !== 'dioptrio') || !Number.isFinite(e.R)) return null;
  return e.tipo === 'espejo' && e.hacia === 'izq' ? e.x - e.R : e.x + e.R;
}

/** Where a piece of a ray meets an element's arc: of two places that nearest to its end (1) or to its start (0). */
function corteArco(A: P2, B: P2, e: ElementoOptico, C: number, cerca: 0 | 1): P2 | null {
  const [d, m] = [menos(B, A), menos(A, [C, 0])];
  const a = d[0] ** 2 + d[1] ** 2;
  const b = d[0] * m[0] + d[1] * m[1];
  const disc = b * b - a * (m[0] ** 2 + m[1] ** 2 - (C - e.x) ** 2);
  if (!(a > 0) || disc < 0) return null;
  const ts = [-1, 1]
    .map((signo) => (-b + signo * Math.sqrt(disc)) / a)
    .filter((t) => (A[0] + t * d[0] - C) * (e.x - C) > 0)
    .sort((s, t) => Math.abs(s - cerca) - Math.abs(t - cerca));
  return ts[0] === undefined ? null : mas(A, d, ts[0]);
}

export interface Toque {
  i: number;
  y: number;
}

/** A ray as it is drawn: bent on the arcs that one sees, and not on the planes through their vertices. */
export function sobreArcos(
  pts: readonly P2[],
  elementos: readonly ElementoOptico[],
  secuencia: readonly PasoLuz[],
): { pts: P2[]; toques: Toque[]; fuera: ElementoOptico[] } {
  const via: P2[] = [];
  const toques: Toque[] = [];
  const fuera: ElementoOptico[] = [];
  pts.forEach((p, j) => {
    const paso = j > 0 ? secuencia[j - 1] : undefined;
    const e = paso && elementos[paso.i];
    const C = e ? centroDe(e) : null;
    const sigue = pts[j + 1];
    const llega = e && C !== null ? corteArco(pts[j - 1]!, p, e, C, 1) : null;
    const sale = e && C !== null && sigue ? corteArco(p, sigue, e, C, 0) : null;
    const bien = C !== null && llega !== null && (!sigue || sale !== null);
    if (e && C !== null && !bien) fuera.push(e);
    const suyos = bien ? [llega, ...(sale ? [sale] : [])] : [p];
    via.push(...suyos);
    if (paso) toques.push(...suyos.map(([, y]) => ({ i: paso.i, y: Math.abs(y) })));
  });
  return { pts: via, toques, fuera };
}
