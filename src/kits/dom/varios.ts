import { el } from './elementos';

/** Hands the user a file. */
export function descarga(nombre: string, blob: Blob): void {
  const href = URL.createObjectURL(blob);
  const enlace = el('a', { href, download: nombre, hidden: true });
  document.body.append(enlace);
  enlace.click();
  enlace.remove();
  // The browser reads the address after the click; some take long when they ask where to save.
  setTimeout(() => URL.revokeObjectURL(href), 60_000);
}

/** Adds the quiet line that a panel or a list shows when there is nothing in it. */
export function vacio(host: Element, texto: string): HTMLElement {
  const linea = el('p', { class: 'torv-vacio' }, texto);
  host.append(linea);
  return linea;
}

/** Writes into a field and makes it as wide as its text, where the browser does not by itself (`field-sizing`). */
export function cine(campo: HTMLInputElement, texto = campo.value): void {
  if (campo.value !== texto) campo.value = texto;
  campo.size = Math.max(1, (texto || campo.placeholder).length);
}

/** Between two looks at letters that are on their way, in ms. */
const PAUSA_LETRAS = 50;

/** True when `fn` has to measure later, and then it runs: what it measures is drawn with letters still on their way. */
export function faltanLetras(fn: () => void): boolean {
  if (document.fonts.status !== 'loading') return false;
  // While the browser lays out anew, `ready` can be an old promise that is kept already: only a later task lets it go on.
  void document.fonts.ready.then(() => setTimeout(fn, PAUSA_LETRAS));
  return true;
}

/** For comparing what people type: lower case, without accents ("Árbol" → "arbol"). */
export const pela = (texto: string): string =>
  texto
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '');
