import { nombreTecleado } from '../../core/escritura';
import { conLocales } from '../../core/grafo/ambito';
import { porPreguntar } from '../../math/algebra/sympy/formula/de-nuevo';
import { miraHoja } from '../../math/algebra/sympy/texto/prepara';
import { constantesEn, datosDe, leeEcuaciones, letrasEn, SIN_ECUACIONES } from './ecuaciones';
import type { SolveRegion } from './region';

/** Greek letters as they are written: DeltaT is ΔT. */
export const comoSeVe = (n: string): string => nombreTecleado(n.replace(/^Delta(?=.)/, 'Δ'));

/**
 * What «Buscar» says while nobody has written in it: the letters that the equations leave open, where there are enough
 * equations for them. Null while a row cannot be read.
 */
export function queBuscar(r: SolveRegion, given: readonly string[]): string | null {
  try {
    const { ecuaciones, preguntas } = leeEcuaciones(r, { given: [...given], find: '' });
    if (preguntas.length > 0) return preguntas.map(comoSeVe).join(', ');
    const valores = miraHoja(r);
    const datos = datosDe(ecuaciones, { get: valores });
    const constantes = constantesEn(ecuaciones, r, conLocales({ get: valores }, Object.fromEntries(datos)));
    const letras = letrasEn(ecuaciones, valores).filter((n) => !constantes.has(n));
    const dichas = ecuaciones.length > 1 ? letras.filter((n) => datos.has(n)) : [];
    const abajo = letras.filter((n) => !dichas.includes(n));
    const quedan = abajo.length > 0 ? abajo : letras;
    const abiertas = quedan.filter((n) => valores(n) === undefined);
    const cuantas = Math.max(1, ecuaciones.length - dichas.length);
    const conValor = porPreguntar(
      ecuaciones,
      quedan.filter((n) => !abiertas.includes(n)),
    );
    const faltan = cuantas - abiertas.length;
    // several letters of one equation that all have a value: nothing says which one is asked for
    const buscadas =
      quedan.length <= cuantas
        ? quedan
        : faltan > 0 && ecuaciones.length === 1
          ? []
          : faltan >= 0
            ? [...abiertas, ...conValor.slice(0, faltan)]
            : [];
    return buscadas.length > 0
      ? buscadas
          .map(comoSeVe)
          .toSorted((a, b) => a.localeCompare(b))
          .join(', ')
      : SIN_ECUACIONES;
  } catch {
    return null;
  }
}
