import type { Caja, Region } from '../../../core/documento/tipos';
import { REPOSO } from '../../../kits/gestos';
import { UMBRAL } from '../constantes';
import type { Sheet } from '../sheet';
import { enGesto, enMano, solapan } from './comun';
import { alinea, pintaGuias } from './guias';
import { ponCruz } from './marco';
import { sigue } from './sigue';

/** A region that is being moved, and where it was. */
interface Movida extends Caja {
  r: Region;
  mano: ReturnType<typeof enMano>;
}

interface Paso {
  dx: number;
  dy: number;
}

/** A press on a region that moved nothing: it says what is meant there. */
export function clicSinArrastre(hoja: Sheet, r: Region, ev: PointerEvent): void {
  try {
    if (r.esPapel?.(ev.clientX, ev.clientY)) ponCruz(hoja, ev);
    else r.alClicSinArrastre?.(ev.clientX, ev.clientY);
  } catch (error) {
    console.error('alClicSinArrastre', error);
  }
}

const con = (m: Movida, { dx, dy }: Paso): [x: number, y: number] => [Math.max(0, m.x + dx), Math.max(0, m.y + dy)];

/** What one sees around the canvas, in paper pixels. */
function aLaVista(hoja: Sheet): Caja {
  const { left, top, width, height } = hoja.els.canvas.getBoundingClientRect();
  const { x, y } = hoja.paperPoint({ clientX: left, clientY: top });
  return { x, y, w: width / hoja.zoom, h: height / hoja.zoom };
}

/** Moves in silence what can be seen: of a whole sheet that is a few, and the others follow when it is let go. */
function mueveVisibles(hoja: Sheet, movidas: Movida[], paso: Paso): void {
  const vista = aLaVista(hoja);
  for (const m of movidas) {
    const [x, y] = con(m, paso);
    // where it is, or where it goes
    const seVe = (px: number, py: number): boolean => solapan({ x: px, y: py, w: m.w, h: m.h }, vista);
    if (seVe(x, y) || seVe(m.r.x, m.r.y)) m.mano.pon(x, y);
  }
}

/** The menu of a region, which becomes the selection unless it belongs to it. */
export function menuDe(hoja: Sheet, r: Region, { clientX, clientY }: { clientX: number; clientY: number }): void {
  if (!r.selected) hoja.doc.select([r.id]);
  hoja.app.menu(hoja._menuItems(r), clientX, clientY);
}

function devuelve(movidas: Movida[]): void {
  for (const { mano } of movidas) mano.devuelve();
}

/** Puts the regions back in silence and records where they end as one undo step. */
function confirma(hoja: Sheet, movidas: Movida[], paso: Paso): void {
  devuelve(movidas);
  hoja.doc.history.batch('Mover', () => {
    for (const m of movidas) hoja.doc.move(m.r.id, ...con(m, paso));
  });
}

/**
 * Drags the selection, with guides and snapping. `espera`: nothing shows until the pointer has gone some way. `suelta`: what
 * a press means that moved nothing.
 */
export function empiezaMover(
  hoja: Sheet,
  ini: PointerEvent,
  pulsada: Region,
  espera: boolean,
  captura: Element,
  suelta = clicSinArrastre,
): void {
  const movidas = hoja.doc
    .selected()
    .flatMap((r): Movida[] => (r.locked ? [] : [{ ...r.bounds(), r, mano: enMano(hoja, r) }]));
  if (movidas.length === 0) return;
  const primera = movidas.find((m) => m.r === pulsada) ?? movidas[0]!;
  const { w, h } = primera;
  const otras = [...hoja.doc.regions.values()].filter((r) => !r.selected).map((r) => r.bounds());
  const p0 = hoja.paperPoint(ini);
  let activo = false;
  let lejos = false;
  let paso: Paso = { dx: 0, dy: 0 };
  const activa = (): void => {
    if (activo) return;
    activo = true;
    const vista = aLaVista(hoja);
    for (const m of movidas) {
      // one that is being written makes no room on its way
      m.r._gesto = true;
      if (solapan(m, vista)) m.r.el?.classList.add('is-dragging');
    }
    hoja.els.ctxbar.hidden = true;
    enGesto(true);
  };
  if (!espera) activa();
  const reposo = ini.pointerType === 'touch' ? setTimeout(activa, REPOSO) : undefined;
  sigue(hoja, ini, captura, {
    mueve(ev) {
      // Measured on the paper, which may scroll meanwhile.
      const p = hoja.paperPoint(ev);
      // a hand that holds a region still trembles
      lejos ||= Math.hypot(p.x - p0.x, p.y - p0.y) * hoja.zoom >= UMBRAL;
      if (!lejos) return;
      activa();
      const ajusta = (v: number): number => (ev.altKey ? v : hoja.snapTo(v));
      const [x, y] = [ajusta(primera.x + p.x - p0.x), ajusta(primera.y + p.y - p0.y)];
      const guiada = alinea({ x, y, w, h }, otras);
      pintaGuias(hoja, guiada.v, guiada.h);
      paso = { dx: Math.max(0, guiada.x) - primera.x, dy: Math.max(0, guiada.y) - primera.y };
      mueveVisibles(hoja, movidas, paso);
    },
    acaba(ev, anula) {
      clearTimeout(reposo);
      pintaGuias(hoja, null, null);
      enGesto(false);
      for (const { r } of activo ? movidas : []) {
        r._gesto = false;
        r.el?.classList.remove('is-dragging');
      }
      if (activo && !lejos) {
        if (ev.type === 'pointerup' && !anula) menuDe(hoja, pulsada, ev);
      } else if (activo) {
        if (anula) devuelve(movidas);
        else confirma(hoja, movidas, paso);
        hoja.fitPages();
      } else if (ev.type === 'pointerup' && !ini.shiftKey && movidas.length === 1) {
        suelta(hoja, primera.r, ev);
      }
      hoja.updateCtxbar();
    },
  });
}
