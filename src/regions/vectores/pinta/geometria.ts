import type { P2 } from '../../../kits/plano/tipos';
import type { Lectura, Vector } from '../../../math/vectores/base/modelo';
import type { Flecha } from '../../../math/vectores/tarjeta';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import type { VectoresRegion } from '../region';
import type { MapaPlano } from '../tipos';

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

export function geometriaDe(r: VectoresRegion, M: MapaPlano): VectorDibujado[] {
  const k = r._kF();
  return r.leidos().flatMap(({ v, r: leido, comps }): VectorDibujado[] => {
    if (!comps || !leido || v.oculto) return [];
    const [x, y] = r.colaDe(v);
    const a: P2 = [M.X(x), M.Y(y)];
    const b: P2 = [M.X(x + k * comps[0]!), M.Y(y + k * comps[1]!)];
    return [{ id: v.id, v, r: leido, a, b, f: T.flecha(a, b), rot: null, fijo: !!v.desde }];
  });
}
