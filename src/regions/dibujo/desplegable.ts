import { el, type Hijo, junto, oyentes, ventanaLibre } from '../../kits/dom';

let abierta: { ancla: Element | null; cierra: () => void } | null = null;

/** Closes the open window of the drawing's tools, if there is one. */
export const cierraDesplegable = (): void => abierta?.cierra();

/** Whether the window under a button is open: pressed again, the button closes it. */
export const desplegadoEn = (ancla: Element): boolean => abierta?.ancla === ancla;

/** Puts a window under a button, or above it. It goes with Escape and with a press outside. Answers what closes it. */
export function despliega(ancla: Element | null, clase: string, titulo: string, ...dentro: Hijo[]): () => void {
  cierraDesplegable();
  const caja = el(
    'div',
    { class: `torv-popover torv-dib-menu ${clase}`, role: 'dialog', aria: { label: titulo } },
    dentro,
  );
  const vida = oyentes();
  const cierra = (): void => {
    vida.termina();
    caja.remove();
    if (abierta?.cierra === cierra) abierta = null;
  };
  abierta = { ancla, cierra };
  document.body.append(caja);
  const sitio = ancla?.getBoundingClientRect() ?? { left: 40, top: 114, bottom: 120 };
  const { left, top } = junto(sitio, { w: caja.offsetWidth, h: caja.offsetHeight }, ventanaLibre());
  Object.assign(caja.style, { left: `${left}px`, top: `${top}px` });
  caja.addEventListener('pointerdown', (ev) => ev.stopPropagation());
  // the press that opened it is not over yet
  setTimeout(() => {
    const fuera = (n: Node): boolean => !caja.contains(n) && !ancla?.contains(n);
    vida.en(document, 'pointerdown', (ev) => fuera(ev.target as Node) && cierra(), { capture: true });
    vida.en(
      document,
      'keydown',
      (ev) => {
        if (ev.key !== 'Escape') return;
        ev.preventDefault();
        ev.stopPropagation();
        cierra();
      },
      { capture: true },
    );
  });
  return cierra;
}
