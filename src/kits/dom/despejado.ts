/** A place in the window, in pixels. */
export interface Lugar {
  x: number;
  y: number;
}

/** Parts of a box that are looked at, from its left and top. */
const PARTES: readonly [number, number][] = [
  [0.5, 0.5],
  [0.04, 0.1],
  [0.96, 0.1],
  [0.04, 0.9],
  [0.96, 0.9],
  [0.27, 0.5],
  [0.73, 0.5],
];

/** Whether an element is bare ground; null when one looks through it. */
type Vacio = (nodo: Element) => boolean | null;

/** How many parts of a box lie over something that is pressed or read. */
function tapa({ x, y }: Lugar, { w, h }: { w: number; h: number }, propio: Element, vacio: Vacio): number {
  return PARTES.filter(([a, b]) => {
    const pila = document.elementsFromPoint(x + a * w, y + b * h);
    const debajo = pila.find((n) => !propio.contains(n) && vacio(n) !== null);
    return !debajo || !vacio(debajo);
  }).length;
}

/** Among more elements than these each look takes the browser milliseconds, and a press would wait for dozens of them. */
const MUCHOS = 8000;

/**
 * The first place where something that floats covers nothing; else the one where it covers least. On a page that is too
 * full to look, the first one.
 */
export function masDespejado<L extends Lugar>(
  lugares: readonly L[],
  talla: { w: number; h: number },
  propio: Element,
  vacio: Vacio,
): L | null {
  if (document.getElementsByTagName('*').length > MUCHOS) return lugares[0] ?? null;
  let mejor: L | null = null;
  let menos = Number.POSITIVE_INFINITY;
  for (const lugar of lugares) {
    const n = tapa(lugar, talla, propio, vacio);
    if (n < menos) [mejor, menos] = [lugar, n];
    if (n === 0) break;
  }
  return mejor;
}
