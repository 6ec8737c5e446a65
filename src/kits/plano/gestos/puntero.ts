import { enfocaConPuntero, enLienzo, esDeLaPagina, Punteros } from '../../dibujo/punteros';
import { pide } from '../ciclo';
import type { P2 } from '../tipos';
import type { Gesto, Vivo } from '../vivo';
import { acaba } from './acaba';
import { cursorAl, ponCursor } from './cursor';
import { mueve } from './mueve';
import { puntoBajo, zona } from './toca';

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
  const activos = new Punteros(p.canvas);

  const suelta = (id: number, cancelado: boolean): void => {
    const en = activos.suelta(id);
    const g = p.gesto;
    if (!en || !g) return;
    p.gesto = null;
    delete p.canvas.dataset.tomado;
    acaba(p, g, en, cancelado);
    ponCursor(p, '');
    pide(p);
  };

  const pulsa = (ev: PointerEvent): void => {
    if (ev.button !== 0) return;
    const en = enLienzo(p.canvas, ev);
    const dePagina = esDeLaPagina(p.canvas, ev) && !puntoBajo(p, en, 'pagina');
    const pulsa = p.cfg.trasToque?.();
    if (dePagina && pulsa === undefined) return;
    if (!dePagina) enfocaConPuntero(p.canvas);
    activos.toma(ev.pointerId, en);
    if (activos.size > 2) return;
    if (dePagina && !(pulsa && activos.size === 2)) {
      p.gesto = activos.size === 1 ? { tipo: 'toque', en, pulsa: pulsa === true } : null;
      return;
    }
    const previo = p.gesto;
    if (activos.size === 2) {
      const [a, b] = [...activos.values()] as [P2, P2];
      p.gesto = { tipo: 'pinza', v: { ...p.v }, a, b };
      if (previo?.tipo === 'punto') acaba(p, previo, en, true);
      return;
    }
    p.gesto = gestoPara(p, en, ev.pointerType === 'touch');
    if (p.gesto.tipo === 'punto') p.canvas.dataset.tomado = '';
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
    const en = enLienzo(p.canvas, ev);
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
  // a point that is dragged keeps the page still, and so do two fingers
  const sujeta = (ev: TouchEvent): void => {
    if (p.gesto && p.gesto.tipo !== 'toque' && ev.cancelable) ev.preventDefault();
  };
  oye(p.canvas, 'touchmove', sujeta, { passive: false });
  if (p.cfg.trasToque) {
    p.el.classList.add('ggl-tras-toque');
    const suelta = ({ target }: Event): void => {
      if (!p.el.contains(target as Node)) p.el.classList.remove('ggl-en-mano');
    };
    oye(document, 'pointerdown', suelta, { capture: true });
  }
  oye(p.canvas, 'pointerup', (ev) => {
    if (activos.has(ev.pointerId)) activos.set(ev.pointerId, enLienzo(p.canvas, ev));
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
