/*
 * Paints the part of the sheet that is in sight, plus a margin, and leaves the rest off the page.
 * mideLienzo gives the canvas its full size so that the scroll bars fit, and pintaFilas works out
 * the window of cells from the scroll position. What was painted last is remembered per screen,
 * which lets a scroll do nothing, add a few rows, or start afresh when the columns no longer cover
 * the view. The nodes take their place from the geometry, so their order on the page doesn't
 * matter for where they show.
 */
import { tintaEnTema } from '../../kits/color';
import { el } from '../../kits/dom';
import { claveFmt } from '../../math/hojacalc/libro/formato';
import { LIM } from '../../math/hojacalc/libro/limites';
import { colLetras } from '../../math/hojacalc/libro/notacion';
import type { CeldaCal, FilaCal, FormatoCelda, HojaCal } from '../../math/hojacalc/libro/tipos';
import { textoQueCabe } from './cabe';
import { COLORES, type Marcas, marcasDe } from './marcas';
import type { Pantalla } from './pantalla';
import { anchoTexto, type Geometria, geometria, HEAD, RH, RW } from './puro/geometria';
import type { HojaCalcRegion } from './region';

/** Painted beyond what is seen, so that a scroll finds it there. */
const FILAS_DE_MAS = 12;
const COLUMNAS_DE_MAS = 3;
/** With fewer rows left than these the next ones are made: a few in each frame, and never many in one. */
const RESERVA = 8;

/** The cells that stand on the page. */
interface Ventana {
  r0: number;
  r1: number;
  c0: number;
  c1: number;
}

interface Pintado extends Ventana {
  hoja: HojaCal;
  marcas: Marcas;
  filas: Map<number, HTMLElement>;
}

/**
 * Held weakly, so the record goes when its screen does.
 */
const pintados = new WeakMap<Pantalla, Pintado>();

/** The rows on the page, by index; the pinned one is among them. */
export const filasPintadas = (ui: Pantalla): ReadonlyMap<number, HTMLElement> => pintados.get(ui)?.filas ?? new Map();

/** So many rows and columns has the canvas: those in use, those chosen, and some more to go on in. */
function dimensiones(r: HojaCalcRegion): { nf: number; nc: number } {
  const { nfil, ncol } = r.hoja();
  const { sel, ui } = r;
  const alto = Math.ceil((ui?.rejilla.clientHeight || 0) / RH);
  // The largest need wins, up to the sheet's limit. With 10 rows in use, room for 15 on screen and
  // the selection at the top, nf is max(30, 12, 20) = 30.
  return {
    nf: Math.min(LIM.filas, Math.max(nfil + 20, sel.r1 + 12, sel.ar + 12, alto + 5)),
    nc: Math.min(LIM.cols, Math.max(ncol + 4, sel.c1 + 4, sel.ac + 4, 14)),
  };
}

export function mideLienzo(r: HojaCalcRegion): void {
  const { ui } = r;
  if (!ui) return;
  const { nf, nc } = dimensiones(r);
  const geo = geometria(r.hoja());
  ui.lienzo.style.width = `${geo.x(nc)}px`;
  ui.lienzo.style.height = `${geo.y(nf)}px`;
}

function visible({ rejilla }: Pantalla, geo: Geometria, alto: number): Ventana {
  // The first row and column are sought past the letters and the row numbers. A grid not yet
  // measured reports 0, and the fallback sizes keep the window from shrinking to nothing.
  const { scrollTop, scrollLeft, clientHeight, clientWidth } = rejilla;
  return {
    r0: geo.filaEn(scrollTop + HEAD),
    r1: geo.filaEn(scrollTop + (clientHeight || alto)),
    c0: geo.colEn(scrollLeft + RW),
    c1: geo.colEn(scrollLeft + (clientWidth || 800)),
  };
}

/**
 * Rows need RESERVA to spare on both sides, except at the ends of the sheet; columns need none.
 * With rows 0 to 40 painted of 100, a view of 5 to 30 asks for 38 and is held, while 10 to 34 asks
 * for 42 and is not. RESERVA must stay below FILAS_DE_MAS, or a fresh window would fail this test
 * at once.
 */
const contiene = (a: Ventana, b: Ventana, { nf, nc }: { nf: number; nc: number }, primera: number): boolean =>
  a.r0 <= Math.max(primera, b.r0 - RESERVA) &&
  a.r1 >= Math.min(nf - 1, b.r1 + RESERVA) &&
  a.c0 <= b.c0 &&
  a.c1 >= Math.min(b.c1, nc - 1);

const ALINEA = { l: 'left', c: 'center', r: 'right' } as const;

export function viste({ style }: HTMLElement, fmt: FormatoCelda): void {
  if (fmt.b) style.fontWeight = '700';
  if (fmt.i) style.fontStyle = 'italic';
  if (fmt.u) style.textDecoration = 'underline';
  // A colour on a background of its own stays as chosen; without one it is fitted to the theme,
  // which then lies behind it.
  if (fmt.c) style.color = fmt.f ? fmt.c : tintaEnTema(fmt.c);
  if (fmt.a) style.textAlign = ALINEA[fmt.a];
  if (fmt.f) style.backgroundColor = fmt.f;
  // The letter must be read on its background, whatever the theme.
  if (fmt.f && !fmt.c) style.color = claro(fmt.f) ? '#16202b' : '#ffffff';
}

/**
 * Weighs red, green and blue by how bright they look, and expects the form #rrggbb. #eef2ff gives
 * about 242 and so takes dark letters; #1f3a8a gives about 59 and takes white ones.
 */
const claro = (color: string): boolean => {
  const n = Number.parseInt(color.slice(1), 16);
  return 0.299 * (n >> 16) + 0.587 * ((n >> 8) & 255) + 0.114 * (n & 255) > 140;
};

/** A text goes on over the empty cells beside it, as far as they reach. */
function rebosa(nodo: HTMLElement, fila: FilaCal, c: number, texto: string, geo: Geometria): void {
  const largo = anchoTexto(texto);
  let ancho = geo.ancho(c);
  if (largo <= ancho || texto.includes('\n')) return;
  // Adds empty neighbours until the text fits or a filled cell stops it. With columns of 80 and a
  // text of 200, two empty neighbours give 240. If the very next cell is filled nothing was
  // gained, and the cell stays as it was.
  for (let k = c + 1; ancho < largo && k < LIM.cols && !fila[k]; k++) ancho += geo.ancho(k);
  if (ancho <= geo.ancho(c)) return;
  nodo.classList.add('rebosa');
  nodo.replaceChildren(el('span', { style: { maxWidth: `${ancho - 8}px` } }, texto));
}

function celdaNodo(
  fila: FilaCal,
  r: number,
  c: number,
  fmt: FormatoCelda | undefined,
  geo: Geometria,
  marca: number,
): HTMLElement {
  const nodo = document.createElement('div');
  const celda: CeldaCal | null = fila[c] ?? null;
  const ancho = geo.ancho(c);
  let clase = 'torv-hc-celda';
  if (celda) {
    clase += ` torv-hc-${celda[0]}${celda.length === 4 ? ' tiene-formula' : ''}`;
    nodo.textContent = textoQueCabe(celda, fmt, ancho);
  }
  if (marca >= 0) clase += ` enl-${marca % COLORES}`;
  nodo.className = clase;
  nodo.role = 'gridcell';
  nodo.dataset.r = String(r);
  nodo.dataset.c = String(c);
  nodo.style.left = `${geo.x(c)}px`;
  nodo.style.width = `${ancho}px`;
  // Runs after the text is set, which it reads back from the node. It spreads to the right, so
  // centred and right-aligned texts are left out, as are cells that aren't text.
  if (celda?.[0] === 's' && (!fmt?.a || fmt.a === 'l')) rebosa(nodo, fila, c, nodo.textContent!, geo);
  if (fmt) viste(nodo, fmt);
  return nodo;
}

const bordeFila = (r: number): HTMLElement =>
  el('i', {
    class: 'torv-hc-borde-f',
    dataset: { r },
    title: `Arrastra para cambiar el alto de la fila ${r + 1} (doble clic: vuelve al de siempre)`,
  });

function filaNodo(hoja: HojaCal, r: number, { c0, c1 }: Ventana, geo: Geometria, marcas: Marcas): HTMLElement {
  const nodo = document.createElement('div');
  nodo.className = 'torv-hc-renglon';
  nodo.role = 'row';
  nodo.ariaRowIndex = String(r + 1);
  nodo.style.top = `${geo.y(r)}px`;
  nodo.style.height = `${geo.alto(r)}px`;
  const cabeza = document.createElement('div');
  cabeza.className = 'torv-hc-num';
  cabeza.role = 'rowheader';
  cabeza.dataset.r = String(r);
  cabeza.append(String(r + 1), bordeFila(r));
  nodo.append(cabeza);
  const fila = hoja.celdas[r] ?? [];
  // A text that begins left of the window may reach into it.
  const ancla = fila.slice(0, c0).findLastIndex(Boolean);
  // One cell is enough: the nearest filled one to the left stops whatever begins before it. With
  // c0 at 5 and cells 1 and 3 filled, just 3 is added.
  if (ancla >= 0 && fila[ancla]![0] === 's') {
    nodo.append(celdaNodo(fila, r, ancla, hoja.fmt?.[claveFmt(r, ancla)], geo, marcas(r, ancla)));
  }
  for (let c = c0; c <= c1; c++) nodo.append(celdaNodo(fila, r, c, hoja.fmt?.[claveFmt(r, c)], geo, marcas(r, c)));
  return nodo;
}

function columnaNodo({ nombresCol }: HojaCal, c: number, geo: Geometria): HTMLElement {
  const letras = colLetras(c);
  const propio = nombresCol?.[c];
  const nodo = el('div', {
    class: ['torv-hc-col', propio && 'con-nombre'],
    role: 'columnheader',
    dataset: { c },
    title: propio
      ? `${propio.n} (columna ${letras}). Doble clic: cambiar el nombre`
      : `Columna ${letras} · doble clic: ponerle un nombre`,
    style: { left: `${geo.x(c)}px`, width: `${geo.ancho(c)}px`, backgroundColor: propio?.f },
  });
  if (propio) {
    // Same rule as in viste: on a background the chosen colour or a readable one, without it the
    // chosen colour fitted to the theme. Undefined leaves the usual colour.
    const tinta = propio.f
      ? (propio.c ?? (claro(propio.f) ? '#16202b' : '#ffffff'))
      : propio.c && tintaEnTema(propio.c);
    nodo.append(
      el('span', { class: 'torv-hc-cnom', style: { color: tinta, fontWeight: propio.b ? 700 : 500 } }, propio.n),
      el('span', { class: 'torv-hc-cletra', style: { color: tinta } }, letras),
    );
  } else nodo.append(letras);
  nodo.append(
    el('i', {
      class: 'torv-hc-borde-c',
      dataset: { c },
      title: `Arrastra para cambiar el ancho de la columna ${letras} (doble clic: se ajusta a su contenido)`,
    }),
  );
  return nodo;
}

function pintaCabecera({ cabecera }: Pantalla, p: Pintado, geo: Geometria): void {
  const { hoja, c0, c1, marcas } = p;
  const esquina = el('div', { class: 'torv-hc-esq', title: 'Elegir toda la hoja' });
  const columnas = Array.from({ length: c1 - c0 + 1 }, (_, i) => columnaNodo(hoja, c0 + i, geo));
  cabecera.replaceChildren(el('div', { class: 'torv-hc-letras', role: 'row' }, esquina, ...columnas));
  cabecera.style.height = `${HEAD + (hoja.titulos ? geo.alto(0) : 0)}px`;
  if (!hoja.titulos) return;
  const titulos = filaNodo(hoja, 0, p, geo, marcas);
  titulos.classList.add('es-titulos');
  cabecera.append(titulos);
  // The pinned row stands in the header, but it is recorded with the others so that filasPintadas
  // finds it and later scrolls keep it.
  p.filas.set(0, titulos);
}

/**
 * Puts the cells near what is seen on the page. `forzar`: their content changed. Else only rows that came into sight are
 * made, and nothing at all while the scroll stays within what is there.
 */
export function pintaFilas(r: HojaCalcRegion, forzar: boolean): boolean {
  const { ui, data } = r;
  if (!ui || !data.libro || ui.rejilla.hidden) return false;
  const hoja = r.hoja();
  const geo = geometria(hoja);
  const tope = dimensiones(r);
  const vista = visible(ui, geo, r.h ?? 420);
  const antes = pintados.get(ui);
  // The sheet is compared by identity, so a new sheet object repaints without forzar. A change
  // that leaves the object the same, such as one in the links, needs forzar, as rows already
  // painted keep their old marks.
  const vale = !forzar && antes?.hoja === hoja;
  if (vale && contiene(antes, vista, tope, hoja.titulos ?? 0)) return false;
  // While the painted columns still cover the view, the rows are reused and the window keeps their
  // c0 and c1. New rows must span the same columns as the old ones, or the table would have ragged
  // sides.
  const mismas = vale && antes.c0 <= vista.c0 && antes.c1 >= Math.min(vista.c1, tope.nc - 1);
  const ventana: Ventana = {
    r0: Math.max(hoja.titulos ?? 0, vista.r0 - FILAS_DE_MAS),
    r1: Math.min(tope.nf - 1, vista.r1 + FILAS_DE_MAS),
    c0: mismas ? antes.c0 : Math.max(0, vista.c0 - COLUMNAS_DE_MAS),
    c1: mismas ? antes.c1 : Math.min(tope.nc - 1, vista.c1 + COLUMNAS_DE_MAS),
  };
  const p: Pintado = { ...ventana, hoja, marcas: marcasDe(data.libro, data.activa, data.enlaces), filas: new Map() };
  pintados.set(ui, p);
  if (mismas) {
    // Rows that left the window are taken off the page, which keeps the number of nodes bounded.
    // The pinned row lies outside the window's range and is spared by name.
    for (const [i, nodo] of antes.filas) {
      if ((i >= ventana.r0 && i <= ventana.r1) || (i === 0 && hoja.titulos)) p.filas.set(i, nodo);
      else nodo.remove();
    }
  } else {
    ui.tabla.replaceChildren();
    pintaCabecera(ui, p, geo);
  }
  const nuevas = document.createDocumentFragment();
  for (let i = ventana.r0; i <= ventana.r1; i++) {
    if (p.filas.has(i)) continue;
    const nodo = filaNodo(hoja, i, ventana, geo, p.marcas);
    p.filas.set(i, nodo);
    nuevas.append(nodo);
  }
  // One insertion for the whole batch. When scrolling up, these stand after later rows on the
  // page, and their top puts them where they belong.
  ui.tabla.append(nuevas);
  return true;
}
