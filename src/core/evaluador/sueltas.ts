import { ErrorDimensional } from '../comun/errores';
import { freeNames } from '../lenguaje/nombres';
import type { Nodo } from '../lenguaje/tipos';
import { CONSTANTES } from './constantes';
import type { Ambito, Contexto } from './contexto';
import { conArticulo } from './unidad';
import { variableOFallo } from './variables';

/** What the message of a name without a value always says. */
export const SIN_VALOR = 'todavía no tiene un valor definido';

/** The notices of a single letter that no variable has. */
const LEIDA = /^(suelta|constante):(.)$/u;

/** "2c + 3" is algebra; beside units and values c is the speed of light. */
const soloLetras = (expr: Nodo, ambito: Ambito | null): boolean =>
  [...freeNames(expr).vars].every((n) => n.length === 1 && variableOFallo(n, ambito, null) === undefined);

/**
 * "t² − 4 > 0" on a sheet without a t: nobody takes four from a squared tonne. Where the classes of a calculation do not
 * fit and a letter was taken for a unit or a constant, what is missing is its value.
 */
export function conLetraSuelta(error: unknown, expr: Nodo, ambito: Ambito | null, { avisos = [] }: Contexto): unknown {
  if (!(error instanceof ErrorDimensional)) return error;
  const i = avisos.findIndex((a) => LEIDA.test(a.clave));
  const [, como, nombre] = LEIDA.exec(avisos[i]?.clave ?? '') ?? [];
  if (!nombre || (como === 'constante' && !soloLetras(expr, ambito))) return error;
  // The message says it already.
  avisos.splice(i, 1);
  const leida = como === 'suelta' ? conArticulo(nombre) : `una constante (${CONSTANTES[nombre]?.desc})`;
  return new ErrorDimensional(
    `«${nombre}» ${SIN_VALOR}. Dáselo más arriba, por ejemplo ${nombre} := 2. Sin él se leyó como ${leida}, y así la cuenta no sale: ${error.message}`,
    undefined,
    { clase: 'sin-valor', nombre },
  );
}
