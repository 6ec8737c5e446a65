import { BLANCO_DURO } from '../comillas';
import { esDecimal, esHueco } from './atomos';
import { antesDelCursor } from './cursor';
import { type Campo, nucleo } from './nucleo';

const ESCAPES: Readonly<Record<string, string>> = {
  '\\': '\\textbackslash',
  '^': '\\textasciicircum',
  '~': '\\textasciitilde',
};

const escapa = (letra: string): string => ESCAPES[letra] ?? (/[{}#$%&_]/.test(letra) ? `\\${letra}` : letra);

/**
 * Of a text that was typed, the field writes some signs as commands: «{k} son» as «{k}son», since a command swallows the
 * blank behind it, and «5 €» as «5 \\euro». They are written as they are. Of several blanks it would read one.
 */
export function escapaTextos(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo) return;
  for (let i = 1; i <= mf.lastOffset; i++) {
    const atomo = modelo.at(i);
    const { mode, type, value } = atomo;
    if (mode !== 'text' || !/^(?:text|mord)$/.test(type) || !value || /^[a-zA-Z\d]$/.test(value)) continue;
    const antes = modelo.at(i - 1).value ?? '';
    const esDuro = Object.hasOwn(ESCAPES, antes) || /\s/.test(antes);
    const latex = /\s/.test(value) ? (esDuro ? BLANCO_DURO : ' ') : escapa(value);
    // the field forgets it when it moves the sign, as into a fraction
    Object.defineProperty(atomo, 'verbatimLatex', { configurable: true, get: () => latex, set() {} });
  }
}

/** In a text the field takes «$» for the beginning of a formula. */
export const escribeDolar = (mf: Campo): boolean =>
  mf.insert('\\text{\\$}', { format: 'latex', selectionMode: 'after', mode: 'math' });

/** Opens a text at the caret, with its quotes. */
export function abreTexto(mf: Campo): void {
  mf.insert('\\text{“”}', { format: 'latex', selectionMode: 'after', silenceNotifications: true, feedback: false });
  mf.position -= 1;
  mf.executeCommand(['switchMode', 'text']);
}

/** Its closing quotes may have been deleted, and the field take its end for a formula. */
function quedaAbierto(mf: Campo): boolean {
  escapaTextos(mf);
  return /“[^”]*$/.test(antesDelCursor(mf));
}

/** Whether a key ends the text in which the caret stands: «» may also stand inside it. */
export const acabaTexto = (mf: Campo, tecla: string): boolean =>
  /^["”»]$/.test(tecla) &&
  (mf.mode === 'text' || quedaAbierto(mf)) &&
  (tecla !== '»' || !/«[^»]*$/.test(antesDelCursor(mf)));

/** Leaves the text in which the caret stands. */
export function cierraTexto(mf: Campo): boolean {
  while (mf.position < mf.lastOffset && mf.getValue(mf.position, mf.position + 1, 'latex').includes('\\text')) {
    mf.position += 1;
  }
  mf.executeCommand(['switchMode', 'math']);
  return !quedaAbierto(mf) || mf.insert('\\text{”}', { format: 'latex', selectionMode: 'after', mode: 'math' });
}

/** Behind its closing quotes, where an arrow leads too, no text goes on, nor in the place of a whole one. */
export function saleDeComillas(mf: Campo): void {
  const antes = nucleo(mf)?.model.at(Math.min(...mf.selection.ranges.flat()));
  const esDeTexto = antes?.mode === 'text' && antes.type !== 'first';
  if (!mf.selectionIsCollapsed && !esDeTexto) mf.executeCommand('deleteBackward');
  else if (antes?.value !== '”' || antes.rightSibling?.mode === 'text') return;
  mf.executeCommand(['switchMode', 'math']);
}

/** Takes both quotes away when nothing stands between them. Whether that was so. */
export function borraComillas(mf: Campo): boolean {
  const antes = mf.selectionIsCollapsed ? nucleo(mf)?.model.at(mf.position) : undefined;
  if (antes?.value !== '“' || antes.rightSibling?.value !== '”') return false;
  mf.position += 1;
  mf.executeCommand('deleteBackward');
  mf.executeCommand('deleteBackward');
  return mf.executeCommand(['switchMode', 'math']) || true;
}

/** saluda("Ana"): where an argument begins, quotes open a text. Whether they did. */
export function escribeArgumento(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  let antes = modelo?.at(mf.position);
  while (esHueco(antes)) antes = antes!.leftSibling;
  const { parent, type, value = '' } = antes ?? {};
  if (parent?.leftDelim !== '(' || !(type === 'first' || /^[,;=]$/.test(value) || esDecimal(antes))) return false;
  abreTexto(mf);
  return true;
}
