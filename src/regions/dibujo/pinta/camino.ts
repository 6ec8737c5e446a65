import type { TrazoDe } from '../../../core/ajenos';
import type { P2 } from '../../../kits/plano/tipos';
import { barrido } from '../../../math/dibujo/trazos';

export const n2 = (v: number): number => Math.round(v * 100) / 100;
const en = ([x, y]: P2): string => `${n2(x)} ${n2(y)}`;

export const dRecto = (pts: readonly P2[], cerrado = false): string => `M${pts.map(en).join('L')}${cerrado ? 'Z' : ''}`;

/** The pen: through the middles between points, so that a hand's corners come out as ink. */
export function dSuave(pts: readonly P2[]): string {
  if (pts.length < 3) return dRecto(pts);
  const curvas = pts.slice(1, -1).map((p, i) => {
    const q = pts[i + 2]!;
    return `Q${en(p)} ${en([(p[0] + q[0]) / 2, (p[1] + q[1]) / 2])}`;
  });
  return `M${en(pts[0]!)}${curvas.join('')}L${en(pts.at(-1)!)}`;
}

/** A whole turn ends where it begins, and would be nothing: it goes in two halves. */
export function dArco({ o, r, a0, a1, anti }: Pick<TrazoDe<'arco'>, 'o' | 'r' | 'a0' | 'a1' | 'anti'>): string {
  const d = barrido({ a0, a1, anti });
  const punto = (a: number): string => en([o[0] + r * Math.cos(a), o[1] + r * Math.sin(a)]);
  const sentido = d > 0 ? 1 : 0;
  const hasta = (a: number, largo: number): string => `A${n2(r)} ${n2(r)} 0 ${largo} ${sentido} ${punto(a)}`;
  const entero = Math.abs(d) >= 2 * Math.PI - 1e-6;
  const tramos = entero ? hasta(a0 + d / 2, 0) + hasta(a0 + d, 0) : hasta(a0 + d, Math.abs(d) > Math.PI ? 1 : 0);
  return `M${punto(a0)}${tramos}`;
}

/** The transform of a stroke as a drawing writes it; empty when it has none. */
export function transformSVG(xf: { rot: number; sx: number; sy: number }, [cx, cy]: P2): string {
  const n3 = (v: number): number => Math.round(v * 1000) / 1000 || 0;
  const [x, y] = [n3(cx), n3(cy)];
  return `translate(${x} ${y}) rotate(${xf.rot}) scale(${xf.sx} ${xf.sy}) translate(${-x || 0} ${-y || 0})`;
}
