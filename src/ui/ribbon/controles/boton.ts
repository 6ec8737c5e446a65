import { el, sinFoco } from '../../../kits/dom';
import { Iconos } from '../../../kits/iconos';
import { tex } from '../../../kits/tipografia';
import type { CintaPropia, OpcionesBoton } from '../tipos';

/** How the page names the keys that people read as "Ctrl" and "Mayús". */
const atajoAria = (atajo: string): string => atajo.replace('Ctrl', 'Control').replace('Mayús', 'Shift');

/** A picture from the icon set, else from the icon font. */
function dibujo({ svg: nombre, icon }: { svg?: string; icon?: string }, tam = 20): Element | null {
  if (nombre) return Iconos.svg(nombre, { tam });
  return icon ? el('i', { class: icon, 'aria-hidden': 'true' }) : null;
}

/** A typeset face. It says nothing to screen readers: what holds it has a name. */
export function cara(latex: string, clase: string): HTMLElement {
  const nodo = el('span', { class: clase, 'aria-hidden': 'true' });
  tex(nodo, latex, { muda: true });
  return nodo;
}

const RE_ELEGIDA = /\bneeds-sel\b/;

/** What needs a region says so when none is chosen. */
function actua(cinta: CintaPropia, o: OpcionesBoton, boton: HTMLButtonElement, ev: MouseEvent): void {
  ev.preventDefault();
  if (RE_ELEGIDA.test(o.cls ?? '') && cinta.doc.selection.size === 0) {
    cinta.app.toast('Elige antes una región de la hoja.', { tipo: 'info' });
  } else o.run?.(boton, ev);
}

function alIndice(cinta: CintaPropia, o: OpcionesBoton, b: HTMLButtonElement): void {
  const rotulo = o.label || o.title;
  if (!rotulo || o.sinIndice) return;
  const ali = (o.alias ?? '').toLowerCase();
  cinta._indice.push({
    q: `${o.label ?? ''} ${o.title ?? ''} ${ali}`.toLowerCase().trim(),
    rot: rotulo.toLowerCase(),
    ali,
    rotulo,
    tab: cinta._tabActual ?? 'inicio',
    b,
  });
}

/** Tells more of a labelled button than was known when it was made: in its tooltip, and to the command search. */
export function explica(cinta: CintaPropia, b: HTMLButtonElement, titulo: string): void {
  b.dataset.tip = titulo;
  const entrada = cinta._indice.find((e) => e.b === b);
  if (entrada) entrada.q += ` ${titulo.toLowerCase()}`;
}

export function boton(cinta: CintaPropia, o: OpcionesBoton): HTMLButtonElement {
  const nodo = sinFoco(
    el(
      'button',
      {
        type: 'button',
        class: ['torv-rbtn', o.cls],
        dataset: { tip: o.title ?? o.label ?? '', key: o.key },
        'aria-label': o.label ? null : (o.aria ?? o.title ?? ''),
        'aria-keyshortcuts': o.key && atajoAria(o.key),
      },
      dibujo(o),
      o.tex && cara(o.tex, 'torv-rcara'),
      o.label !== undefined && el('span', { class: 'torv-rrotulo' }, o.label),
    ),
  );
  nodo.addEventListener('click', (ev) => actua(cinta, o, nodo, ev));
  alIndice(cinta, o, nodo);
  return nodo;
}
