import type { Comportamientos } from '../../comun/estructura';
import { clave, pega, sinRepetidos } from '../../comun/puntos';
import type { ModeloCircuito, P2, Pieza } from '../../comun/tipos';

/** A stretch of wire between two junctions, or a part's body from its terminal a to b. */
export interface Arista {
  A: P2;
  B: P2;
  pieza: string | null;
}

/** The points where the topology joins what touches them. */
function uniones({ cables, tierras }: ModeloCircuito, piezas: readonly Pieza[]): Set<string> {
  const puntos = piezas.flatMap((p) => [p.a, p.b]);
  for (const t of tierras) puntos.push(t.p);
  for (const { pts } of cables) {
    const limpios = sinRepetidos(pts);
    puntos.push(...limpios.filter((_, k) => pega(limpios, k)));
  }
  return new Set(puntos.map(clave));
}

const mcd = (a: number, b: number): number => (b ? mcd(b, a % b) : Math.abs(a));

/** The grid points that a segment runs over, its ends included. */
function* puntosDe([x, y]: P2, [x1, y1]: P2): Generator<P2> {
  const pasos = mcd(x1 - x, y1 - y) || 1;
  for (let k = 0; k <= pasos; k++) yield [x + ((x1 - x) / pasos) * k, y + ((y1 - y) / pasos) * k];
}

/** The drawing's lines, cut where they join others; a wire drawn over another is one. */
export function aristasDe(m: ModeloCircuito, piezas: readonly Pieza[], comp: Comportamientos): Arista[] {
  const unidos = uniones(m, piezas);
  const hechas = new Map<string, Arista>();
  for (const { pts } of m.cables) {
    let A: P2 | null = null;
    for (const [k, q] of pts.entries()) {
      for (const P of k ? puntosDe(pts[k - 1]!, q) : [q]) {
        if (A && clave(A) === clave(P)) continue;
        if (!unidos.has(clave(P))) continue;
        if (A) hechas.set([clave(A), clave(P)].sort().join(' '), { A, B: P, pieza: null });
        A = P;
      }
    }
  }
  const cuerpos = piezas.filter((p) => comp[p.id]!.k !== 'abierto').map((p) => ({ A: p.a, B: p.b, pieza: p.id }));
  return [...hechas.values(), ...cuerpos];
}

/** Where a part's body runs over something that it does not touch. */
export function pisado(aristas: readonly Arista[]): P2 | null {
  const vertices = new Set(aristas.flatMap(({ A, B }) => [clave(A), clave(B)]));
  for (const { A, B, pieza } of aristas) {
    if (!pieza) continue;
    const dentro = [...puntosDe(A, B)].slice(1, -1).find((P) => vertices.has(clave(P)));
    if (dentro) return dentro;
  }
  return null;
}
