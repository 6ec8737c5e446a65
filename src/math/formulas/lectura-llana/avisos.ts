import type { Aviso } from '../../../core/evaluador/contexto';

/** Those that a plain field says as they are: «200 − 25 %», «J/kg·K», a letter without value taken for a unit. */
const TAL_CUAL = /^(?:porcentaje|denominador|suelta)(?::|$)/;

/** Only right behind a number, as in «5m», would anybody take a letter for a unit. */
const pegada = (nombre: string, escrito: string): boolean =>
  new RegExp(`[\\d½]${nombre}(?![\\p{L}\\d_])`, 'u').test(escrito);

/** What the evaluator told of how a plain text was read. Nothing there can be chosen from the list of units. */
export const avisosDeLectura = (avisos: readonly Aviso[], escrito: string): string[] =>
  avisos.flatMap(({ clave, texto, lectura }) => {
    if (lectura?.nombre && lectura.unidad) {
      if (!pegada(lectura.nombre, escrito)) return [];
      return `«${lectura.nombre}» se leyó como tu variable, no como ${lectura.unidad}. Si querías la unidad, deja un espacio entre el número y ella.`;
    }
    return TAL_CUAL.test(clave) ? texto : [];
  });
