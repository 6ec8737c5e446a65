import type { TrazoNuevo } from '../../../core/ajenos';
import type { P2 } from '../../../kits/plano/tipos';

/** What a piece may be asked for: its colour, and measures and labels of its own. */
export interface OpcionesPieza {
  c?: string;
  [clave: string]: unknown;
}

type Op = OpcionesPieza | undefined;
type Extra = Partial<Record<'relleno' | 'ra' | 'g' | 'd', unknown>>;

const color = (op: Op): { c: string } => ({ c: op?.c ?? 'tinta' });
const r2 = (v: number): number => Math.round(v * 100) / 100 || 0;

/** A measure of the options; what is 0 or missing takes the usual one. */
export const medida = (op: Op, clave: string, usual: number): number => Number(op?.[clave]) || usual;
/** A label of the options; an empty one is left out. */
export const rotulo = (op: Op, clave: string, usual: string): string =>
  typeof op?.[clave] === 'string' ? op[clave] : usual;

export const poli = (pts: P2[], cerrado: boolean, op: Op, extra: Extra = {}): TrazoNuevo => ({
  ...{ t: 'poli', pts: pts.map(([x, y]) => [r2(x), r2(y)]), cerrado },
  ...color(op),
  ...extra,
});
export const seg = (x0: number, y0: number, x1: number, y1: number, op: Op, extra: Extra = {}): TrazoNuevo => ({
  ...{ t: 'seg', p: [x0, y0, x1, y1].map(r2) },
  ...color(op),
  ...extra,
});
export const circ = (x: number, y: number, r: number, op: Op, extra: Extra = {}): TrazoNuevo => ({
  ...{ t: 'circ', o: [r2(x), r2(y)], r },
  ...color(op),
  ...extra,
});
export const arco = (
  ...[cx, cy, r, a0, a1, anti, op, extra]: [number, number, number, number, number, boolean, Op, Extra?]
): TrazoNuevo => ({ ...{ t: 'arco', o: [r2(cx), r2(cy)], r, a0, a1, anti }, ...color(op), ...extra });

/** Nothing when there is nothing to write. */
export const texto = (txt: string, x: number, y: number, tam: number, op: Op): TrazoNuevo[] =>
  txt ? [{ t: 'texto', txt, o: [Math.round(x), Math.round(y)], tam, ...color(op) }] : [];

/** Short strokes behind a surface, from one end to the other: the solid side. */
export function rayado(x0: number, y0: number, x1: number, y1: number, n: number, [dx, dy]: P2, op: Op): TrazoNuevo[] {
  return Array.from({ length: n }, (_, k) => {
    const [x, y] = [x0 + ((x1 - x0) * (k + 0.5)) / n, y0 + ((y1 - y0) * (k + 0.5)) / n];
    return seg(x, y, x + dx, y + dy, op, { g: 1.2 });
  });
}
