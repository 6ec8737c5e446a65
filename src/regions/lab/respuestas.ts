import { claseDe } from '../../kits/plano/preguntas';
import type { ObjetoPlano } from '../../kits/plano/tipos';
import type { LabRegion } from './region';

/** Whether an object of the open tab's drawing tells its result, where the laboratory or the object itself says so. */
export function esResultado(lab: LabRegion, o: ObjetoPlano): boolean | undefined {
  const { RESPUESTAS } = lab.constructor as typeof LabRegion;
  const clases = (RESPUESTAS[lab.pestanaActual().id] ?? '').split(' ');
  if (clases.includes(`!${claseDe(o)}`)) return false;
  return clases.includes(claseDe(o) || '-') || o.respuesta;
}
