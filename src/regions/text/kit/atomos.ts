/** What stands for more than its text: the caret steps over it as over one letter, and no format splits it. */
export const ATOMO = 'span.torv-tex, span.torv-vivo, span.torv-chk';
/** A place for the caret beside an atom; it has no width and is no text. */
export const SITIO = '\u200B';

export const elementoDe = (nodo: Node | null): Element | null =>
  nodo instanceof Element ? nodo : (nodo?.parentElement ?? null);

/** The atom, or the tab, that a node lies in. */
export function atomoDe(nodo: Node | null, raiz: Element): HTMLElement | null {
  const atomo = elementoDe(nodo)?.closest<HTMLElement>(`${ATOMO}, span.torv-tab`) ?? null;
  return atomo && raiz.contains(atomo) ? atomo : null;
}

/** The elements under one that have a style of their own; those inside atoms, thousands in a typeset text, are left out. */
export function conEstilo(raiz: Element): HTMLElement[] {
  return Array.from(raiz.children as HTMLCollectionOf<HTMLElement>).flatMap((hijo) => {
    if (hijo.matches(`${ATOMO}, .torv-tab`)) return [];
    return hijo.hasAttribute('style') ? [hijo, ...conEstilo(hijo)] : conEstilo(hijo);
  });
}

const CON_CONTENIDO = 'li, table, hr, span.torv-tex, span.torv-vivo';

/** Nothing is written in it, and nothing stands in it. */
export const estaVacio = (raiz: Element): boolean =>
  !raiz.querySelector(CON_CONTENIDO) && (raiz.textContent ?? '').replaceAll(SITIO, '').trim() === '';
