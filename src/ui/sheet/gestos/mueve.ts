import type { Region } from '../../../core/documento/tipos';
import { UMBRAL } from '../constantes';
import type { Sheet } from '../sheet';
import { enGesto, sigue } from './comun';
import { alinea, pintaGuias } from './guias';

interface Movida {
  r: Region;
  x: number;
  y: number;
}

function clicSinArrastre(movidas: Movida[], ev: PointerEvent): void {
  try {
    movidas[0]?.r.alClicSinArrastre?.(ev.clientX, ev.clientY);
  } catch (error) {
    console.error('alClicSinArrastre', error);
  }
}

/** Puts the regions back in silence and records where they ended as one undo step. */
function confirma(hoja: Sheet, movidas: Movida[]): void {
  const finales = movidas.map(({ r }) => ({ id: r.id, x: r.x, y: r.y }));
  for (const { r, x, y } of movidas) hoja.doc.move(r.id, x, y, true);
  hoja.doc.history.batch('Mover', () => {
    for (const f of finales) hoja.doc.move(f.id, f.x, f.y);
  });
  hoja.fitPages();
}

/** Drags the selection, with guides and snapping. `espera`: only once the pointer has gone some way. */
export function empiezaMover(hoja: Sheet, ini: PointerEvent, pulsada: Region, espera: boolean, captura: Element): void {
  const movidas = hoja.doc.selected().flatMap((r): Movida[] => (r.locked ? [] : [{ r, x: r.x, y: r.y }]));
  if (movidas.length === 0) return;
  const primera = movidas.find((m) => m.r === pulsada) ?? movidas[0]!;
  const { w, h } = primera.r.bounds();
  const otras = [...hoja.doc.regions.values()].filter((r) => !r.selected).map((r) => r.bounds());
  const conMayus = ini.shiftKey;
  let activo = false;
  const activa = (): void => {
    activo = true;
    for (const { r } of movidas) r.el?.classList.add('is-dragging');
    hoja.els.ctxbar.hidden = true;
    enGesto(true);
  };
  if (!espera) activa();
  sigue(ini, captura, {
    mueve(ev) {
      const [px, py] = [ev.clientX - ini.clientX, ev.clientY - ini.clientY];
      if (!activo && Math.hypot(px, py) < UMBRAL) return;
      if (!activo) activa();
      const libre = { x: primera.x + px / hoja.zoom, y: primera.y + py / hoja.zoom };
      const x = ev.altKey ? libre.x : hoja.snapTo(libre.x);
      const y = ev.altKey ? libre.y : hoja.snapTo(libre.y);
      const guiada = alinea({ x, y, w, h }, otras);
      pintaGuias(hoja, guiada.v, guiada.h);
      const dx = Math.max(0, guiada.x) - primera.x;
      const dy = Math.max(0, guiada.y) - primera.y;
      for (const m of movidas) hoja.doc.move(m.r.id, Math.max(0, m.x + dx), Math.max(0, m.y + dy), true);
    },
    acaba(ev) {
      pintaGuias(hoja, null, null);
      enGesto(false);
      for (const { r } of movidas) r.el?.classList.remove('is-dragging');
      if (activo) confirma(hoja, movidas);
      else if (ev.type === 'pointerup' && !conMayus && movidas.length === 1) clicSinArrastre(movidas, ev);
      hoja.updateCtxbar();
    },
  });
}
