import { claseDe } from '../../kits/plano/preguntas';
import type { ObjetoPlano } from '../../kits/plano/tipos';
import type { LabRegion } from './region';

/** Whether a name of `RESPUESTAS` is that of an object, or of its kind: "m*" stands for all that begin with it. */
export const nombra = (cual: string, o: ObjetoPlano): boolean =>
  cual.endsWith('*') ? claseDe(o).startsWith(cual.slice(0, -1)) : cual === claseDe(o) || cual === o.id;

/** Whether an object of the open tab's drawing tells its result, where the laboratory or the object itself says so. */
export function esResultado(lab: LabRegion, o: ObjetoPlano): boolean | undefined {
  const { RESPUESTAS } = lab.constructor as typeof LabRegion;
  const clases = (RESPUESTAS[lab.pestanaActual().id] ?? '').split(' ').filter(Boolean);
  if (clases.some((c) => c.startsWith('!') && nombra(c.slice(1), o))) return false;
  return clases.some((c) => nombra(c, o)) || o.respuesta;
}
