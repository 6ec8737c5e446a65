import { dimIsZero } from '../../core/unidades/dimension';
import { parseUnit } from '../../core/unidades/lee';
import type { Unit } from '../../core/unidades/tipos';
import { LabRegion } from '../../regions/lab';
import type { MedidaLeida } from './medidas';
import { conUnidad } from './redondea';

function unidadDe({ unidad, dim }: MedidaLeida): Unit | null {
  if (!unidad || dim) return null;
  try {
    return parseUnit(unidad);
  } catch {
    return null;
  }
}

/** The measurements as if the units in their brackets stood right behind the numbers. */
const contadas = (medidas: readonly MedidaLeida[]): MedidaLeida[] =>
  medidas.map((m) => {
    const u = unidadDe(m);
    return u ? { ...m, v: m.v * u.factor + u.offset, u: m.u * u.factor, dim: u.dim } : m;
  });

/** Units that go together need no conversion, and the number counts in them: centimetres alone, or km and h. */
function vanJuntas(medidas: readonly MedidaLeida[]): boolean {
  const factores = new Map<string, number>();
  return medidas.every((m) => {
    const u = unidadDe(m);
    const clase = u?.dim.join() ?? '';
    if (u && !factores.has(clase)) factores.set(clase, u.factor);
    return !u || (dimIsZero(u.dim, true) ? u.factor === 1 : factores.get(clase) === u.factor);
  });
}

interface Salida {
  y: number;
  unidad: string;
}

const [IGUALES, CIFRAS] = [1e-9, 6];

/**
 * Units in brackets are written beside the numbers and not counted. Where they change the result, it is told, with what
 * `calcula` makes of measurements that have them.
 */
export function avisoDeCorchetes(
  medidas: readonly MedidaLeida[],
  { y, unidad }: Salida,
  calcula: (medidas: readonly MedidaLeida[]) => Salida,
): string {
  const una = medidas.find((m) => unidadDe(m));
  if (!una || (!unidad && vanJuntas(medidas))) return '';
  const otra = calcula(contadas(medidas));
  if (!Number.isFinite(otra.y)) return '';
  if (otra.unidad === unidad && Math.abs(otra.y - y) <= IGUALES * Math.max(Math.abs(y), Math.abs(otra.y))) return '';
  return `Las unidades entre corchetes no entran en la cuenta: con ellas saldría ${LabRegion.cif(otra.y, CIFRAS)}${conUnidad(otra.unidad)}. Para que cuenten, escríbelas sin corchetes: «${una.n} = ${una.escrito ?? LabRegion.cif(una.v)} ± ${LabRegion.cif(una.u)} ${una.unidad}».`;
}
