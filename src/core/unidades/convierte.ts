import { ErrorDimensional } from '../comun/errores';
import { describe } from './describe';
import { dimName } from './dimension';
import { enUnidad } from './hercio';
import { parseUnit } from './lee';
import { bonito } from './rotulo';
import { type Quantity, Unit } from './tipos';

/** The quantity shown in another unit of its class. */
export function convert(q: Quantity, destino: string | Unit): Quantity {
  const u = destino instanceof Unit ? destino : parseUnit(destino);
  const r = enUnidad(q, u);
  if (r) return r;
  const rotulo = u.texto || (destino instanceof Unit ? '' : destino);
  throw new ErrorDimensional(
    `No se puede convertir ${describe(q)} a «${bonito(rotulo)}» (${dimName(u.dim)}): no son de la misma clase.`,
  );
}
