/** What the page was pressed with last; a key takes it back. */
let ultimo: string | null = null;

if (typeof document !== 'undefined') {
  const opciones = { capture: true, passive: true };
  document.addEventListener('pointerdown', (ev) => (ultimo = ev.pointerType), opciones);
  document.addEventListener('keydown', () => (ultimo = null), opciones);
}

/** Whether what happens now was asked for with a pen. */
export const conPluma = (): boolean => ultimo === 'pen';

/**
 * Whether a finger asks for this menu, perhaps only by choosing what is written. Some browsers say of its menu event that it
 * is the mouse's: what was pressed last tells.
 */
export const menuDeDedo = (ev: MouseEvent): boolean =>
  ultimo === 'touch' || (ev as PointerEvent).pointerType === 'touch';
