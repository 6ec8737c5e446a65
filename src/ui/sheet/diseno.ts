import { TORV } from '../../torv';
import { PAGES } from './constantes';
import type { Sheet } from './sheet';

/** Page design, once it follows the sheet's document. */
export const diseno = () => (TORV.Pagina?.doc ? TORV.Pagina : null);

/** One page in paper pixels. */
export function pageSize(hoja: Sheet): { w: number; h: number } {
  const medidas = diseno()?.medidas();
  return medidas ? { w: medidas.wpx, h: medidas.hpx } : (PAGES[hoja.pageMode] ?? PAGES.carta!);
}
