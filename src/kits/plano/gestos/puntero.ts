import { pide } from '../ciclo';
import type { P2 } from '../tipos';
import type { Gesto, Vivo } from '../vivo';
import { acaba } from './acaba';
import { cursorAl, ponCursor } from './cursor';
import { mueve } from './mueve';
import { puntoBajo, zona } from './toca';

/** Where an event is on the canvas. The sheet may show the plane larger or smaller than it is laid out. */
export function enLienzo(p: Vivo, { clientX, clientY }: MouseEvent): P2 {
  const r = p.canvas.getBoundingClientRect();
  const escala = r.width > 0 ? p.W / r.width : 1;
  return [(clientX - r.left) * escala, (clientY - r.top) * escala];
}

function gestoPara(p: Vivo, en: P2, dedo: boolean): Gesto {
  const v = { ...p.v };
  const donde = zona(p, en);
  if (donde !== 'plano') return { tipo: donde, en, v, movio: false };
  if (p.modo === 'escx') return { tipo: 'reglaX', en, v, movio: false };
  if (p.modo === 'escy') return { tipo: 'reglaY', en, v, movio: false };
  const punto = puntoBajo(p, en, dedo);
  if (punto) return { tipo: 'punto', id: punto.id, k: punto.k, en, movio: false };
  if (p.modo === 'zoom') return { tipo: 'rect', en, hasta: null };
  if (p.modo === 'select') return { tipo: 'sel', en };
  return { tipo: 'pan', en, v, movio: false, dedo };
}

/** Mouse, pen and fingers on the canvas. `lee` tells the coordinates under the pointer. */
export function conPuntero(p: Vivo, lee: (en?: P2) => void): void {
  const activos = new Map<number, P2>();

  const suelta = (id: number, cancelado: boolean): void => {
    const en = activos.get(id);
    if (!en) return;
    activos.delete(id);
    // Made-up events have no pointer to let go.
    if (p.canvas.hasPointerCapture(id)) p.canvas.releasePointerCapture(id);
    const g = p.gesto;
    if (!g) return;
    p.gesto = null;
    acaba(p, g, en, cancelado);
    ponCursor(p, '');
    pide(p);
  };

  const pulsa = (ev: PointerEvent): void => {
    if (ev.button !== 0) return;
    // The frame of the focus is for who moves with the keys.
    p.el.classList.add('ggl-raton');
    p.canvas.focus({ preventScroll: true });
    const en = enLienzo(p, ev);
    try {
      p.canvas.setPointerCapture(ev.pointerId);
    } catch {
      // an event without a pointer: a test, or a tool of the page
    }
    activos.set(ev.pointerId, en);
    if (activos.size > 2) return;
    const previo = p.gesto;
    if (activos.size === 2) {
      const [a, b] = [...activos.values()] as [P2, P2];
      p.gesto = { tipo: 'pinza', v: { ...p.v }, a, b };
      if (previo?.tipo === 'punto') acaba(p, previo, en, true);
      return;
    }
    p.gesto = gestoPara(p, en, ev.pointerType === 'touch');
    if (p.gesto.tipo === 'pan' || p.gesto.tipo === 'punto') ponCursor(p, 'manoCerrada');
    pide(p);
  };

  const flota = (en: P2, ev: PointerEvent): void => {
    cursorAl(p, en);
    const punto = ev.pointerType === 'touch' ? null : puntoBajo(p, en);
    const encima = punto && `${punto.id}:${punto.k}`;
    if (encima !== p.encima) {
      p.encima = encima;
      pide(p);
    }
    if (zona(p, en) === 'plano') lee(en);
  };

  const sigue = (ev: PointerEvent): void => {
    // A dialog that opened under the pressed button took its release.
    if (ev.pointerType === 'mouse' && ev.buttons === 0) suelta(ev.pointerId, true);
    const en = enLienzo(p, ev);
    if (!activos.has(ev.pointerId)) {
      // A finger whose gesture was taken away goes on elsewhere.
      if (!activos.size && ev.buttons === 0) flota(en, ev);
      return;
    }
    activos.set(ev.pointerId, en);
    if (!p.gesto) return;
    mueve(p, p.gesto, en, [...activos.values()]);
    if (p.gesto.tipo === 'pan' || p.gesto.tipo === 'punto' || p.gesto.tipo === 'rect') lee(en);
  };

  const { en: oye } = p.vida;
  oye(p.canvas, 'pointerdown', pulsa);
  oye(p.canvas, 'pointermove', sigue);
  oye(p.canvas, 'pointerup', (ev) => {
    if (activos.has(ev.pointerId)) activos.set(ev.pointerId, enLienzo(p, ev));
    suelta(ev.pointerId, false);
  });
  oye(p.canvas, 'pointercancel', (ev) => suelta(ev.pointerId, true));
  oye(p.canvas, 'lostpointercapture', (ev) => suelta(ev.pointerId, true));
  oye(p.canvas, 'pointerleave', () => {
    if (activos.size) return;
    lee();
    if (p.encima === null) return;
    p.encima = null;
    pide(p);
  });
}
