import { campoDeTexto, campoFormulaDe, escribeEnCampo, focoHondo, oyentes } from '../dom';
import { escribe } from './acentos';
import type { Campo } from './nucleo';
import { teclea } from './teclas';

export interface Retenido {
  texto: string;
  /** The user has not pressed anywhere else since. */
  sigue: boolean;
}

/**
 * Keeps from the page what is typed for something that is not there yet, after `texto`; `renglones`: the Enter key too.
 * `salvo`: presses that belong to it. The answer ends that and hands over what was typed.
 */
export function retieneTeclas(
  texto = '',
  { renglones = false, salvo = (_: PointerEvent): boolean => false } = {},
): () => Retenido {
  const vida = oyentes();
  const recoge = (ev: KeyboardEvent): void => {
    if (!ev.isTrusted) return;
    if (escribe(ev)) texto += ev.key;
    else if (ev.key === 'Backspace') texto = texto.slice(0, -1);
    else if (ev.key === 'Enter' && renglones) texto += '\n';
    else return;
    ev.preventDefault();
    ev.stopImmediatePropagation();
  };
  vida.en(window, 'keydown', recoge, { capture: true });
  vida.en(window, 'pointerdown', (ev) => salvo(ev) || vida.termina(), { capture: true });
  return () => {
    const sigue = !vida.signal.aborted;
    vida.termina();
    return { texto, sigue };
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
