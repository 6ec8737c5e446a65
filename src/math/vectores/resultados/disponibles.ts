import { TIPOS_OPERACION, type TipoOperacion } from '../base/modelo';
import { operando, type Vectores } from './lee';
import type { OpcionesResultados } from './tipos';

/** How many vectors each takes at least; most take two. */
const MINIMO: Partial<Record<TipoOperacion, number>> = {
  escalar: 1,
  componentes: 1,
  unitario: 1,
  recta: 1,
  plano: 1,
  distancia: 1,
  mixto: 3,
  cambioBase: 3,
};

/** What can be offered with the vectors of a model. `tres`: one of them is in space. */
export function disponibles(
  m: Vectores,
  op: OpcionesResultados = {},
): Record<TipoOperacion, boolean> & { tres: boolean } {
  const hay = Object.fromEntries(TIPOS_OPERACION.map((t) => [t, m.vectores.length >= (MINIMO[t] ?? 2)]));
  const tres = m.vectores.some((v) => {
    try {
      return operando(v.id, m, op).n === 3;
    } catch {
      return false;
    }
  });
  return { ...(hay as Record<TipoOperacion, boolean>), tres };
}
