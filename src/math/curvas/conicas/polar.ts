import type { TipoPropia } from './tipos';

/** The conic of eccentricity e with its focus at the origin and the directrix x = −p. */
export const polar = (e: number, p: number, th: number): number => (e === 0 ? 0 : (e * p) / (1 - e * Math.cos(th)));

/** What an eccentricity typed with some ten digits means. */
export function polarTipo(e: number): TipoPropia {
  if (Math.abs(e) < 1e-9) return 'circunferencia';
  if (Math.abs(e - 1) < 1e-9) return 'parabola';
  return e < 1 ? 'elipse' : 'hiperbola';
}
