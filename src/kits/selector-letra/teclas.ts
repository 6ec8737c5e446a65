import type { Oyentes } from '../dom';
import type { Lista } from './lista';

const PROPIAS = /^insert(?:Text|CompositionText|ReplacementText)$/;
const AJENAS = /^(?:delete|insertParagraph|insertLineBreak|insertFromPaste)/;
/** Keys with which letters begin to be composed: the browser then writes in what has the focus, whoever objects. */
const COMPONE = new Set(['Dead', 'Process', 'Unidentified']);

function quita(ev: Event): void {
  ev.preventDefault();
  ev.stopImmediatePropagation();
}

/** While a list of fonts is open, what is typed searches in it, wherever the focus is; the text stays as it was. */
export function enlazaTeclas(vida: Oyentes, lista: Lista, boton: HTMLElement, cierra: () => void): void {
  const { caja } = lista;
  const enCaja = (): boolean => document.activeElement === caja;
  const borra = (): void => lista.busca([...caja.value].slice(0, -1).join(''));

  const propias: Record<string, (ev: KeyboardEvent) => void> = {
    Escape: () => (caja.value ? lista.busca('') : cierra()),
    ArrowDown: () => lista.marca(1),
    ArrowUp: () => lista.marca(-1),
    Enter: () => lista.elige(),
  };

  function alPulsar(ev: KeyboardEvent): void {
    if (ev.isComposing) return;
    const { key } = ev;
    const pulsaBoton = key === ' ' && !caja.value && document.activeElement === boton;
    const propia = pulsaBoton ? propias.Enter : propias[key];
    if (propia) {
      quita(ev);
      propia(ev);
    } else if (key === 'Tab') {
      // a text would write it in place of the words that the font is for
      if (document.activeElement !== boton) quita(ev);
      cierra();
    } else if (!enCaja() && (ev.ctrlKey || ev.metaKey) && key.toLowerCase() === 'a') {
      // the query, not the text behind the list, whose selection the font is for
      quita(ev);
      caja.focus({ preventScroll: true });
      caja.select();
    } else if (enCaja() || ev.ctrlKey || ev.metaKey || ev.altKey) return;
    else if (COMPONE.has(key)) caja.focus({ preventScroll: true });
    else if (key === 'Backspace') {
      quita(ev);
      borra();
    } else if ([...key].length === 1 && (key !== ' ' || caja.value)) {
      quita(ev);
      lista.busca(caja.value + key);
    }
  }

  /** Dictation and keyboards on the screen write without telling of a key. */
  function alEscribir(ev: InputEvent): void {
    if (ev.target === caja) return;
    const texto = PROPIAS.test(ev.inputType) ? (ev.data ?? '') : null;
    if (texto === null && !AJENAS.test(ev.inputType)) return;
    if (texto === ' ' && !caja.value) return;
    quita(ev);
    if (texto) lista.busca(caja.value + texto);
    else if (ev.inputType === 'deleteContentBackward') borra();
  }

  vida.en(document, 'keydown', alPulsar, { capture: true });
  vida.en(document, 'beforeinput', alEscribir, { capture: true });
}
