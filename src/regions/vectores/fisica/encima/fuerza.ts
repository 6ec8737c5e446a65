import type { P2 } from '../../../../kits/plano/tipos';
import { flecha, rotulo } from '../../pinta/trazos';
import { busca, cajaDe, type Lienzo } from '../pinta/lienzo';
import { cubreCaja, ocupa } from '../pinta/trazos';
import { mas } from '../rampa';

export interface Calculada {
  nombre: string;
  color: string;
  ancho?: number;
  rayas?: readonly number[];
  /** Behind its name. */
  cola?: string;
  /** Where on the arrow its name looks for room. */
  donde?: number;
}

/** The arrow of a force that no vector of the region is: the drawing computes it. From a to b, in pixels. */
export function calculada(l: Lienzo, a: P2, b: P2, c: Calculada): void {
  const { nombre, color, ancho = 2.8, rayas, cola = '', donde = 0.75 } = c;
  const d: P2 = [b[0] - a[0], b[1] - a[1]];
  const largo = Math.hypot(...d);
  if (!(largo > 1)) return;
  flecha(l.ctx, a, b, color, ancho, rayas, l.papel);
  ocupa(l, a, b);
  if (largo <= 6) return;
  const giro = (Math.atan2(-d[1], d[0]) * 180) / Math.PI;
  const c0 = busca(l, mas(a, d, donde), cola ? 36 : 28, 24, giro + 90);
  rotulo(l.ctx, nombre, c0, color, l.papel, cola);
  cubreCaja(l, cajaDe(c0, 28, 24));
}
