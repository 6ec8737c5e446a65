import { Difraccion2D } from '../../../math/fisica/difraccion2d';

const { sinc } = Difraccion2D;

export type Modo = 'simple' | 'doble' | 'red';

/** Slits a wide, d from each other, N of them, in metres; the screen at L. */
export interface Rendijas {
  modo: Modo;
  a: number;
  d: number;
  N: number;
  L: number;
}

/** The light at an angle of this sine, beside that in the middle. */
export function intensidad({ modo, a, d, N }: Rendijas, s: number, lam: number): number {
  const sola = sinc((Math.PI * a * s) / lam) ** 2;
  if (modo === 'simple') return sola;
  const alfa = (Math.PI * d * s) / lam;
  if (modo === 'doble') return sola * Math.cos(alfa) ** 2;
  const seno = Math.sin(alfa);
  const razon = Math.abs(seno) < 1e-9 ? N : Math.sin(N * alfa) / seno;
  return sola * (razon / N) ** 2;
}

/** Where light of this sine falls on the screen; infinite from 90° on. */
export const lugar = (s: number, L: number): number => (Math.abs(s) < 1 ? L * Math.tan(Math.asin(s)) : Infinity);
export const seno = (y: number, L: number): number => y / Math.hypot(y, L);

/** A principal maximum on the screen: its middle and half of its width to the dark on each side. */
export interface Pico {
  m: number;
  y: number;
  w: number;
  I: number;
}

/** More maxima than these are a glow. */
const MAX_PICOS = 10000;

/** The maxima of one colour within `ymax` of the middle; null when there are too many to be counted. */
export function picos(r: Rendijas, lam: number, ymax: number): Pico[] | null {
  const { modo, a, d, N, L } = r;
  if (modo === 'simple') return [];
  const hasta = Math.floor((d * seno(ymax, L)) / lam + 1e-9);
  if (hasta > MAX_PICOS) return null;
  const cuantas = modo === 'doble' ? 2 : N;
  return Array.from({ length: 2 * hasta + 1 }, (_, k) => {
    const m = k - hasta;
    const s = (m * lam) / d;
    const cos = Math.sqrt(Math.max(1e-12, 1 - s * s));
    return { m, y: lugar(s, L), w: (L * lam) / (cuantas * d * cos ** 3), I: sinc((Math.PI * m * a) / d) ** 2 };
  });
}

/** The highest order that there is: one at exactly 90° never arrives. */
export const ordenMaximo = (d: number, lam: number): number => Math.max(0, Math.ceil((d / lam) * (1 - 1e-12)) - 1);

/** Whether an order falls where a single slit sends no light. */
export function ausente(m: number, a: number, d: number): boolean {
  const x = (m * a) / d;
  return m > 0 && Math.round(x) > 0 && Math.abs(x - Math.round(x)) < 1e-6 * x;
}

/** The secondary maxima of one slit: the roots of tan β = β. */
export function secundariosRendija(n: number): number[] {
  const f = (b: number): number => Math.sin(b) - b * Math.cos(b);
  return Array.from({ length: n }, (_, i) => {
    const k = i + 1;
    let [lo, hi] = [k * Math.PI + 1e-12, (k + 0.5) * Math.PI - 1e-12];
    const signo = Math.sign(f(lo));
    for (let j = 0; j < 90; j++) {
      const m = (lo + hi) / 2;
      if (Math.sign(f(m)) === signo) lo = m;
      else hi = m;
    }
    return (lo + hi) / 2;
  });
}
