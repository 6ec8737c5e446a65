import { esCifra, esDeNumero } from './atomos';
import { type Atomo, type Campo, nucleo } from './nucleo';
import { latexDe } from './trozos';

/** What a deletion leaves. The field alone takes more than was chosen. */

/**
 * The Delete key before the last sign of 25² or a²: whoever writes another one there wants the exponent, which the field
 * would take too. Answers whether the key was answered.
 */
export function suprimeBase(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  const aqui = modelo?.at(mf.position);
  const sigue = aqui?.rightSibling;
  if (!modelo || !aqui || !sigue) return false;
  if (!mf.selectionIsCollapsed) {
    // whoever deletes the hole that was left wants no exponent either
    if (aqui.type === 'placeholder' && sigue.type === 'subsup')
      mf.selection = { ranges: [[mf.position - 1, modelo.offsetOf(sigue)]] };
    return false;
  }
  if (sigue.type !== 'mord' || sigue.rightSibling?.type !== 'subsup') return false;
  mf.selection = { ranges: [[mf.position, modelo.offsetOf(sigue)]] };
  if (esCifra(sigue) && esDeNumero(aqui)) return mf.executeCommand('deleteBackward');
  return mf.insert('\\placeholder{}', { insertionMode: 'replaceSelection', selectionMode: 'placeholder' });
}

/** What holds a part that may stand empty for a moment. */
const CON_HUECO = /^(?:leftright|genfrac|surd|subsup)$/;

/** Whether all of such a part is chosen. */
function eligeParte(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  if (!modelo || mf.selectionIsCollapsed) return false;
  const [desde = 0, hasta = 0] = mf.selection.ranges[0]!;
  const [antes, ultimo] = [modelo.at(desde), modelo.at(hasta)];
  if (antes.type !== 'first' || !ultimo.isLastSibling || ultimo.type === 'placeholder') return false;
  return antes === ultimo.firstSibling && CON_HUECO.test(ultimo.parent?.type ?? '');
}

/**
 * When all that stands in an exponent, a root, a fraction's half or a parenthesis was chosen and is deleted, a hole takes its
 * place. The field would take the power or the parentheses too, and 2(3,5+1) with a 7 for the sum was 27. Whoever deletes
 * the hole wants them gone. Answers whether it did.
 */
export function dejaHueco(mf: Campo): boolean {
  if (!eligeParte(mf)) return false;
  mf.insert('\\placeholder{}', { insertionMode: 'replaceSelection', selectionMode: 'placeholder' });
  const hueco = nucleo(mf)!.model.at(mf.position);
  if (hueco.parent?.type === 'subsup') sinExponente.add(hueco);
  return true;
}

/** The holes that deleted exponents and subscripts have left. */
const sinExponente = new WeakSet<Atomo>();

/** Whoever ends the formula without writing another exponent there wanted it gone: a² is a then, and no error. */
export function quitaExponente(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  for (let i = modelo ? mf.lastOffset : 0; i > 0; i--) {
    const hueco = modelo!.at(i);
    const indice = sinExponente.has(hueco) ? hueco.parent! : undefined;
    const base = indice?.leftSibling;
    if (!indice || !base?.leftSibling) continue;
    const queda = latexDe(modelo!, [indice]).replace(/[_^]\{\\placeholder\{\}\}/, '');
    const latex = latexDe(modelo!, [base]) + queda;
    mf.selection = { ranges: [[modelo!.offsetOf(base.leftSibling), modelo!.offsetOf(indice)]] };
    mf.insert(latex, { insertionMode: 'replaceSelection', selectionMode: 'after' });
  }
}

/** The same when it is cut. */
export function corta(mf: Campo, ev: ClipboardEvent): void {
  const n = nucleo(mf);
  if (!n || !mf.isSelectionEditable || !eligeParte(mf)) return;
  n.onCopy(ev);
  ev.preventDefault();
  ev.stopPropagation();
  dejaHueco(mf);
}
