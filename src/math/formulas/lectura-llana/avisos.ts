import type { Aviso } from '../../../core/evaluador/contexto';

/** Those that a plain field says as they are: «200 − 25 %», «J/kg·K», a letter without value taken for a unit. */
const TAL_CUAL = /^(?:porcentaje|denominador|suelta)(?::|$)/;

/** What the evaluator told of how a plain field was read. Nothing there can be chosen from the list of units. */
export const avisosDeLectura = (avisos: readonly Aviso[]): string[] =>
  avisos.flatMap(({ clave, texto, lectura }) => {
    if (lectura?.nombre && lectura.unidad) {
      return `«${lectura.nombre}» se leyó como tu variable, no como ${lectura.unidad}. Si querías la unidad, deja un espacio entre el número y ella.`;
    }
    return TAL_CUAL.test(clave) ? texto : [];
  });
