import { conDedo } from '../../kits/dom';
import { regionDelFoco } from './dentro';
import type { Sheet } from './sheet';

/** When something is chosen, the keys are not for another region that still has the focus: the sheet takes it. */
export function teclasConEleccion(hoja: Sheet): void {
  const id = regionDelFoco();
  if (id !== null && hoja.doc.selection.size > 0 && !hoja.doc.selection.has(id)) hoja.enfoca();
}

/** Whoever chooses, a menu, a key, a paste, a step taken back: what is typed next changes no region that was left. */
export function sigueEleccion(hoja: Sheet): void {
  let porMirar = false;
  hoja.doc.on('select', () => {
    if (porMirar) return;
    porMirar = true;
    // Who chooses may give the focus to a field in the same turn; and a field that is left tells of its change, which is
    // no part of the step that chose.
    queueMicrotask(() => {
      porMirar = false;
      teclasConEleccion(hoja);
    });
  });
}

/**
 * A region that goes away, alone or with its sheet, takes the field with it that had the focus: the sheet has it then, and
 * not the page. A finger would get a keyboard that it did not ask for.
 */
export function recogeFoco(hoja: Sheet): void {
  let ultimo: EventTarget | null = null;
  hoja.els.layer.addEventListener('focusin', ({ target }) => {
    ultimo = target;
  });
  const recoge = (): void => {
    const seFue = ultimo instanceof Element && !ultimo.isConnected;
    if (seFue && document.activeElement === document.body && !conDedo()) hoja.enfoca();
  };
  // whoever takes it away may still give the focus to something else
  for (const ev of ['load', 'remove'] as const) hoja.doc.on(ev, () => queueMicrotask(recoge));
}
