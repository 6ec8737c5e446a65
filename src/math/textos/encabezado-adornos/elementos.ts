/*
 * Builds SVG markup as plain strings. The shape helpers put their geometry into an attribute
 * object and hand it to `el`, which formats, rounds and escapes the values; the path helpers
 * return pieces of a `d` attribute to be joined and passed to `camino`. Nothing here keeps state,
 * so the order of the joined strings is the painting order.
 */
import { escapaXml } from '../../../kits/dom/escapa';

export type Punto = readonly [x: number, y: number];
export type Atributos = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** To so many decimals, half-way values upwards, and never "-0". */
const redondea =
  (decimales: number) =>
  (v: number): string => {
    // Half-way negatives also go up: to one decimal 2.25 gives 2.3, but -2.25 gives -2.2.
    const escala = 10 ** decimales;
    // what binary numbers lack of a half, such as 1.005
    return String(Math.floor(v * escala + 0.5 + 1e-9) / escala + 0);
  };

export const n = redondea(1);
export const n2 = redondea(2);
export const n3 = redondea(3);

const esc = escapaXml;

/** Held between two numbers; the lower one wins. */
export const lim = (v: number, a: number, b: number): number => Math.max(a, Math.min(b, v));

function valor(clave: string, v: string | number | true): string {
  if (typeof v !== 'number') return esc(String(v));
  // One decimal is enough for coordinates but would turn an opacity of 0.45 into 0.5, so these
  // names keep three. The test matches any part of the name, `stroke-opacity` included.
  return /opacity|stroke-width/.test(clave) ? n3(v) : n(v);
}

function at(attrs: Atributos): string {
  let texto = '';
  for (const [clave, v] of Object.entries(attrs)) {
    // Zero is not in this list: x = 0 must still be written.
    if (v === undefined || v === null || v === false || v === '') continue;
    texto += ` ${clave}="${valor(clave, v)}"`;
  }
  return texto;
}

/**
 * `contenido` goes in as it is, since it is markup already; plain text has to be escaped first, as
 * `texto` does. Without content the tag closes itself.
 */
export const el = (tag: string, attrs: Atributos, contenido = ''): string =>
  contenido ? `<${tag}${at(attrs)}>${contenido}</${tag}>` : `<${tag}${at(attrs)}/>`;

export const une = (a: Atributos, b: Atributos): Atributos => ({ ...a, ...b });

/**
 * Here and in the shapes below `attrs` is spread last, so a caller's value replaces the default or
 * the geometry of the same name.
 */
export const linea = (x1: number, y1: number, x2: number, y2: number, attrs: Atributos): string =>
  el('line', { x1, y1, x2, y2, ...attrs });
export const rect = (x: number, y: number, width: number, height: number, attrs: Atributos): string =>
  el('rect', { x, y, width, height, ...attrs });
export const circ = (cx: number, cy: number, r: number, attrs: Atributos = {}): string =>
  el('circle', { cx, cy, r, ...attrs });
export const elip = (cx: number, cy: number, rx: number, ry: number, attrs: Atributos): string =>
  el('ellipse', { cx, cy, rx, ry, ...attrs });

const lista = (puntos: readonly Punto[]): string => puntos.map(([x, y]) => `${n(x)},${n(y)}`).join(' ');

export const poligono = (puntos: readonly Punto[], attrs: Atributos): string =>
  el('polygon', { points: lista(puntos), ...attrs });
/**
 * SVG would fill even an open line with black, hence the default of no fill.
 */
export const quebrada = (puntos: readonly Punto[], attrs: Atributos): string =>
  el('polyline', { points: lista(puntos), fill: 'none', ...attrs });
export const camino = (d: string, attrs: Atributos): string => el('path', { d, ...attrs });
/**
 * An empty group leaves no tag at all.
 */
export const grupo = (attrs: Atributos, contenido: string): string => (contenido ? el('g', attrs, contenido) : '');
export const texto = (x: number, y: number, t: string, attrs: Atributos): string =>
  el('text', { x, y, ...attrs }, esc(t));

/**
 * Path commands are absolute and begin with their letter, so pieces can be joined without a
 * separator.
 */
export const M = (x: number, y: number): string => `M${n(x)} ${n(y)}`;
export const L = (x: number, y: number): string => `L${n(x)} ${n(y)}`;
export const Hh = (x: number): string => `H${n(x)}`;
export const Vv = (y: number): string => `V${n(y)}`;
export const Q = (x1: number, y1: number, x: number, y: number): string => `Q${n(x1)} ${n(y1)} ${n(x)} ${n(y)}`;
export const C = (x1: number, y1: number, x2: number, y2: number, x: number, y: number): string =>
  `C${n(x1)} ${n(y1)} ${n(x2)} ${n(y2)} ${n(x)} ${n(y)}`;

/** A path through points. Many shapes of one tone are gathered into one path. */
export const dP = (puntos: readonly Punto[], cerrado = false): string =>
  puntos.map(([x, y], k) => (k ? L(x, y) : M(x, y))).join('') + (cerrado ? 'Z' : '');
