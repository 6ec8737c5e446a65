import { coma } from '../comun/texto';
import { dimName } from './dimension';
import { format } from './formato';
import { resolveSym } from './lee';
import { Quantity } from './tipos';

/** A quantity or a unit symbol for a message: "3 m [longitud]", "newton [longitud · masa · tiempo⁻²]". */
export function describe(q: Quantity | string): string {
  if (!(q instanceof Quantity)) {
    const unidad = resolveSym(q);
    return unidad ? `${unidad.nombre} [${dimName(unidad.dim)}]` : q;
  }
  const { texto, unidad } = format(q);
  return unidad ? `${coma(texto)} [${dimName(q.dim)}]` : `${coma(texto)} [sin unidades]`;
}
