/*
 * Builds the card of one control: a header that folds it and has buttons to move, copy and remove
 * it, and, only while it is open, the fields of its class. Changes in those fields go through
 * `refresca`, which adjusts the item, redraws the panel, records the step and then either rebuilds
 * the editor or repaints this card alone. Moving and removing work by position, so they also
 * correct `r.abierto`, which holds an index and not an item.
 */
import { el } from '../../../kits/dom';
import { CLASES, claseDe } from '../../../math/controles/clases';
import { nombresDe, rotuloDe } from '../../../math/controles/registro';
import type { ClaseControl } from '../../../math/controles/tipos';
import { boton, icono } from '../../base/piezas';
import type { ItemVivo } from '../mandos/tipos';
import type { ControlesRegion } from '../region';
import { pausa } from '../reproductor';
import { cambiaClase, reajusta } from './cambios';
import { campo, type Ficha, muestraCampo, selector } from './campos';
import { duplica } from './galeria';
import { CAMPOS } from './por-clase';
import { ayudaDe, problemaVisible, resumen } from './resumen';

/**
 * The cards hold their index, so after a change of order the editor has to be built again along
 * with the panel.
 */
const repinta = (r: ControlesRegion): void => {
  r.pinta();
  r.pintaEditor();
};

function quita(r: ControlesRegion, i: number): void {
  const it = r.items[i];
  if (!it) return;
  pausa(r, it, false);
  r.items = r.items.toSpliced(i, 1);
  // The open card stays the same control: with 3 open, removing 1 leaves 2 open, removing 5
  // changes nothing, and removing 3 itself leaves none (-1).
  if (r.abierto === i) r.abierto = -1;
  else if (r.abierto > i) r.abierto--;
  repinta(r);
  r.confirmar('Quitar un control');
  r.avisa(`Control «${rotuloDe(it)}» quitado. Ctrl+Z lo devuelve.`, 'info');
}

/**
 * Swaps a control with its neighbour; past either end there is no neighbour and nothing happens.
 */
function mueve(r: ControlesRegion, i: number, d: 1 | -1): void {
  const [it, otro] = [r.items[i], r.items[i + d]];
  if (!it || !otro) return;
  r.items = r.items.with(i, otro).with(i + d, it);
  // The open card follows its control, whichever of the two it is: moving 2 down while 3 is open
  // leaves 2 open.
  if (r.abierto === i) r.abierto = i + d;
  else if (r.abierto === i + d) r.abierto = i;
  repinta(r);
  r.confirmar('Reordenar los controles');
}

/** A card that can be brought up to date while somebody types in it. */
export interface Tarjeta {
  el: HTMLElement;
  pinta(): void;
}

export function creaTarjeta(r: ControlesRegion, it: ItemVivo, i: number): Tarjeta {
  const abierta = r.abierto === i;
  const titulo = el('b');
  const nombres = el('span', { class: 'torv-ct-nom' });
  const linea = el('small');
  const problema = el('p', { class: 'torv-nota is-bad' });
  const ayuda = el('p', { class: 'torv-ct-ayuda' });
  const f: Ficha = {
    r,
    it,
    i,
    refresca(etiqueta, entera = false) {
      // The item is adjusted first, so that the panel, the editor and the recorded step all get
      // the same values. After a whole rebuild this card has been replaced, so only the other case
      // repaints it.
      reajusta(it);
      r.pinta();
      if (entera) r.pintaEditor();
      r.confirmar(etiqueta);
      if (!entera) pinta();
    },
  };
  // Made even for a folded card, because `pinta` always writes its placeholder.
  const etiqueta = campo(f, 'etiqueta', 'Etiqueta', { etiqueta: 'Cambiar la etiqueta de un control' });
  const clases = CLASES.map(([id, nombre]) => [id, nombre] as const);
  const cuerpo = abierta
    ? el(
        'div',
        { class: 'torv-ct-campos' },
        etiqueta,
        selector<ClaseControl>('Tipo de control', clases, it.clase, (clase) => {
          cambiaClase(r, it, clase);
          f.refresca('Cambiar la clase del control', true);
          // the arrows go through the kinds one by one, and each has its own card
          r.ui?.editor.querySelector<HTMLElement>('.torv-ct-card.is-open select')?.focus({ preventScroll: true });
        }),
        CAMPOS[it.clase](f),
        ayuda,
      )
    : null;
  const caja = el(
    'div',
    { class: ['torv-ct-card', abierta && 'is-open'] },
    el(
      'div',
      { class: 'torv-ct-card-h' },
      el(
        'button',
        { type: 'button', class: 'torv-ct-card-t', 'aria-expanded': String(abierta), onclick: () => r.abreCard(i) },
        icono(claseDe(it.clase)[2]),
        titulo,
        nombres,
        linea,
      ),
      i > 0 && boton('fa-solid fa-arrow-up', 'Subir este control', () => mueve(r, i, -1)),
      i < r.items.length - 1 && boton('fa-solid fa-arrow-down', 'Bajar este control', () => mueve(r, i, 1)),
      boton('fa-regular fa-clone', 'Duplicar este control', () => duplica(r, i)),
      boton('fa-regular fa-trash-can', 'Quitar este control', () => quita(r, i)),
    ),
    problema,
    cuerpo,
  );
  // Writes into nodes that already exist, so the focus and a half-typed text survive. It can run
  // as often as needed.
  const pinta = (): void => {
    const suyos = nombresDe(it);
    titulo.textContent = rotuloDe(it);
    nombres.textContent = suyos.join(' · ') || '¿nombre?';
    nombres.hidden = it.clase === 'boton';
    nombres.classList.toggle('is-vacio', suyos.length === 0);
    linea.textContent = resumen(it);
    const dice = problemaVisible(it, i, r.items);
    problema.hidden = !dice;
    problema.textContent = dice ?? '';
    caja.classList.toggle('is-bad', dice !== null);
    ayuda.textContent = ayudaDe(it);
    // With no label written, the hint shows the control's name.
    etiqueta.querySelector('input')!.placeholder = it.name || 'Masa';
    for (const c of caja.querySelectorAll<HTMLInputElement>('input[data-clave]')) {
      // A name that was refused stays written.
      const malo = { name: it._nombreMalo, name2: it._nombreMalo2 }[c.dataset.clave as 'name'];
      if (!malo) muestraCampo(c, it);
    }
  };
  pinta();
  return { el: caja, pinta };
}
