import type { Pieza } from '../../comun/tipos';
import type { CircuitoPreparado } from '../tipos';

/** Parts that carry one current, from node u to node v. */
export interface RamaSerie {
  u: number;
  v: number;
  /** +1: the way runs through the part from a to b. */
  piezas: { p: Pieza; signo: 1 | -1 }[];
}

/**
 * The branches that joining parts in series leaves, and the nodes that it takes away: those that nothing but two
 * impedances touches, not even a voltmeter.
 */
export function ramasEnSerie({ piezas, topo, comp }: CircuitoPreparado): {
  ramas: RamaSerie[];
  internos: ReadonlySet<number>;
} {
  const en = new Map<number, Pieza[]>(topo.nodos.map(({ n }) => [n, []]));
  for (const p of piezas) {
    en.get(topo.piezas[p.id]!.na)!.push(p);
    en.get(topo.piezas[p.id]!.nb)!.push(p);
  }
  const esInterno = ([n, ps]: [number, Pieza[]]): boolean =>
    n !== 0 && ps.length === 2 && ps[0] !== ps[1] && ps.every((p) => comp[p.id]!.k === 'Y');
  const internos = new Set([...en].filter(esInterno).map(([n]) => n));

  const vistas = new Set<Pieza>();
  const ramas: RamaSerie[] = [];
  for (const primera of piezas) {
    const { na, nb } = topo.piezas[primera.id]!;
    // a branch is walked from one of its ends
    if (vistas.has(primera) || internos.has(na) === internos.has(nb)) continue;
    const u = internos.has(na) ? nb : na;
    const rama: RamaSerie = { u, v: u, piezas: [] };
    let p: Pieza | undefined = primera;
    while (p) {
      const suyos: { na: number; nb: number } = topo.piezas[p.id]!;
      const signo = suyos.na === rama.v ? 1 : -1;
      rama.piezas.push({ p, signo });
      vistas.add(p);
      rama.v = signo === 1 ? suyos.nb : suyos.na;
      const anterior: Pieza = p;
      p = internos.has(rama.v) ? en.get(rama.v)!.find((q) => q !== anterior) : undefined;
    }
    ramas.push(rama);
  }
  return { ramas, internos };
}
