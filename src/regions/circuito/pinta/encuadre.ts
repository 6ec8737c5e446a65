import type { ModeloCircuito } from '../../../math/circuito/comun/tipos';
import { SimbolosCtikz } from '../../../math/circuito/simbolos-ctikz';
import type { Caja } from '../../../math/circuito/simbolos-ctikz/pieza';

/** Where a drawing stands on its canvas: the pixel of grid point (0, 0), and the pixels of a grid unit. */
export interface Encuadre {
  x: number;
  y: number;
  s: number;
}

export interface Medida {
  w: number;
  h: number;
}

/** x0, y0, x1, y1 in grid units. */
export type Contenido = readonly [number, number, number, number];

/** Air around the drawing, in grid units. */
const MARGEN = 1;
/** Below this, labels cannot be read. */
const MINIMO = 6;

const hayAlgo = (m: ModeloCircuito): boolean =>
  m.piezas.length + m.cables.length + m.textos.length + m.tierras.length > 0;

/** What a circuit takes, with the labels that were drawn last; null when it is empty. */
export function cajaDe(m: ModeloCircuito, letreros: Iterable<Caja>, s: number): Contenido | null {
  if (!hayAlgo(m)) return null;
  let [x0, y0, x1, y1] = SimbolosCtikz.cajaEsquema(m, MARGEN);
  for (const { x, y, w, h } of letreros) {
    [x0, y0] = [Math.min(x0, x / s - 0.3), Math.min(y0, y / s - 0.3)];
    [x1, y1] = [Math.max(x1, (x + w) / s + 0.3), Math.max(y1, (y + h) / s + 0.3)];
  }
  return [x0, y0, x1, y1];
}

/** The whole drawing in the middle, at its own size or smaller. */
export function encuadra(caja: Contenido | null, { w, h }: Medida, paso: number): Encuadre {
  // the corner of an empty canvas falls between two points: its first lines are whole
  if (!caja) return { x: Math.round(paso / 2), y: Math.round(paso / 2), s: paso };
  const [x0, y0, x1, y1] = caja;
  const s = Math.max(MINIMO, Math.min(paso, w / (x1 - x0), h / (y1 - y0)));
  return { x: Math.round(w / 2 - (s * (x0 + x1)) / 2), y: Math.round(h / 2 - (s * (y0 + y1)) / 2), s };
}

/** The same view, moved no more than it takes to have all in sight; smaller when all has no room. */
export function asoma(caja: Contenido | null, e: Encuadre, m: Medida, paso: number): Encuadre {
  if (!caja) return e;
  const [x0, y0, x1, y1] = caja;
  if (e.s * (x1 - x0) > m.w + 1 || e.s * (y1 - y0) > m.h + 1) return encuadra(caja, m, paso);
  const dentro = (o: number, a: number, b: number, largo: number): number =>
    o + Math.ceil(Math.max(0, -(o + e.s * a))) - Math.ceil(Math.max(0, o + e.s * b - largo));
  const [x, y] = [dentro(e.x, x0, x1, m.w), dentro(e.y, y0, y1, m.h)];
  return x === e.x && y === e.y ? e : { ...e, x, y };
}
