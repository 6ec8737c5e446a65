import { el, emerge, repliega } from '../../kits/dom';
import { icono } from '../base/piezas';
import { colorDe, fmtActivo } from './formato';
import type { HojaCalcRegion } from './region';

const COLORES = `#000000 #7f7f7f #c00000 #ff0000 #ffc000 #ffff00 #92d050 #00b050 #00b0f0 #0070c0 #002060 #7030a0
#ffffff #d9d9d9 #f4cccc #fce5cd #fff2cc #d9ead3 #d0e0e3 #cfe2f3 #d9d2e9 #ead1dc #1d7a46 #c55a11`.split(/\s/);

const TEXTOS = {
  c: { nombre: 'Color de la letra', quita: 'Automático', inicial: '#000000' },
  f: { nombre: 'Color de fondo', quita: 'Sin relleno', inicial: '#ffff00' },
} as const;

/** Opens the colours below a button: for the letter, or for the background. */
export function abrePaleta(r: HojaCalcRegion, ancla: HTMLElement, k: 'c' | 'f'): void {
  if (repliega(ancla)) return;
  const { nombre, quita, inicial } = TEXTOS[k];
  const alaRejilla = (): void => r.ui?.rejilla.focus({ preventScroll: true });
  const elige = (color: string | null): void => {
    cierra();
    colorDe(r, k, color);
    alaRejilla();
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
      onkeydown: (ev) => ev.stopPropagation(),
    },
    el('div', { class: 'torv-hc-muestras' }, muestras),
    el(
      'div',
      { class: 'torv-hc-otros' },
      el('button', { type: 'button', class: 'torv-btn', onclick: () => elige(null) }, icono('fa-solid fa-ban'), quita),
      el('label', null, 'Otro… ', otro),
    ),
  );
  const cierra = emerge(caja, { ancla, hueco: 4, margen: 6, alCerrar: (conEscape) => conEscape && alaRejilla() });
  r.flotante(caja, cierra);
  // who is in the cells goes on writing there
  if (!r.ui?.rejilla.contains(document.activeElement)) muestras[0]!.focus({ preventScroll: true });
}
