import { UFmapa } from '../comun/uniones';
import type { CircuitoPreparado } from '../ecuaciones/tipos';

/** Which parts carry one and the same current: those that follow each other head to tail where nothing else is joined. */
export function corrientesIguales({ piezas, topo, comp }: CircuitoPreparado): (id: string) => string {
  const en = new Map<number, { id: string; sale: boolean }[]>();
  const anota = (n: number, id: string, sale: boolean): void => void en.set(n, [...(en.get(n) ?? []), { id, sale }]);
  for (const { id } of piezas) {
    if (comp[id]!.k === 'abierto') continue;
    anota(topo.piezas[id]!.na, id, true);
    anota(topo.piezas[id]!.nb, id, false);
  }
  const { busca, une } = UFmapa<string>([]);
  for (const [p, q, otra] of en.values()) if (p && q && !otra && p.id !== q.id && p.sale !== q.sale) une(p.id, q.id);
  return busca;
}
