import type { Paso } from '../../core/ajenos';
import { el } from '../../kits/dom';
import { tex } from '../../kits/tipografia';

function fila(paso: Paso, i: number): HTMLElement {
  const nombre = el('span', { class: 'torv-paso-nombre' });
  if (paso.nombre?.includes('\\')) tex(nombre, paso.nombre);
  else nombre.textContent = paso.nombre ?? '';
  const formula = el('span', { class: 'torv-paso-formula' });
  // fractions as tall as on a board: the text's own size is too small to read from the last row
  if (paso.latex) tex(formula, `\\displaystyle ${paso.latex}`);
  return el('li', null, el('span', { class: 'torv-paso-n', 'aria-hidden': 'true' }, i + 1), nombre, formula);
}

/** The floating card with the steps of a solution. What happens in it is no gesture of the sheet. */
export function tarjetaDePasos(pasos: Paso[], nota: string | null | undefined, cierra: () => void): HTMLElement {
  const tarjeta = el(
    'div',
    {
      class: 'torv-sym-pasos torv-interactive torv-no-imprime',
      role: 'dialog',
      tabindex: -1,
      'aria-label': 'Pasos de la resolución',
    },
    el(
      'div',
      { class: 'torv-sym-pasos-h' },
      el('i', { class: 'fa-solid fa-list-ol', 'aria-hidden': 'true' }),
      el('b', null, 'Paso a paso'),
      el(
        'button',
        { type: 'button', class: 'torv-ibtn', title: 'Cerrar', 'aria-label': 'Cerrar', onclick: cierra },
        el('i', { class: 'fa-solid fa-xmark', 'aria-hidden': 'true' }),
      ),
    ),
    el('ol', null, pasos.map(fila)),
    nota &&
      el(
        'p',
        { class: 'torv-sym-nota' },
        el('i', { class: 'fa-solid fa-circle-info', 'aria-hidden': 'true' }),
        ` ${nota}`,
      ),
  );
  tarjeta.addEventListener('keydown', (ev) => {
    if (ev.key !== 'Escape') return;
    ev.preventDefault();
    cierra();
  });
  for (const ev of ['pointerdown', 'dblclick', 'keydown']) tarjeta.addEventListener(ev, (e) => e.stopPropagation());
  return tarjeta;
}
