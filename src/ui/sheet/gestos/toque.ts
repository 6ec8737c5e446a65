import { oyentes, porFotograma } from '../../../kits/dom';
import type { Sheet } from '../sheet';
import { zoomEnMarcha } from '../zoom';
import { hayGesto } from './comun';
import { sigueAlguno } from './sigue';

const ESPERA = 450;
const TEMBLOR = 8;

/**
 * A finger on the sheet may be scrolling it: only when it lifts where it was (`toca`), or rests there (`espera`),
 * is it known what it wants.
 */
export function dedo(ini: PointerEvent, { toca, espera }: { toca?(ev: PointerEvent): void; espera?(): void }): void {
  const vida = oyentes();
  if (espera) {
    const reloj = setTimeout(() => {
      vida.termina();
      espera();
    }, ESPERA);
    vida.alAcabar(() => clearTimeout(reloj));
  }
  const opciones = { capture: true };
  vida.en(
    window,
    'pointerup',
    (ev) => {
      vida.termina();
      if (ev.pointerId === ini.pointerId) toca?.(ev);
    },
    opciones,
  );
  vida.en(window, 'pointercancel', vida.termina, opciones);
  vida.en(window, 'pointerdown', vida.termina, opciones);
  vida.en(
    window,
    'pointermove',
    (ev) => {
      const lejos = Math.hypot(ev.clientX - ini.clientX, ev.clientY - ini.clientY) > TEMBLOR;
      if (ev.pointerId === ini.pointerId && lejos) vida.termina();
    },
    opciones,
  );
}

interface Pellizco {
  distancia: number;
  zoom: number;
}

const entre = (t: TouchList): { distancia: number; clientX: number; clientY: number } => {
  const [a, b] = [t[0]!, t[1]!];
  return {
    distancia: Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY),
    clientX: (a.clientX + b.clientX) / 2,
    clientY: (a.clientY + b.clientY) / 2,
  };
};

/** Two fingers zoom the paper, not the whole page; one that drags something does not scroll. */
export function enlazaToque(hoja: Sheet): void {
  const { canvas } = hoja.els;
  const acerca = porFotograma((z: number, centro: { clientX: number; clientY: number }) => {
    zoomEnMarcha(hoja, z, centro);
  });
  let pellizco: Pellizco | null = null;
  canvas.addEventListener(
    'touchmove',
    (ev) => {
      if (ev.touches.length !== 2 || hayGesto()) {
        if (sigueAlguno() && ev.cancelable) ev.preventDefault();
        return;
      }
      if (ev.cancelable) ev.preventDefault();
      const ahora = entre(ev.touches);
      pellizco ??= { distancia: ahora.distancia, zoom: hoja.zoom };
      acerca((pellizco.zoom * ahora.distancia) / pellizco.distancia, ahora);
    },
    { passive: false },
  );
  for (const fin of ['touchend', 'touchcancel'] as const) {
    canvas.addEventListener(fin, (ev) => {
      if (ev.touches.length < 2) pellizco = null;
    });
  }
}
