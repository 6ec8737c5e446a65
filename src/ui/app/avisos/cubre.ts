import { aparta, focoHondo, recuerdaEleccion } from '../../../kits/dom';
import { TORV } from '../../../torv';

/** What lies over the whole page now, the uppermost last. */
const cubiertas: { readonly raiz: HTMLElement }[] = [];

/** What still speaks, and dialogs, which open over whatever there is. */
const ENCIMA = '#torv-toasts, #torv-voz, #torv-modal-root';

/** All of the page that neither holds the element nor lies in it. */
function debajoDe(raiz: HTMLElement): HTMLElement[] {
  const hermanos = (n: HTMLElement): Element[] => [...(n.parentElement?.children ?? [])].filter((h) => h !== n);
  const resto: Element[] = [];
  for (let n = raiz; n !== document.body && n.parentElement; n = n.parentElement) resto.push(...hermanos(n));
  return resto.filter((n): n is HTMLElement => n instanceof HTMLElement && !n.matches(ENCIMA));
}

/**
 * Something lies over the whole page: all else takes neither the focus nor a press, and the sheet leaves the keys alone,
 * until the answer is called. Who had the focus gets it back, with the caret where it was, unless something else was chosen.
 */
export function cubre(raiz: HTMLElement): () => void {
  const antes = focoHondo();
  const conEleccion = (): boolean =>
    antes instanceof HTMLElement && antes.isContentEditable && antes.contains(getSelection()?.anchorNode ?? null);
  const elige = conEleccion() ? recuerdaEleccion() : null;
  const devuelve = aparta(debajoDe(raiz));
  const esta = { raiz };
  cubiertas.push(esta);
  return () => {
    const i = cubiertas.indexOf(esta);
    if (i < 0) return;
    const ultima = i === cubiertas.length - 1;
    cubiertas.splice(i, 1);
    devuelve();
    if (ultima && antes instanceof HTMLElement) {
      const otra = conEleccion();
      antes.focus({ preventScroll: true });
      if (!otra) elige?.();
    }
    // what was done there may have chosen something else
    TORV.Sheet?.instancia?.teclasConEleccion();
  };
}

/** Whether something lies over the page; who covers it asks with its own element whether something lies over that. */
export const modalOpen = (salvo?: HTMLElement): boolean => cubiertas.length > 0 && cubiertas.at(-1)!.raiz !== salvo;

/** Asks the uppermost to close, as the key does. */
export const escapa = (): unknown =>
  cubiertas
    .at(-1)
    ?.raiz.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }));
