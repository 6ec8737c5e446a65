import { el } from './elementos';

/** Pages opened from disk have no clipboard of their own. */
function copiaSeleccion(texto: string): boolean {
  const caja = el('textarea', { value: texto, style: { position: 'fixed', opacity: 0 } });
  const antes = document.activeElement;
  document.body.append(caja);
  caja.select();
  const copiado = document.execCommand('copy');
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
  return copiaSeleccion(texto);
}
