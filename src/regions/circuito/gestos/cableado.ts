import { mismo, sinRepetidos } from '../../../math/circuito/comun/puntos';
import type { ModeloCircuito, P2, Pieza } from '../../../math/circuito/comun/tipos';
import { cerca, limpia, nuevosIds, ruta, salidasMalas } from '../../../math/circuito/editor';
import type { CircuitoRegion } from '../region';

/** How near a terminal or a wire has to be, in grid units, for a wire to reach it. */
export const RADIO = 0.34;

const entre = (x: number, a: number, b: number): boolean => x >= Math.min(a, b) && x <= Math.max(a, b);
const dentro = (x: number, a: number, b: number): boolean => x > Math.min(a, b) && x < Math.max(a, b);
const comun = (a: number, b: number, c: number, d: number): boolean =>
  Math.max(Math.min(a, b), Math.min(c, d)) < Math.min(Math.max(a, b), Math.max(c, d));

/** A leg goes through the body of a part; passing over a terminal only joins it. */
function atraviesa(p: P2, q: P2, { a, b }: Pieza): boolean {
  const eje = p[1] === q[1] ? 0 : 1;
  const otro = 1 - eje;
  if (a[otro] === b[otro]) return a[otro] === p[otro] && comun(p[eje]!, q[eje]!, a[eje]!, b[eje]!);
  return entre(a[eje]!, p[eje]!, q[eje]!) && dentro(p[otro]!, a[otro]!, b[otro]!);
}

/**
 * What a teacher draws on the blackboard: a straight line, or the bend that leaves the parts along their leads. Null when
 * both bends go through a part. `mayus`: the bend is chosen by hand, first up or down.
 */
function rutaDirecta(m: ModeloCircuito, a: P2, b: P2, mayus: boolean): P2[] | null {
  const codos: P2[] = [
    [b[0], a[1]],
    [a[0], b[1]],
  ];
  const recta = a[0] === b[0] || a[1] === b[1];
  const caminos = recta ? [[a, b]] : (mayus ? codos.reverse() : codos).map((c) => [a, c, b]);
  if (!mayus && !recta) {
    const f = { piezas: m.piezas, tierras: m.tierras.map((t) => t.p) };
    caminos.sort((u, v) => salidasMalas(u, f) - salidasMalas(v, f));
  }
  const libre = caminos.find((pts) => pts.slice(1).every((q, k) => !m.piezas.some((p) => atraviesa(pts[k]!, q, p))));
  return libre?.map(([x, y]): P2 => [x, y]) ?? null;
}

/** The way of a new wire: around the parts when there is no plainer one. */
export function rutaDe(m: ModeloCircuito, a: P2, b: P2, mayus: boolean): P2[] | null {
  if (mismo(a, b)) return null;
  const buscada = rutaDirecta(m, a, b, mayus) ?? (mayus ? null : ruta(m, a, b));
  if (buscada && buscada.length > 1) return buscada;
  if (a[0] === b[0] || a[1] === b[1]) return [a, b];
  return [a, mayus ? [a[0], b[1]] : [b[0], a[1]], b];
}

/** Adds a wire; one that comes to nothing is not drawn. */
export function agregaCable(r: CircuitoRegion, crudos: readonly P2[]): void {
  const pts = sinRepetidos(crudos);
  const { modelo } = r;
  if (pts.length < 2) r.pinta();
  else
    r._guarda(limpia({ ...modelo, cables: [...modelo.cables, { id: nuevosIds(modelo)('c'), pts }] }), 'Trazar cable');
}

export function terminaCableado(r: CircuitoRegion): void {
  const c = r._cableado;
  r._cableado = null;
  if (c) agregaCable(r, c.pts);
}

/** One press while a wire is drawn click by click. It ends by itself on a terminal or another wire. */
export function clicCableado(r: CircuitoRegion, p: P2, mayus: boolean): void {
  const c = r._cableado!;
  const ultimo = c.pts.at(-1)!;
  if (mismo(p, ultimo)) {
    terminaCableado(r);
    return;
  }
  const tramo = rutaDe(r.modelo, ultimo, p, mayus) ?? [ultimo, p];
  r._cableado = { pts: [...c.pts, ...tramo.slice(1)], hasta: p, mayus };
  const llega = cerca(r.modelo, p, RADIO);
  if (llega && mismo(llega.p, p) && !mismo(p, c.pts[0]!)) terminaCableado(r);
  else r._pintaCapa();
}

/** Takes the last corner back; without any other, the whole wire. */
export function retrocede(r: CircuitoRegion): void {
  const c = r._cableado!;
  r._cableado = c.pts.length > 1 ? { ...c, pts: c.pts.slice(0, -1) } : null;
  r.pinta();
}
