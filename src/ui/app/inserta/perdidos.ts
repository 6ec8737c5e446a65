import { type Campo, teclea } from '../../../kits/campo';
import { campoDeTexto, campoFormulaDe, escribeEnCampo } from '../../../kits/dom';

/*
 * Linux and Chromebooks learn some moments late where the focus has gone, and forget an accent typed meanwhile: the next
 * key writes its sign alone. What was pressed tells which accent it was.
 */

/** The last key and the one before it, until something is written. */
let teclas: KeyboardEvent[] = [];
/** What the field shows while it is not finished. */
let aMedias = '';

/** Where the accents are on the keyboards of Spain and of Latin America. */
const SITIOS: Record<string, string> = {
  Quote: '´',
  BracketLeft: '´',
  ShiftQuote: '¨',
  ShiftBracketLeft: '^',
  AltGraphQuote: '^',
};

function acentoDe(ev: KeyboardEvent | undefined): string | undefined {
  if (!ev || !/^(?:Dead|Process)$/.test(ev.key)) return undefined;
  const con = ['Shift', 'AltGraph'].find((tecla) => ev.getModifierState(tecla)) ?? '';
  return SITIOS[con + ev.code];
}

const MARCAS: Record<string, string> = { '´': '\u0301', '¨': '\u0308' };

function junta(acento: string, signo: string): string {
  const marca = MARCAS[acento];
  return marca && /[aeiou]/i.test(signo) ? (signo + marca).normalize('NFC') : acento + signo.trim();
}

/** What nobody else ends: a formula would take no more keys. */
function acaba(blanco: EventTarget): void {
  if (aMedias && campoFormulaDe(blanco as HTMLElement)) blanco.dispatchEvent(new CompositionEvent('compositionend'));
  aMedias = '';
}

function repone(ev: KeyboardEvent): void {
  const [ultima, antes] = teclas;
  teclas = [];
  // a key that writes beside an accent in sight: the system no longer knows of that one
  const acento = ev.isComposing ? aMedias : acentoDe(antes);
  if (!acento || ev.key !== ultima?.key || !/^[ -~]$/.test(ev.key)) return;
  const key = junta(acento, ev.key);
  const blanco = ev.composedPath()[0] as HTMLElement;
  const campo = campoDeTexto(blanco);
  // the sheet and its cells take one sign a key
  if (!campo && key.length > 1) return;
  ev.preventDefault();
  ev.stopImmediatePropagation();
  const formula = campoFormulaDe(blanco) as Campo | null;
  if (formula) {
    acaba(blanco);
    teclea(formula, key);
  } else if (campo) {
    if (ev.isComposing) getSelection()?.modify('extend', 'backward', 'character');
    escribeEnCampo(campo, key);
  } else blanco.dispatchEvent(new KeyboardEvent('keypress', { key, bubbles: true, cancelable: true }));
}

document.addEventListener(
  'keydown',
  (ev) => {
    if (!ev.isTrusted || /^(?:Shift|AltGraph|CapsLock)$/.test(ev.key)) return;
    teclas = [ev, ...teclas.slice(0, 1)];
    // Backspace has taken back the accent in sight
    if (!ev.isComposing && !/^(?:Dead|Process|Unidentified)$/.test(ev.key)) acaba(ev.composedPath()[0]!);
  },
  { capture: true },
);
document.addEventListener(
  'compositionupdate',
  ({ data }) => {
    aMedias = data;
  },
  { capture: true },
);
document.addEventListener(
  'compositionend',
  ({ data }) => {
    aMedias = '';
    // an accent that was written by itself is not forgotten
    if (data) teclas = [];
  },
  { capture: true },
);
document.addEventListener('pointerdown', () => (teclas = []), { capture: true });
document.addEventListener('keypress', repone, { capture: true });
