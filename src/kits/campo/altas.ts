import { type Campo, nucleo } from './nucleo';

/** Keys that write a small digit at once: «sen²30°», «10⁻³», «v₀t». What follows them stands on the line again. */

type Indice = [signo: string, letra: string];
const PEQUENAS: ReadonlyMap<string, Indice> = new Map([
  ...[...'⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻ⁿ'].map((c, i): [string, Indice] => [c, ['^', '0123456789+-n'[i]!]]),
  ...[...'₀₁₂₃₄₅₆₇₈₉'].map((c, i): [string, Indice] => [c, ['_', String(i)]]),
]);

/** Where the last one ended, as long as nothing else was typed. */
const ultimas = new WeakMap<Campo, { signo: string; posicion: number }>();

/** Forgets where a small digit ended, and tells whether the caret still stands there. */
function trasPequena(mf: Campo): string | undefined {
  const { signo, posicion } = ultimas.get(mf) ?? {};
  ultimas.delete(mf);
  return posicion === mf.position && mf.selectionIsCollapsed ? signo : undefined;
}

/** What a small digit is typed as: «^2», or its figure alone behind another one. Null for any other key. */
export function comoIndice(mf: Campo, tecla: string): string | null {
  const [signo, letra] = PEQUENAS.get(tecla) ?? [];
  if (!signo) return null;
  return trasPequena(mf) === signo ? letra! : signo + letra;
}

/** After a small digit was written. */
export function anotaPequena(mf: Campo, tecla: string): void {
  ultimas.set(mf, { signo: PEQUENAS.get(tecla)![0], posicion: mf.position });
}

/** Before any other key: the caret goes back to the line. */
export function bajaALinea(mf: Campo, tecla: string): void {
  const modelo = trasPequena(mf) && nucleo(mf)?.model;
  const atomo = modelo ? modelo.at(mf.position) : undefined;
  if (!modelo || !/script$/.test(String(atomo?.parentBranch)) || !/^[\p{L}\d.,]$/u.test(tecla)) return;
  mf.position = modelo.offsetOf(atomo!.parent!);
}

/** Before the sign of «³√8»: a small digit that raises nothing is the root's index. Null for any other key. */
export function comoRaiz(mf: Campo, tecla: string): string | null {
  const modelo = tecla === '√' ? nucleo(mf)?.model : undefined;
  const cifra = modelo?.at(mf.position);
  const potencia = cifra?.parentBranch === 'superscript' ? cifra.parent! : undefined;
  const antes = potencia?.type === 'subsup' ? potencia.leftSibling : undefined;
  if (!/^\d$/.test(cifra?.value ?? '') || !/^(?:first|mbin|mrel|mopen)$/.test(antes?.type ?? '')) return null;
  mf.selection = { ranges: [[modelo!.offsetOf(antes!), modelo!.offsetOf(potencia!)]] };
  mf.executeCommand('deleteBackward');
  return `√[${cifra!.value}]`;
}

/** What stood there before the last «*»: the sign may have ended an exponent or a fraction. */
const antesDeAspa = new WeakMap<Campo, unknown>();

/** The second key of «**», which is typed as the power that it is, in the place of the first. Null for any other key. */
export function comoPotencia(mf: Campo, tecla: string): string | null {
  if (tecla !== '*') return null;
  const n = nucleo(mf)!;
  if (n.inlineShortcutBuffer.at(-1)?.keystrokes.at(-1) !== '*') {
    antesDeAspa.set(mf, n.model.getState());
    return null;
  }
  n.model.setState(antesDeAspa.get(mf));
  n.flushInlineShortcutBuffer();
  return '^';
}

/** The formula right behind a «**». */
const conPotencia = new WeakMap<Campo, string>();

export const anotaPotencia = (mf: Campo): unknown => conPotencia.set(mf, mf.value);

/** Backspace right behind «**» takes back its second sign alone: the first is typed anew. Null for any other key. */
export function comoAspa(mf: Campo, tecla: string): string | null {
  if (tecla !== 'Backspace' || !conPotencia.has(mf)) return null;
  const { model } = nucleo(mf)!;
  if (conPotencia.get(mf) !== mf.value || model.at(mf.position).parentBranch !== 'superscript') return null;
  conPotencia.delete(mf);
  model.setState(antesDeAspa.get(mf));
  return '*';
}
