import { sinRepetidos, vertice } from '../comun/puntos';
import type { Cable, ModeloCircuito, P2 } from '../comun/tipos';
import { firma } from './indice';
import { normaliza } from './polilinea';

const puntas = (pts: readonly P2[]): number[] => pts.flatMap((_, k) => (vertice(pts, k) === 'mediaVuelta' ? [k] : []));

/** The first half turn that can go without anything coming apart. */
function sinUnaVuelta(m: ModeloCircuito, c: Cable): ModeloCircuito | null {
  const antes = firma(m);
  for (const k of puntas(c.pts)) {
    const pts = normaliza(c.pts.toSpliced(k, 1));
    const probado = { ...m, cables: m.cables.map((x) => (x === c ? { ...c, pts } : x)) };
    if (pts.length > 1 && firma(probado) === antes) return probado;
  }
  return null;
}

/** Wires with their corners alone: nothing repeated, nothing straight, and no half turn that joins nothing. */
export function limpia(m: ModeloCircuito): ModeloCircuito {
  const cables = m.cables.flatMap((c) => {
    const pts = sinRepetidos(c.pts);
    return pts.length < 2 ? [] : [{ ...c, pts: normaliza(pts) }];
  });
  let limpio: ModeloCircuito = { ...m, cables };
  for (const { id } of cables) {
    for (let otro: ModeloCircuito | null = limpio; otro; ) {
      limpio = otro;
      const c = limpio.cables.find((x) => x.id === id)!;
      otro = puntas(c.pts).length > 0 ? sinUnaVuelta(limpio, c) : null;
    }
  }
  return limpio;
}
