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

/** What the page is made of, for who has to lie over it. */
interface Suelo {
  /** Whether an element is bare ground; null when one looks through it. */
  vacio(nodo: Element): boolean | null;
  /** Whether it is, or belongs to, what one presses: covering that is worse than covering something to read. */
  mando(nodo: Element): boolean;
}

interface Talla {
  w: number;
  h: number;
}

/** Parts of a box at a place, in the window. */
const partes = ({ x, y }: Lugar, { w, h }: Talla): Lugar[] => PARTES.map(([a, b]) => ({ x: x + a * w, y: y + b * h }));

const cuenta = (lugar: Lugar, talla: Talla, tapado: (p: Lugar) => boolean): number =>
  partes(lugar, talla).filter(tapado).length;

/** How deep a box may reach under what floats. */
const ROCE = 4;

const toca = ({ x, y }: Lugar, { w, h }: Talla, c: DOMRect): boolean =>
  Math.min(x + w, c.right) - Math.max(x, c.left) > ROCE && Math.min(y + h, c.bottom) - Math.max(y, c.top) > ROCE;

/** Among more elements than these each look takes the browser milliseconds, and a press would wait for them. */
const MUCHOS = 8000;

/**
 * The first place where something that floats covers nothing; else the one where it covers least. `cajas`: what is known
 * to be pressed or read. Only where none of them is does the browser have to look, and not on a page that is too full.
 */
export function masDespejado<L extends Lugar>(
  lugares: readonly L[],
  talla: Talla,
  propio: Element,
  suelo: Suelo,
  cajas: readonly DOMRect[] = [],
): L | null {
  const enCaja = ({ x, y }: Lugar): boolean =>
    cajas.some((c) => x >= c.left && x < c.right && y >= c.top && y < c.bottom);
  const debajoDe = ({ x, y }: Lugar): Element | undefined =>
    document.elementsFromPoint(x, y).find((n) => !propio.contains(n) && suelo.vacio(n) !== null);
  const hayAlgo = (p: Lugar): boolean => {
    const debajo = debajoDe(p);
    return !debajo || !suelo.vacio(debajo);
  };
  const hayMando = (p: Lugar): boolean => {
    const debajo = debajoDe(p);
    return debajo !== undefined && suelo.mando(debajo);
  };
  const mira = document.getElementsByTagName('*').length <= MUCHOS;
  let mejor: L | null = null;
  let menos = Number.POSITIVE_INFINITY;
  for (const lugar of lugares) {
    // a line of writing may lie between the parts
    const tapa = cuenta(lugar, talla, enCaja) || Number(cajas.some((c) => toca(lugar, talla, c)));
    let n = tapa || (mira ? cuenta(lugar, talla, hayAlgo) : 0);
    if (n > 0 && n < menos && mira) n += PARTES.length * cuenta(lugar, talla, hayMando);
    if (n < menos) [mejor, menos] = [lugar, n];
    if (n === 0) break;
  }
  return mejor;
}
