import type { Documento } from '../../core/documento/tipos';
import { TORV } from '../../torv';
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

/** Prints a page from a window of its own, or through the Android shell, whose web view opens none. */
export function imprimePagina(html: string): boolean {
  const { Android } = TORV;
  if (!Android?.activo) return imprimeEn(window.open('', '_blank'), html);
  void Android.imprimeHtml(html);
  return true;
}

/** Prints the sheet as text. */
export const print = (doc: Documento): boolean => imprimePagina(toHTML(doc, { autoprint: true }));
