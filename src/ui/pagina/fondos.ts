import type { Fondo } from '../../core/ajenos';
import { PX_CM } from '../../core/medidas';
import { el, svg } from '../../kits/dom';
import { filas, isometrica, lineasDe, polar, REJILLAS } from './trama';

/** Below this triangles and circles would only blur the paper. */
const PASO_MINIMO = 6;

/** The style variables that the patterns read. Nothing written for a colour of the theme's own. */
export function variables({ paso, color, opacidad }: Fondo): Record<string, string | null> {
  return {
    '--f-paso': `${paso}px`,
    '--f-paso5': `${paso * 5}px`,
    '--f-paso10': `${paso * 10}px`,
    '--f-op': String(opacidad),
    '--f-col': color,
    '--f-col2': color,
  };
}

export function ponVariables(nodo: HTMLElement, lista: Record<string, string | null>): void {
  for (const [k, v] of Object.entries(lista)) {
    if (v === null) nodo.style.removeProperty(k);
    else nodo.style.setProperty(k, v);
  }
}

/** The paper as the patterns see it, in pixels. */
export interface Papel {
  W: number;
  H: number;
  /** Height of one page. */
  ph: number;
}

const trazo = (d: string, atributos: Record<string, string | number> = {}): SVGElement =>
  svg('path', { d, ...atributos });

function rejilla(id: string, paso: number, { W, H }: Papel): SVGElement[] {
  const r = REJILLAS[id]!;
  const unidad = r.enMm ? PX_CM / 10 : paso;
  return r.niveles.map(({ grosor, fina }, i) =>
    trazo(lineasDe(r, i, W, H, unidad), { class: fina ? 'es-fina' : '', 'stroke-width': grosor }),
  );
}

function paginasPolares(p: number, { W, H, ph }: Papel): SVGElement[] {
  const { circulos, radios, ejes } = polar(W, ph, p);
  return Array.from({ length: Math.max(1, Math.round(H / ph)) }, (_, k) =>
    svg(
      'svg',
      { y: k * ph, width: W, height: ph },
      trazo(circulos, { opacity: 0.75 }),
      trazo(radios, { opacity: 0.55 }),
      trazo(ejes, { 'stroke-width': 1.4 }),
    ),
  );
}

function dibuja({ id, paso }: Fondo, papel: Papel): SVGElement[] {
  const { W, H } = papel;
  if (Object.hasOwn(REJILLAS, id)) return rejilla(id, paso, papel);
  if (id === 'puntos') {
    return [
      trazo(filas(W, H, paso), { 'stroke-width': 2.8, 'stroke-linecap': 'round', 'stroke-dasharray': `0 ${paso}` }),
    ];
  }
  const p = Math.max(PASO_MINIMO, paso);
  if (id === 'isometrico') return [trazo(isometrica(W, H, p))];
  return id === 'polar' ? paginasPolares(p, papel) : [];
}

/** How far down a pattern begins again; null for the one that begins with each page. */
function periodo({ id, paso }: Fondo): number | null {
  if (Object.hasOwn(REJILLAS, id)) {
    const { niveles, enMm } = REJILLAS[id]!;
    return (enMm ? PX_CM / 10 : paso) * niveles.at(-1)!.cada;
  }
  if (id === 'isometrico') return 2 * Math.max(PASO_MINIMO, paso);
  return id === 'puntos' ? paso : null;
}

/** A drawing that is longer than this, in pixels, is made of pieces. */
const PIEZA = 8000;

/**
 * Whatever part of a drawing is seen, the browser goes over all of it: that of a thousand pages has pieces, and only those
 * that are seen cost something.
 */
function dibujaLargo(fondo: Fondo, papel: Papel): SVGElement[] {
  const { H } = papel;
  const cada = periodo(fondo);
  if (H <= PIEZA || !cada) return dibuja(fondo, papel);
  const alto = Math.max(1, Math.floor(PIEZA / cada)) * cada;
  // the last row stands on the edge between two pieces
  const pieza = svg('g', {}, ...dibuja(fondo, { ...papel, H: alto + (Object.hasOwn(REJILLAS, fondo.id) ? 0 : 0.01) }));
  return Array.from({ length: Math.ceil(H / alto) }, (_, k) => {
    const otra = pieza.cloneNode(true) as SVGElement;
    otra.setAttribute('transform', `translate(0 ${k * alto})`);
    return otra;
  });
}

export interface CapaFondo {
  el: HTMLElement;
  /** Drawn again only when the pattern or the paper's size changed. */
  pinta(fondo: Fondo, papel: Papel): void;
  /** One piece for each page of that height; the answer puts them together again. */
  parte(alto: number): () => void;
}

/** So much of a page stays free at both ends: what is a hair longer than its page is not printed. */
const HOLGURA = 1;

/** What Firefox prints of a drawing that is longer than a page is its first page. */
function enPiezas(lienzo: SVGElement, { W, H }: Papel, alto: number): SVGElement[] {
  return Array.from({ length: Math.round(H / alto) }, (_, k) => {
    const pieza = lienzo.cloneNode(true) as SVGElement;
    const [y, h] = [k * alto + HOLGURA, alto - 2 * HOLGURA];
    pieza.setAttribute('viewBox', `0 ${y} ${W} ${h}`);
    Object.assign(pieza.style, { top: `${y}px`, height: `${h}px` });
    return pieza;
  });
}

/** The paper's pattern. */
export function capaFondo(): CapaFondo {
  const lienzo = svg('svg', { class: 'torv-trama', 'aria-hidden': 'true' });
  const capa = el('div', { class: 'torv-fondo is-dibujado' }, lienzo);
  let hecho = '';
  let tamano: Papel | undefined;
  return {
    el: capa,
    pinta(fondo, papel) {
      capa.dataset.fondo = fondo.id;
      ponVariables(capa, variables(fondo));
      const clave = [fondo.id, fondo.paso, papel.W, papel.H, papel.ph].join();
      if (clave === hecho) return;
      hecho = clave;
      tamano = papel;
      lienzo.replaceChildren(...dibujaLargo(fondo, papel));
    },
    parte(alto) {
      if (tamano && tamano.ph < tamano.H) capa.replaceChildren(...enPiezas(lienzo, tamano, alto));
      return () => capa.replaceChildren(lienzo);
    },
  };
}
