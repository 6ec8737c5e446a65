import type { Region } from '../../core/documento/tipos';
import { type Campo, cajaDelCursor } from '../../kits/campo';
import { campoDeTexto, campoFormulaDe, conDedo, focoHondo, porFotograma } from '../../kits/dom';
import { sigueAlguno } from '../../kits/gestos';
import { hayGesto, regionDe } from './gestos/comun';
import type { Sheet } from './sheet';
import { ESTRECHO, setZoom } from './zoom';

/** What is worked on is never smaller than this, though then it leaves the screen. */
const LEGIBLE = 0.5;
const CERCA = 1;
/** This share of the wanted zoom is near enough to leave the paper alone. */
const BASTA = 0.9;
/** Air between what is being written and the edges of the canvas. */
const AIRE = 16;
/** On a sheet lower than this nothing may stay at an edge: a keyboard or a panel leaves room for what is worked on alone. */
const BAJA = 440;

/** The region whose field has the focus. */
function escrita(hoja: Sheet): { r: Region; campo: HTMLElement } | null {
  const campo = campoDeTexto(focoHondo());
  const r = regionDe(hoja, campo);
  return campo && r ? { r, campo } : null;
}

/** Where the view of who writes in a region ends: some keep a bar at its foot. */
function pieDe(r: Region, fin: number): number {
  const barra = r.el?.querySelector('.torv-tapa-pie')?.getBoundingClientRect();
  return barra?.height ? Math.min(fin, barra.top) : fin;
}

/** How far what is said beside a formula leaves the screen, as long as the formula's beginning stays on it. */
function alLado({ el }: Region, izq: number, fin: number): number {
  const { left, right } = el!.getBoundingClientRect();
  return Math.max(0, Math.min(right + AIRE - fin, left - izq - AIRE));
}

/** Scrolls as little as needed to keep the caret of a formula in view; browsers do it for the other fields. */
function sigueCursor(hoja: Sheet): void {
  const escribe = escrita(hoja);
  const campo = campoFormulaDe(escribe?.campo ?? null) as Campo | null;
  if (!escribe || !campo) return;
  const caja = cajaDelCursor(campo) ?? campo.getElementInfo(campo.position)?.bounds ?? campo.getBoundingClientRect();
  const { canvas, rulerV, rulerH } = hoja.els;
  const vista = canvas.getBoundingClientRect();
  const eje = (ini: number, fin: number, desde: number, hasta: number): number =>
    ini < desde + AIRE ? ini - desde - AIRE : Math.max(0, Math.min(fin - hasta + AIRE, ini - desde - AIRE));
  const [izq, arriba] = [vista.left + rulerV.offsetWidth, vista.top + rulerH.offsetHeight];
  const fin = vista.left + canvas.clientWidth;
  const dx = eje(caja.right, caja.right, izq, fin) || (canvas.clientWidth < ESTRECHO ? alLado(escribe.r, izq, fin) : 0);
  const dy = eje(caja.top, caja.bottom, arriba, pieDe(escribe.r, vista.top + canvas.clientHeight));
  if (dx || dy) canvas.scrollBy(dx, dy);
}

/** Brings the paper near the region that is worked on; nobody has to pinch first. */
function acerca(hoja: Sheet, r: Region): void {
  const { canvas, rulerV } = hoja.els;
  if (!r.el || canvas.clientWidth >= ESTRECHO) return;
  // as near as its whole width allows
  const entera = (canvas.clientWidth - 2 * AIRE) / r.bounds().w;
  const z = Math.max(LEGIBLE, Math.min(CERCA, entera));
  const { left, top } = r.el.getBoundingClientRect();
  // what only just leaves the screen goes back a little, unless the user came so near
  const sale = hoja._cerca && hoja.zoom > z && z > BASTA;
  const lejos = hoja.zoom < BASTA * z || sale;
  if (lejos) setZoom(hoja, z, { clientX: left, clientY: top }, { modo: true, cerca: true });
  const caja = r.el.getBoundingClientRect();
  const ini = canvas.getBoundingClientRect().left + rulerV.offsetWidth + AIRE;
  const fin = ini + canvas.clientWidth - rulerV.offsetWidth - 2 * AIRE;
  // who looks at a part of something wide goes on there
  if (lejos || caja.width <= fin - ini + 1) {
    if (caja.left < ini || caja.right > fin) canvas.scrollBy(caja.left - ini, 0);
  }
}

/** What a finger chose or put there has buttons of its own, too small for it on a whole page. */
function acercaElegida(hoja: Sheet): void {
  const [r, otra] = hoja.doc.selected();
  // what is being carried stays under the finger
  if (r && !otra && conDedo() && !sigueAlguno() && !hayGesto()) acerca(hoja, r);
}

/** The paper follows who works on it. */
export function enlazaEscritura(hoja: Sheet): void {
  const { layer, canvas } = hoja.els;
  // after the click that chooses it has found what it pressed
  hoja.doc.on('select', (ids) => ids.length === 1 && setTimeout(() => acercaElegida(hoja)));
  // The field paints what was typed in a frame of its own, often after this one.
  const repasa = porFotograma(() => sigueCursor(hoja));
  const sigue = porFotograma(() => {
    sigueCursor(hoja);
    repasa();
  });
  // answers come after the key that asked for them
  const crece = typeof ResizeObserver === 'undefined' ? null : new ResizeObserver(sigue);
  layer.addEventListener('focusin', () => {
    crece?.disconnect();
    const foco = focoHondo();
    // what is chosen has to be read too; many laboratories begin with a selector
    const elige = foco instanceof HTMLSelectElement ? regionDe(hoja, foco) : null;
    if (elige) acerca(hoja, elige);
    const escribe = escrita(hoja);
    if (!escribe) return;
    acerca(hoja, escribe.r);
    if (canvas.clientWidth < ESTRECHO) crece?.observe(escribe.r.el!);
    sigue();
  });
  for (const ev of ['input', 'selection-change']) layer.addEventListener(ev, sigue, { capture: true });
  // a keyboard that opens takes room from below
  const alCambiar = (): void => {
    canvas.classList.toggle('es-baja', canvas.clientHeight < BAJA);
    const campo = escrita(hoja)?.campo;
    if (campo instanceof HTMLInputElement) campo.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    else sigue();
  };
  if (typeof ResizeObserver !== 'undefined') new ResizeObserver(alCambiar).observe(canvas);
}
