import { ponComoPapel } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { CALCO, cortaPaginas } from '../../archivo/corta';
import type { Sheet } from '../../sheet';

const ELEGIDA = 'torv-selected';

/** The sheet's view, when this is its paper. */
export const vistaDe = (papel: Element): Sheet | null => {
  const hoja = TORV.Sheet?.instancia ?? null;
  return hoja?.els.paper === papel ? hoja : null;
};

/** Shows the paper as it is printed, at its own size. The answer puts everything back. */
export function ponEnPapel(papel: HTMLElement): () => void {
  // last of all: drawings measure the room that they have on the screen
  const vuelve: (() => void)[] = [() => ponComoPapel(false)];
  const zoom = papel.parentElement;
  if (zoom?.style.transform) {
    const { transform } = zoom.style;
    zoom.style.transform = 'none';
    vuelve.push(() => {
      zoom.style.transform = transform;
    });
  }
  const elegidas = [...document.querySelectorAll(`.${ELEGIDA}`)];
  for (const el of elegidas) el.classList.remove(ELEGIDA);
  vuelve.push(() => {
    for (const el of elegidas) el.classList.add(ELEGIDA);
  });
  const hoja = vistaDe(papel);
  const todo = (): void => {
    for (const hazlo of vuelve.splice(0).reverse()) hazlo();
  };
  if (!hoja) {
    document.body.classList.add(CALCO);
    vuelve.push(() => document.body.classList.remove(CALCO));
    return todo;
  }
  try {
    const { fin, vuelve: descorta } = cortaPaginas(hoja);
    vuelve.push(() => hoja.enPapel(false), descorta);
    hoja.enPapel(true, fin);
    return todo;
  } catch (error) {
    todo();
    throw error;
  }
}
