import { el, junto, oyentes, ventanaLibre } from '../../kits/dom';
import type { TextRegion } from './region';

/**
 * A small window of a text's tools, under the control that opened it. It goes with Escape, with a press outside and with
 * the text. Answers what closes it.
 */
export function abreEmergente(r: TextRegion, ventana: HTMLElement, ancla?: Element | null): () => void {
  const vida = oyentes();
  const cierra = (): void => {
    vida.termina();
    ventana.remove();
  };
  document.body.append(ventana);
  const barra = document.querySelector('.torv-fmtbar:not([hidden])');
  const caja = (ancla ?? barra ?? r.el!).getBoundingClientRect();
  const { left, top } = junto(caja, { w: ventana.offsetWidth, h: ventana.offsetHeight }, ventanaLibre());
  ventana.style.left = `${left}px`;
  ventana.style.top = `${top}px`;
  r.flotante(ventana, cierra);
  // the press that opened it is not over yet
  setTimeout(() => {
    // a press on its own control is the control's to answer
    const fuera = (nodo: Node): boolean => !ventana.contains(nodo) && !ancla?.contains(nodo);
    vida.en(document, 'pointerdown', ({ target }) => fuera(target as Node) && cierra(), { capture: true });
    vida.en(
      document,
      'keydown',
      (ev) => {
        if (ev.key !== 'Escape') return;
        ev.preventDefault();
        ev.stopPropagation();
        cierra();
        r.restaura();
      },
      { capture: true },
    );
  });
  return cierra;
}

export const ventana = (clase: string, titulo: string, ...dentro: Parameters<typeof el>[2][]): HTMLElement =>
  el('div', { class: `torv-popover torv-tx-pop ${clase}`, role: 'dialog', aria: { label: titulo } }, ...dentro);
