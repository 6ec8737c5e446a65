import { VINETAS } from './catalogo';
import { ponCaret } from './cursor';
import { bloqueDe, rangoActual } from './kit/seleccion';
import type { TextRegion } from './region';

const lista = (id: string) => (r: TextRegion) => r.aplicaLista(VINETAS.find((v) => v.id === id)!);

/** What a line may begin with, before a blank, and what it becomes. */
const INICIOS: Record<string, (r: TextRegion) => void> = {
  '#': (r) => r.ponEtiqueta('h1'),
  '##': (r) => r.ponEtiqueta('h2'),
  '###': (r) => r.ponEtiqueta('h3'),
  '-': lista('disco'),
  '*': lista('disco'),
  '1.': lista('n1'),
  '1)': lista('n2'),
  'a.': lista('na'),
  'a)': lista('na'),
  '[]': lista('tarea'),
};

/** The marks that the item of a list may bear, as one writes them by hand: «b)» and «b.» for the second one. */
function marcasDe(item: Element): string[] {
  const lista = item.parentElement as HTMLElement;
  if (lista.localName !== 'ol') return ['-', '*', '•'];
  const n = Array.from(lista.children).indexOf(item) + (lista as HTMLOListElement).start;
  const letra = String.fromCharCode(96 + n);
  const marca = { 'lower-alpha': letra, 'upper-alpha': letra.toUpperCase() }[lista.style.listStyleType] ?? `${n}`;
  return [`${marca}.`, `${marca})`];
}

/**
 * Turns the sign with which a line begins into a heading or a list, when a blank was typed after it. The mark that an item of
 * a list bears already is not written twice.
 */
export function abreviatura(r: TextRegion, tecla: string | null): boolean {
  const rango = rangoActual(r.cuerpo);
  const nodo = rango?.startContainer;
  if (!/^[ \u00A0]$/.test(tecla ?? '') || !rango?.collapsed || !(nodo instanceof Text)) return false;
  const bloque = bloqueDe(r.cuerpo, nodo);
  if (!bloque || !/^(?:p|li)$/.test(bloque.localName) || bloque.firstChild !== nodo) return false;
  const inicio = nodo.data.slice(0, rango.startOffset - 1);
  const repetida = bloque.localName === 'li' && marcasDe(bloque).includes(inicio);
  const accion = bloque.localName === 'p' && Object.hasOwn(INICIOS, inicio) ? INICIOS[inicio] : undefined;
  if (!accion && !repetida) return false;
  // undoing it gives back the sign
  r.commitNow();
  nodo.deleteData(0, rango.startOffset);
  if (!bloque.textContent) bloque.replaceChildren(document.createElement('br'));
  ponCaret(nodo.isConnected ? nodo : bloque, 0);
  r.guardaRango();
  if (accion) accion(r);
  else r.onInput();
  return true;
}
