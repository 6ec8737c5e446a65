import { esCifra, esDeNumero, sinEscribir } from './atomos';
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
  anotaSinExponente(mf);
  return mf.insert('\\placeholder{}', { insertionMode: 'replaceSelection', selectionMode: 'placeholder' });
}

/**
 * Fields where an exponent or a subscript stands empty because it was deleted. Its atoms would tell nothing: a word that
 * becomes a sign, or an undoing, makes all of them anew.
 */
const sinExponente = new WeakSet<Campo>();

const estaVacio = (rama?: Atomo[]): boolean => !!rama && sinEscribir(rama);
const tieneVacio = (a?: Atomo): boolean =>
  a?.type === 'subsup' && (estaVacio(a.branch('subscript')) || estaVacio(a.branch('superscript')));

function hayVacio(mf: Campo): boolean {
  const { model } = nucleo(mf)!;
  for (let i = mf.lastOffset; i > 0; i--) if (tieneVacio(model.at(i))) return true;
  return false;
}

/** Before a deletion. One that stands empty already is a template's, and waits for its sign. */
export function anotaSinExponente(mf: Campo): void {
  if (nucleo(mf)?.model.at(mf.position).parent?.type === 'subsup' && !hayVacio(mf)) sinExponente.add(mf);
}

/** After a change: whoever has written another exponent there has deleted none. */
export function olvidaExponente(mf: Campo): void {
  if (sinExponente.has(mf) && !hayVacio(mf)) sinExponente.delete(mf);
}

/** Whoever ends the formula without writing another exponent there wanted it gone: a² is a then, and no error. */
export function quitaExponente(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !sinExponente.delete(mf)) return;
  for (let i = mf.lastOffset; i > 0; i--) {
    const indice = modelo.at(i);
    const base = tieneVacio(indice) ? indice.leftSibling : undefined;
    if (!base?.leftSibling) continue;
    const queda = latexDe(modelo, [indice]).replace(/[_^]\{(?:\\placeholder\{\})?\}/g, '');
    const latex = latexDe(modelo, [base]) + queda;
    mf.selection = { ranges: [[modelo.offsetOf(base.leftSibling), modelo.offsetOf(indice)]] };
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
