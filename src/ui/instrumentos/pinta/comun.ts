import { svg } from '../../../kits/dom';
import type { P2 } from '../../../kits/plano/tipos';

type Atributos = Record<string, string | number | null | undefined>;

/** A colour of the theme with its opacity, as a drawing writes a fill or a line. */
export const lleno = (token: string, alfa = 1): Atributos => ({ fill: `var(--${token})`, 'fill-opacity': alfa });
export const raya = (token: string, ancho: number, alfa = 1): Atributos => ({
  stroke: `var(--${token})`,
  'stroke-opacity': alfa,
  'stroke-width': ancho,
});
const HUECO: Atributos = { fill: 'none' };

export const camino = (d: string, ...estilos: Atributos[]): SVGElement =>
  svg('path', Object.assign({ d }, HUECO, ...estilos));

export const linea = ([x0, y0]: P2, [x1, y1]: P2, ...estilos: Atributos[]): SVGElement =>
  camino(`M${x0} ${y0}L${x1} ${y1}`, ...estilos);

export const rect = (x: number, y: number, w: number, h: number, r: number, ...estilos: Atributos[]): SVGElement =>
  svg('rect', Object.assign({ x, y, width: w, height: h, rx: r }, ...estilos));

export const disco = ([cx, cy]: P2, r: number, ...estilos: Atributos[]): SVGElement =>
  svg('circle', Object.assign({ cx, cy, r }, HUECO, ...estilos));

interface Letra {
  token?: string;
  px?: number;
  peso?: number;
  alinea?: 'start' | 'middle' | 'end';
  /** "hanging" writes below the point, "auto" above it. */
  base?: 'central' | 'hanging' | 'auto';
  /** A rim in the colour of the surface, for what is written over lines. */
  halo?: boolean;
}

export function texto(t: string, [x, y]: P2, letra: Letra = {}): SVGElement {
  const { token = 'ink', px = 10, peso = 600, alinea = 'middle', base = 'central', halo } = letra;
  const rotulo = { x, y, 'text-anchor': alinea, 'dominant-baseline': base, 'font-size': px, 'font-weight': peso };
  const rim = halo ? { ...raya('surface', 3.5, 0.92), 'paint-order': 'stroke', 'stroke-linejoin': 'round' } : {};
  return svg('text', { ...rotulo, ...lleno(token), ...rim }, t);
}

/** An instrument is painted so much smaller than its edges: a line that was drawn along them stays in sight. */
export const LUZ = 2.4;

/** A small button with its word. */
export const chip = (x: number, y: number, w: number, t: string, activo = false): SVGElement[] => [
  rect(x, y, w, 18, 6, activo ? lleno('accent', 0.92) : lleno('ink', 0.1)),
  texto(t, [x + w / 2, y + 9.5], { token: activo ? 'on-accent' : 'ink', px: 11 }),
];

/** A round handle with its sign. */
export const asa = (p: P2, r: number, t: string): SVGElement[] => [
  disco(p, r, lleno('accent', 0.92), raya('surface', 2)),
  texto(t, [p[0], p[1] + 0.5], { token: 'on-accent', px: 11, peso: 700 }),
];
