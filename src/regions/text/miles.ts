import { el, sinFoco } from '../../kits/dom';
import { avisoDeMiles, botonDeMiles, milesConPunto, sinPuntoDeMiles } from '../../math/formulas/lectura-llana';
import type { TextRegion } from './region';

/** The formulas of a text's cells and its live values, each with where it is kept. */
const escritas = (r: TextRegion): { en: HTMLElement; clave: 'f' | 'expr'; texto: string }[] =>
  Array.from(r.cuerpo.querySelectorAll<HTMLElement>('[data-f], .torv-vivo'), (en) => {
    const clave = en.dataset.f === undefined ? ('expr' as const) : ('f' as const);
    return { en, clave, texto: en.dataset[clave] ?? '' };
  }).filter(({ texto }) => milesConPunto(texto).length > 0);

function quitaPuntos(r: TextRegion): void {
  r.commitNow();
  for (const { en, clave, texto } of escritas(r)) en.dataset[clave] = sinPuntoDeMiles(texto);
  r.alDia();
  r.pintaVivos();
  r.onInput();
  r.commitNow();
}

const avisos = new WeakMap<TextRegion, HTMLElement>();

/** Below the text: «=1.250·9,8» was calculated with 1,25, and one press writes 1250. */
export function avisaMiles(r: TextRegion): void {
  const dudosas = escritas(r).map(({ texto }) => texto);
  const todas = dudosas.join(' ; ');
  const dice = dudosas.length > 0 ? avisoDeMiles(todas) : undefined;
  const antes = avisos.get(r);
  if (antes?.dataset.de === todas && antes.isConnected) return;
  antes?.remove();
  avisos.delete(r);
  if (!dice) return;
  const boton = el('button', { type: 'button', class: 'torv-btn is-sm', hidden: r.locked }, botonDeMiles(todas));
  boton.addEventListener('click', () => quitaPuntos(r));
  const aviso = el('p', { class: 'torv-tx-miles torv-no-imprime', dataset: { de: todas } }, dice, ' ', sinFoco(boton));
  avisos.set(r, aviso);
  r.ui.env.append(aviso);
}
