import { lugarEn } from '../../kits/dom';
import { ENFOCABLES } from '../../kits/dom/foco';

/** What lies at a place of the window, also inside a formula's field. */
function enPunto({ clientX: x, clientY: y }: MouseEvent): Element | null {
  let nodo = document.elementFromPoint(x, y);
  for (;;) {
    const dentro = nodo?.shadowRoot?.elementFromPoint(x, y);
    if (!dentro || dentro === nodo) return nodo;
    nodo = dentro;
  }
}

/** Gives the focus as the browser does after a press, with the caret where one pressed. */
function enfoca(nodo: Element, { clientX, clientY }: MouseEvent): void {
  const destino = nodo.closest<HTMLElement>(`${ENFOCABLES}, [contenteditable]`);
  destino?.focus({ preventScroll: true });
  const lugar = lugarEn(clientX, clientY);
  if (lugar && destino?.isContentEditable) document.getSelection()?.collapse(lugar.nodo, lugar.n);
  // a field for numbers has no caret that can be set
  else if (lugar && lugar.nodo === destino && (destino as HTMLInputElement).selectionStart != null)
    (destino as HTMLInputElement).setSelectionRange(lugar.n, lugar.n);
  if (destino instanceof HTMLSelectElement) destino.showPicker?.();
}

/**
 * A whole click for what lies below a cover that goes away when it is pressed. The browser has chosen already whom the
 * press is for, and would give the click to what holds both the cover and the button below it.
 */
export function reenvia(tapa: HTMLElement, casa: HTMLElement, quita: () => void): void {
  let debajo: Element | null = null;
  let conRaton = true;
  addEventListener('pointerdown', () => (debajo = null), { capture: true });
  tapa.addEventListener('pointerdown', (ev) => {
    ev.stopPropagation();
    quita();
    const nodo = enPunto(ev);
    conRaton = nodo?.dispatchEvent(new PointerEvent(ev.type, ev)) ?? false;
    debajo = nodo;
  });
  tapa.addEventListener('mousedown', (ev) => {
    ev.preventDefault();
    ev.stopPropagation();
    if (conRaton && debajo?.dispatchEvent(new MouseEvent(ev.type, ev))) enfoca(debajo, ev);
  });
  casa.addEventListener(
    'click',
    (ev) => {
      let nodo = debajo;
      debajo = null;
      if (!nodo || ev.target !== casa) return;
      ev.stopPropagation();
      const hasta = enPunto(ev);
      while (nodo && !nodo.contains(hasta))
        nodo = nodo.parentElement ?? (nodo.getRootNode() as Partial<ShadowRoot>).host ?? null;
      nodo?.dispatchEvent(new PointerEvent(ev.type, ev));
    },
    { capture: true },
  );
}
