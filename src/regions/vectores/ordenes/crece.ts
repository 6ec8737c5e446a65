import type { Region } from '../../../core/documento/tipos';

const AIRE = 14;

/**
 * Makes a region taller, and moves down what it would cover; inside the caller's step. Unlike the room that growing
 * regions make by themselves, all of it is undone.
 */
export function creceA(r: Region, alto: number): number {
  const { doc, x: x0, y: y0 } = r;
  const { w, h } = r.bounds();
  const [x1, antes, hasta] = [x0 + w, y0 + h, y0 + alto + AIRE];
  const debajo = [...doc.regions.values()].filter((o) => {
    const b = o.bounds();
    const enColumna = b.w > 0 ? Math.min(b.x + b.w, x1) - Math.max(b.x, x0) > 4 : b.x >= x0 && b.x < x1;
    return o !== r && !o.calco && enColumna && o.y > y0 + 4 && o.y >= antes - 4 && o.y < hasta;
  });
  doc.resize(r.id, r.w, alto);
  if (!debajo.length) return 0;
  const umbral = Math.min(...debajo.map((o) => o.y));
  const baja = Math.ceil(hasta - umbral);
  const otras = [...doc.regions.values()].filter((o) => o !== r && o.y >= umbral - 1);
  for (const o of otras.toSorted((a, b) => b.y - a.y)) doc.move(o.id, o.x, o.y + baja);
  return baja;
}
