/*
 * Draws a whole circuit model as one SVG string. Each part is drawn first, because its label box
 * is needed to size the picture; wires, grounds, joints and annotations are then put together in
 * painting order. Points of the model are in grid units and label boxes in pixels, so paso
 * converts between them. The box comes from the model's points, a margin and the part labels,
 * unless the caller gives one.
 */
import type { ModeloCircuito, P2, Valores } from '../comun/tipos';
import { corriente, etiquetaNodo, flechaCorriente, lazo, texto } from './anotaciones';
import { CAIDA_TIERRA, cable, tierra, union } from './conexiones';
import { esLugar } from './marco';
import { type Caja, pieza } from './pieza';
import { marca, type OpcionesDibujo, opcionesDe } from './svg';
import { tension } from './tension';

export interface OpcionesEsquema extends OpcionesDibujo {
  /** Around what is drawn, in grid units. */
  margen?: number;
  /** The box itself: x0, y0, x1, y1. */
  marco?: CajaEsquema;
  /**
   * When left out, the model's own analysis mode decides.
   */
  ca?: boolean;
  /** What the sheet read for each part. */
  leidos?: Valores;
  /** Where wires join. */
  uniones?: readonly P2[];
  /** Results beside the parts. */
  flechas?: readonly { pieza: string; sentido?: number; texto?: string }[];
}

/**
 * Collects the points that the box must hold. A ground adds the foot of its symbol and a loop two
 * opposite corners of its square, while node labels and free texts count only by their anchor.
 */
function extension(m: Partial<ModeloCircuito>): P2[] {
  const pts = [
    ...(m.piezas ?? []).flatMap((p) => [p.a, p.b]),
    ...(m.cables ?? []).flatMap((c) => c.pts),
    ...(m.tierras ?? []).flatMap(({ p }): P2[] => [p, [p[0], p[1] + CAIDA_TIERRA]]),
    ...[...(m.rotulos ?? []), ...(m.textos ?? [])].map((r) => r.p),
    ...(m.corrientes ?? []).flatMap((c) => [c.a, c.b]),
    ...(m.lazos ?? []).flatMap(({ c, r }): P2[] => [
      [c[0] - r, c[1] - r],
      [c[0] + r, c[1] + r],
    ]),
  ].filter(esLugar);
  // Falls back to the origin, because the box is started from the first point and needs at least
  // one.
  return pts.length ? pts : [[0, 0]];
}

export type CajaEsquema = readonly [x0: number, y0: number, x1: number, y1: number];

/** The box around points, in grid units. */
const alrededor = (pts: readonly P2[], margen: number): CajaEsquema => {
  // Starting from a real point, not from zero, keeps the origin out of a circuit drawn far from
  // it.
  let [x0, y0, x1, y1] = [...pts[0]!, ...pts[0]!] as [number, number, number, number];
  for (const [x, y] of pts) {
    [x0, y0] = [Math.min(x0, x), Math.min(y0, y)];
    [x1, y1] = [Math.max(x1, x), Math.max(y1, y)];
  }
  return [x0 - margen, y0 - margen, x1 + margen, y1 + margen];
};

/** The box of what a circuit holds, without its labels. */
export const cajaEsquema = (m: Partial<ModeloCircuito>, margen = 3): CajaEsquema => alrededor(extension(m), margen);

/** The box of the drawing with its margin, and wider where a label is longer than that. */
function cajaCon(m: Partial<ModeloCircuito>, cajas: readonly Caja[], margen: number, paso: number): CajaEsquema {
  // The margin is already in these corners, so the final call adds 0. Both corners go in again as
  // points, so labels can widen the box but never shrink it.
  const [x0, y0, x1, y1] = cajaEsquema(m, margen);
  // Label boxes are divided by paso to get grid units, then given half a unit of air: at paso 10,
  // x = 50 and w = 30 reach from 4.5 to 8.5.
  const esquinas = cajas.flatMap(({ x, y, w, h }): P2[] => [
    [x / paso - 0.5, y / paso - 0.5],
    [(x + w) / paso + 0.5, (y + h) / paso + 0.5],
  ]);
  return alrededor([[x0, y0], [x1, y1], ...esquinas], 0);
}

/** A whole circuit as one drawing. */
export function esquema(m: Partial<ModeloCircuito>, opc: OpcionesEsquema = {}): string {
  const { paso } = opcionesDe(opc);
  const ca = opc.ca ?? m.analisis?.modo === 'ca';
  // Arrows and voltage marks name their part by id; one whose part is not in the model draws
  // nothing.
  const porId = new Map((m.piezas ?? []).map((p) => [p.id, p]));
  // Parts and their voltage marks get the same options, with null where the sheet read no value.
  const opcPieza = (id: string) => ({ ...opc, ca, leido: opc.leidos?.[id] ?? null });
  const piezas = (m.piezas ?? []).map((p) => pieza(p, opcPieza(p.id)));
  // SVG paints in this order, so wires lie beneath the parts and the annotations on top.
  const dentro = [
    ...(m.cables ?? []).map((c) => cable(c, opc)),
    ...piezas.map((p) => p.svg),
    ...(m.tierras ?? []).map((t) => tierra(t, opc)),
    ...(opc.uniones ?? []).map((q) => union(q, opc)),
    ...(m.rotulos ?? []).map((r) => etiquetaNodo(r.p, r.texto, { ...opc, dir: 'dir' in r ? r.dir : undefined })),
    ...(opc.flechas ?? []).map(({ pieza: id, ...f }) =>
      porId.has(id) ? flechaCorriente(porId.get(id)!, { ...opc, ...f }) : '',
    ),
    ...(m.tensiones ?? []).map((u) => (porId.has(u.pieza) ? tension(u, porId.get(u.pieza)!, opcPieza(u.pieza)) : '')),
    ...(m.corrientes ?? []).map((c) => corriente(c, opc)),
    ...(m.lazos ?? []).map((l) => lazo(l, opc)),
    ...(m.textos ?? []).map((t) => texto(t, opc)),
  ];
  // Parts without a label, or with an empty one, add no box.
  const rotulos = piezas.flatMap((p) => p.rotulo?.caja ?? []);
  // A given marco is used as it stands: neither margin nor labels change it.
  const [x0, y0, x1, y1] = opc.marco ?? cajaCon(m, rotulos, opc.margen ?? 3, paso);
  const [ancho, alto] = [(x1 - x0) * paso, (y1 - y0) * paso];
  return marca(
    'svg',
    {
      xmlns: 'http://www.w3.org/2000/svg',
      class: 'torv-cir-esquema',
      width: ancho,
      height: alto,
      viewBox: [x0 * paso, y0 * paso, ancho, alto].join(' '),
    },
    dentro.join(''),
  );
}
