import { el } from './elementos';

/** The older way, for pages and moments that are refused the clipboard: the browser copies what is selected. */
function copiaSeleccion(texto: string, html?: string): boolean {
  const caja = el('textarea', { value: texto, style: { position: 'fixed', opacity: 0 } });
  const antes = document.activeElement;
  const conHtml = (ev: ClipboardEvent): void => {
    if (!html || !ev.clipboardData) return;
    ev.clipboardData.setData('text/plain', texto);
    ev.clipboardData.setData('text/html', html);
    ev.preventDefault();
    ev.stopImmediatePropagation();
  };
  document.body.append(caja);
  caja.select();
  addEventListener('copy', conHtml, { capture: true });
  const copiado = document.execCommand('copy');
  removeEventListener('copy', conHtml, { capture: true });
  caja.remove();
  if (antes instanceof HTMLElement) antes.focus({ preventScroll: true });
  return copiado;
}

/** Puts a text on the system's clipboard, with the same as HTML beside it when given; false when it could not. */
export async function copiaTexto(texto: string, html?: string): Promise<boolean> {
  try {
    if (html && navigator.clipboard?.write) {
      const partes = { 'text/plain': texto, 'text/html': html };
      const datos = Object.entries(partes).map(([tipo, t]) => [tipo, new Blob([t], { type: tipo })]);
      await navigator.clipboard.write([new ClipboardItem(Object.fromEntries(datos))]);
      return true;
    }
    if (navigator.clipboard?.writeText) {
      await navigator.clipboard.writeText(texto);
      return true;
    }
  } catch {
    // refused, the older way may still work
  }
  return copiaSeleccion(texto, html);
}
