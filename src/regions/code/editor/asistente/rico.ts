import { el } from '../../../../kits/dom';

const TROZO = /\*\*(.+?)\*\*|`([^`]+)`|(?<!\w)_([^_]+)_(?!\w)/g;

/** A line of text with **bold**, `code` and _slanted_ words. */
function renglon(texto: string): (string | HTMLElement)[] {
  const nodos: (string | HTMLElement)[] = [];
  let i = 0;
  for (const m of texto.matchAll(TROZO)) {
    nodos.push(texto.slice(i, m.index));
    nodos.push(m[1] ? el('b', null, m[1]) : m[2] ? el('code', null, m[2]) : el('em', null, m[3]));
    i = m.index + m[0].length;
  }
  return [...nodos, texto.slice(i)];
}

/** A paragraph, or a block of code when it says so. */
export type Parrafo = string | { codigo: string } | null | undefined | false;

/** Help texts as elements; what is missing leaves nothing. */
export const rico = (...parrafos: Parrafo[]): HTMLElement =>
  el(
    'div',
    { class: 'torv-py-ayuda' },
    parrafos.map((p) => p && (typeof p === 'string' ? el('p', null, renglon(p)) : el('pre', null, p.codigo))),
  );
