import type { P2 } from '../../../kits/plano/tipos';
import type { ParLissajous } from './tipos';

const VUELTA = 2 * Math.PI;
/** For each oscillation of the faster signal: 4° a piece. */
const POR_OSCILACION = 90;
const [N_MIN, N_MAX] = [64, 24_000];

export const punto = ({ Ax, Ay, fx, fy, delta }: ParLissajous, t: number): P2 => [
  Ax * Math.sin(VUELTA * fx * t),
  Ay * Math.sin(VUELTA * fy * t + delta),
];

export const muestras = (par: ParLissajous, t0: number, t1: number, n: number): P2[] =>
  Array.from({ length: n + 1 }, (_, i) => punto(par, t0 + ((t1 - t0) * i) / n));

/** How many pieces a stretch of the curve needs. */
export function nMuestras({ fx, fy }: Pick<ParLissajous, 'fx' | 'fy'>, dura: number): number {
  const f = Math.max(Math.abs(fx) || 0, Math.abs(fy) || 0);
  if (!(f > 0 && dura > 0)) return N_MIN;
  return Math.min(N_MAX, Math.max(N_MIN, Math.ceil(POR_OSCILACION * f * dura)));
}

/** Where a line meets the axes, read off it as on a screen. */
export function cortes(pts: readonly (P2 | null | undefined)[]): { conEjeY: number[]; conEjeX: number[] } {
  const con = (eje: 0 | 1): number[] => {
    const lista: number[] = [];
    const anota = (v: number): void => {
      if (!lista.some((u) => Math.abs(u - v) <= 1e-9 * (1 + Math.abs(v)))) lista.push(v);
    };
    const otro = eje ? 0 : 1;
    pts.forEach((a, i) => {
      if (!a) return;
      const b = pts[i + 1];
      if (a[eje] === 0) anota(a[otro]);
      else if (b && a[eje] * b[eje] < 0) anota(a[otro] + ((b[otro] - a[otro]) * a[eje]) / (a[eje] - b[eje]));
    });
    return lista.sort((u, v) => u - v);
  };
  return { conEjeY: con(0), conEjeX: con(1) };
}

/** The phase that a crossing tells, and the other one with the same sine. */
export function desfaseDeCorte(corte: number, amplitud: number): { seno: number; grados: number; otro: number } | null {
  const s = Math.abs(corte) / amplitud;
  if (!(amplitud > 0 && s <= 1 + 1e-6)) return null;
  const seno = Math.min(1, s);
  const grados = (Math.asin(seno) * 180) / Math.PI;
  return { seno, grados, otro: 180 - grados };
}
