import type { Documento } from '../../core/documento/tipos';
import { PAUSA_IMPRIME, toHTML } from './html';

/**
 * Writes a page that prints itself into a new window; false when there is none. A window written from here may not run the
 * page's own script: then it is printed from here.
 */
export function imprimeEn(ventana: (Window & { torvImprime?: boolean }) | null, html: string): boolean {
  if (!ventana) return false;
  const { document: suyo } = ventana;
  suyo.open();
  suyo.write(html);
  suyo.close();
  const imprime = (): void => {
    if (!ventana.torvImprime) setTimeout(() => ventana.closed || ventana.print(), PAUSA_IMPRIME);
  };
  if (suyo.readyState === 'complete') imprime();
  else ventana.addEventListener('load', imprime, { once: true });
  return true;
}

/** Opens the sheet as text in a window, and its printing. */
export const print = (doc: Documento): boolean =>
  imprimeEn(window.open('', '_blank'), toHTML(doc, { autoprint: true }));
