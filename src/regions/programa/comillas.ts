import { abreTexto, type Campo, cierraTexto, enfocaCampo, palabraEscrita } from '../../kits/campo';

/** Whichever quotes the keyboard has. */
export const esComilla = ({ key, ctrlKey, altKey, metaKey }: KeyboardEvent): boolean =>
  (key === '"' || key === '“' || key === '”') && !ctrlKey && !altKey && !metaKey;

const escribe = (mf: Campo, latex: string): boolean =>
  mf.insert(latex, { format: 'latex', selectionMode: 'after', silenceNotifications: true, feedback: false });

/** What is typed over a whole text, or before it, is a formula again: only quotes make a text. */
export function saleDelTexto(mf: Campo, { key, ctrlKey, metaKey }: KeyboardEvent): void {
  if (mf.mode !== 'text' || [...key].length !== 1 || ctrlKey || metaKey) return;
  if (Math.min(...mf.selection.ranges.flat()) > 0) return;
  if (!mf.selectionIsCollapsed) mf.executeCommand('deleteBackward');
  mf.executeCommand(['switchMode', 'math']);
}

/** Opens a text at the caret, or leaves the one in which it stands. */
export function abreOCierraTexto(mf: Campo, alTerminar: () => void): void {
  if (mf.mode === 'text') cierraTexto(mf);
  else {
    enfocaCampo(mf);
    abreTexto(mf);
  }
  alTerminar();
}

const CONECTIVAS: Readonly<Record<string, string>> = { and: '\\land ', or: '\\lor ', not: '\\lnot ' };

/** A blank or a parenthesis behind «and», «or» or «not» makes the sign out of the word: without it the letters would run together. */
export function ponConectiva(mf: Campo): boolean {
  const palabra = mf.mode === 'math' ? palabraEscrita(mf) : '';
  if (!Object.hasOwn(CONECTIVAS, palabra)) return false;
  for (const _ of palabra) mf.executeCommand('deleteBackward');
  // behind a text the field would go on with it
  mf.executeCommand(['switchMode', 'math']);
  return escribe(mf, CONECTIVAS[palabra]!);
}
