import { pega, sinRepetidos } from '../comun/puntos';
import type { Cable, P2, Pieza } from '../comun/tipos';
import { type Dibujo, type Ref, refBorne, refCable, refTierra } from './indice';

/** A point that joins what touches it, and the net to which it belongs. */
export interface Nudo {
  p: P2;
  red: Ref;
}

export interface TramoDeRed {
  A: P2;
  B: P2;
  red: Ref;
}

/** What stands on the drawing while a wire is laid over it. */
export interface Fondo {
  piezas: readonly Pieza[];
  tierras: readonly P2[];
  rotulos: readonly P2[];
  /** Terminals and grounds. */
  bornes: readonly Nudo[];
  /** Ends and bends of wires. */
  codos: readonly Nudo[];
  tramos: readonly TramoDeRed[];
}

/** A background with one more wire. */
export function conCable(f: Fondo, { pts: crudos }: Pick<Cable, 'pts'>, red: Ref): Fondo {
  const pts = sinRepetidos(crudos);
  return {
    ...f,
    codos: [...f.codos, ...pts.filter((_, k) => pega(pts, k)).map((p) => ({ p, red }))],
    tramos: [...f.tramos, ...pts.slice(1).map((B, k) => ({ A: pts[k]!, B, red }))],
  };
}

/** The drawing without some wires; `red` tells the net of each thing. */
export function fondoDe(m: Dibujo, red: (ref: Ref) => Ref, sin: ReadonlySet<Ref> = new Set()): Fondo {
  const codos: Nudo[] = [];
  const tramos: TramoDeRed[] = [];
  for (const { id, pts: crudos } of m.cables) {
    if (sin.has(refCable(id))) continue;
    const suya = red(refCable(id));
    const pts = sinRepetidos(crudos);
    for (const [k, p] of pts.entries()) {
      if (pega(pts, k)) codos.push({ p, red: suya });
      if (k > 0) tramos.push({ A: pts[k - 1]!, B: p, red: suya });
    }
  }
  return {
    piezas: m.piezas,
    tierras: m.tierras.map((t) => t.p),
    rotulos: m.rotulos.map((r) => r.p),
    bornes: [
      ...m.piezas.flatMap(({ id, a, b }) => [
        { p: a, red: red(refBorne(id, 'a')) },
        { p: b, red: red(refBorne(id, 'b')) },
      ]),
      ...m.tierras.map(({ id, p }) => ({ p, red: red(refTierra(id)) })),
    ],
    codos,
    tramos,
  };
}
