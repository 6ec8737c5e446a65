import type { P2 } from '../../../kits/plano/tipos';
import type { Lectura, Vector } from '../../../math/vectores/base/modelo';
import type { Flecha } from '../../../math/vectores/tarjeta';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import type { VectoresRegion } from '../region';
import type { Leido, MapaPlano } from '../tipos';
import { esIncognita, estaCallada } from './operaciones';

/** A vector as it stands on the plane, in pixels. */
export interface VectorDibujado {
  id: string;
  v: Vector;
  r: Lectura;
  a: P2;
  b: P2;
  /** Null when it is too short for an arrow. */
  f: Flecha | null;
  /** The centre of its label. */
  rot: P2 | null;
  fijo: boolean;
}

/** The vectors without what they tell of an answer: a force that is looked for is as long as the longest that is known. */
function sinRespuestas(r: VectoresRegion): Leido[] {
  const leidos = r.leidos();
  const largo = (comps: readonly number[]): number => Math.hypot(...comps);
  const dados = leidos.flatMap(({ v, comps }) => (comps && !v.oculto && !esIncognita(r, v.id) ? [largo(comps)] : []));
  return leidos.map((l) => {
    const { v, comps } = l;
    const buscado = esIncognita(r, v.id);
    if (!comps || !(buscado || v.deHoja || (l.r?.ok && l.r.deHoja))) return l;
    const k = buscado && largo(comps) > 0 ? Math.max(...dados, 0) / largo(comps) : 0;
    const callado = { ...v, ver: { ...v.ver, valor: false, componentes: false } };
    return { ...l, v: callado, comps: k > 0 ? comps.map((c) => k * c) : comps };
  });
}

export function geometriaDe(r: VectoresRegion, M: MapaPlano): VectorDibujado[] {
  const k = r._kF();
  const leidos = estaCallada(r) ? sinRespuestas(r) : r.leidos();
  return leidos.flatMap(({ v, r: leido, comps }): VectorDibujado[] => {
    if (!comps || !leido || v.oculto) return [];
    const [x, y] = r.colaDe(v);
    const a: P2 = [M.X(x), M.Y(y)];
    const b: P2 = [M.X(x + k * comps[0]!), M.Y(y + k * comps[1]!)];
    return [{ id: v.id, v, r: leido, a, b, f: T.flecha(a, b), rot: null, fijo: !!v.desde }];
  });
}
