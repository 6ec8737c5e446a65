import type { Direccion, Region } from '../../../core/documento/tipos';
import { campoDeTexto, campoFormulaDe, focoDentro, focoHondo } from '../../../kits/dom';
import { esDoble, siLevanta } from '../../../kits/gestos';
import { TORV } from '../../../torv';
import { sobreLoDeAbajo } from '../cruz';
import type { Sheet } from '../sheet';
import { dibujoDe, esInteractivo, hayGesto, regionDe, regionEn, sueltaFoco } from './comun';
import { empiezaEstirar } from './estira';
import { escribeDondeToca, formulaAjena } from './formula';
import { empiezaMarco, ponCruz } from './marco';
import { clicSinArrastre, empiezaMover, menuDe } from './mueve';
import { enlazaToque } from './toque';

/** A double click reported on the paper shortly after a press on a region belongs to the region. */
const RECIENTE = 800;

interface Ultimas {
  region: boolean;
  cuando: number;
}

/** A numerator's field rises out of its region: who presses there with the mouse means what is below, paper or frame. */
function sobreFormula({ target, pointerType, clientX, clientY }: PointerEvent): Element | null {
  const campo = pointerType === 'touch' ? null : campoFormulaDe(target);
  const region = campo?.closest('.torv-region');
  if (!region || clientY >= region.getBoundingClientRect().top) return null;
  return document.elementsFromPoint(clientX, clientY).find((n) => n !== campo) ?? null;
}

function blancoDe(ev: PointerEvent): Element | null {
  const debajo = sobreFormula(ev);
  if (debajo) return debajo;
  const blanco = ev.target instanceof Element ? ev.target : null;
  // A region that redrew itself during the press leaves a target that is no longer in the page.
  return blanco?.isConnected ? blanco : document.elementFromPoint(ev.clientX, ev.clientY);
}

const enLienzo = (hoja: Sheet): void => hoja.els.canvas.focus({ preventScroll: true });

function enAsa(hoja: Sheet, ev: PointerEvent, r: Region, asa: HTMLElement): void {
  if (r.locked) return;
  ev.preventDefault();
  ev.stopPropagation();
  if (!r.el?.contains(document.activeElement)) enLienzo(hoja);
  if (!r.selected) hoja.doc.select([r.id]);
  const dir = asa.dataset.dir as Direccion;
  if (dir.length === 2 && r.alternaTamanoFijo && esDoble(hoja, `${r.id} ${dir}`, ev)) {
    r.alternaTamanoFijo();
    return;
  }
  empiezaEstirar(hoja, ev, r, dir, asa);
}

/** A drawing keeps the pointer: it is told that the gesture is no longer its own. */
function avisaDibujo(ini: PointerEvent): void {
  const lienzo = dibujoDe(ini.target)?.querySelector('canvas, svg');
  try {
    lienzo?.dispatchEvent(new PointerEvent('pointercancel', { pointerId: ini.pointerId, bubbles: true }));
  } catch {
    // the move starts all the same
  }
}

/** A finger that rests on a region takes it along. */
function agarra(hoja: Sheet, ini: PointerEvent, r: Region): void {
  avisaDibujo(ini);
  sueltaFoco();
  hoja.clearCrosshair();
  if (!r.selected) hoja.doc.select([r.id]);
  if (r.el) empiezaMover(hoja, ini, r, false, r.el);
}

/** What a hand pushes along, or takes hold of by itself: a finger that rests on it does not take the region. */
const EMPUJADO =
  'input[type="range"], [role="slider"], :has(> [role="slider"]), .torv-selected [data-sostiene], [data-tomado]';

/** In a text that is being written, a finger that rests chooses a word or asks to paste. */
function esSuyo(nodo: EventTarget | null): boolean {
  if (nodo instanceof Element && nodo.closest(EMPUJADO)) return true;
  const campo = campoDeTexto(nodo);
  return campo !== null && campoFormulaDe(campo) === null && campo.contains(focoHondo());
}

function enRegionConDedo(hoja: Sheet, ev: PointerEvent, r: Region, control: boolean): void {
  if (!control) ev.preventDefault();
  const formula = control ? formulaAjena(ev) : null;
  const espera = (): void => (r.locked ? menuDe(hoja, r, ev) : agarra(hoja, ev, r));
  siLevanta(ev, {
    toca: (arriba) => {
      hoja.clearCrosshair();
      if (!control) sueltaFoco(r.el);
      if (!r.selected) hoja.doc.select([r.id]);
      if (!control) enLienzo(hoja);
      if (formula) escribeDondeToca(hoja, formula, arriba);
      else if (!control && !r.locked) clicSinArrastre(hoja, r, arriba);
    },
    espera: esSuyo(ev.target) ? undefined : espera,
  });
}

function enCuerpo(hoja: Sheet, ev: PointerEvent, r: Region, blanco: Element): void {
  ev.preventDefault();
  if (ev.altKey) avisaDibujo(ev);
  sueltaFoco(r.el);
  if (ev.shiftKey && r.selected) {
    hoja.doc.select([...hoja.doc.selection].filter((id) => id !== r.id));
    return;
  }
  if (!r.selected) hoja.doc.select([r.id], ev.shiftKey);
  enLienzo(hoja);
  if (!r.locked) empiezaMover(hoja, ev, r, true, blanco);
}

/** On a phone a region may leave no paper beside it to push. */
const llena = ({ els: { canvas } }: Sheet, { el }: Region): boolean => {
  const { width, height } = el!.getBoundingClientRect();
  return width > 0.8 * canvas.clientWidth && height > 0.4 * canvas.clientHeight;
};

/** What had the focus when the pointer went down: a formula's field takes it before the sheet is told of the press. */
let focoAntes: Element | null = null;

/**
 * With Shift the region of a field that nobody is writing in is chosen with the others: the field would take the keys that
 * are for all of them.
 */
function sumaCampo(hoja: Sheet, { button, shiftKey, target }: PointerEvent): boolean {
  const campo = button === 0 && shiftKey && (campoDeTexto(target) ?? (target as Element).closest('.torv-mf-sitio'));
  const r = campo ? regionDe(hoja, campo) : null;
  return !!r && !focoDentro(r.el, focoAntes) && [...hoja.doc.selection].some((id) => id !== r.id);
}

function enRegion(hoja: Sheet, ev: PointerEvent, r: Region, blanco: Element): void {
  const control = !ev.altKey && esInteractivo(blanco, r) && !sumaCampo(hoja, ev);
  // Only a region that is already chosen follows a finger at once: on any other it scrolls the sheet.
  if (ev.pointerType === 'touch' && (control || !r.selected || llena(hoja, r))) {
    enRegionConDedo(hoja, ev, r, control);
    return;
  }
  hoja.clearCrosshair();
  if (!control) enCuerpo(hoja, ev, r, blanco);
  else if (!r.selected) hoja.doc.select([r.id], ev.shiftKey);
}

/** «Texto», then a press on the place: the blank text goes there. */
function llevaVacio(hoja: Sheet, ev: PointerEvent): boolean {
  const p = hoja.paperPoint(ev);
  return hoja.doc.selected()[0]?.vaDonde?.(hoja.snapTo(p.x), hoja.snapTo(p.y)) ?? false;
}

function enPapel(hoja: Sheet, ev: PointerEvent): void {
  ev.preventDefault();
  const libera = (): void => {
    sueltaFoco();
    enLienzo(hoja);
  };
  if (ev.pointerType !== 'touch') {
    if (llevaVacio(hoja, ev)) return;
    libera();
    empiezaMarco(hoja, ev);
    return;
  }
  siLevanta(ev, {
    toca(arriba) {
      if (llevaVacio(hoja, arriba)) return;
      libera();
      ponCruz(hoja, arriba);
    },
    espera: () => empiezaMarco(hoja, ev, false),
  });
}

function alPulsar(hoja: Sheet, ev: PointerEvent, ultimas: Ultimas): void {
  const blanco = blancoDe(ev);
  const otroDedo = ev.pointerType === 'touch' && !ev.isPrimary;
  if (ev.button !== 0 || otroDedo || !blanco) return;
  const r = regionDe(hoja, blanco);
  ultimas.region = r !== null;
  ultimas.cuando = ev.timeStamp;
  const asa = blanco.closest<HTMLElement>('.torv-handle');
  if (asa) {
    if (r) enAsa(hoja, ev, r, asa);
  } else if (r) enRegion(hoja, ev, r, blanco);
  else enPapel(hoja, ev);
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
  hoja.app.createMathAt(cruz.x, sobreLoDeAbajo(hoja, cruz));
}

function alMenu(hoja: Sheet, ev: MouseEvent): void {
  const blanco = ev.target instanceof Element ? ev.target : null;
  // A finger that rests is moving something.
  if (hayGesto()) {
    ev.preventDefault();
    return;
  }
  const r = regionDe(hoja, blanco);
  if (!r || blanco?.closest('input, textarea, [contenteditable]:not([contenteditable="false"])')) return;
  ev.preventDefault();
  menuDe(hoja, r, ev);
}

/** The menu key, while the focus is on the sheet itself. */
function alMenuDeTeclado(hoja: Sheet, ev: MouseEvent): void {
  const r = hoja.doc.selected()[0];
  if (ev.target !== hoja.els.canvas || ev.button === 2 || ev.ctrlKey || !r?.el) return;
  ev.preventDefault();
  const caja = r.el.getBoundingClientRect();
  hoja.app.menu(hoja._menuItems(r), caja.left, caja.bottom + 4);
}

/** A press on the grey surround of the paper leaves everything. */
function alrededor(hoja: Sheet, ev: PointerEvent): void {
  const { canvas, zoomBox, zoom } = hoja.els;
  if (ev.target !== canvas && ev.target !== zoomBox && ev.target !== zoom) return;
  const suelta = (): void => {
    sueltaFoco();
    if (hoja.doc.selection.size > 0) hoja.doc.select([]);
    hoja.clearCrosshair();
    enLienzo(hoja);
  };
  if (ev.pointerType === 'touch') siLevanta(ev, { toca: suelta });
  else suelta();
}

/** The right button gives a field the focus, and the browser's own menu: the frame goes where the keys go. */
function conElDerecho(hoja: Sheet, { button, target }: PointerEvent): void {
  const r = button === 2 && campoDeTexto(target) ? regionDe(hoja, target as Element) : null;
  if (r && !r.selected) hoja.doc.select([r.id]);
}

/** Elsewhere it only opens a menu: who is writing goes on there, and Supr takes away neither that nor another region. */
function sigueConElDerecho(ev: MouseEvent): void {
  if (ev.button === 2 && !campoDeTexto(ev.target) && campoDeTexto(focoHondo())) ev.preventDefault();
}

export function enlazaGestos(hoja: Sheet): void {
  const ultimas: Ultimas = { region: false, cuando: Number.NEGATIVE_INFINITY };
  const { paper, canvas } = hoja.els;
  window.addEventListener('pointerdown', () => (focoAntes = document.activeElement), { capture: true });
  paper.addEventListener('pointerdown', (ev) => conElDerecho(hoja, ev), { capture: true });
  paper.addEventListener('pointerdown', (ev) => alPulsar(hoja, ev, ultimas));
  paper.addEventListener(
    'pointerdown',
    (ev) => {
      if (!formulaAjena(ev) && !sobreFormula(ev) && !sumaCampo(hoja, ev)) return;
      ev.stopPropagation();
      alPulsar(hoja, ev, ultimas);
    },
    { capture: true },
  );
  paper.addEventListener('dblclick', (ev) => alDobleClic(hoja, ev, ultimas));
  paper.addEventListener('contextmenu', (ev) => alMenu(hoja, ev));
  canvas.addEventListener('contextmenu', (ev) => alMenuDeTeclado(hoja, ev));
  canvas.addEventListener('pointerdown', (ev) => alrededor(hoja, ev));
  canvas.addEventListener('mousedown', sigueConElDerecho);
  enlazaToque(hoja);
}
