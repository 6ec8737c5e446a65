import type { P2, Pts, TramoObstaculo } from '../../../kits/plano/tipos';

/** What an arrow occupies: its shaft, the band of its head, and its tip, next to which a label may stand. */
export function tramosFlecha(
  a: P2,
  b: P2,
  grosor?: number,
  largoPunta?: number,
  anchoPunta?: number,
): TramoObstaculo[] {
  const L = Math.hypot(b[0] - a[0], b[1] - a[1]);
  const r0 = (grosor || 2) / 2 + 1;
  if (!(L > 1)) return [{ a, b, r: r0 }];
  const r1 = (anchoPunta || 7) + 1;
  const atras = (d: number): P2 => [b[0] - ((b[0] - a[0]) * d) / L, b[1] - ((b[1] - a[1]) * d) / L];
  const lp = Math.min(largoPunta || 12, L);
  const fin = Math.min(lp, 0.75 * r1);
  const tramos: TramoObstaculo[] = [{ a, b: atras(Math.min(r0, L / 2)), r: r0 }];
  if (lp > fin) tramos.push({ a: atras(lp), b: atras(fin), r: r1 });
  return [...tramos, { a: atras(fin), b: atras(Math.min(fin, 2)), r: 2.5 }];
}

/** What a line occupies. */
export function tramosLinea(pts: Pts, r = 1.5): TramoObstaculo[] {
  const tramos: TramoObstaculo[] = [];
  for (let i = 1; i < pts.length; i++) {
    const [a, b] = [pts[i - 1], pts[i]];
    if (a && b) tramos.push({ a, b, r });
  }
  return tramos;
}
