import { conFocoDevuelto } from '../../../kits/dom';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';

/**
 * Takes into the sheet what was typed and has not reached it yet: fields wait for a pause, or until they are left.
 * Whoever saves, asks whether there is something to save or replaces the sheet calls it first.
 */
export function asienta(app: Aplicacion): void {
  const foco = document.activeElement;
  if (foco instanceof HTMLInputElement && foco.id === 'torv-title') app.titula(foco.value);
  TORV.Encabezados?.asienta();
  TORV.DibujoRegion?.asientaTexto();
  conFocoDevuelto(() => app.doc.asienta());
}
