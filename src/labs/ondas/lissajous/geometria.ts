import type { P2, Ventana } from '../../../kits/plano/tipos';

/** The places of the drawing around a square screen of half size S. */
export interface GeoLis {
  S: number;
  /** The length of the panels beside the screen and below it. */
  Lp: number;
  /** The panel at the left, from right to left; the lower one, from its top down. */
  xl0: number;
  xl1: number;
  yb0: number;
  yb1: number;
  /** The phase knob in the corner between them. */
  C: P2;
  Rk: number;
  vista: Ventana;
}

export function geomLis(S: number): GeoLis {
  const [g, Lp] = [0.1 * S, 0.8 * S];
  const [cerca, lejos] = [-S - g, -S - g - Lp];
  const medio = (cerca + lejos) / 2;
  return {
    S,
    Lp,
    xl0: cerca,
    xl1: lejos,
    yb0: cerca,
    yb1: lejos,
    C: [medio, medio],
    Rk: 0.3 * Lp,
    vista: { x0: lejos - 0.06 * S, x1: 1.5 * S, y0: lejos - 0.2 * S, y1: 1.3 * S },
  };
}

/** The half size of a screen for amplitudes up to A. */
export function pantallaPara(A: number): number {
  if (!(A > 0)) return 5;
  const orden = 10 ** Math.floor(Math.log10(A));
  return orden * ([1, 1.5, 2, 3, 5, 7.5, 10].find((paso) => paso * orden >= A * (1 - 1e-9)) ?? 10);
}
