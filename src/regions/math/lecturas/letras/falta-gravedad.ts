import { Evaluator } from '../../../../core/evaluador';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { isQuantity } from '../../../../core/evaluador/valores';
import { medidasDe, nombresSueltos } from '../../../../core/lenguaje/medidas';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Sentencia } from '../../../../core/lenguaje/tipos';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { quantity } from '../../../../core/unidades/magnitud';
import { ambitoAqui, medidaAqui, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { mismaMedida } from '../a-la-vista';
import { expresion, nombreDe } from '../con-sentido';
import type { Duda, Otra, Remedio } from '../lecturas';
import { loMide } from './letras-de-libro';

/** Every pupil knows what g is worth, and few write it down: one press does. */

const TIERRA = quantity(9.8, 'm/s^2');

/** The sheet with its gravity defined above. */
export const conG = (ambito: Ambito): Ambito => ({
  get: (n) => (n === 'g' ? TIERRA : ambito.get(n)),
  hint: (n) => ambito.hint?.(n),
});

/** The press that defines it above a formula. */
export const gravedadEncima = (latex: string) => ({
  boton: 'g = 9,8 m/s²',
  latex,
  encima: [String.raw`g\coloneq9{,}8\,\mathrm{m/s^2}`],
  ayuda: 'Da su valor a la gravedad en una línea de encima',
});

const CON_G = /(?<!\\[a-zA-Z]*)g(?![a-z]*\{)/;
/** 334 J/g, the heat of a gram. */
const POR_GRAMO = /(?:J|cal)(?:\/|\}?\{)\s*(?:\\mathrm\{)?g(?![a-z])/;

/** «mg» below a mass m, and not as the unit of a number. */
function esPeso(s: Sentencia, e: EstadoFormula): boolean {
  const m = valorAqui('m', e);
  if (!isQuantity(m) || !dimEq(m.dim, D.masa)) return false;
  return nombresSueltos(s).some(({ name }) => name === 'mg');
}

/** What the formula is with the gravity above it, where only that makes sense; and whether «mg» was read as milligrams. */
function faltaGravedad(e: EstadoFormula): { peso: boolean; otra: Otra } | null {
  const { _st: s, id, doc, latex, lastResult } = e;
  const expr = expresion(s);
  if (
    !expr ||
    !s ||
    id === undefined ||
    !doc ||
    !CON_G.test(latex) ||
    POR_GRAMO.test(latex) ||
    valorAqui('g', e) !== undefined
  )
    return null;
  const leidas = lastResult?.unidades ?? [];
  const conLetra = [...freeNames(expr).vars].flatMap((n) => [n, ...n]).some((n) => medidaAqui(n, e));
  const conMedida = conLetra || medidasDe(s).length > 0;
  const { value, error } = conMedida ? Evaluator.runStatement(s, conG(ambitoAqui(e))) : {};
  if (error || !isQuantity(value)) return null;
  const nombre = nombreDe(e);
  const [peso, ahora] = [esPeso(s, e), lastResult?.value];
  const pide = 'unit' in s && s.unit;
  if (!pide && loMide(undefined, value) === false) return null;
  if (!lastResult?.error && isQuantity(ahora)) {
    const leida = peso || leidas.includes('g');
    if (!leida || mismaMedida(value, ahora) || (!peso && loMide(nombre, ahora) !== false)) return null;
  }
  return { peso, otra: gravedadEncima(latex) };
}

/** Beside an error: √(2h/g) in roots of metres by gram. */
export function gravedadSinValor(e: EstadoFormula): Remedio | null {
  const { peso, otra } = faltaGravedad(e) ?? {};
  if (!otra) return null;
  const pide = peso ? '«mg» se leyó como miligramos: «g» no tiene valor' : '«g» no tiene valor más arriba';
  return { pide, ...otra };
}

/** Beside a value that counts with grams or milligrams. */
export function gravedadComoUnidad(e: EstadoFormula): Duda[] | null {
  if (!e.lastResult || e.lastResult.needsSymbolic) return null;
  const { peso, otra } = faltaGravedad(e) ?? {};
  if (!otra) return null;
  // the error's own words have told it
  if (e.lastResult.error) return [{ calla: ['suelta:mg'] }];
  const aviso = peso
    ? '«mg» se leyó como miligramos, y no como m·g: «g» no tiene valor más arriba.'
    : '«g» no tiene valor más arriba y se leyó como el gramo.';
  return [{ aviso, aLaVista: true, otra, calla: ['suelta:mg'] }];
}
