import { el, emerge, recuerdaFoco } from '../../kits/dom';
import type { TextRegion } from './region';

/** A small window of a text's tools, under the control that opened it; it goes with the text. Answers what closes it. */
export function abreEmergente(r: TextRegion, ventana: HTMLElement, ancla?: Element | null): () => void {
  const devuelve = recuerdaFoco();
  const barra = document.querySelector('.torv-fmtbar:not([hidden])');
  const cierra = emerge(ventana, {
    ancla,
    lugar: (ancla ?? barra ?? r.el!).getBoundingClientRect(),
    alCerrar(conEscape) {
      // who chose something with the keys of the window chose it for the words from which it was opened
      devuelve(ventana);
      if (conEscape) r.restaura();
    },
  });
  r.flotante(ventana, cierra);
  return cierra;
}

export const ventana = (clase: string, titulo: string, ...dentro: Parameters<typeof el>[2][]): HTMLElement =>
  el('div', { class: `torv-popover torv-tx-pop ${clase}`, role: 'dialog', aria: { label: titulo } }, ...dentro);
