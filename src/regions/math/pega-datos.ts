import { bloqueDeNumeros } from '../../core/comun/bloque';
import { antesDelCursor, type Campo } from '../../kits/campo';

const EN_CORCHETE = /(?:\\lbrack|\[)\s*$/;

/**
 * Numbers copied from a spreadsheet come in as a list, «[1.42;1.79;2.1]». The field would take the lines for one long
 * number with commas.
 */
export function pegaDatos(mf: Campo, ev: ClipboardEvent): void {
  const filas = bloqueDeNumeros(ev.clipboardData?.getData('text/plain') ?? '');
  if (!filas) return;
  ev.preventDefault();
  ev.stopPropagation();
  const lista = filas.map((f) => f.join(',')).join(';');
  const dentro = EN_CORCHETE.test(antesDelCursor(mf));
  mf.insert(dentro ? lista : `\\left\\lbrack${lista}\\right\\rbrack`, {
    format: 'latex',
    insertionMode: 'replaceSelection',
    selectionMode: 'after',
    feedback: false,
  });
}
