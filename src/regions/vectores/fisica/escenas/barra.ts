/*
 * Draws the bar along y = 0 as a thick line with a thin edge 6 px above and below it, which
 * matches its width of 12.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import type { Cuadro } from '../cuadro';
import { type Lienzo, segun } from '../pinta/lienzo';
import { raya } from '../pinta/trazos';

/** The bar that forces turn about its pivot. */
export function escenaBarra(l: Lienzo, { fisica }: Cuadro): void {
  const { X, Y } = l.M;
  // Without a saved bar it reaches from -3 to 4.
  const [a, b] = (fisica.barra ?? [-3, 4]).map(X) as P2;
  const linea = (dy: number): P2[] => [
    [a, Y(0) + dy],
    [b, Y(0) + dy],
  ];
  raya(l, linea(0), { color: segun(l, '#94a3b8', '#64748b'), ancho: 12, tal: true });
  for (const dy of [-6, 6]) raya(l, linea(dy), { color: segun(l, '#475569', '#cbd5e1'), ancho: 1.2 });
}
