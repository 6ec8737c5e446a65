/*
 * Builds a search field that reports its trimmed text on every input, and on Escape clears itself
 * and gives the focus back to where the user was writing.
 */
import { el } from '../../kits/dom';
import { devuelveFoco, escritoAntes } from '../campo-con-foco';

/** The search box of a dock or of a window. Its keys never reach the sheet's shortcuts. */
export function cajaBusca(alEscribir: (texto: string) => void): { caja: HTMLElement; campo: HTMLInputElement } {
  const campo = el('input', {
    type: 'search',
    placeholder: 'Buscar…',
    'aria-label': 'Buscar en el panel',
    autocomplete: 'off',
    spellcheck: 'false',
    oninput: () => alEscribir(campo.value.trim()),
    onkeydown: (ev) => {
      ev.stopPropagation();
      if (ev.key !== 'Escape') return;
      ev.preventDefault();
      // Setting the value from code fires no input event, so the empty search has to be reported
      // by hand.
      campo.value = '';
      alEscribir('');
      campo.blur();
      devuelveFoco(antes());
    },
  });
  const antes = escritoAntes(campo);
  const lupa = el('i', { class: 'fa-solid fa-magnifying-glass', 'aria-hidden': 'true' });
  return { caja: el('div', { class: 'torv-caja-busca torv-side-busca', role: 'search' }, lupa, campo), campo };
}
