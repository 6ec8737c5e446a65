import { porFotograma } from '../../../kits/dom';
import { sigueAlguno } from '../../../kits/gestos';
import type { Sheet } from '../sheet';
import { zoomEnMarcha } from '../zoom';
import { dibujoDe, hayGesto, regionDe } from './comun';

interface Dedos {
  distancia: number;
  clientX: number;
  clientY: number;
}

/** Two fingers on the sheet: where they were last, and the zoom once they have changed their distance. */
interface Pellizco {
  dedos: Dedos;
  zoom: number | null;
}

/** Fingers that push the sheet together are never quite parallel. */
const PARALELOS = 0.06;

const entre = (t: TouchList): Dedos => {
  const [a, b] = [t[0]!, t[1]!];
  return {
    distancia: Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY),
    clientX: (a.clientX + b.clientX) / 2,
    clientY: (a.clientY + b.clientY) / 2,
  };
};

/** The paper goes where two fingers push it, and grows as they part. */
function sigueDedos(hoja: Sheet, p: Pellizco, ahora: Dedos): void {
  const { dedos } = p;
  hoja.els.canvas.scrollBy(dedos.clientX - ahora.clientX, dedos.clientY - ahora.clientY);
  const crece = ahora.distancia / dedos.distancia;
  if (p.zoom === null && Math.abs(crece - 1) < PARALELOS) {
    p.dedos = { ...ahora, distancia: dedos.distancia };
    return;
  }
  p.zoom = (p.zoom ?? hoja.zoom) * crece;
  p.dedos = ahora;
  zoomEnMarcha(hoja, p.zoom, ahora);
}

/** Two fingers move and zoom the paper, not the whole page; one that drags something does not scroll. */
export function enlazaToque(hoja: Sheet): void {
  const { canvas } = hoja.els;
  const sigue = porFotograma((p: Pellizco, ahora: Dedos) => sigueDedos(hoja, p, ahora));
  let pellizco: Pellizco | null = null;
  canvas.addEventListener(
    'touchmove',
    (ev) => {
      if (ev.touches.length !== 2 || hayGesto()) {
        if (sigueAlguno() && ev.cancelable) ev.preventDefault();
        return;
      }
      // two fingers zoom what a chosen drawing shows, and the sheet everywhere else
      if (dibujoDe(ev.target) && regionDe(hoja, ev.target as Element)?.selected !== false) return;
      if (ev.cancelable) ev.preventDefault();
      const ahora = entre(ev.touches);
      pellizco ??= { dedos: ahora, zoom: null };
      sigue(pellizco, ahora);
    },
    { passive: false },
  );
  for (const fin of ['touchend', 'touchcancel'] as const) {
    canvas.addEventListener(fin, (ev) => {
      if (ev.touches.length < 2) pellizco = null;
    });
  }
}
