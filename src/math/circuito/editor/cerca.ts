import type { Elegida, ModeloCircuito, P2 } from '../comun/tipos';
import { tramosDe } from './polilinea';
import { type Caja, lugares } from './seleccion';

/** What a wire would reach: a terminal, a corner of a wire, or the point of a wire nearest to the pointer. */
export type Hallazgo =
  | { tipo: 'borne'; p: P2; pieza: string; borne: 'a' | 'b' }
  | { tipo: 'vertice'; p: P2; cable: string; vertice: number }
  | { tipo: 'cable'; p: P2; cable: string; tramo: number };

const sujeto = (x: number, a: number, b: number): number => Math.max(Math.min(a, b), Math.min(Math.max(a, b), x));

/** How far along a leg the nearest place to a point is, from 0 to 1. */
function avance([x, y]: P2, A: P2, B: P2): number {
  const [dx, dy] = [B[0] - A[0], B[1] - A[1]];
  return sujeto(((x - A[0]) * dx + (y - A[1]) * dy) / (dx * dx + dy * dy), 0, 1);
}

function enRejilla([x, y]: P2, A: P2, B: P2, t: number): P2 {
  if (A[1] === B[1]) return [sujeto(Math.round(x), A[0], B[0]), A[1]];
  if (A[0] === B[0]) return [A[0], sujeto(Math.round(y), A[1], B[1])];
  return t < 0.5 ? [...A] : [...B];
}

/** The nearest thing to join within a radius. A terminal wins over a corner, and a corner over a wire. */
export function cerca(m: ModeloCircuito, q: P2, radio: number): Hallazgo | null {
  let gana: { h: Hallazgo; clase: number; d: number } | null = null;
  const prueba = (clase: number, p: P2, hallazgo: () => Hallazgo): void => {
    const d = Math.hypot(p[0] - q[0], p[1] - q[1]);
    if (d > radio || (gana && (clase > gana.clase || (clase === gana.clase && d >= gana.d)))) return;
    gana = { h: hallazgo(), clase, d };
  };
  for (const pieza of m.piezas) {
    for (const borne of ['a', 'b'] as const) {
      prueba(0, pieza[borne], () => ({ tipo: 'borne', p: [...pieza[borne]], pieza: pieza.id, borne }));
    }
  }
  for (const { id: cable, pts } of m.cables) {
    for (const [vertice, p] of pts.entries()) prueba(1, p, () => ({ tipo: 'vertice', p: [...p], cable, vertice }));
    for (const [tramo, [A, B]] of tramosDe(pts).entries()) {
      const t = avance(q, A, B);
      const p: P2 = [A[0] + t * (B[0] - A[0]), A[1] + t * (B[1] - A[1])];
      prueba(2, p, () => ({ tipo: 'cable', p: enRejilla(q, A, B, t), cable, tramo }));
    }
  }
  return (gana as { h: Hallazgo } | null)?.h ?? null;
}

/** What lies inside a box, its edges included; its corners come in any order. */
export function enCaja(m: ModeloCircuito, [x0, y0, x1, y1]: Caja): Elegida[] {
  const dentro = ([x, y]: P2): boolean => x === sujeto(x, x0, x1) && y === sujeto(y, y0, y1);
  const radios = new Map(m.lazos.map((l) => [l.id, l.r]));
  return [...lugares(m)].flatMap(({ k, id, puntos }) => {
    const r = k === 'lazo' ? radios.get(id)! : 0;
    const todos = puntos.flatMap(([x, y]): P2[] => [
      [x - r, y - r],
      [x + r, y + r],
    ]);
    return todos.every(dentro) ? [{ k, id }] : [];
  });
}
