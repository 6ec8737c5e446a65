import { campoDeTexto, el, emerge, repliega } from '../../../kits/dom';
import { PALETA } from '../modelo/colores';
import type { VectoresRegion } from '../region';

/** The field in the table of this button in which somebody is writing: the keys go on there. */
export function campoAlLado(boton: HTMLElement): HTMLElement | null {
  const campo = campoDeTexto(document.activeElement);
  return campo && boton.closest('table')?.contains(campo) ? campo : null;
}

/** The colours of a vector, below its button. The same button closes them. */
export function abreColores(r: VectoresRegion, boton: HTMLElement, id: string): void {
  if (repliega(boton)) return;
  const campo = campoAlLado(boton);
  const vuelve = (): void => (campo ?? boton).focus({ preventScroll: true });
  const pon = (color: string): void => {
    cierra();
    vuelve();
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
  const cierra = emerge(caja, { ancla: boton, hueco: 4, alCerrar: (conEscape) => conEscape && vuelve() });
  r.flotante(caja, cierra);
  if (!campo) caja.querySelector('button')!.focus({ preventScroll: true });
}
