import type { P2 } from '../../../kits/plano/tipos';
import { distancia, rectaDelEje } from './eje';
import { ceros } from './revisa';
import { areaSuperficie } from './superficie';
import type { Eje, Funcion, Opciones } from './tipos';

/** The same point on the other side of the axis, where half a turn brings it. */
function alOtroLado([x, y]: P2, eje: Eje): P2 {
  const { N } = rectaDelEje(eje);
  const d = 2 * distancia(x, y, eje);
  return [x - d * N[0], y - d * N[1]];
}

/** Places between the ends of a side, none of them a round part of it. */
const TESTIGOS = [0.07, 0.21, 0.38, 0.52, 0.69, 0.83, 0.96];
const [NODOS, CASI] = [300, 1e-7];

/**
 * The surface that a curve y = f(x) sweeps, counted once, when what lies on one side of the axis sweeps again a part of
 * what the other side does: x² from −1 to 1 round the y axis. Null when each side has a surface of its own.
 */
export function areaUnaVez(f: Funcion, a: number, b: number, eje: Eje, op: Opciones = {}): number | null {
  const margen = 1e-9 * (b - a);
  const cortes = ceros((x) => distancia(x, f(x), eje), a, b, op.nodos ?? NODOS);
  const [c, ...mas] = cortes.filter((x) => x > a + margen && x < b - margen);
  if (c === undefined || mas.length) return null;
  const lados = [
    [a, c],
    [c, b],
  ] as const;
  const [menor, mayor] = lados
    .map(([u, v]) => ({ u, v, S: areaSuperficie(f, u, v, eje, op).S }))
    .sort((p, q) => p.S - q.S);
  const repite = TESTIGOS.every((t) => {
    const x = menor!.u + t * (menor!.v - menor!.u);
    const [x2, y2] = alOtroLado([x, f(x)], eje);
    return Math.abs(f(x2) - y2) <= CASI * (Math.abs(y2) + b - a);
  });
  return repite ? mayor!.S : null;
}
