import type { ModeloCircuito } from '../comun/tipos';
import { idLibre } from '../modelo/ids';
import { LISTA_DE } from './seleccion';

/** Gives out ids, by their letter, that nothing in a circuit has. */
export function nuevosIds(m: ModeloCircuito): (letra: string) => string {
  const tomados = new Set(Object.values(LISTA_DE).flatMap((lista) => m[lista].map((x) => x.id)));
  return (letra) => {
    const id = idLibre(letra, tomados);
    tomados.add(id);
    return id;
  };
}
