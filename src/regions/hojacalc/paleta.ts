import { el, junto, oyentes, ventanaLibre } from '../../kits/dom';
import { icono } from '../base/piezas';
import { colorDe, fmtActivo } from './formato';
import type { RegionHoja } from './tipos';

const COLORES = `#000000 #7f7f7f #c00000 #ff0000 #ffc000 #ffff00 #92d050 #00b050 #00b0f0 #0070c0 #002060 #7030a0
#ffffff #d9d9d9 #f4cccc #fce5cd #fff2cc #d9ead3 #d0e0e3 #cfe2f3 #d9d2e9 #ead1dc #1d7a46 #c55a11`.split(/\s/);

const TEXTOS = {
  c: { nombre: 'Color de la letra', quita: 'Automático', inicial: '#000000' },
  f: { nombre: 'Color de fondo', quita: 'Sin relleno', inicial: '#ffff00' },
} as const;

let cierraAbierta: (() => void) | null = null;

/** Opens the colours below a button: for the letter, or for the background. */
export function abrePaleta(r: RegionHoja, ancla: HTMLElement, k: 'c' | 'f'): void {
  cierraAbierta?.();
  const vida = oyentes();
  const { nombre, quita, inicial } = TEXTOS[k];
  const cierra = (): void => {
    cierraAbierta = null;
    vida.termina();
    caja.remove();
  };
  const elige = (color: string | null): void => {
    cierra();
    colorDe(r, k, color);
    r.ui?.rejilla.focus({ preventScroll: true });
  };
  const muestras = COLORES.map((color) =>
    el('button', {
      type: 'button',
      title: color,
      'aria-label': `Color ${color}`,
      style: { backgroundColor: color },
      onclick: () => elige(color),
    }),
  );
  const otro = el('input', {
    type: 'color',
    title: 'Otro color…',
    'aria-label': 'Otro color',
    value: fmtActivo(r)[k] ?? inicial,
    onchange: () => elige(otro.value),
  });
  const caja = el(
    'div',
    {
      class: 'torv-popover torv-hc-paleta',
      role: 'dialog',
      'aria-label': nombre,
      onpointerdown: (ev) => ev.stopPropagation(),
      onkeydown(ev) {
        ev.stopPropagation();
        if (ev.key !== 'Escape') return;
        cierra();
        r.ui?.rejilla.focus({ preventScroll: true });
      },
    },
    el('div', { class: 'torv-hc-muestras' }, muestras),
    el(
      'div',
      { class: 'torv-hc-otros' },
      el('button', { type: 'button', class: 'torv-btn', onclick: () => elige(null) }, icono('fa-solid fa-ban'), quita),
      el('label', null, 'Otro… ', otro),
    ),
  );
  document.body.append(caja);
  const lugar = junto(ancla.getBoundingClientRect(), { w: caja.offsetWidth, h: caja.offsetHeight }, ventanaLibre(), {
    hueco: 4,
    margen: 6,
  });
  Object.assign(caja.style, { left: `${lugar.left}px`, top: `${lugar.top}px` });
  // The press that opened it is still on its way.
  setTimeout(() => {
    vida.en(
      document,
      'pointerdown',
      (ev) => {
        if (!caja.contains(ev.target as Node) && !ancla.contains(ev.target as Node)) cierra();
      },
      { capture: true },
    );
  });
  r.flotante(caja, cierra);
  cierraAbierta = cierra;
  muestras[0]!.focus({ preventScroll: true });
}
