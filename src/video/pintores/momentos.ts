import { clic, lerp, seg } from '../kit/tiempo';
import type { Caja, Punto } from '../tipos';

const FUNDIDO = 0.012;

/** Opacity of what is seen in any of some stretches of a chapter's time. */
export const ver = (u: number, tramos: readonly (readonly [number, number])[]): number =>
  Math.max(0, ...tramos.map(([de, a]) => Math.min(seg(u, de, de + FUNDIDO), 1 - seg(u, a - FUNDIDO, a))));

/** How far the click that is going on has come; -1 while there is none. */
export const clics = (u: number, cuando: readonly number[]): number =>
  cuando.map((t) => clic(u, t)).find((fase) => fase >= 0) ?? -1;

export const centro = ([x, y, w, h]: Caja): Punto => [x + w / 2, y + h / 2];

export const mezcla = (a: Caja, b: Caja, t: number): Caja => [
  lerp(a[0], b[0], t),
  lerp(a[1], b[1], t),
  lerp(a[2], b[2], t),
  lerp(a[3], b[3], t),
];

/** A quadratic curve, both ends included. */
export const bezier = (p: Punto, q: Punto, r: Punto, n = 24): Punto[] =>
  Array.from({ length: n + 1 }, (_, i): Punto => {
    const t = i / n;
    const [a, b, c] = [(1 - t) ** 2, 2 * t * (1 - t), t * t];
    return [a * p[0] + b * q[0] + c * r[0], a * p[1] + b * q[1] + c * r[1]];
  });

const entre = (a: Punto, b: Punto, d: number, largo: number): Punto => [
  lerp(a[0], b[0], d / largo),
  lerp(a[1], b[1], d / largo),
];

/** A way through corners, rounded, with points at even distances: what rides on it by index keeps its speed. */
export function camino(esquinas: readonly Punto[], radio = 10, paso = 3): Punto[] {
  const largo = (a: Punto, b: Punto): number => Math.hypot(b[0] - a[0], b[1] - a[1]);
  const crudo = esquinas.flatMap((q, i): Punto[] => {
    const [p, s] = [esquinas[i - 1], esquinas[i + 1]];
    if (!p || !s) return [q];
    const [d1, d2] = [largo(p, q) || 1, largo(q, s) || 1];
    return bezier(entre(q, p, Math.min(radio, d1 / 2), d1), q, entre(q, s, Math.min(radio, d2 / 2), d2), 8);
  });
  if (!(paso > 0)) return crudo;
  const salen = crudo.slice(0, 1);
  let falta = paso;
  for (const [i, hasta] of crudo.slice(1).entries()) {
    const desde = crudo[i]!;
    const total = largo(desde, hasta);
    let hecho = 0;
    while (total - hecho >= falta) {
      hecho += falta;
      salen.push(entre(desde, hasta, hecho, total));
      falta = paso;
    }
    falta -= total - hecho;
  }
  return [...salen, ...crudo.slice(-1)];
}
