import type { Direccion, Region } from '../../../core/documento/tipos';
import { TORV } from '../../../torv';
import type { Sheet } from '../sheet';
import { esInteractivo, regionDe, regionEn, sueltaFoco } from './comun';
import { empiezaEstirar } from './estira';
import { armaPulsacionLarga } from './larga';
import { empiezaMarco } from './marco';
import { empiezaMover } from './mueve';

/** Two presses on one corner within this time toggle a fixed size: the drag eats the browser's double click. */
const DOBLE = 450;
/** A double click reported on the paper shortly after a press on a region belongs to the region. */
const RECIENTE = 800;

interface Ultimas {
  region: boolean;
  cuando: number;
  asa: { id: string; dir: string; cuando: number } | null;
}

function blancoDe(ev: PointerEvent): Element | null {
  const blanco = ev.target instanceof Element ? ev.target : null;
  // A region that redrew itself during the press leaves a target that is no longer in the page.
  return blanco?.isConnected ? blanco : document.elementFromPoint(ev.clientX, ev.clientY);
}

function enAsa(hoja: Sheet, ev: PointerEvent, r: Region, asa: HTMLElement, ultimas: Ultimas): void {
  if (r.locked) return;
  ev.preventDefault();
  ev.stopPropagation();
  sueltaFoco(r.el);
  if (!r.selected) hoja.doc.select([r.id]);
  const dir = asa.dataset.dir as Direccion;
  const previa = ultimas.asa;
  const doble = previa?.id === r.id && previa.dir === dir && ev.timeStamp - previa.cuando < DOBLE;
  if (doble && dir.length === 2 && r.alternaTamanoFijo) {
    ultimas.asa = null;
    r.alternaTamanoFijo();
    return;
  }
  ultimas.asa = { id: r.id, dir, cuando: ev.timeStamp };
  empiezaEstirar(hoja, ev, r, dir, asa);
}

function enControl(hoja: Sheet, ev: PointerEvent, r: Region): void {
  if (!r.selected) hoja.doc.select([r.id], ev.shiftKey);
  if (ev.pointerType === 'touch' && !r.locked) armaPulsacionLarga(hoja, ev, r);
}

function enCuerpo(hoja: Sheet, ev: PointerEvent, r: Region, blanco: Element): void {
  ev.preventDefault();
  sueltaFoco(r.el);
  if (ev.shiftKey && r.selected) {
    hoja.doc.select([...hoja.doc.selection].filter((id) => id !== r.id));
    return;
  }
  if (!r.selected) hoja.doc.select([r.id], ev.shiftKey);
  hoja.els.canvas.focus({ preventScroll: true });
  if (!r.locked) empiezaMover(hoja, ev, r, true, blanco);
}

function alPulsar(hoja: Sheet, ev: PointerEvent, ultimas: Ultimas): void {
  const blanco = blancoDe(ev);
  if (ev.button !== 0 || !blanco) return;
  const r = regionDe(hoja, blanco);
  ultimas.region = r !== null;
  ultimas.cuando = ev.timeStamp;
  const asa = blanco.closest<HTMLElement>('.torv-handle');
  if (asa) {
    if (r) enAsa(hoja, ev, r, asa, ultimas);
    return;
  }
  if (r) {
    hoja.clearCrosshair();
    if (!ev.altKey && esInteractivo(blanco, r)) enControl(hoja, ev, r);
    else enCuerpo(hoja, ev, r, blanco);
    return;
  }
  ev.preventDefault();
  sueltaFoco();
  hoja.els.canvas.focus({ preventScroll: true });
  empiezaMarco(hoja, ev);
}

/** Writes in a header or footer band; false when the point is in none. */
function editaBanda(hoja: Sheet, p: { x: number; y: number }): boolean {
  const bandas = TORV.Encabezados;
  const zona = bandas?.zonaEn(hoja, p);
  if (!bandas || !zona) return false;
  const W = hoja._W ?? 816;
  const tercio = p.x < W / 3 ? 'izq' : p.x > (2 * W) / 3 ? 'der' : 'centro';
  if (!bandas.editar(zona, bandas.paginaEn(hoja, p), tercio)) bandas.abrir({ zona });
  return true;
}

function alDobleClic(hoja: Sheet, ev: MouseEvent, ultimas: Ultimas): void {
  const deRegion = (n: Element | null): boolean => n?.closest('.torv-region') != null;
  const debajo = document.elementFromPoint(ev.clientX, ev.clientY);
  if (deRegion(ev.target as Element) || deRegion(debajo)) return;
  if (ultimas.region && ev.timeStamp - ultimas.cuando < RECIENTE) return;
  const p = hoja.paperPoint(ev);
  if (regionEn(hoja, p) || editaBanda(hoja, p)) return;
  hoja.setCrosshair(hoja.snapTo(p.x), hoja.snapTo(p.y));
  const cruz = hoja.crosshair!;
  hoja.app.createMathAt(cruz.x, cruz.y);
}

function alMenu(hoja: Sheet, ev: MouseEvent): void {
  const blanco = ev.target instanceof Element ? ev.target : null;
  const r = regionDe(hoja, blanco);
  if (!r || blanco?.closest('input, textarea, [contenteditable]:not([contenteditable="false"])')) return;
  ev.preventDefault();
  if (!r.selected) hoja.doc.select([r.id]);
  hoja.app.menu(hoja._menuItems(r), ev.clientX, ev.clientY);
}

/** A press on the grey surround of the paper leaves everything. */
function alrededor(hoja: Sheet, ev: PointerEvent): void {
  const { canvas, zoomBox, zoom } = hoja.els;
  if (ev.target !== canvas && ev.target !== zoomBox && ev.target !== zoom) return;
  sueltaFoco();
  if (hoja.doc.selection.size > 0) hoja.doc.select([]);
  hoja.clearCrosshair();
  canvas.focus({ preventScroll: true });
}

export function enlazaGestos(hoja: Sheet): void {
  const ultimas: Ultimas = { region: false, cuando: Number.NEGATIVE_INFINITY, asa: null };
  const { paper, canvas } = hoja.els;
  paper.addEventListener('pointerdown', (ev) => alPulsar(hoja, ev, ultimas));
  paper.addEventListener('dblclick', (ev) => alDobleClic(hoja, ev, ultimas));
  paper.addEventListener('contextmenu', (ev) => alMenu(hoja, ev));
  canvas.addEventListener('pointerdown', (ev) => alrededor(hoja, ev));
}
