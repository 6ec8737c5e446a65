/*
 * Completes a vector from a few options, with a free id and the next colour by the number of
 * vectors: the ninth starts the cycle again. `pos` is copied only without `desde` and away from
 * [0, 0].
 */
import type { Modelo, Vector } from '../../../math/vectores/base/modelo';
import { CICLO } from './colores';
import { idNuevo } from './sanea';

export type OpcionesVector = Partial<Pick<Vector, 'nombre' | 'valor' | 'desde' | 'pos' | 'color' | 'deHoja'>>;

/** A vector for a model, which does not have it yet. */
export function nuevoVector({ vectores }: Pick<Modelo, 'vectores'>, o: OpcionesVector = {}): Vector {
  const desde = o.desde ?? null;
  return {
    id: idNuevo('v', new Set(vectores.map((v) => v.id))),
    nombre: o.nombre ?? '',
    valor: o.valor ?? '',
    desde,
    color: o.color ?? CICLO[vectores.length % CICLO.length]!,
    ver: { rotulo: true, valor: false, componentes: false },
    deHoja: o.deHoja === true,
    ...(!desde && o.pos?.some(Boolean) && { pos: [...o.pos] }),
  };
}
