import type { ObjetoPlano, P2, Recuadro, Ventana } from './tipos';

const MARGEN = { izquierda: 8, arriba: 10, derecha: 12, abajo: 8 };
/** What the rulers take at the left and at the bottom. */
const REGLAS = { izquierda: 46, abajo: 26 };
/** Narrower than this no scale means anything. */
const MINIMO = 10;
/** The least span of an axis, as a share of its values; and what no drawing is smaller or larger than, in metres or not. */
const FINO = 1e-9;
const TOPE = { chico: 1e-30, grande: 1e30 };

/** The height of a line of the legend above the drawing. */
export const RENGLON = 18;

/**
 * The plot area of a picture, below so many lines of a legend. What is painted over a plane counts on these numbers.
 */
export function cajaDe(W: number, H: number, reglas?: boolean, renglones = 0): Recuadro {
  const { izquierda, abajo } = reglas ? REGLAS : MARGEN;
  const x1 = W - MARGEN.derecha;
  const y0 = MARGEN.arriba + RENGLON * renglones;
  return { x0: izquierda, y0, x1: Math.max(izquierda + MINIMO, x1), y1: Math.max(y0 + MINIMO, H - abajo) };
}

export interface Mapas {
  X(x: number): number;
  Y(y: number): number;
  /** The world point under a pixel. */
  mundo(px: number, py: number): P2;
}

export function mapas(v: Ventana, caja: Recuadro): Mapas {
  const sx = (caja.x1 - caja.x0) / (v.x1 - v.x0);
  const sy = (caja.y1 - caja.y0) / (v.y1 - v.y0);
  return {
    X: (x) => caja.x0 + (x - v.x0) * sx,
    Y: (y) => caja.y1 - (y - v.y0) * sy,
    mundo: (px, py) => [v.x0 + (px - caja.x0) / sx, v.y0 + (caja.y1 - py) / sy],
  };
}

const finoDe = (a: number, b: number): number => Math.max(TOPE.chico, (FINO * Math.abs(a + b)) / 2);

/** How far the span of an axis is from what can be shown: 0 when it is right, infinite when it is none. */
function defectoDe(a: number, b: number): number {
  const tramo = b - a;
  if (!(tramo > 0) || !Number.isFinite(a) || !Number.isFinite(b)) return Infinity;
  return Math.max(0, Math.log(finoDe(a, b) / tramo), Math.log(tramo / TOPE.grande));
}

const defecto = (v: Ventana): number => defectoDe(v.x0, v.x1) + defectoDe(v.y0, v.y1);

/** Whether numbers can still be told apart in a window. */
export const esSana = (v: Ventana): boolean => defecto(v) === 0;

/** Whether a plane may go from one window to another: a sound one, or one that is nearer to it. */
export const puedeIr = (de: Ventana, a: Ventana): boolean => {
  const queda = defecto(a);
  return queda === 0 || queda < defecto(de);
};

/** Which limit a window breaks. */
export const pasaDe = (v: Ventana): 'cerca' | 'lejos' =>
  v.x1 - v.x0 > TOPE.grande || v.y1 - v.y0 > TOPE.grande ? 'lejos' : 'cerca';

const entorno = (a: number, b: number, tramo: number): [number, number] => {
  const centro = (a + b) / 2;
  return [centro - tramo / 2, centro + tramo / 2];
};

const proporcion = (caja: Recuadro): number => (caja.x1 - caja.x0) / (caja.y1 - caja.y0);

/** The same width with one unit as long upwards as sideways. */
export function iguala(v: Ventana, caja: Recuadro): Ventana {
  const [y0, y1] = entorno(v.y0, v.y1, (v.x1 - v.x0) / proporcion(caja));
  return { x0: v.x0, x1: v.x1, y0, y1 };
}

/** Equal scales without cutting anything off: the side that is too short grows. */
export function ensancha(v: Ventana, caja: Recuadro): Ventana {
  const [ancho, alto] = [v.x1 - v.x0, v.y1 - v.y0];
  if (ancho / alto >= proporcion(caja)) return iguala(v, caja);
  const [x0, x1] = entorno(v.x0, v.x1, alto * proporcion(caja));
  return { x0, x1, y0: v.y0, y1: v.y1 };
}

/** The window with its spans times `f`, about a world point; an axis that is not named stays. */
export function escala(v: Ventana, [ux, uy]: P2, fx: number, fy = fx): Ventana {
  return {
    x0: fx === 1 ? v.x0 : ux - (ux - v.x0) * fx,
    x1: fx === 1 ? v.x1 : ux + (v.x1 - ux) * fx,
    y0: fy === 1 ? v.y0 : uy - (uy - v.y0) * fy,
    y1: fy === 1 ? v.y1 : uy + (v.y1 - uy) * fy,
  };
}

export const desplaza = (v: Ventana, dx: number, dy: number): Ventana => ({
  x0: v.x0 + dx,
  x1: v.x1 + dx,
  y0: v.y0 + dy,
  y1: v.y1 + dy,
});

function puntosDe(o: ObjetoPlano): readonly (P2 | null)[] {
  if (o.tipo === 'vector') return [o.de, o.a];
  if (o.tipo === 'imagen') {
    return [
      [o.x0, o.y0],
      [o.x1, o.y1],
    ];
  }
  return 'pts' in o ? (o.pts ?? []) : [];
}

/** From the lowest to the highest of sorted values; of many, without the outermost 2 % (an asymptote flattens the rest). */
function sinPuntas(orden: number[]): [number, number] {
  const fuera = orden.length > 40 ? Math.floor(orden.length * 0.02) : 0;
  return [orden[fuera]!, orden[orden.length - 1 - fuera]!];
}

/** What is seen to each side of a single value: 1, and more or less where the numbers are much larger or smaller. */
function alLado(grande: number, otro: number): number {
  const talla = Math.max(grande, otro);
  return talla > 0 && talla < 1e-6 ? talla : Math.max(1, grande * 1e-8);
}

/** `otro`: how far the other axis reaches. */
function conMargen([a, b]: [number, number], margen: number, otro: number): [number, number] {
  const grande = Math.max(Math.abs(a), Math.abs(b));
  const lado = b - a <= FINO * grande ? alLado(grande, otro) : 0;
  const [lo, hi] = [a - lado, b + lado];
  return [lo - (hi - lo) * margen, hi + (hi - lo) * margen];
}

/** The window that shows these objects with some air around; null when they have no point. */
export function encuadre(objs: readonly ObjetoPlano[]): Ventana | null {
  const xs: number[] = [];
  const ys: number[] = [];
  for (const o of objs) {
    for (const p of puntosDe(o)) {
      if (!p || !Number.isFinite(p[0]) || !Number.isFinite(p[1])) continue;
      xs.push(p[0]);
      ys.push(p[1]);
    }
  }
  if (!xs.length) return null;
  xs.sort((a, b) => a - b);
  ys.sort((a, b) => a - b);
  const [enX, enY]: [number, number][] = [[xs[0]!, xs.at(-1)!], sinPuntas(ys)];
  const [x0, x1] = conMargen(enX!, 0.08, enY![1] - enY![0]);
  const [y0, y1] = conMargen(enY!, 0.12, enX![1] - enX![0]);
  return { x0, x1, y0, y1 };
}
