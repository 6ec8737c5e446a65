import { campoDeTexto, campoFormulaDe, el, escribeEnCampo, focoHondo, oyentes } from '../dom';
import { escribe } from './acentos';
import type { Campo } from './nucleo';
import { teclea } from './teclas';

export interface Retenido {
  texto: string;
  /** The user has not pressed anywhere else since. */
  sigue: boolean;
}

interface Espera {
  /** The Enter key too. */
  renglones?: boolean;
  /** Presses that belong to it. */
  salvo?(ev: PointerEvent): boolean;
  /** What it is typed for: until that comes, the text is seen in its place. */
  para?: HTMLElement;
}

/** Keys that tell only later what they write: accents, input methods, the keyboards of phones. */
const COMPONE = /^(Dead|Process|Unidentified)$/;

/**
 * Keeps from the page what is typed for something that is not there yet, after `texto`. A field of its own takes it, as
 * accents and phones need one. The answer ends that and hands over what was typed.
 */
export function retieneTeclas(
  texto = '',
  { renglones = false, salvo = () => false, para }: Espera = {},
): () => Retenido {
  const vida = oyentes();
  const caja = el('textarea', {
    class: 'torv-retenida',
    rows: 1,
    spellcheck: false,
    aria: { label: 'Lo que escribes' },
  });
  caja.value = texto;
  let antes: Element | null = null;
  const enfoca = (): void => {
    if (focoHondo() === caja) return;
    antes = focoHondo();
    if (para) para.before(caja);
    else document.body.append(caja);
    caja.focus({ preventScroll: true });
  };
  const recoge = (ev: KeyboardEvent): void => {
    const suya = escribe(ev) || COMPONE.test(ev.key) || ev.key === 'Backspace' || (ev.key === 'Enter' && renglones);
    if (!ev.isTrusted || !suya) return;
    enfoca();
    ev.stopImmediatePropagation();
  };
  vida.en(window, 'keydown', recoge, { capture: true });
  vida.en(window, 'pointerdown', (ev) => ev.target === caja || salvo(ev) || vida.termina(), { capture: true });
  if (para) enfoca();
  return () => {
    const sigue = !vida.signal.aborted;
    vida.termina();
    const conFoco = focoHondo() === caja;
    caja.remove();
    if (conFoco && !para && antes instanceof HTMLElement) antes.focus({ preventScroll: true });
    return { texto: renglones ? caja.value : caja.value.replaceAll('\n', ''), sigue };
  };
}

/** Types a text where the focus is, as a person would: a key may take the focus elsewhere. */
export function tecleaEnFoco(texto: string): void {
  for (const letra of texto) {
    const foco = focoHondo() ?? document.body;
    const formula = campoFormulaDe(foco) as Campo | null;
    if (formula && letra !== '\n') {
      teclea(formula, letra);
      continue;
    }
    const key = letra === '\n' ? 'Enter' : letra;
    const sigue = foco.dispatchEvent(
      new KeyboardEvent('keydown', { key, bubbles: true, composed: true, cancelable: true }),
    );
    const campo = formula ? null : campoDeTexto(foco);
    if (sigue && campo) escribeEnCampo(campo, letra);
  }
}
