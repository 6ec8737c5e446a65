import { mismosDatos } from '../../kits/comun';
import type { ModeloCircuito } from '../../math/circuito/comun/tipos';
import { LISTA_DE } from '../../math/circuito/editor';
import { sanea } from '../../math/circuito/modelo';

/** The cleaned list, in which what did not change is the same record as before: nothing of it is drawn or stored anew. */
function comoAntes<T extends { id: string }>(nuevos: readonly T[], antes: readonly T[]): readonly T[] {
  const viejos = new Map(antes.map((x) => [x.id, x]));
  const lista = nuevos.map((x) => {
    const viejo = viejos.get(x.id);
    return viejo && mismosDatos(viejo, x) ? viejo : x;
  });
  return lista.length === antes.length && lista.every((x, i) => x === antes[i]) ? antes : lista;
}

/** What an edit changes of a circuit: the lists and settings that are not the same. */
export function cambios(antes: ModeloCircuito, m: ModeloCircuito): Partial<ModeloCircuito> {
  const limpio = sanea({ ...m });
  const parche: Record<string, unknown> = {};
  for (const lista of Object.values(LISTA_DE)) {
    const nueva = comoAntes(limpio[lista], antes[lista] as { id: string }[]);
    if (nueva !== antes[lista]) parche[lista] = nueva;
  }
  for (const clave of ['analisis', 'vista'] as const) {
    if (!mismosDatos(limpio[clave], antes[clave])) parche[clave] = limpio[clave];
  }
  return parche;
}
