import { enLienzo } from '../../dibujo/punteros';
import { acerca } from '../acciones';
import type { Vivo3D } from '../vivo';

const BASE = 1.0016;
/** What a line and a page of other browsers' wheels are in pixels. */
const PIXELES = [1, 33, 400];
/** After this the wheel has come to rest. */
const REPOSO = 140;
const CONSEJO = 'haz clic en la escena (o mantén Ctrl) para acercar con la rueda';

/** How much a turn of the wheel zooms. */
function factor(ev: WheelEvent): number {
  // With Shift browsers turn the wheel sideways.
  const delta = (ev.deltaY || ev.deltaX) * (PIXELES[ev.deltaMode] ?? 1);
  // Two fingers that open or close on a touchpad come as small turns with Ctrl: the picture stays under them.
  return ev.ctrlKey && Math.abs(delta) < 40 ? Math.exp(-delta / 100) : BASE ** -delta;
}

/** The wheel zooms a scene that has the focus; else the sheet scrolls, and the hint line tells how to zoom. */
export function conRueda(s: Vivo3D): void {
  let reloj: ReturnType<typeof setTimeout> | undefined;
  s.vida.alAcabar(() => clearTimeout(reloj));
  const gira = (ev: WheelEvent): void => {
    if (document.activeElement !== s.canvas && !ev.ctrlKey && !ev.metaKey) {
      s.avisa(CONSEJO);
      return;
    }
    ev.preventDefault();
    // The sheet around it would zoom too.
    ev.stopPropagation();
    s.prisas.add('rueda');
    acerca(s, factor(ev), ...enLienzo(s.canvas, ev));
    clearTimeout(reloj);
    reloj = setTimeout(() => {
      s.prisas.delete('rueda');
      s.pide();
    }, REPOSO);
  };
  s.vida.en(s.canvas, 'wheel', gira, { passive: false });
}
