import { hexDe, luminancia as luz, razon as razonDe } from '../../../kits/color';
import { concreto } from './codigo';

/** Soft inks first: pure black and white serve where neither can be read. */
const SUAVES = ['#14181d', '#f7f9fb'] as const;
const PURAS = ['#000000', '#ffffff'] as const;
/** What plain text needs. */
const LEGIBLE = 4.5;

/** Relative luminance of a concrete colour, from 0 to 1. */
export function luminancia(color: string): number | null {
  const rgba = concreto(color);
  return rgba && luz(hexDe(rgba));
}

function mejor([a, b]: readonly [string, string], fondo: string): [tinta: string, contraste: number] {
  const [ra, rb] = [razonDe(fondo, a), razonDe(fondo, b)];
  return ra >= rb ? [a, ra] : [b, rb];
}

/** The ink that reads well on a background; null for one that follows the theme, lets the paper through or cannot be read. */
export function contraste(fondo: string): string | null {
  const rgba = concreto(fondo);
  if (!rgba || rgba[3] < 1) return null;
  const suave = mejor(SUAVES, hexDe(rgba));
  const pura = mejor(PURAS, hexDe(rgba));
  return suave[1] >= LEGIBLE || suave[1] >= pura[1] ? suave[0] : pura[0];
}
