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

/** Half a hyperbola inside a box, in steps of about the same length. */
function trozosDe(P: (t: number) => P2, rapidez: (t: number) => number, M: P2, caja: Ventana): P2[][] {
  const diag = Math.hypot(caja.x1 - caja.x0, caja.y1 - caja.y0);
  const cerca = ([x, y]: P2) => Math.hypot(x - M[0], y - M[1]) < 1.5 * diag;
  let T = 0.5;
  while (T < 12 && (cerca(P(T)) || cerca(P(-T)))) T += 0.5;
  const trozos: P2[][] = [[]];
  const anota = (p: P2): void => {
    const dentro = p[0] >= caja.x0 && p[0] <= caja.x1 && p[1] >= caja.y0 && p[1] <= caja.y1;
    if (dentro) trozos.at(-1)!.push(p);
    else if (trozos.at(-1)!.length) trozos.push([]);
  };
  for (let t = -T; t <= T; t += Math.min(0.1, diag / 400 / (rapidez(t) || 1))) anota(P(t));
  anota(P(T));
  return trozos.filter((x) => x.length > 1);
}

/** The lines on which the waves of two sources always reinforce each other, and those on which they cancel. */
export function ramas(F1: Lugar, F2: Lugar, lam: number, df: number, caja: Ventana): Rama[] {
  const d = Math.hypot(F2.x - F1.x, F2.y - F1.y);
  if (!(d > 1e-12)) return [];
  const [ex, ey] = [(F2.x - F1.x) / d, (F2.y - F1.y) / d];
  const M: P2 = [(F1.x + F2.x) / 2, (F1.y + F2.y) / 2];
  return (['ventral', 'nodal'] as const).flatMap((tipo) =>
    ordenes(d, lam, df, tipo).map((m): Rama => {
      const D = diferencia(m, lam, df, tipo);
      const a = D / 2;
      const b = Math.sqrt((d / 2 - a) * (d / 2 + a));
      const P = (t: number): P2 => {
        const [u, v] = [a * Math.cosh(t), b * Math.sinh(t)];
        return [M[0] + ex * u - ey * v, M[1] + ey * u + ex * v];
      };
      return { tipo, m, D, trozos: trozosDe(P, (t) => Math.hypot(a * Math.sinh(t), b * Math.cosh(t)), M, caja) };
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
