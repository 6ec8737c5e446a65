import type { P2 } from '../../kits/plano/tipos';

/** The part of a way that light has gone after a share t of its length. */
export function rayo(camino: readonly P2[], t: number): P2[] {
  const largos = camino.slice(1).map((q, i) => Math.hypot(q[0] - camino[i]![0], q[1] - camino[i]![1]));
  let queda = t * largos.reduce((s, l) => s + l, 0);
  const hecho: P2[] = [camino[0]!];
  for (const [i, largo] of largos.entries()) {
    const [p, q] = [camino[i]!, camino[i + 1]!];
    if (queda < largo)
      return [...hecho, [p[0] + ((q[0] - p[0]) * queda) / largo, p[1] + ((q[1] - p[1]) * queda) / largo]];
    hecho.push(q);
    queda -= largo;
  }
  return hecho;
}
