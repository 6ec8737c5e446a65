import { coma, menos } from '../../../core/comun/texto';
import type { Vista } from '../base/modelo';

/** A number with at most so many decimals: never −0, never trailing zeros. */
export function numCorto(x: number, dec: number): string {
  if (!Number.isFinite(x)) return '—';
  const redondo = Math.round(x * 10 ** dec) / 10 ** dec;
  return menos(coma(String(Number(redondo.toFixed(dec)) + 0)));
}

/** Decimals that tell neighbouring pixels apart. */
const decimales = (tramo: number): number => Math.min(9, Math.max(0, 2 - Math.floor(Math.log10(tramo / 10))));

/** «x = 2,59   y = −0,49». */
export function lecturaCoord(
  x: number,
  y: number,
  { xmin, xmax, ymin, ymax }: Pick<Vista, 'xmin' | 'xmax' | 'ymin' | 'ymax'>,
  unidadEje = '',
): string {
  const dec = decimales(Math.min(xmax - xmin, ymax - ymin));
  const de = (v: number): string => `${numCorto(v, dec)}${unidadEje ? ` ${unidadEje}` : ''}`;
  return `x = ${de(x)}   y = ${de(y)}`;
}
