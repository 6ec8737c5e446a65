import type { P2, Ventana } from '../../../kits/plano/tipos';
import type { ClaseRama, LecturaSonda, Lugar, Rama } from './tipos';

const VUELTA = 2 * Math.PI;

/** Whether two sources at a distance d have a line on which their ways differ by D. */
export const existeRama = (D: number, d: number): boolean => Math.abs(D) < d * (1 - 1e-9);

const diferencia = (m: number, lam: number, df: number, clase: ClaseRama): number =>
  (m + (clase === 'nodal' ? 0.5 : 0) + df / VUELTA) * lam;

/** The orders that give a line. Their numbers follow the phase: with several turns they lie far from 0. */
export function ordenes(d: number, lam: number, df: number, clase: ClaseRama): number[] {
  const centro = Math.round(-df / VUELTA);
  const alcance = Math.ceil(d / lam) + 2;
  if (!(alcance < 1e5)) return [];
  return Array.from({ length: 2 * alcance + 1 }, (_, i) => centro - alcance + i + 0).filter((m) =>
    existeRama(diferencia(m, lam, df, clase), d),
  );
}

export const cuenta = (d: number, lam: number, df: number): { ventrales: number; nodales: number } => ({
  ventrales: ordenes(d, lam, df, 'ventral').length,
  nodales: ordenes(d, lam, df, 'nodal').length,
});

/** A branch: a·cosh t along the axis e from its middle M, b·sinh t across it. */
interface Hiperbola {
  M: P2;
  e: P2;
  a: number;
  b: number;
}

/** Half a hyperbola inside a box, in steps of about the same length. */
function trozosDe({ M, e, a, b }: Hiperbola, { x0, x1, y0, y1 }: Ventana): P2[][] {
  const paso = Math.hypot(x1 - x0, y1 - y0) / 400;
  const lejos = Math.hypot(Math.max(M[0] - x0, x1 - M[0]), Math.max(M[1] - y0, y1 - M[1]));
  const T = Math.asinh(Math.sqrt(Math.max(0, (lejos - a) * (lejos + a)) / (a * a + b * b)));
  const trozos: P2[][] = [[]];
  // e^t is carried along: a fine tank has hundreds of lines, and hyperbolic functions would cost most of them
  let E = Math.exp(-T);
  for (let t = -T; t <= T; ) {
    const ch = (E + 1 / E) / 2;
    const sh = (E - 1 / E) / 2;
    const x = M[0] + e[0] * a * ch - e[1] * b * sh;
    const y = M[1] + e[1] * a * ch + e[0] * b * sh;
    if (x >= x0 && x <= x1 && y >= y0 && y <= y1) trozos.at(-1)!.push([x, y]);
    else if (trozos.at(-1)!.length) trozos.push([]);
    const dt = Math.min(0.1, paso / (Math.sqrt(a * a * sh * sh + b * b * ch * ch) || 1));
    t += dt;
    E *= Math.exp(dt);
  }
  return trozos.filter((p) => p.length > 1);
}

/** The lines on which the waves of two sources always reinforce each other, and those on which they cancel. */
export function ramas(F1: Lugar, F2: Lugar, lam: number, df: number, caja: Ventana): Rama[] {
  const d = Math.hypot(F2.x - F1.x, F2.y - F1.y);
  if (!(d > 1e-12)) return [];
  const e: P2 = [(F2.x - F1.x) / d, (F2.y - F1.y) / d];
  const M: P2 = [(F1.x + F2.x) / 2, (F1.y + F2.y) / 2];
  return (['ventral', 'nodal'] as const).flatMap((tipo) =>
    ordenes(d, lam, df, tipo).map((m): Rama => {
      const D = diferencia(m, lam, df, tipo);
      const a = D / 2;
      const b = Math.sqrt((d / 2 - a) * (d / 2 + a));
      return { tipo, m, D, trozos: trozosDe({ M, e, a, b }, caja) };
    }),
  );
}

/** What the water does where the ways differ by so many wavelengths. */
export function estadoOrden(m: number): string {
  const f = Math.abs(m - Math.round(m));
  if (f < 0.08) return 'máximo · constructiva';
  return f > 0.42 ? 'mínimo · destructiva' : 'intermedia';
}

export function lectura([x, y]: P2, F1: Lugar, F2: Lugar, lam: number, df: number): LecturaSonda {
  const [r1, r2] = [F1, F2].map((f) => Math.hypot(x - f.x, y - f.y)) as [number, number];
  const dr = (r1 - r2) / lam;
  const orden = dr - df / VUELTA;
  return { r1, r2, dr, orden, estado: estadoOrden(orden) };
}
