import { el } from '../../../kits/dom';
import { parteFigura } from './figura';
import { baja, type Caja, type Papel, type Tramo } from './papel';
import { cuerpoDe } from './reparte';
import { parteTabla } from './tabla';

/** Is never cut, and its inside is nobody's business. */
const ENTERO =
  'svg, canvas, img, video, iframe, math-field, .katex, .ggl, .torv-cq-caja, .torv-lab-host, .torv-lab-chip';
/** One that is longer than a page goes on over several, as its text does. */
const RECUADRO = '.torv-cq-caja, .torv-lab-chip';
export const TITULO = 'h1, h2, h3, h4, h5, h6, .torv-pr-titulo, .torv-lab-chip-titulo';
/** The first thing in one of these stands below what is above it. */
const ENVOLTURA = 'ol, ul, .torv-pr-lienzo, .torv-pr-panel > div';
const EN_LINEA = /^inline/;
const PARRAFO = 'p, h1, h2, h3, li, blockquote, td, pre, div';
/** Blocks higher than this share of a page leave too much paper empty when they go to the next one whole. */
const ALTO_ENTERO = 0.3;
const PARRAFO_ENTERO = 0.12;
/** So many lines of a paragraph stand together, or it goes down whole. */
const LINEAS_JUNTAS = 2;

const enFlujo = (nodo: Element): nodo is Caja => {
  const { position, display } = getComputedStyle(nodo);
  if (position === 'absolute' || position === 'fixed' || display === 'none') return false;
  // a drawing among words is one of them
  return nodo instanceof HTMLElement || (nodo instanceof SVGSVGElement && !EN_LINEA.test(display));
};

/** The words and signs of a paragraph, each where a line may begin. */
export function* trozos(nodo: Node): Generator<{ nodo: Node; desde: number; hasta: number }> {
  for (const hijo of nodo.childNodes) {
    if (hijo instanceof Text) {
      for (const { index, 0: palabra } of hijo.data.matchAll(/\S+/g)) {
        yield { nodo: hijo, desde: index, hasta: index + palabra.length };
      }
    } else if (hijo instanceof Element && !hijo.matches('.torv-corte')) {
      if (hijo.matches(ENTERO) || hijo.childNodes.length === 0) yield { nodo: hijo, desde: -1, hasta: -1 };
      else yield* trozos(hijo);
    }
  }
}

/** What stands right above a block; above the first of a list, what stands above the list. */
function encimaDe(bloque: Element): Element | null {
  const { previousElementSibling: otro, parentElement: padre } = bloque;
  return otro ?? (padre?.matches(ENVOLTURA) ? encimaDe(padre) : null);
}

/** A block goes down together with the titles right above it. */
function bajaConTitulo(bloque: Caja, p: Papel): void {
  let primero: Caja = bloque;
  for (;;) {
    const otro = encimaDe(primero);
    if (!(otro instanceof HTMLElement && otro.matches(TITULO)) || p.otraPagina(otro, bloque)) break;
    primero = otro;
  }
  const caja = p.mide(bloque);
  baja(primero, caja.y + p.falta(caja) - p.mide(primero).y, p);
}

interface Linea extends Tramo {
  /** Where it begins. */
  nodo: Node;
  desde: number;
}

function lineasDe(parrafo: HTMLElement, p: Papel): Linea[] {
  const rango = document.createRange();
  const lineas: Linea[] = [];
  for (const t of trozos(parrafo)) {
    if (t.desde < 0) rango.selectNode(t.nodo);
    else {
      rango.setStart(t.nodo, t.desde);
      rango.setEnd(t.nodo, t.hasta);
    }
    const { y, h } = p.mide(rango);
    if (h === 0) continue;
    const linea = lineas.at(-1);
    if (!linea || y >= linea.y + linea.h - 2) {
      lineas.push({ nodo: t.nodo, desde: t.desde, y, h });
      continue;
    }
    const fin = Math.max(y + h, linea.y + linea.h);
    linea.y = Math.min(y, linea.y);
    linea.h = fin - linea.y;
  }
  return lineas;
}

/** Opens a paragraph in front of each line that would enter a margin; its last one takes the one before along. */
function parteLineas(parrafo: HTMLElement, p: Papel, enSuSitio = 0): void {
  const lineas = lineasDe(parrafo, p);
  const fuera = lineas.findIndex((l, i) => i >= enSuSitio && p.falta(l) > 0);
  if (fuera < 0) return;
  const sola = fuera === lineas.length - 1 && fuera > enSuSitio;
  const corte = sola ? fuera - 1 : fuera;
  if (corte < LINEAS_JUNTAS && enSuSitio === 0) {
    bajaConTitulo(parrafo, p);
    parteLineas(parrafo, p, 1);
    return;
  }
  const { nodo, desde, y } = lineas[corte]!;
  const falta = lineas[fuera]!.y + p.falta(lineas[fuera]!) - y;
  const hueco = el('span', { class: 'torv-corte', style: { display: 'block', height: `${falta}px` } });
  const delante = nodo instanceof Text && desde > 0 ? nodo.splitText(desde) : nodo;
  delante.parentNode!.insertBefore(hueco, delante);
  p.anota(y, falta);
  // the rest of the words has other places now, and other nodes
  parteLineas(parrafo, p, corte + 1);
}

const esParrafo = (nodo: Element): nodo is HTMLElement =>
  nodo.matches(PARRAFO) &&
  [...nodo.childNodes].some((n) => n instanceof Text && n.data.trim()) &&
  [...nodo.children].every((n) => EN_LINEA.test(getComputedStyle(n).display) || n.matches('br'));

/** What stands in a block; a wrapper without a box of its own gives what it holds. */
const dentroDe = (nodo: Element): Element[] =>
  [...nodo.children].flatMap((n) => (getComputedStyle(n).display === 'contents' ? dentroDe(n) : n));

/**
 * Those that stand beside a block and are as high as the highest of them. Each that goes down alone would make the others
 * higher, and they would no longer fit where it does.
 */
function filaDe(bloque: Caja, todos: readonly Caja[], p: Papel): Caja[] {
  const { y, h } = p.mide(bloque);
  return todos.filter((otro) => {
    const suya = p.mide(otro);
    return otro !== bloque && Math.abs(suya.y - y) < 1 && Math.abs(suya.h - h) < 1;
  });
}

/** A block goes down with its titles, and so does what stands in one row with it. */
function bajaFila(bloque: Caja, todos: readonly Caja[], p: Papel): void {
  const fila = filaDe(bloque, todos, p);
  bajaConTitulo(bloque, p);
  const { y } = p.mide(bloque);
  for (const otro of fila) {
    const cuanto = y - p.mide(otro).y;
    if (cuanto > 0.5) baja(otro, cuanto, p);
  }
}

/** What stands in a block, from above to below: what goes down takes along only what comes later. */
function comoEstan(nodo: Element, p: Papel): Caja[] {
  const sitios = dentroDe(nodo)
    .filter(enFlujo)
    .map((caja) => ({ caja, y: p.mide(caja).y }));
  return sitios.sort((a, b) => a.y - b.y).map(({ caja }) => caja);
}

/** Makes room inside what is longer than a page, so that none of its lines, rows and pictures lies in a margin. */
export function parte(nodo: Element, p: Papel, propio: boolean): void {
  const cuerpo = cuerpoDe(p.pagina);
  const hijos = comoEstan(nodo, p);
  for (const hijo of hijos) {
    const caja = p.mide(hijo);
    const falta = caja.h > 0 ? p.falta(caja) : 0;
    if (falta === 0) continue;
    const entero = hijo.matches(ENTERO) && !(caja.h > cuerpo && hijo.matches(RECUADRO));
    const parrafo = propio && !entero && esParrafo(hijo);
    if (hijo instanceof HTMLTableElement && hijo.rows.length > 2) parteTabla(hijo, p, propio);
    else if (hijo instanceof SVGSVGElement && caja.h > cuerpo) parteFigura(hijo, p);
    else if (entero || (caja.h <= cuerpo * (parrafo ? PARRAFO_ENTERO : ALTO_ENTERO) && !hijo.matches('ul, ol'))) {
      if (caja.h <= cuerpo) bajaFila(hijo, hijos, p);
    } else if (parrafo) parteLineas(hijo, p);
    else if (hijo.childElementCount > 0) parte(hijo, p, propio);
    else if (caja.h <= cuerpo) bajaFila(hijo, hijos, p);
  }
}
