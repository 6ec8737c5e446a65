import { bloqueDeNumeros } from '../../../core/comun/bloque';
import { antesDelCursor, type Campo } from '../../../kits/campo';
import { comaDeLatex } from '../../../math/formulas/lectura-llana';

const EN_CORCHETE = /(?:\\lbrack|\[)\s*$/;

const pon = (mf: Campo, ev: ClipboardEvent, latex: string): void => {
  ev.preventDefault();
  ev.stopPropagation();
  mf.insert(latex, { format: 'latex', insertionMode: 'replaceSelection', selectionMode: 'after', feedback: false });
};

/**
 * Numbers copied from a spreadsheet come in as a list, «[1.42;1.79;2.1]»: the field would take the lines for one long
 * number with commas. A formula with «4,5» in it comes in with its decimal comma.
 */
export function pegaDatos(mf: Campo, ev: ClipboardEvent): void {
  const texto = ev.clipboardData?.getData('text/plain') ?? '';
  const filas = bloqueDeNumeros(texto);
  if (filas) {
    const lista = filas.map((f) => f.join(',')).join(';');
    pon(mf, ev, EN_CORCHETE.test(antesDelCursor(mf)) ? lista : `\\left\\lbrack${lista}\\right\\rbrack`);
    return;
  }
  const formula = comaDeLatex(texto);
  if (formula !== texto && !/[\r\n]/.test(texto.trim())) pon(mf, ev, formula.trim());
}
