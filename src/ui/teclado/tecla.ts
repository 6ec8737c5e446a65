import type { ServiciosApp } from '../../core/servicios';
import type { Tecla } from '../../datos/teclado';
import { el } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { conCasillas } from '../huecos';
import { textoDe } from './globos';

const hechas = new Map<string, HTMLElement>();

/** A typeset face; a tab that is painted again takes the ones it had. */
function compuesta(latex: string): Node[] {
  let molde = hechas.get(latex);
  if (!molde) {
    molde = el('span');
    tex(molde, conCasillas(latex), { muda: true });
    hechas.set(latex, molde);
  }
  return [...molde.cloneNode(true).childNodes];
}

const LOOKS = ['num', 'op', 'fn', 'txt', 'variable'] as const;

/** The button of a key. */
export function boton(tecla: Tecla, pulsa: (tecla: Tecla) => void): HTMLElement {
  const { l, o } = tecla;
  const { nombre, texto } = textoDe(tecla);
  return el(
    'button',
    {
      type: 'button',
      tabindex: -1,
      class: ['torv-tecla-m', ...LOOKS.map((look) => o[look] && `es-${look}`), o.unidad && 'es-unidad'],
      'aria-label': nombre || l,
      dataset: { tip: texto || null },
      onclick: () => pulsa(tecla),
    },
    el('span', { class: 'torv-kbd-cara', 'aria-hidden': 'true' }, o.txt ? l : compuesta(l)),
    o.sub && el('small', { 'aria-hidden': 'true' }, o.sub),
  );
}

/** Writes what a key stands for where the user is typing, or opens its operation. */
export function escribe(app: ServiciosApp, { i, o }: Tecla): void {
  if (o.op4) app.palettes?.abreOperacion(o.op4);
  else app.insertLatex(i, { typed: o.t, source: 'teclado' });
}
