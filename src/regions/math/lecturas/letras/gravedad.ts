import type { Ambito } from '../../../../core/evaluador/contexto';
import { FIJOS } from '../../../../core/evaluador/factores';
import { comoEnLeyes, queMiden } from '../../../../core/evaluador/miden';
import { isQuantity } from '../../../../core/evaluador/valores';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { nombresSueltos } from '../../../../core/lenguaje/medidas';
import type { NodoCmp, Sentencia } from '../../../../core/lenguaje/tipos';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { quantity } from '../../../../core/unidades/magnitud';
import { datosDelEjercicio } from '../../definiciones/pregunta';
import { ambitoAqui, ecuacion, esDeLaHoja, type Igualdad, nombrePedido, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';
import { mideEnSuLey } from './constante-en-ley';
import { loMide } from './letras-de-libro';
import { queBusca } from './otra-cosa';

/** Every pupil knows what g is worth, and few write it down: one press does. */

export const TIERRA = quantity(9.8, 'm/s^2');

/** The sheet with its gravity defined above. */
const conG = (ambito: Ambito): Ambito => ({ ...ambito, get: (n) => (n === 'g' ? TIERRA : ambito.get(n)) });

/** The words about a g without value, and the press that defines it above the formula. */
const falta = (aviso: string, latex: string): Duda => ({
  aviso,
  aLaVista: true,
  otra: {
    boton: 'g = 9,8 m/s²',
    latex,
    encima: [String.raw`g\coloneq9{,}8\,\mathrm{m/s^2}`],
    ayuda: 'Da su valor a la gravedad en una línea de encima',
  },
  calla: ['suelta:mg'],
  pide: true,
});

const CON_G = /(?<!\\[a-zA-Z]*)g(?![a-z]*\{)/;
/** 334 J/g, the heat of a gram. */
const POR_GRAMO = /(?:J|cal)(?:\/|\}?\{)\s*(?:\\mathrm\{)?g(?![a-z])/;

/** «mg» below a mass m, and not as the unit of a number. */
function esPeso(s: Sentencia, e: EstadoFormula): boolean {
  const m = valorAqui('m', e);
  return isQuantity(m) && dimEq(m.dim, D.masa) && nombresSueltos(s).some(({ name }) => name === 'mg');
}

/** √(2h/g) in roots of metres by gram, and P = mg in milligrams: what makes sense only with the gravity above it. */
export function gravedadComoUnidad(e: EstadoFormula): Duda[] | null {
  const { _st: s, latex, lastResult } = e;
  if (!s || !CON_G.test(latex) || POR_GRAMO.test(latex) || lastResult?.needsSymbolic || esDeLaHoja('g', e)) return null;
  // «g =» below g = G·M/R² and its data asks for that of another planet
  const suya = nombrePedido(s) === 'g' && mideEnSuLey('g', e);
  if (suya && dimEq(suya, TIERRA.dim)) return null;
  const { nombre, mide, mediria } = queBusca(e) ?? {};
  const con = mediria?.(conG(ambitoAqui(e)));
  if (!con || (!('unit' in s && s.unit) && loMide(nombre, con) === false)) return null;
  const peso = esPeso(s, e);
  const leida = peso || lastResult?.unidades?.includes('g');
  if (mide && (!leida || dimEq(con, mide) || (!peso && loMide(nombre, mide) !== false))) return null;
  const aviso = peso
    ? '«mg» se leyó como miligramos, y no como m·g: «g» no tiene valor más arriba.'
    : '«g» no tiene valor más arriba y se leyó como el gramo.';
  return [falta(aviso, latex)];
}

/** The letters of an equation, mv as m and v. What stands apart behind its number is a unit; the h of 2h/g may be one too. */
function letrasEn(igualdad: Igualdad, e: EstadoFormula): string[] {
  const letras = nombresSueltos({ type: 'equation', ...igualdad }, { aparte: true }).flatMap(
    ({ name }) => (!FIJOS.has(name) && valorAqui(name, e) === undefined && letrasDe(name)) || [name],
  );
  return [...new Set(letras)].filter((n) => !FIJOS.has(n));
}

/** T = 2π√(l/g) right below l and T: who gives what the law is called after and all its other letters asks for the g. */
function esDeOtroPlaneta({ left, right }: Igualdad, otras: readonly string[], e: EstadoFormula): boolean {
  if (![left, right].some((n) => n.type === 'id' && n.name !== 'g')) return false;
  const datos = datosDelEjercicio(e);
  return otras.every((l) => datos.has(l));
}

/** m·g·h = ½·m·v² and t = √(2h/g) without a g above: whoever asks for a height or a time may have forgotten it. */
export function gravedadEnEcuacion(e: EstadoFormula): Duda[] | null {
  const { _st, lastResult, latex, _symbolic: s } = e;
  const igualdad = lastResult?.needsSymbolic ? ecuacion(_st) : undefined;
  if (!igualdad || !s || s.pending) return null;
  // ρ₁·g·h₁ = ρ₂·g·h₂ has come to its height without it
  if (s.ok && s.variable !== 'g' && s.hallazgo) return null;
  const letras = letrasEn(igualdad, e);
  if (!letras.includes('g') || valorAqui('g', e) !== undefined) return null;
  const otras = letras.filter((l) => l !== 'g');
  const abiertas = otras.filter((l) => valorAqui(l, e) === undefined);
  // a law in letters that was solved for another one lacks nothing
  if (s.ok && s.variable !== 'g' && abiertas.length === otras.length) return null;
  const ley: NodoCmp = { type: 'cmp', op: '=', left: igualdad.left, right: igualdad.right };
  if (!comoEnLeyes(abiertas, conG(ambitoAqui(e))).some((c) => queMiden([ley], [], c))) return null;
  // it was what somebody looked for
  if (s.ok && s.variable === 'g' && (/= ?9[.,][78]/.test(s.dicho ?? '') || esDeOtroPlaneta(igualdad, otras, e)))
    return null;
  return [falta('«g» no tiene valor más arriba.', latex)];
}
