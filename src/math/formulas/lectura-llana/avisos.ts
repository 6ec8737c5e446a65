import type { Aviso } from '../../../core/evaluador/contexto';
import { letraDeLey } from '../../../core/unidades/de-ley';
import { isUnit, resolveSym } from '../../../core/unidades/registro';

/** Those that a plain field says as they are: «200 − 25 %», «J/kg·K», a letter without value taken for a unit. */
const TAL_CUAL = /^(?:porcentaje|denominador|suelta)(?::|$)/;

/** What stands between a number and the letter: nobody takes the m of «5·m» for a unit. */
const entre = (nombre: string, escrito: string): string | undefined =>
  new RegExp(`[\\d½](\\s*)${nombre}(?![\\p{L}\\d_])`, 'u').exec(escrito)?.[1];

/** How to write the unit instead of the letter; null where nobody means it, as the tonnes of «2 t·v». */
function comoUnidad(nombre: string, escrito: string): string | null {
  const aire = entre(nombre, escrito);
  if (aire === undefined) return null;
  if (aire === '') return 'deja un espacio entre el número y ella';
  const entera = letraDeLey(nombre)?.corre === 'siempre' ? undefined : resolveSym(nombre)?.nombre;
  return entera && isUnit(entera) ? `escribe «${entera}»` : null;
}

/** What the evaluator told of how a plain text was read. Nothing there can be chosen from the list of units. */
export const avisosDeLectura = (avisos: readonly Aviso[], escrito: string): string[] =>
  avisos.flatMap(({ clave, texto, lectura }) => {
    if (lectura?.nombre && lectura.unidad) {
      const escribe = comoUnidad(lectura.nombre, escrito);
      if (!escribe) return [];
      return `«${lectura.nombre}» se leyó como tu variable, no como ${lectura.unidad}. Si querías la unidad, ${escribe}.`;
    }
    return TAL_CUAL.test(clave) ? texto : [];
  });
