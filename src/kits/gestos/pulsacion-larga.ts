import { oyentes } from '../dom';
import { trasReposo } from './reposo';

const VAGABUNDEO = 8;
/** How long after a long press the browser's own menu may still ask to open. */
const COLA_MENU = 1000;

/**
 * Calls `fn` when a press stays still for `ms`. The click that would follow does not happen. Where the browser
 * makes a menu event of the same press, only one of the two acts: whichever comes first.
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
  let hecha = Number.NEGATIVE_INFINITY;
  vida.en(blanco, 'pointerdown', (inicio) => {
    fin?.();
    if (inicio.button !== 0 || (soloToque && inicio.pointerType === 'mouse')) return;
    const esta = oyentes();
    fin = esta.termina;
    const noReposa = trasReposo(() => {
      esta.termina();
      hecha = performance.now();
      tragaClic(blanco);
      fn(inicio);
    }, ms);
    esta.alAcabar(noReposa);
    esta.en(window, 'pointerup', esta.termina, { capture: true });
    esta.en(window, 'pointercancel', esta.termina, { capture: true });
    esta.en(window, 'pointermove', (ev) => {
      const lejos = Math.hypot(ev.clientX - inicio.clientX, ev.clientY - inicio.clientY) > VAGABUNDEO;
      if (ev.pointerId === inicio.pointerId && lejos) esta.termina();
    });
  });
  vida.en(
    blanco,
    'contextmenu',
    (ev) => {
      fin?.();
      if (performance.now() - hecha < COLA_MENU) traga(ev);
    },
    { capture: true },
  );
  vida.alAcabar(() => fin?.());
  return vida.termina;
}

function traga(ev: Event): void {
  ev.preventDefault();
  ev.stopImmediatePropagation();
}

function tragaClic(blanco: HTMLElement): void {
  const fin = oyentes();
  fin.en(blanco, 'click', traga, { capture: true });
  // The click comes right after the release; a later one is a new press.
  fin.en(window, 'pointerup', () => setTimeout(fin.termina), { capture: true });
  fin.en(window, 'pointercancel', fin.termina, { capture: true });
}
