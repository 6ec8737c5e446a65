import { el } from '../../kits/dom';
import { enlaza } from '../base';
import { icono } from '../math/piezas';
import type { SolveRegion } from './region';

export { icono } from '../math/piezas';

/** A small field that the palettes of symbols write in too. */
export const casilla = (ejemplo: string, nombre: string): HTMLInputElement =>
  el('input', {
    type: 'text',
    class: 'torv-solve-find',
    placeholder: ejemplo,
    spellcheck: 'false',
    autocomplete: 'off',
    'aria-label': nombre,
  });

export const rotulada = (texto: string, campo: HTMLElement): HTMLElement =>
  el('label', { class: 'torv-solve-campo' }, el('span', { class: 'torv-solve-label' }, texto), campo);

export const botonIcono = (clase: string, titulo: string, hace: () => void): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', class: 'torv-ibtn is-sm', title: titulo, 'aria-label': titulo, onclick: hace },
    icono(clase),
  );

/** Enter in a field of one line. */
export const alIntro = (campo: HTMLElement, hace: () => void): void =>
  campo.addEventListener('keydown', (ev) => {
    if (ev.key !== 'Enter' || ev.isComposing) return;
    ev.preventDefault();
    ev.stopPropagation();
    hace();
  });

/** The name under which the sheet knows the answer. */
export function casillaPublicar(r: SolveRegion, ejemplo: string): HTMLInputElement {
  const campo = enlaza(r, casilla(ejemplo, 'Nombre con el que se publica el resultado'), {
    texto: () => r.ahora.name ?? '',
    toma: (name) => ({ name: name.trim() || undefined }),
  });
  alIntro(campo, () => r.resuelve());
  return campo;
}

export const botonResuelve = (r: SolveRegion, verbo: string): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', class: 'torv-btn is-primary is-sm', title: `${verbo} (Ctrl+Enter)`, onclick: () => r.resuelve() },
    icono('fa-play'),
    verbo,
  );
