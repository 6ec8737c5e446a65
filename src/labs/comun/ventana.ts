import type { Ventana } from '../../kits/plano/tipos';

const CIFRAS = 3;
/** A window so many of its widths from 0 needs more digits to be told from its neighbours. */
const LEJOS = 10;

function lados(a: number, b: number): string[] {
  const lejos = Math.max(Math.abs(a), Math.abs(b)) / Math.abs(b - a);
  const mas = lejos > LEJOS && Number.isFinite(lejos) ? Math.ceil(Math.log10(lejos)) : 0;
  return [a, b].map((lado) => String(Number(lado.toPrecision(Math.min(CIFRAS + mas, 16)))));
}

/** A `claveVista` that is another one when the window is visibly another, or one of the other values. */
export const claveDe = ({ x0, x1, y0, y1 }: Ventana, ...mas: (string | number)[]): string => {
  const [[a, b], [c, d]] = [lados(x0, x1), lados(y0, y1)];
  return [a, b, c, d, ...mas].join('|');
};
