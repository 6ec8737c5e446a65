/** How far a key scrolls, from the height that is seen and the whole one. */
const TECLAS: Readonly<Record<string, (vista: number, todo: number) => number>> = {
  ArrowDown: () => 48,
  ArrowUp: () => -48,
  PageDown: (vista) => 0.9 * vista,
  PageUp: (vista) => -0.9 * vista,
  Home: (_, todo) => -todo,
  End: (_, todo) => todo,
};

const CON_FLECHAS =
  'textarea, select, input, math-field, [contenteditable]:not([contenteditable="false"]), [role="tab"], [role="listbox"], [role="option"], [role="slider"], [role="grid"], [role="menuitem"]';
const DE_RENGLON = /^(?:text|search|number|)$/;

const seDesplaza = (n: Element): boolean =>
  n.scrollHeight > n.clientHeight + 1 && /auto|scroll/.test(getComputedStyle(n).overflowY);

/** Whether the key belongs to what has the focus. In a line of text only its up and down pages mean nothing. */
function esSuya({ key, target }: KeyboardEvent): boolean {
  const suyo = target instanceof Element ? target.closest(CON_FLECHAS) : null;
  if (suyo instanceof HTMLInputElement && DE_RENGLON.test(suyo.type)) return !key.startsWith('Page');
  return suyo !== null;
}

/**
 * Scrolls a dialog with the keys while the focus is on its buttons or its search box, which stand outside of what
 * scrolls. True when it did.
 */
export function desplazaConTeclas(ev: KeyboardEvent, dialogo: HTMLElement): boolean {
  const cuanto = Object.hasOwn(TECLAS, ev.key) ? TECLAS[ev.key] : null;
  if (!cuanto || ev.ctrlKey || ev.metaKey || ev.altKey || ev.shiftKey || esSuya(ev)) return false;
  const todos = [...dialogo.querySelectorAll('*')].filter(seDesplaza);
  // the browser scrolls what holds the focus
  if (todos.some((n) => n.contains(ev.target as Node))) return false;
  const blanco = todos.reduce<Element | null>((a, b) => (a && a.clientHeight >= b.clientHeight ? a : b), null);
  if (!blanco) return false;
  blanco.scrollBy(0, cuanto(blanco.clientHeight, blanco.scrollHeight));
  return true;
}
