/*
 * Draws both rulers on their canvases: the band, the paper with its margins, and the scale.
 * pintaBandas reads the colours, sizes the canvases and describes each axis as a Banda in screen
 * pixels; pintaBanda then fills from back to front and leaves the ticks and numbers to
 * pintaMarcas, which must come last to lie on top. Coordinates are CSS pixels, because prepara
 * sets a transform for the density of the screen.
 */
import { marcas } from './escala';
import type { Geo } from './geo';

/** Token of each colour, and what it is when the theme says nothing. */
const TINTAS = {
  tinta: ['--ink-3', '#5E7085'],
  borde: ['--line-strong', '#9AA7B5'],
  util: ['--paper', '#fff'],
  banda: ['--sunk', '#E9EDF1'],
  margen: ['--line-soft', '#DDE3EA'],
} as const;
type Colores = Record<keyof typeof TINTAS, string> & { letra: string };

const dedo = matchMedia('(pointer: coarse)');
/**
 * The query is live, so this answers for the pointer of the moment, and a later draw may get
 * another thickness.
 */
export const grueso = (): number => (dedo.matches ? 30 : 24);
/**
 * Pixels left free on either side of the paper's strip, across the band.
 */
const AIRE = 3;

function colores(): Colores {
  const estilo = getComputedStyle(document.documentElement);
  // A custom property that is not set reads as an empty string, hence || and not ?? for the
  // default.
  const lee = (token: string, def: string): string => estilo.getPropertyValue(token).trim() || def;
  const tintas = Object.entries(TINTAS).map(([k, [token, def]]) => [k, lee(token, def)]);
  return { ...Object.fromEntries(tintas), letra: `600 9px ${lee('--sans', 'sans-serif')}` } as Colores;
}

/** A drawing surface of this size, sharp on this screen. Resizing clears and costs: only when it changed. */
function prepara(lienzo: HTMLCanvasElement, w: number, h: number): CanvasRenderingContext2D | null {
  const dpr = devicePixelRatio || 1;
  // Canvas sizes are whole numbers, so the comparison needs rounded ones: at a density of 1.25, a
  // width of 333 gives 416.25, which would never equal the stored 416 and would force a resize on
  // every draw.
  const [W, H] = [Math.round(w * dpr), Math.round(h * dpr)];
  if (lienzo.width !== W || lienzo.height !== H) {
    lienzo.width = W;
    lienzo.height = H;
    lienzo.style.width = `${w}px`;
    lienzo.style.height = `${h}px`;
  }
  const g = lienzo.getContext('2d');
  // Replaces the transform instead of multiplying it: with scale, the density would pile up on
  // each draw that does not resize.
  g?.setTransform(dpr, 0, 0, dpr, 0, 0);
  return g;
}

interface Banda {
  ini: number;
  fin: number;
  /** Margins. */
  m0: number;
  m1: number;
  zoom: number;
  largo: number;
  vertical: boolean;
}

function pintaBanda(g: CanvasRenderingContext2D, b: Banda, ancho: number, c: Colores): void {
  const { ini, fin, m0, m1, largo, vertical } = b;
  const caja = (desde: number, hasta: number, color: string): void => {
    g.fillStyle = color;
    if (vertical) g.fillRect(AIRE, desde, ancho - 2 * AIRE, hasta - desde);
    else g.fillRect(desde, AIRE, hasta - desde, ancho - 2 * AIRE);
  };
  g.globalAlpha = 1;
  g.fillStyle = c.banda;
  g.fillRect(0, 0, vertical ? ancho : largo, vertical ? largo : ancho);
  caja(ini, fin, c.margen);
  // Cut to the paper, so that a margin lying outside it does not paint over the band.
  caja(Math.max(ini, m0), Math.min(fin, m1), c.util);
  g.strokeStyle = c.borde;
  g.lineWidth = 1;
  // The half pixel centres a line of width 1 on a pixel; on a whole coordinate it would be smeared
  // over two.
  if (vertical) g.strokeRect(AIRE + 0.5, Math.round(ini) + 0.5, ancho - 2 * AIRE - 1, fin - ini - 1);
  else g.strokeRect(Math.round(ini) + 0.5, AIRE + 0.5, fin - ini - 1, ancho - 2 * AIRE - 1);
  pintaMarcas(g, b, ancho, c);
}

function pintaMarcas(g: CanvasRenderingContext2D, b: Banda, ancho: number, c: Colores): void {
  const medio = ancho / 2;
  g.strokeStyle = c.tinta;
  g.fillStyle = c.tinta;
  g.font = c.letra;
  g.textAlign = 'center';
  g.textBaseline = 'middle';
  // The count starts at the left or top margin, so numbers grow in both directions from there.
  for (const m of marcas({ ...b, cero: b.m0 })) {
    g.globalAlpha = m.alfa;
    if (m.numero !== undefined) {
      g.fillText(String(m.numero), b.vertical ? medio : m.p, b.vertical ? m.p : medio + 0.5);
      continue;
    }
    const p = Math.floor(m.p) + 0.5;
    const [a, z] = [medio - m.largo / 2, medio + m.largo / 2];
    g.beginPath();
    if (b.vertical) {
      g.moveTo(a, p);
      g.lineTo(z, p);
    } else {
      g.moveTo(p, a);
      g.lineTo(p, z);
    }
    g.stroke();
  }
  g.globalAlpha = 1;
}

/** Draws the part of both scales that can be seen. */
export function pintaBandas(
  { h, v }: { h: HTMLCanvasElement; v: HTMLCanvasElement },
  geo: Geo,
  ancho: number,
  alto: number,
): void {
  // Read on every draw, so a change of theme shows at the next one.
  const c = colores();
  const g = grueso();
  const gh = prepara(h, ancho, g);
  const gv = prepara(v, g, alto);
  const { z: zoom } = geo;
  const x = { ini: geo.ox, fin: geo.ox + geo.W * zoom, m0: geo.c0, m1: geo.c1, zoom, largo: ancho, vertical: false };
  const y = { ini: geo.oy, fin: geo.oy + geo.H * zoom, m0: geo.r0, m1: geo.r1, zoom, largo: alto, vertical: true };
  if (gh) pintaBanda(gh, x, g, c);
  if (gv) pintaBanda(gv, y, g, c);
}
