import { enLienzo } from '../../dibujo/punteros';
import { MUESCA } from '../../gestos';
import { acerca } from '../acciones';
import { mapasDe, type Vivo } from '../vivo';
import { zona } from './toca';

const PASO = 1.12;

/** How much a turn of the wheel zooms; small steps are those of a touchpad, and count for what they are. */
function factor(ev: WheelEvent): number {
  // With Shift browsers turn the wheel sideways.
  const delta = Math.abs(ev.deltaX) > Math.abs(ev.deltaY) ? ev.deltaX : ev.deltaY;
  if (!delta) return 1;
  if (ev.deltaMode !== 0 || Math.abs(delta) >= MUESCA) return PASO ** Math.sign(delta);
  // Two fingers that open or close come as a turn with Ctrl, and the picture stays under them.
  return ev.ctrlKey ? Math.exp(delta / 100) : PASO ** (delta / MUESCA);
}

/** The wheel zooms where it is meant for the plane; elsewhere the sheet scrolls, and `aconseja` tells how to zoom. */
export function conRueda(p: Vivo, aconseja: () => void): void {
  const gira = (ev: WheelEvent): void => {
    const en = enLienzo(p.canvas, ev);
    const donde = zona(p, en);
    if (document.activeElement !== p.canvas && !ev.ctrlKey && !ev.metaKey && donde === 'plano') {
      aconseja();
      return;
    }
    ev.preventDefault();
    // The sheet around it would zoom too.
    ev.stopPropagation();
    const f = factor(ev);
    if (f === 1) return;
    const soloX = donde === 'reglaX' || ev.shiftKey;
    const soloY = !soloX && (donde === 'reglaY' || ev.altKey);
    acerca(p, f, mapasDe(p).mundo(...en), !soloY, !soloX);
  };
  p.vida.en(p.canvas, 'wheel', gira, { passive: false });
}
