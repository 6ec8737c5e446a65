import type { Campo, Nucleo } from './nucleo';

/** Whether the key writes a character; Option on a Mac writes signs such as "|", Alt elsewhere calls menus. */
export const escribe = (ev: KeyboardEvent): boolean =>
  [...ev.key].length === 1 && !ev.ctrlKey && !ev.metaKey && !(ev.altKey && /[\p{L}\p{N} ]/u.test(ev.key));

/** «²», «⁻», «⁽»: the dead circumflex and a sign that is no letter. */
const ELEVADO = /^[⁰¹²³⁴-⁾]$/;

/** A sign that the keyboard has raised, as it was typed: what follows goes on, as in x^21 and 10^-3. */
export const bajaElevado = (texto: string): string =>
  ELEVADO.test(texto) ? `^${texto.normalize('NFKD').replace('−', '-')}` : texto;

/**
 * What was meant by a key whose sign the keyboard has already joined: the circumflex of a Spanish keyboard waits
 * for the next key, so that "^" and "a" arrive as «â». «∛» is a root and its index, and a dash a minus: the rules of
 * typing know one sign for each operator. Null for any other key.
 */
export function separaTecla(tecla: string): string | null {
  if (/^[´’‘′]$/.test(tecla)) return "'";
  if (tecla === '–') return '-';
  if (/^[⋅∙•∗]$/.test(tecla)) return '·';
  if (/^[∛∜]$/.test(tecla)) return `√[${tecla === '∛' ? 3 : 4}]`;
  const [letra, acento] = tecla.normalize('NFD');
  return acento === '\u0302' ? `^${letra}` : null;
}

const pulsada = new WeakMap<Campo, string>();
const trasMuerta = new WeakSet<Campo>();
const unida = new WeakSet<Campo>();

/**
 * After a dead key, what the next one writes is known only once it is written («â», or "^" and "("). True for that
 * key, which is kept from the field: its text goes through the rules when it arrives.
 */
export function recibeMuerta(mf: Campo, ev: KeyboardEvent): boolean {
  pulsada.set(mf, ev.key);
  if (ev.key === 'Dead') {
    trasMuerta.add(mf);
    return false;
  }
  if (/^(Shift|Alt|AltGraph|CapsLock)$/.test(ev.key)) return false;
  if (!trasMuerta.delete(mf) || !ev.isTrusted || !escribe(ev)) return false;
  pulsada.delete(mf);
  unida.add(mf);
  ev.stopPropagation();
  return true;
}

/**
 * Sends the text that reaches the field without a key of its own (accents, input methods, character palettes) to
 * `teclea`, so that it goes through the rules of typing too.
 */
export function desviaTexto(mf: Campo, n: Nucleo, teclea: (mf: Campo, texto: string) => void): void {
  const { onInput, onCompositionEnd } = n;
  const recibe = (texto: string): void => {
    // on Linux and Chromebooks both keys of an accent are called «Process»
    const conMuerta = unida.delete(mf) || pulsada.get(mf) === 'Process';
    teclea(mf, conMuerta ? bajaElevado(texto) : texto);
  };
  n.onInput = (texto) => {
    if (texto === pulsada.get(mf)) onInput.call(n, texto);
    else recibe(texto);
  };
  n.onCompositionEnd = (texto) => {
    onCompositionEnd.call(n, '');
    // Firefox takes back the accent, and tells the sign by itself
    if (texto) recibe(texto);
  };
}
