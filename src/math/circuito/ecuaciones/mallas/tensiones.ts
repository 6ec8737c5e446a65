/*
 * Writes the voltage of a part as a linear form over the mesh currents, either from its own law or
 * by adding voltages along another way between its terminals. Both routes call back into the same
 * function for other parts, so finished forms are kept and shared, while the set of parts being
 * worked out and a common counter stop endless recursion.
 */
import type { Pieza } from '../../comun/tipos';
import { caminoEn } from '../../comun/uniones';
import { eF, eK, eZ } from '../expresion';
import { type FormaLineal, LF, lfCte, lfLimpia, lfMas, lfPor, lfVeces } from '../forma-lineal';
import type { CircuitoPreparado } from '../tipos';
import type { Mallas } from './estados';

export interface TensionesDeMalla {
  /** V(a) − V(b); null when the mesh currents cannot say it. */
  tension(p: Pieza, vis?: ReadonlySet<Pieza>): FormaLineal | null;
  culpable(): Pieza | null;
}

/** Their voltage needs no other part's. */
const DIRECTAS: ReadonlySet<string> = new Set(['Y', 'E', 'corto', 'VCVS', 'CCVS']);

/** Sources that control each other in a ring would be followed for ever. */
const INTENTOS = 20_000;

/** The voltages of the parts over the mesh currents. */
export function tensionesDeMalla(P: CircuitoPreparado, M: Mallas): TensionesDeMalla {
  const { piezas, topo, comp, porId } = P;
  const total = M.incognitas.length;
  const hechas = new Map<Pieza, FormaLineal>();
  let culpable: Pieza | null = null;
  let intentos = 0;

  /** The voltages along a way between its terminals. */
  const porCamino = (p: Pieza, vis: ReadonlySet<Pieza>, admite: (q: Pieza) => boolean): FormaLineal | null => {
    const { na, nb } = topo.piezas[p.id]!;
    // The part itself is already in vis, so the way found never runs through it.
    const ramas = piezas.filter((q) => !vis.has(q) && admite(q)).map((q) => ({ p: q, ...topo.piezas[q.id]! }));
    const camino = caminoEn(ramas, na, nb);
    // An empty way is valid only when both terminals are the same node, where the voltage is 0.
    if (camino.length === 0 && na !== nb) return null;
    let [suma, nodo] = [LF(total), na];
    for (const q of camino) {
      const v = tension(q, vis);
      if (!v) return null;
      const suyos = topo.piezas[q.id]!;
      // The walk may enter a part from either end. Standing at node 1, a part with na = 2 and nb =
      // 1 counts −1, and the walk goes on from node 2.
      const signo = suyos.na === nodo ? 1 : -1;
      suma = lfMas(suma, v, signo);
      nodo = signo === 1 ? suyos.nb : suyos.na;
    }
    return suma;
  };

  const calcula = (p: Pieza, vis: ReadonlySet<Pieza>): FormaLineal | null => {
    const { k, control } = comp[p.id]!;
    const manda = porId[control ?? ''];
    switch (k) {
      case 'Y':
        return lfPor(M.corriente(p), eZ(p));
      case 'E':
        // The source raises b over a, so V(a) − V(b) is its value negated: −12 for a source of 12.
        return lfVeces(lfCte(total, eF(p)), -1);
      case 'corto':
        return LF(total);
      case 'CCVS':
        return manda ? lfVeces(lfPor(M.corriente(manda), eK(p)), -1) : null;
      case 'VCVS': {
        const v = manda && tension(manda, vis);
        return v ? lfVeces(lfPor(v, eK(p)), -1) : null;
      }
      default:
        // Parts with a direct law are tried first, as this needs no further search for a way; only
        // then is anything that is not open admitted.
        return (
          porCamino(p, vis, (q) => DIRECTAS.has(comp[q.id]!.k)) ?? porCamino(p, vis, (q) => comp[q.id]!.k !== 'abierto')
        );
    }
  };

  const tension = (p: Pieza, vis: ReadonlySet<Pieza> = new Set()): FormaLineal | null => {
    const hecha = hechas.get(p);
    if (hecha) return hecha;
    // Each call passes on its own copy of vis, so parts visited in one branch do not block a
    // sibling branch.
    const l = vis.has(p) || ++intentos > INTENTOS ? null : calcula(p, new Set([...vis, p]));
    if (!l) {
      // The deepest failing call gets here first, so its part is kept and its callers do not
      // replace it. The failure is not stored in hechas, because it can depend on vis.
      culpable ??= p;
      return null;
    }
    const limpia = lfLimpia(l);
    hechas.set(p, limpia);
    return limpia;
  };

  return { tension, culpable: () => culpable };
}
