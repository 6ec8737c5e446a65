import type { CatalogoOperaciones, Operacion, ResultadoOperacion } from '../../../core/ajenos';
import { registra } from '../../../torv';
import { ALIAS } from './alias';
import { AREAS } from './areas';

const PORAREA = new Map<string, readonly Operacion[]>(
  AREAS.map(({ id, fichas }) => [id, fichas.map((f) => ({ ...f, alias: ALIAS[f.id] ?? '' }))]),
);
const OPERACIONES = new Map([...PORAREA.values()].flat().map((o) => [o.id, o]));

/** What runs the operations comes with the first that is run. */
async function ejecutar(...pedido: Parameters<CatalogoOperaciones['ejecutar']>): Promise<ResultadoOperacion> {
  try {
    const { ejecuta } = await import('./ejecuta');
    return await ejecuta(...pedido);
  } catch {
    const error = 'No se pudo cargar lo que calcula las operaciones: comprueba la conexión y vuelve a intentarlo.';
    return { ok: false, error, pasos: [] };
  }
}

/** The operations that a Resolver region runs: what they ask, and their answers. */
export const Operaciones: CatalogoOperaciones = {
  AREAS,
  lista: (area) => PORAREA.get(area) ?? [],
  get: (id) => OPERACIONES.get(id),
  valoresPorDefecto(id) {
    const { campos = [], ejemplo = {} } = OPERACIONES.get(id) ?? {};
    return Object.fromEntries(campos.map((c) => [c.nombre, ejemplo[c.nombre] ?? c.valor]));
  },
  ejecutar,
  INSTANTANEAS: Object.fromEntries(
    AREAS.flatMap((a) => a.fichas.flatMap((f) => (f.alInstante ? [[f.id, true as const]] : []))),
  ),
};

registra('Operaciones', Operaciones);
