import { el } from '../../../kits/dom';
import { Programa, type TipoBloque } from '../../../math/programa/bloques';
import { icono } from '../../base/piezas';
import { MENU } from '../palabras';
import type { ProgramaRegion } from '../region';
import { flota } from './flota';

const ANCHO = 340;
const SENTIDO: Readonly<Record<string, number>> = { ArrowDown: 1, ArrowUp: -1 };

function conFlechas(ev: KeyboardEvent, caja: HTMLElement): void {
  const paso = SENTIDO[ev.key];
  if (!paso) return;
  ev.preventDefault();
  ev.stopPropagation();
  const entradas = [...caja.querySelectorAll('button')];
  const i = entradas.indexOf(document.activeElement as HTMLButtonElement);
  entradas.at((i + paso) % entradas.length)?.focus();
}

/** Asks which kind of block is wanted. */
export function menuBloques(r: ProgramaRegion, ancla: HTMLElement, elige: (tipo: TipoBloque) => void): void {
  let cierra = (): void => {};
  const entradas = MENU.map(({ tipo, nombre, dice }) =>
    el(
      'button',
      {
        type: 'button',
        role: 'menuitem',
        class: `torv-pb-color es-${Programa.TIPOS[tipo].color}`,
        onclick: () => {
          cierra();
          elige(tipo);
        },
      },
      icono(Programa.TIPOS[tipo].icono),
      el('b', null, nombre ?? Programa.TIPOS[tipo].nombre),
      el('span', null, dice),
    ),
  );
  const caja = el(
    'div',
    {
      class: 'torv-popover torv-pr-menu',
      role: 'menu',
      'aria-label': 'Elegir un bloque',
      onkeydown: (ev) => conFlechas(ev, caja),
    },
    entradas,
    el(
      'p',
      { class: 'torv-pr-pie' },
      'Atajo: escribe el nombre del bloque en un renglón vacío y pulsa Tab (si, para, mientras, repetir, veces, según, cada, devolver, mostrar, función…).',
    ),
  );
  cierra = flota(r, ancla, caja, ANCHO);
  entradas[0]!.focus({ preventScroll: true });
}
