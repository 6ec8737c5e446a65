import { el, junto, oyentes, ventanaLibre } from '../../../kits/dom';
import { PALETA } from '../modelo/colores';
import type { RegionVectores } from '../tipos';

let abierto: { boton: HTMLElement; cierra(): void } | null = null;

/** The colours of a vector, below its button. The same button closes them. */
export function abreColores(r: RegionVectores, boton: HTMLElement, id: string): void {
  const suyo = abierto?.boton === boton;
  abierto?.cierra();
  if (suyo) return;
  const vida = oyentes();
  const cierra = (): void => {
    vida.termina();
    caja.remove();
    abierto = null;
  };
  const pon = (color: string): void => {
    cierra();
    boton.focus({ preventScroll: true });
    r.cambiaVector(id, { color }, 'Color del vector');
  };
  const color = r._vector(id)?.color ?? '';
  const otro = el('input', {
    type: 'color',
    title: 'Otro color',
    'aria-label': 'Otro color',
    value: /^#[\da-f]{6}$/i.test(color) ? color : '#1f4fb5',
    onchange: () => pon(otro.value.toLowerCase()),
  });
  const caja = el(
    'div',
    { class: 'torv-popover torv-vt-colores', role: 'dialog', 'aria-label': 'Color del vector' },
    PALETA.map((c) =>
      el('button', {
        type: 'button',
        title: c,
        'aria-label': `Color ${c}`,
        'aria-pressed': String(c === color),
        style: { background: c },
        onclick: () => pon(c),
      }),
    ),
    otro,
  );
  document.body.append(caja);
  r.flotante(caja, cierra);
  const { width: w, height: h } = caja.getBoundingClientRect();
  const { left, top } = junto(boton.getBoundingClientRect(), { w, h }, ventanaLibre(), { hueco: 4 });
  Object.assign(caja.style, { left: `${left}px`, top: `${top}px` });
  caja.querySelector('button')!.focus({ preventScroll: true });
  document.addEventListener(
    'pointerdown',
    ({ target }) => {
      if (!caja.contains(target as Node) && !boton.contains(target as Node)) cierra();
    },
    { capture: true, signal: vida.signal },
  );
  caja.addEventListener('keydown', (ev) => {
    if (ev.key !== 'Escape') return;
    ev.stopPropagation();
    cierra();
    boton.focus({ preventScroll: true });
  });
  abierto = { boton, cierra };
}
