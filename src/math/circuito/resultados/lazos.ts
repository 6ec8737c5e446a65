import type { ModeloCircuito } from '../comun/tipos';
import { grafoPlano, porSitio, vueltaDe } from '../ecuaciones/plano';
import type { CircuitoPreparado } from '../ecuaciones/tipos';

/** Parts on a way round: +1 when it runs through the part from a to b. */
export type Lazo = { id: string; signo: 1 | -1 }[];

const lazoDe = (veces: ReadonlyMap<string, number>): Lazo =>
  [...veces].filter(([, n]) => n !== 0).map(([id, n]) => ({ id, signo: n > 0 ? 1 : -1 }));

/** The faces of the drawing, when they are the loops of the circuit. */
function carasComoLazos(modelo: ModeloCircuito, { piezas, topo, comp }: CircuitoPreparado): Lazo[] | null {
  const G = grafoPlano(modelo, piezas, comp);
  if (!G.ok) return null;
  const ramas = G.aristas.flatMap(({ pieza }) => (pieza ? [topo.piezas[pieza]!] : []));
  const nodos = new Set(ramas.flatMap(({ na, nb }) => [na, nb]));
  const caras = G.caras.filter((c) => c.acotada).sort(porSitio);
  if (caras.length !== ramas.length - nodos.size + 1) return null;
  const conTension = ({ id }: Lazo[number]): boolean => topo.piezas[id]!.na !== topo.piezas[id]!.nb;
  return caras.map(({ hs }) => lazoDe(vueltaDe(hs, G.aristas)).filter(conTension)).filter((l) => l.length > 0);
}

interface Llegada {
  padre: number;
  id: string;
  /** +1: the part runs from the parent to the node. */
  signo: 1 | -1;
}

/** Each part outside a spanning tree closes one loop over it. */
function lazosDeArbol({ piezas, topo }: CircuitoPreparado): Lazo[] {
  const llegada = new Map<number, Llegada | null>();
  const enArbol = new Set<string>();
  for (const raiz of topo.nodos.map(({ n }) => n).sort((a, b) => a - b)) {
    if (llegada.has(raiz)) continue;
    llegada.set(raiz, null);
    const cola = [raiz];
    for (const n of cola) {
      for (const { id } of piezas) {
        const { na, nb } = topo.piezas[id]!;
        const otro = na === n ? nb : nb === n ? na : n;
        if (llegada.has(otro)) continue;
        llegada.set(otro, { padre: n, id, signo: na === n ? 1 : -1 });
        enArbol.add(id);
        cola.push(otro);
      }
    }
  }
  return piezas
    .filter(({ id }) => !enArbol.has(id) && topo.piezas[id]!.na !== topo.piezas[id]!.nb)
    .map(({ id }) => {
      const veces = new Map([[id, 1]]);
      const sube = (desde: number, sentido: 1 | -1): void => {
        for (let paso = llegada.get(desde); paso; paso = llegada.get(paso.padre)) {
          veces.set(paso.id, (veces.get(paso.id) ?? 0) + sentido * paso.signo);
        }
      };
      sube(topo.piezas[id]!.nb, -1);
      sube(topo.piezas[id]!.na, 1);
      return lazoDe(veces);
    });
}

/** The loops around which the voltage law is checked; `plano` when they are the faces of the drawing. */
export function mallasDe(modelo: ModeloCircuito, P: CircuitoPreparado): { ok: true; lazos: Lazo[]; plano: boolean } {
  const caras = carasComoLazos(modelo, P);
  return { ok: true, lazos: caras ?? lazosDeArbol(P), plano: caras !== null };
}
