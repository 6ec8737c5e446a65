import type { AlgunTrazo, Trazo, XF } from '../../../../core/ajenos';
import type { P2 } from '../../../../kits/plano/tipos';
import { conocido, limpiaXF } from '../limpia';
import { cajaBase, centroDe } from './cajas';
import { linealDe, XF0 } from './lineal';
import { mueve } from './mueve';

/** Which side of the frame each handle holds: −1 left or top, 1 right or bottom. */
const ASAS = {
  nw: [-1, -1],
  n: [0, -1],
  ne: [1, -1],
  e: [1, 0],
  se: [1, 1],
  s: [0, 1],
  sw: [-1, 1],
  w: [-1, 0],
} as const satisfies Record<string, P2>;
export type Asa = keyof typeof ASAS;

export const xfDe = (t: AlgunTrazo | null | undefined): Readonly<XF> => (conocido(t) && t.xf) || XF0;

/** Another transform, or none when it does nothing. */
export function conXF<T extends Trazo>(t: T, xf: unknown): T {
  const { xf: _, ...resto } = t;
  const limpia = limpiaXF(xf);
  return (limpia ? { ...resto, xf: limpia } : resto) as T;
}

interface Cuadro {
  c: P2;
  hw: number;
  hh: number;
}

function cuadro(t: AlgunTrazo): Cuadro | null {
  const base = cajaBase(t);
  return base && { c: centroDe(base), hw: (base[2] - base[0]) / 2, hh: (base[3] - base[1]) / 2 };
}

const gira = (rot: number, [x, y]: P2): P2 => {
  const { a, b, c, d } = linealDe({ rot, sx: 1, sy: 1 });
  return [a * x + c * y, b * x + d * y];
};

/** From the middle of the frame to one of its handles. */
const brazo = ({ hw, hh }: Cuadro, { rot, sx, sy }: Readonly<XF>, [i, j]: Readonly<P2>): P2 =>
  gira(rot, [i * hw * sx, j * hh * sy]);

export function posAsas(t: AlgunTrazo): (Record<Asa, P2> & { c: P2 }) | null {
  const B = cuadro(t);
  if (!B) return null;
  const xf = xfDe(t);
  const pos = Object.entries(ASAS).map(([asa, ij]) => {
    const [x, y] = brazo(B, xf, ij);
    return [asa, [B.c[0] + x, B.c[1] + y]];
  });
  return { ...Object.fromEntries(pos), c: B.c };
}

/** The corners of a stroke's frame, clockwise as it was drawn. */
export function esquinas(t: AlgunTrazo): P2[] | null {
  const p = posAsas(t);
  return p && [p.nw, p.ne, p.se, p.sw];
}

const COTA = 0.02;
const noNula = (s: number, antes: number): number =>
  Math.abs(s) >= COTA ? s : s < 0 || (s === 0 && antes < 0) ? -COTA : COTA;

/** The stroke as it is when a handle has been dragged to a point. The opposite one stays; beyond it, it is mirrored. */
export function escalaConAsa<T extends Trazo>(t: T, asa: Asa, P: P2, proporcional = false): T {
  const B = cuadro(t);
  if (!B) return t;
  const [i, j] = ASAS[asa];
  const xf = xfDe(t);
  const fija = brazo(B, xf, [-i, -j]);
  const ancla: P2 = [B.c[0] + fija[0], B.c[1] + fija[1]];
  const v = gira(-xf.rot, [P[0] - ancla[0], P[1] - ancla[1]]);
  let sx = i ? v[0] / (2 * i * B.hw) : xf.sx;
  let sy = j ? v[1] / (2 * j * B.hh) : xf.sy;
  if (proporcional && i && j) {
    const [rx, ry] = [sx / xf.sx, sy / xf.sy];
    const k = Math.abs(rx) >= Math.abs(ry) ? rx : ry;
    [sx, sy] = [xf.sx * k, xf.sy * k];
  }
  const nueva = limpiaXF({ rot: xf.rot, sx: noNula(sx, xf.sx), sy: noNula(sy, xf.sy) });
  // The cleaned scales count from here on: rounding must not shift what stays.
  const corre = brazo(B, nueva ?? XF0, [-i, -j]);
  return conXF(mueve(t, ancla[0] - corre[0] - B.c[0], ancla[1] - corre[1] - B.c[1]), nueva);
}

/** The stroke turned as far as the pointer has gone round its middle. `paso`: degrees to which the turn is rounded. */
export function giraConAsa<T extends Trazo>(t: T, P0: P2, P: P2, paso = 0): T {
  const B = cuadro(t);
  if (!B) return t;
  const hacia = (p: P2): number => Math.atan2(p[1] - B.c[1], p[0] - B.c[0]);
  const xf = xfDe(t);
  const total = xf.rot + ((hacia(P) - hacia(P0)) * 180) / Math.PI;
  return conXF(t, { ...xf, rot: paso ? Math.round(total / paso) * paso : total });
}
