import { UMBRAL } from '../constantes';
import type { Sheet } from '../sheet';
import { enGesto, solapan } from './comun';
import { sigue } from './sigue';

/** What a plain click on the paper does: nothing chosen, and the crosshair there. */
export function ponCruz(hoja: Sheet, ev: { clientX: number; clientY: number; shiftKey: boolean }): void {
  const p = hoja.paperPoint(ev);
  if (!ev.shiftKey) {
    if (hoja.doc.selection.size > 0) hoja.doc.select([]);
    hoja.app._instrumentos?.deselecciona();
  }
  hoja.setCrosshair(hoja.snapTo(p.x), hoja.snapTo(p.y));
}

const nadaElegido = ({ doc, app }: Sheet): boolean => doc.selection.size === 0 && !app._instrumentos?.haySeleccion();

/** A selection rectangle from the pressed point. One that caught nothing was a click of an unsteady hand. */
export function empiezaMarco(hoja: Sheet, ini: PointerEvent, espera = true): void {
  const { marquee, paper } = hoja.els;
  const p0 = hoja.paperPoint(ini);
  const antes = [...hoja.doc.selection];
  const cajas = [...hoja.doc.regions.values()].map((r) => ({ id: r.id, caja: r.bounds() }));
  let activo = false;
  let elegidas = antes.join();
  const elige = (ids: string[]): void => {
    if (ids.join() === elegidas) return;
    elegidas = ids.join();
    hoja.doc.select(ids);
  };
  if (!espera) enGesto(true);
  // the click that follows belongs to whoever has the pointer
  sigue(hoja, ini, paper, {
    mueve(ev) {
      if (!activo && Math.hypot(ev.clientX - ini.clientX, ev.clientY - ini.clientY) < UMBRAL) return;
      if (!activo) enGesto(true);
      activo = true;
      const p = hoja.paperPoint(ev);
      const caja = { x: Math.min(p0.x, p.x), y: Math.min(p0.y, p.y), w: Math.abs(p.x - p0.x), h: Math.abs(p.y - p0.y) };
      marquee.hidden = false;
      Object.assign(marquee.style, {
        left: `${caja.x}px`,
        top: `${caja.y}px`,
        width: `${caja.w}px`,
        height: `${caja.h}px`,
      });
      const dentro = cajas.filter((c) => solapan(c.caja, caja)).map((c) => c.id);
      elige(ev.shiftKey ? [...new Set([...antes, ...dentro])] : dentro);
      const inst = hoja.app._instrumentos;
      inst?.selecciona(inst.enCaja(caja.x, caja.y, caja.w, caja.h), ev.shiftKey);
    },
    acaba(ev, anula) {
      marquee.hidden = true;
      enGesto(false);
      if (anula) elige(antes);
      else if (!activo || nadaElegido(hoja))
        ponCruz(hoja, { clientX: ini.clientX, clientY: ini.clientY, shiftKey: ev.shiftKey });
      hoja.updateCtxbar();
    },
  });
}
