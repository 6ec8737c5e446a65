import type { Region } from '../../../core/documento/tipos';
import { UMBRAL } from '../constantes';
import type { Sheet } from '../sheet';
import { enGesto } from './comun';
import { alinea, pintaGuias } from './guias';
import { sigue } from './sigue';

interface Movida {
  r: Region;
  x: number;
  y: number;
}

function clicSinArrastre(r: Region, ev: PointerEvent): void {
  try {
    r.alClicSinArrastre?.(ev.clientX, ev.clientY);
  } catch (error) {
    console.error('alClicSinArrastre', error);
  }
}

function devuelve(hoja: Sheet, movidas: Movida[]): void {
  for (const { r, x, y } of movidas) hoja.doc.move(r.id, x, y, true);
}

/** Puts the regions back in silence and records where they ended as one undo step. */
function confirma(hoja: Sheet, movidas: Movida[]): void {
  const finales = movidas.map(({ r }) => ({ id: r.id, x: r.x, y: r.y }));
  devuelve(hoja, movidas);
  hoja.doc.history.batch('Mover', () => {
    for (const f of finales) hoja.doc.move(f.id, f.x, f.y);
  });
}

/** Drags the selection, with guides and snapping. `espera`: only once the pointer has gone some way. */
export function empiezaMover(hoja: Sheet, ini: PointerEvent, pulsada: Region, espera: boolean, captura: Element): void {
  const movidas = hoja.doc.selected().flatMap((r): Movida[] => (r.locked ? [] : [{ r, x: r.x, y: r.y }]));
  if (movidas.length === 0) return;
  const primera = movidas.find((m) => m.r === pulsada) ?? movidas[0]!;
  const { w, h } = primera.r.bounds();
  const otras = [...hoja.doc.regions.values()].filter((r) => !r.selected).map((r) => r.bounds());
  const p0 = hoja.paperPoint(ini);
  let activo = false;
  const activa = (): void => {
    activo = true;
    for (const { r } of movidas) r.el?.classList.add('is-dragging');
    hoja.els.ctxbar.hidden = true;
    enGesto(true);
  };
  if (!espera) activa();
  sigue(hoja, ini, captura, {
    mueve(ev) {
      if (!activo && Math.hypot(ev.clientX - ini.clientX, ev.clientY - ini.clientY) < UMBRAL) return;
      if (!activo) activa();
      // Measured on the paper, which may scroll meanwhile.
      const p = hoja.paperPoint(ev);
      const ajusta = (v: number): number => (ev.altKey ? v : hoja.snapTo(v));
      const [x, y] = [ajusta(primera.x + p.x - p0.x), ajusta(primera.y + p.y - p0.y)];
      const guiada = alinea({ x, y, w, h }, otras);
      pintaGuias(hoja, guiada.v, guiada.h);
      const dx = Math.max(0, guiada.x) - primera.x;
      const dy = Math.max(0, guiada.y) - primera.y;
      for (const m of movidas) hoja.doc.move(m.r.id, Math.max(0, m.x + dx), Math.max(0, m.y + dy), true);
    },
    acaba(ev, anula) {
      pintaGuias(hoja, null, null);
      enGesto(false);
      for (const { r } of movidas) r.el?.classList.remove('is-dragging');
      if (activo) {
        if (anula) devuelve(hoja, movidas);
        else confirma(hoja, movidas);
        hoja.fitPages();
      } else if (ev.type === 'pointerup' && !ini.shiftKey && movidas.length === 1) {
        clicSinArrastre(primera.r, ev);
      }
      hoja.updateCtxbar();
    },
  });
}
