import { oyentes } from '../dom';

const VAGABUNDEO = 8;

/**
 * Calls `fn` when a press stays still for `ms`. The click that would follow does not happen.
 * With `soloToque` the mouse, which has its own second button, is left alone.
 */
export function pulsacionLarga(
  blanco: HTMLElement,
  fn: (ev: PointerEvent) => void,
  ms = 450,
  { soloToque = false } = {},
): () => void {
  const vida = oyentes();
  let fin: (() => void) | null = null;
  vida.en(blanco, 'pointerdown', (inicio) => {
    fin?.();
    if (inicio.button !== 0 || (soloToque && inicio.pointerType === 'mouse')) return;
    const esta = oyentes();
    fin = esta.termina;
    const reloj = setTimeout(() => {
      esta.termina();
      tragaClic(blanco);
      fn(inicio);
    }, ms);
    esta.alAcabar(() => clearTimeout(reloj));
    esta.en(window, 'pointerup', esta.termina, { capture: true });
    esta.en(window, 'pointercancel', esta.termina, { capture: true });
    esta.en(window, 'pointermove', (ev) => {
      const lejos = Math.hypot(ev.clientX - inicio.clientX, ev.clientY - inicio.clientY) > VAGABUNDEO;
      if (ev.pointerId === inicio.pointerId && lejos) esta.termina();
    });
  });
  vida.alAcabar(() => fin?.());
  return vida.termina;
}

function tragaClic(blanco: HTMLElement): void {
  const fin = oyentes();
  fin.en(
    blanco,
    'click',
    (ev) => {
      ev.preventDefault();
      ev.stopImmediatePropagation();
    },
    { capture: true },
  );
  // The click comes right after the release; a later one is a new press.
  fin.en(window, 'pointerup', () => setTimeout(fin.termina), { capture: true });
  fin.en(window, 'pointercancel', fin.termina, { capture: true });
}
