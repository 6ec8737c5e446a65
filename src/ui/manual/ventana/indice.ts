import { el } from '../../../kits/dom';
import type { Entrada } from './entradas';

export interface Indice {
  el: HTMLElement;
  botones: readonly HTMLButtonElement[];
  senala(i: number, actual?: boolean): void;
  /** Shows the entries that pass, and the chapters that have one. */
  filtra(pasa: (e: Entrada) => boolean): number[];
}

/** The sections by chapter, each a button. */
export function indice(entradas: readonly Entrada[], elige: (i: number) => void): Indice {
  const botones = entradas.map(({ titulo, icono }, i) =>
    el(
      'button',
      { type: 'button', class: 'torv-man-entrada', onclick: () => elige(i) },
      el('i', { class: icono, 'aria-hidden': 'true' }),
      el('span', null, titulo),
    ),
  );
  const capitulos = [...new Set(entradas.map((e) => e.capitulo))].map((nombre) => {
    const suyos = botones.filter((_, i) => entradas[i]!.capitulo === nombre);
    return { suyos, el: el('section', { 'aria-label': nombre }, el('h3', null, nombre), suyos) };
  });
  const nav = el(
    'nav',
    { class: 'torv-man-indice', 'aria-label': 'Secciones del manual' },
    capitulos.map((c) => c.el),
  );
  return {
    el: nav,
    botones,
    senala(i, actual = true) {
      for (const [j, b] of botones.entries()) {
        b.classList.toggle('is-on', j === i);
        if (actual) b.ariaCurrent = j === i ? 'page' : null;
      }
      botones[i]!.scrollIntoView({ block: 'nearest' });
    },
    filtra(pasa) {
      const quedan = entradas.flatMap((e, i) => (pasa(e) ? [i] : []));
      const vistos = new Set(quedan);
      for (const [i, b] of botones.entries()) b.hidden = !vistos.has(i);
      for (const c of capitulos) c.el.hidden = c.suyos.every((b) => b.hidden);
      return quedan;
    },
  };
}
