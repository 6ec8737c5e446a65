import type { P2 } from '../../../kits/plano/tipos';
import type { Eje, RectaEje, Variable } from './tipos';

/** The constant of a horizontal or vertical axis. */
export const ejeK = (eje: Eje): number => (eje.tipo === 'o' ? 0 : Number(eje.k) || 0);

export function rectaDelEje(eje: Eje): RectaEje {
  if (eje.tipo === 'o') {
    const n = Math.hypot(1, eje.m);
    return { P: [0, eje.b], D: [1 / n, eje.m / n], N: [-eje.m / n, 1 / n] };
  }
  const k = ejeK(eje);
  return eje.tipo === 'h' ? { P: [0, k], D: [1, 0], N: [0, 1] } : { P: [k, 0], D: [0, 1], N: [1, 0] };
}

/** From a point to the axis, with a sign for each side. */
export function distancia(x: number, y: number, eje: Eje): number {
  const { P, N } = rectaDelEje(eje);
  return (x - P[0]) * N[0] + (y - P[1]) * N[1];
}

/** Where the value v at u lies on the sheet. */
export const aHoja = (u: number, v: number, variable: Variable = 'x'): P2 => (variable === 'y' ? [v, u] : [u, v]);

/** A point of the sheet turned round the axis, in the scene whose xz plane the sheet is. */
export function giraPunto(u: number, v: number, eje: Eje, th: number): [x: number, y: number, z: number] {
  const { P, D, N } = rectaDelEje(eje);
  const [dx, dy] = [u - P[0], v - P[1]];
  const t = dx * D[0] + dy * D[1];
  const s = dx * N[0] + dy * N[1];
  const c = s * Math.cos(th);
  return [P[0] + t * D[0] + c * N[0], s * Math.sin(th), P[1] + t * D[1] + c * N[1]];
}

/** The axis's place, when it runs through the interval along the strips: both sides would sweep the same solid. */
export function ejeCortaElIntervalo(a: number, b: number, eje: Eje | null, variable: Variable = 'x'): number | null {
  if (eje?.tipo !== (variable === 'x' ? 'v' : 'h')) return null;
  const [lo, hi, k] = [Math.min(a, b), Math.max(a, b), ejeK(eje)];
  const d = (hi - lo) * 1e-9;
  return k > lo + d && k < hi - d ? k : null;
}

/** What the strips of a variable make round the axis. */
export const metodoQueToca = (variable: Variable, eje: Eje): 'discos' | 'capas' =>
  eje.tipo === (variable === 'x' ? 'h' : 'v') ? 'discos' : 'capas';
