import { enfocaConPuntero } from '../../dibujo/punteros';
import { extraIguales, ponVista, selecciona, sueltaIguales } from '../acciones';
import type { P2 } from '../tipos';
import { type Gesto, mapasDe, type Vivo } from '../vivo';
import { objetoBajo } from './toca';

/** A smaller rectangle was a trembling hand, and so was a shorter way of a finger. */
const RECTANGULO = 8;
const CLIC = 6;

function enRectangulo(p: Vivo, a: P2, b: P2 | null): void {
  if (!b || Math.abs(a[0] - b[0]) <= RECTANGULO || Math.abs(a[1] - b[1]) <= RECTANGULO) return;
  const { mundo } = mapasDe(p);
  const [[xa, ya], [xb, yb]] = [mundo(...a), mundo(...b)];
  const v = { x0: Math.min(xa, xb), x1: Math.max(xa, xb), y0: Math.min(ya, yb), y1: Math.max(ya, yb) };
  if (!ponVista(p, v)) return;
  sueltaIguales(p);
  p.notifica({ iguales: false });
}

/**
 * Ends a gesture. One that was taken away (the page, the sheet or the system wanted the pointer) reports what it has
 * moved, and is never a click.
 */
export function acaba(p: Vivo, g: Gesto, en: P2, cancelado: boolean): void {
  if (g.tipo === 'pinza') {
    p.notifica(extraIguales(p));
    return;
  }
  if (g.tipo === 'reglaX' || g.tipo === 'reglaY') {
    if (g.movio) p.notifica({ iguales: false });
    return;
  }
  if ((g.tipo === 'pan' || g.tipo === 'punto') && g.movio) {
    if (g.tipo === 'pan') p.notifica();
    else p.cfg.onDragEnd?.(g.id, g.k);
    return;
  }
  if (cancelado) return;
  p.pulsado = false;
  if (g.tipo === 'rect') enRectangulo(p, g.en, g.hasta);
  else if (g.tipo === 'sel') {
    if (Math.hypot(en[0] - g.en[0], en[1] - g.en[1]) < CLIC) selecciona(p, objetoBajo(p, en)?.id ?? null);
  } else if (g.tipo === 'punto') {
    if (p.cfg.onPuntoClic) p.pulsado = p.cfg.onPuntoClic(g.id, g.k) === true;
    else p.cfg.onDragEnd?.(g.id, g.k);
  } else if (g.tipo === 'toque') {
    if (Math.hypot(en[0] - g.en[0], en[1] - g.en[1]) > RECTANGULO) return;
    p.el.classList.add('ggl-en-mano');
    if (!g.pulsa) return;
    enfocaConPuntero(p.canvas);
    p.pulsado = p.cfg.onClick?.(...mapasDe(p).mundo(...en), objetoBajo(p, en)) === true;
  } else p.pulsado = p.cfg.onClick?.(...mapasDe(p).mundo(...en), objetoBajo(p, en)) === true;
}
