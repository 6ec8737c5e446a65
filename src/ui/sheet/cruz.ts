import { sitioDe } from '../../core/documento/ocupado';
import type { Caja, Region } from '../../core/documento/tipos';
import type { Punto } from '../../core/servicios';
import { focoHondo } from '../../kits/dom';
import { SNAP } from './constantes';
import { diseno } from './diseno';
import { regionEn, solapan } from './gestos/comun';
import { extension } from './paginas';
import type { Sheet } from './sheet';

/** Air around what is shown. */
const MARGEN = 24;
/** Room between a region and the line that follows it. */
export const INTERLINEA = 12;
/** A region makes room only for what begins clearly above it. */
const ENCIMA = 6;
/** A region that begins this far above a line is what the line was meant to follow. */
const CRECIDA = 12;

const PARPADEO_MS = 550;
let reloj: ReturnType<typeof setInterval> | undefined;

/** By a clock: for an animation the browser makes 60 frames a second, as long as the sheet rests. */
function parpadea(cruz: HTMLElement): void {
  clearInterval(reloj);
  cruz.classList.remove('is-apagada');
  reloj = setInterval(() => {
    if (cruz.hidden || !cruz.isConnected) clearInterval(reloj);
    else cruz.classList.toggle('is-apagada');
  }, PARPADEO_MS);
}

export function setCrosshair(hoja: Sheet, x: number, y: number): void {
  const punto = { x: Math.max(4, Math.round(x)), y: Math.max(4, Math.round(y)) };
  hoja._cruz = punto;
  hoja._ultimaCruz = punto;
  const { crosshair } = hoja.els;
  crosshair.style.left = `${punto.x}px`;
  crosshair.style.top = `${punto.y}px`;
  crosshair.hidden = false;
  parpadea(crosshair);
  hoja.fitPages();
  hoja.emit('crosshair', punto);
}

/** `vuelve`: it is only hidden, and a new line is still one when it is shown again. */
export function clearCrosshair(hoja: Sheet, vuelve = false): void {
  if (!hoja._cruz) return;
  if (!vuelve) lineas.delete(hoja._cruz);
  hoja._cruz = null;
  hoja.els.crosshair.hidden = true;
  hoja.emit('crosshair', null);
}

/** Below everything, in line with what stands farthest left; on a blank page where its margins meet. */
export function nextFreeSpot(hoja: Sheet): Punto {
  const margenes = hoja.pageMode === 'libre' ? null : diseno()?.margenesPx();
  if (margenes && hoja.doc.regions.size === 0) return { x: margenes.izq, y: margenes.arriba };
  const x = Math.min(...[...hoja.doc.regions.values()].map((r) => r.x));
  const y = hoja.doc.regions.size > 0 ? Math.round(extension(hoja).y) + 24 : 0;
  return { x: x < hoja.pageSize().w / 2 ? Math.max(0, x) : 48, y: Math.max(40, y) };
}

/** Crosshairs that stand for a new line, whatever is there already, and the region each one follows. */
const lineas = new WeakMap<Punto, Region>();
export const esLineaNueva = (cruz: Punto): boolean => lineas.has(cruz);
/** The region that a new line follows, while it is on the sheet: a title may have become a text since. */
export function lineaDe({ doc }: Sheet, cruz: Punto): Region | undefined {
  const r = lineas.get(cruz);
  return r && doc.regions.get(r.id) === r ? r : undefined;
}

/** What a formula of one line takes. */
export const RENGLON = 40;
/** How tall a formula of one line is. */
export const ALTO_FORMULA = 34;

/**
 * Where the line below a region begins: on the next page, when printing would cut it or leave it in the margin. Before
 * what follows on this page, and would then stand above it, it stays where it is: printing moves all of them together.
 */
function trasRegion(hoja: Sheet, r: Region): number {
  const { y, h } = r.bounds();
  const linea = Math.round(y + h + INTERLINEA);
  const margenes = hoja.pageMode === 'libre' ? null : diseno()?.margenesPx();
  if (!margenes) return linea;
  const alto = hoja.pageSize().h;
  const corte = Math.ceil(linea / alto) * alto;
  const siguiente = corte + margenes.arriba;
  if (linea + RENGLON <= corte - margenes.abajo) return linea;
  const sigue = (o: Region): boolean => o !== r && !o.calco && o.y > y + CRECIDA && o.y < siguiente;
  return [...hoja.doc.regions.values()].some(sigue) ? linea : siguiente;
}

/** Whether a height is that of the first line of a page after the first. */
export function empiezaPagina(hoja: Sheet, y: number): boolean {
  const margenes = hoja.pageMode === 'libre' ? null : diseno()?.margenesPx();
  if (!margenes) return false;
  const { h: alto } = hoja.pageSize();
  const enPagina = (y % alto) - margenes.arriba;
  return y > alto && enPagina >= -ENCIMA && enPagina < RENGLON;
}

function ponLinea(hoja: Sheet, r: Region): void {
  const b = r.bounds();
  setCrosshair(hoja, b.x, trasRegion(hoja, r));
  if (hoja._cruz) lineas.set(hoja._cruz, r);
}

/** Shows the crosshair again where it stood. */
export function vuelveCruz(hoja: Sheet, punto: Punto): void {
  const r = lineaDe(hoja, punto);
  if (r) ponLinea(hoja, r);
  else setCrosshair(hoja, punto.x, punto.y);
}

/** The new line below a region stays below it when the region's answer makes it taller. */
export function asientaLinea(hoja: Sheet): void {
  const r = hoja._cruz && lineaDe(hoja, hoja._cruz);
  if (r && trasRegion(hoja, r) !== hoja._cruz!.y) ponLinea(hoja, r);
}

/** On a line that a region takes, the place from which it makes room; below one that has grown over the line. */
export const enLinea = (y: number, b: Caja): number => (b.y < y - CRECIDA ? b.y + b.h + INTERLINEA : b.y - ENCIMA);

/** The region that takes a line of that height: one that stands on its first point, or that begins before the line ends. */
export function enRenglon(hoja: Sheet, p: Punto, alto = RENGLON): Region | null {
  const encima = regionEn(hoja, p);
  if (encima) return encima;
  const linea = { ...p, w: RENGLON, h: alto };
  return [...hoja.doc.regions.values()].find((r) => !r.calco && solapan(r.bounds(), linea)) ?? null;
}

/** Moves what follows a region down, to leave room for something that tall on a line below it. */
export function abreHueco(hoja: Sheet, encima: Region, linea: number, alto: number): number {
  const { y, h } = encima.bounds();
  return hoja.doc.apartaDebajo(encima, linea + alto + INTERLINEA - y - h);
}

/** How high a formula begins that stands in one line with the one on its left; one that would lie on another stays. */
function enFila({ doc }: Sheet, p: Punto): number {
  let izquierda: Region | undefined;
  for (const r of doc.regions.values()) {
    // most lie elsewhere: their size is not asked for
    if (r.calco || r.x >= p.x || r.x < (izquierda?.x ?? 0) || Math.abs(p.y - r.y) > 2 * RENGLON) continue;
    const { h } = r.bounds();
    if (h < 2 * ALTO_FORMULA && p.y >= r.y - ENCIMA && p.y <= r.y + h + ENCIMA) izquierda = r;
  }
  if (!izquierda) return p.y;
  const y = Math.round(izquierda.y + (izquierda.bounds().h - ALTO_FORMULA) / 2);
  const sitio = { x: p.x, y, w: SNAP, h: ALTO_FORMULA };
  return [...doc.regions.values()].some((r) => !r.calco && solapan(sitioDe(r), sitio)) ? p.y : y;
}

/** How high a formula typed at a point begins: what stands right below makes room only for what is clearly above it. */
export function sobreLoDeAbajo(hoja: Sheet, p: Punto): number {
  const y = enFila(hoja, p);
  const borde = { x: p.x, y, w: SNAP, h: ENCIMA };
  const debajo = [...hoja.doc.regions.values()].find((r) => !r.calco && r.y > y && solapan(r.bounds(), borde));
  return debajo ? debajo.y - ENCIMA : y;
}

/** Where something new goes: at the crosshair, or before or after the region that stands on it or begins right below it. */
export function insertPoint(hoja: Sheet): Punto {
  asientaLinea(hoja);
  const cruz = hoja._cruz;
  if (!cruz) return nextFreeSpot(hoja);
  const p = { ...cruz };
  const encima = regionEn(hoja, cruz);
  if (encima && !esLineaNueva(cruz)) {
    const b = encima.bounds();
    Object.assign(p, { x: b.x, y: b.y + b.h + INTERLINEA });
  }
  const ocupante = enRenglon(hoja, p, ENCIMA);
  return ocupante ? { x: p.x, y: enLinea(p.y, ocupante.bounds()) } : p;
}

/** Leaves the region's field and waits on the line below it for what is typed next. */
export function nextLine(hoja: Sheet, r: Region): void {
  const foco = focoHondo();
  if (foco instanceof HTMLElement) foco.blur();
  // what comes without a key, as from a list of characters, would still be written there
  getSelection()?.removeAllRanges();
  hoja.doc.select([]);
  ponLinea(hoja, r);
  hoja.els.canvas.focus({ preventScroll: true });
  const b = r.bounds();
  muestra(hoja, { x: b.x, y: trasRegion(hoja, r), w: 1, h: RENGLON });
  // the answer is painted in the next frame
  requestAnimationFrame(() => requestAnimationFrame(() => asientaLinea(hoja)));
}

/** Scrolls the canvas as little as needed to show a box of the paper, above what floats over the canvas's foot. */
export function muestra(hoja: Sheet, caja: { x: number; y: number; w: number; h: number }): void {
  const { canvas, paper, rulerH, rulerV } = hoja.els;
  const vista = canvas.getBoundingClientRect();
  const papel = paper.getBoundingClientRect();
  const eje = (ini: number, tam: number, desde: number, hasta: number, regla: number): number => {
    const largo = tam * hoja.zoom;
    const hueco = hasta - desde - regla;
    // What only just fits stands in the middle: with its full margin it would lose the other end.
    const margen = largo > hueco ? MARGEN : Math.min(MARGEN, (hueco - largo) / 2);
    if (ini < desde + margen + regla || largo > hueco) return ini - desde - margen - regla;
    return Math.max(0, ini + largo - hasta + margen);
  };
  const dx = eje(
    papel.left + caja.x * hoja.zoom,
    caja.w,
    vista.left,
    vista.left + canvas.clientWidth,
    rulerV.offsetWidth,
  );
  const dy = eje(
    papel.top + caja.y * hoja.zoom,
    caja.h,
    vista.top,
    vista.top + canvas.clientHeight - (Number.parseFloat(canvas.style.scrollPaddingBottom) || 0),
    rulerH.offsetHeight,
  );
  if (dx || dy) canvas.scrollBy(dx, dy);
}
