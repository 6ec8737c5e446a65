/** Some browsers say of a finger's menu event that it is the mouse's: what was pressed last tells. */
let dedo = false;

if (typeof document !== 'undefined') {
  const opciones = { capture: true, passive: true };
  document.addEventListener('pointerdown', (ev) => (dedo = ev.pointerType === 'touch'), opciones);
  document.addEventListener('keydown', () => (dedo = false), opciones);
}

/** Whether a finger asks for this menu, perhaps only by choosing what is written. */
export const menuDeDedo = (ev: MouseEvent): boolean => dedo || (ev as PointerEvent).pointerType === 'touch';
