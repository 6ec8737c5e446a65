/*
 * Builds the editor of a panel and switches it on and off. What it shows follows from three fields
 * of the region: `editando`, `fichas` for the gallery, and `abierto`, the index of the unfolded
 * card or -1. Actions change those fields and then call `aplicaEdicion`, which either empties the
 * editor or has `pintaEditor` build it from scratch. The cards of the latest build are remembered,
 * so that small changes can repaint them in place.
 */
import { el, focoDentro, segunManos } from '../../../kits/dom';
import { MAX } from '../../../math/controles/clases';
import { TORV } from '../../../torv';
import { icono } from '../../base/piezas';
import type { ControlesRegion } from '../region';
import { creaTarjeta, type Tarjeta } from './card';
import { galeria } from './galeria';

/**
 * Cards of the latest build for each region; being weak, the map does not keep a discarded region
 * alive.
 */
const tarjetas = new WeakMap<ControlesRegion, Tarjeta[]>();

/** Brings the cards up to date without building them: the field that is being typed in keeps the focus. */
export const refrescaTarjetas = (r: ControlesRegion): void => {
  // Outside editing the cards are no longer in the page, so there is nothing to repaint; before
  // the first build the list is empty.
  if (r.editando) for (const t of tarjetas.get(r) ?? []) t.pinta();
};

const COLUMNAS = [
  ['fa-regular fa-square', 'Una columna'],
  ['fa-solid fa-table-columns', 'Dos columnas'],
  ['fa-solid fa-table-cells', 'Tres columnas'],
] as const;

function pieColumnas(r: ControlesRegion): HTMLElement {
  // `columnas` counts from 1 and the index from 0, so the second button stands for two columns.
  const botones = COLUMNAS.map(([clase, title], k) =>
    el(
      'button',
      {
        type: 'button',
        title,
        'aria-label': title,
        'aria-pressed': String(r.data.columnas === k + 1),
        onclick: () => r.commit({ columnas: k + 1 }, 'Columnas del panel'),
      },
      icono(clase),
    ),
  );
  return el(
    'div',
    { class: 'torv-ct-pie' },
    el('span', null, 'Columnas'),
    el('div', { class: 'torv-segmento', role: 'group', 'aria-label': 'Columnas del panel' }, botones),
    el(
      'small',
      null,
      icono('fa-regular fa-lightbulb'),
      ' Cada control define un nombre que puedes usar en las fórmulas que estén debajo del panel. Ejemplo: F := m·a',
    ),
  );
}

function cabeza(r: ControlesRegion): HTMLElement {
  // Only the gallery is toggled; the card that is open stays open.
  const alterna = (): void => {
    r.fichas = !r.fichas;
    aplicaEdicion(r);
  };
  return el(
    'div',
    { class: 'torv-ct-editor-h' },
    icono('fa-solid fa-list'),
    el('b', null, ' Controles del panel'),
    el('small', null, ` ${r.items.length} de ${MAX}`),
    el('span', { class: 'torv-ct-flex' }),
    el(
      'button',
      {
        type: 'button',
        class: ['torv-btn is-sm', r.fichas && 'is-on'],
        title: 'Añadir un control nuevo',
        onclick: alterna,
      },
      icono('fa-solid fa-plus'),
      ' Añadir control',
    ),
  );
}

/** Builds the editor anew. Whoever was in it stays in it: the next key would delete the whole panel. */
export function pintaEditor(r: ControlesRegion): void {
  const { ui } = r;
  if (!ui) return;
  // The unit picker was opened from a button that is about to be replaced.
  TORV.SelectorUnidades?.cierra();
  // Has to be asked before the children are replaced, because an element taken out of the page
  // loses the focus.
  const dentro = focoDentro(r.el);
  const cards = r.items.map((it, i) => creaTarjeta(r, it, i));
  tarjetas.set(r, cards);
  ui.editor.replaceChildren(
    cabeza(r),
    ...(r.fichas ? [galeria(r)] : []),
    ...cards.map((c) => c.el),
    ...(cards.length > 0
      ? []
      : [
          el(
            'p',
            { class: 'torv-vacio' },
            icono('fa-solid fa-arrow-up'),
            segunManos(' Haz clic en «Añadir control» y elige qué tipo de control quieres.'),
          ),
        ]),
    pieColumnas(r),
  );
  // The focus is moved only if it was inside and the rebuild lost it; otherwise it would be taken
  // from somewhere else on the page.
  if (!dentro || focoDentro(r.el)) return;
  // The header of the open card takes the focus. With `abierto` at -1 there is no such card, and
  // the edit button takes it.
  const abierta = cards[r.abierto]?.el.querySelector<HTMLElement>('.torv-ct-card-t');
  (abierta ?? ui.editar).focus({ preventScroll: true });
}

/**
 * Derives the classes, texts and ARIA states from the region's fields, so it can be called after
 * any change to them. Before the interface exists it does nothing.
 */
export function aplicaEdicion(r: ControlesRegion): void {
  const { ui, editando } = r;
  if (!ui) return;
  const conGaleria = editando && r.fichas;
  // Unhidden before the cards are built, since a hidden element cannot take the focus that
  // `pintaEditor` may give back.
  ui.editor.hidden = !editando;
  r.el!.classList.toggle('is-editando', editando);
  ui.editar.classList.toggle('is-on', editando);
  ui.editar.querySelector('span')!.textContent = editando ? 'Listo' : 'Editar';
  ui.editar.title = editando ? 'Cerrar el editor de controles' : 'Cambiar o quitar controles';
  ui.anadir.classList.toggle('is-on', conGaleria);
  ui.anadir.setAttribute('aria-expanded', String(conGaleria));
  if (editando) pintaEditor(r);
  else ui.editor.replaceChildren();
  if (r.selected) TORV.Sheet?.instancia?.updateCtxbar();
}

export function alternaEdicion(r: ControlesRegion): void {
  r.editando = !r.editando;
  r.fichas = false;
  // Leaving folds the cards and closes the unit picker; on entering, a panel with a single control
  // has it unfolded at once.
  if (!r.editando) {
    r.abierto = -1;
    TORV.SelectorUnidades?.cierra();
  } else if (r.abierto < 0 && r.items.length === 1) r.abierto = 0;
  aplicaEdicion(r);
}

/** Puts the caret in the first field of the unfolded card. */
export function entraEnCard(r: ControlesRegion): void {
  const card = r.ui?.editor.querySelector<HTMLElement>('.torv-ct-card.is-open');
  // The first input of an open card is its label. Focusing does not scroll, so that the whole card
  // can be brought into view afterwards.
  const campo = card?.querySelector('input');
  campo?.focus({ preventScroll: true });
  campo?.select();
  card?.scrollIntoView({ block: 'nearest' });
}

export function abreCard(r: ControlesRegion, i: number): void {
  // Asking for the card that is already open folds it. The gallery closes in both cases.
  r.abierto = r.abierto === i ? -1 : i;
  r.fichas = false;
  aplicaEdicion(r);
  // Comes after the rebuild, because the fields of the card do not exist until then.
  if (r.abierto >= 0) entraEnCard(r);
}
