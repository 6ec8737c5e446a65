import { ROCE, seCruzan } from '../../core/documento/ocupado';
import type { Documento, Region } from '../../core/documento/tipos';
import { conDedo } from '../../kits/dom';
import { TORV } from '../../torv';
import { puedeEsperar } from './turno';

const enFotograma: (fn: () => void) => void =
  typeof requestAnimationFrame === 'function' ? (fn) => void requestAnimationFrame(fn) : (fn) => void setTimeout(fn);

const REINTENTO = 100;

/** When somebody last pressed something. */
let pulsado = 0;
let atento = false;

/** From now on it is known when somebody presses something. */
export function atiende(): void {
  if (atento) return;
  atento = true;
  const nota = (): void => {
    pulsado = Date.now();
  };
  for (const ev of ['pointerdown', 'keydown']) document.addEventListener(ev, nota, { capture: true, passive: true });
}

/** A step was taken back or made again, and nobody has done anything since: all stands where the steps have put it. */
export const trasDeshacer = ({ history: { recorrido } }: Documento): boolean => recorrido > 0 && recorrido >= pulsado;

/**
 * Does it once no hand carries anything over the sheet, which keeps still until then: room that is made afterwards belongs to
 * the step that the hand has made. What is in the hand itself makes none, and need not wait.
 */
export function alSoltar(hazlo: () => void, r?: Region): void {
  if (document.body.classList.contains('torv-gesto') && !r?._gesto) setTimeout(() => alSoltar(hazlo, r), REINTENTO);
  else hazlo();
}

/** The tallest that each region was while its sheet made room for it. */
const mayores = new WeakMap<Region, number>();

/** An answer that was on its way when a step was taken back comes only now: no step has kept its room. */
function nuncaVisto({ doc, el }: Region, mayor = 0): boolean {
  return mayor > 0 && doc.history.pila.length > 0 && (el?.offsetHeight ?? 0) > mayor;
}

const sinSitio = new WeakSet<Region>();

/** It has given back the room that it had when its sheet was saved: when it grows again, the others make room again. */
export const haDadoSitio = (region: Region): void => void sinSitio.add(region);

/**
 * A sheet that was opened stands as it was left until somebody touches it, and so does one after a step was taken back or
 * made again: what arrives late, such as an answer or the last parts of a region, was there before and moves nobody.
 */
export function comoSeDejo(region: Region): boolean {
  const { history, regions } = region.doc;
  if (trasDeshacer(region.doc)) return !region.conBorrador && !nuncaVisto(region, mayores.get(region));
  if (region.selected || sinSitio.has(region) || history.pila.length > 0 || history.rehacer.length > 0) return false;
  return ![...regions.values()].some((r) => r.escribiendo);
}

/** Fields and buttons are larger for fingers, which makes a region taller by up to this part of its height. */
const POR_DEDOS = 1 / 3;
/** These are as tall for a mouse. */
const SIN_CAMPOS = new Set(['text', 'math']);

/**
 * Whether an opened region covers what stands below it only because it was written with a mouse. What lies farther up on it
 * was put there.
 */
function masAltaConDedos(region: Region): boolean {
  if (!conDedo() || SIN_CAMPOS.has(region.type) || region.h || trasDeshacer(region.doc)) return false;
  const caja = region.bounds();
  const fin = caja.y + caja.h;
  const tapadas = [...region.doc.regions.values()].filter(
    (o) => o !== region && !o.calco && o.y > caja.y + ROCE && o.y < fin && seCruzan(o.bounds(), caja),
  );
  return tapadas.length > 0 && tapadas.every((o) => o.y > fin - caja.h * POR_DEDOS);
}

/** Makes room below a region whenever its element grows, at most once per frame. Answers the watcher, or null. */
export function vigilaCrecimiento(region: Region): ResizeObserver | null {
  if (typeof ResizeObserver === 'undefined' || !region.el) return null;
  atiende();
  let pendiente = false;
  // What is opened stands where it was left, also close to others or over them.
  let alto = region.doc.cargando ? Number.POSITIVE_INFINITY : 0;
  const haceSitio = (): void => {
    pendiente = false;
    if (!region.el?.isConnected) return;
    if (!comoSeDejo(region)) {
      // right after a step was taken back nothing makes room yet
      if (region.doc.history.recienRecorrido()) {
        pendiente = true;
        setTimeout(haceSitio, REINTENTO);
        return;
      }
      // with what arrives late, the others only give way where it covers them
      if (!trasDeshacer(region.doc) || region.doc.apartaDebajo(region, 0) > 0) region.doc.apartaDebajo(region);
    } else if (masAltaConDedos(region)) region.doc.apartaDebajo(region);
    region._altoVisto = region.el.offsetHeight;
  };
  const vigila = new ResizeObserver(() => {
    const ahora = region.el?.offsetHeight ?? 0;
    // Off the page it has no size; back by an undo, it has the one it had.
    // As it is on paper it shows more, and the sheet is no other for that.
    if (ahora === 0 || document.body.classList.contains('torv-calco')) return;
    const crece = ahora > alto || (alto === Number.POSITIVE_INFINITY && masAltaConDedos(region));
    // A taller result may need another page, a shorter one may give it back.
    const hoja = region.doc.cargando ? null : TORV.Sheet?.instancia;
    hoja?.encajaLuego();
    // its bar stood beside the old size, and would lie on the new one
    if (region.selected && !puedeEsperar()) hoja?.updateCtxbar();
    alto = ahora;
    if (!trasDeshacer(region.doc)) mayores.set(region, Math.max(ahora, mayores.get(region) ?? 0));
    if (pendiente) return;
    if (!crece) {
      region._altoVisto = ahora;
      return;
    }
    pendiente = true;
    enFotograma(() => alSoltar(haceSitio, region));
  });
  try {
    // Its spacing and frame take room too.
    vigila.observe(region.el, { box: 'border-box' });
    return vigila;
  } catch {
    return null;
  }
}
