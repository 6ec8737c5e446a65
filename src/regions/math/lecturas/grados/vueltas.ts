import { nameToLatex } from '../../../../core/escritura';
import { type Aviso, esAviso } from '../../../../core/evaluador/contexto';
import { sinGrupo } from '../../../../core/evaluador/corrientes';
import { cifra } from '../../../../core/evaluador/frase';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { AST } from '../../../../core/lenguaje';
import { contiene } from '../../../../core/lenguaje/arbol';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { dimEq } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { sumandos } from '../../../../math/formulas/dato-llano';
import { dondeSeDa, ecuacion, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

const GIRO = parseUnit('rad/s').dim;
const ANGULO = parseUnit('rad').dim;
const gira = (v: Valor | undefined): boolean => isQuantity(v) && dimEq(v.dim, GIRO);

/** What follows 2π in its term, and for the algebra engine any π. */
const TRAS_DOS_PI = /2(?:\\,|\\cdot|\s)*\\pi([^=+\-})]*)/g;
const TRAS_PI = /\\pi([^=+\-})]*)/g;
const FRECUENCIA = /^(?:f|nu|frecuencia)(?:_|$)/;
const PERIODO = /^(?:T|per[ií]odo)(?:_|$)/;
const CUANTAS = /^(?:N|vueltas)(?:_|$)/;

/** The n of «T := 1/n». Elsewhere 1/ω may well be what is wanted. */
function invertida({ _st: s }: EstadoFormula): string | undefined {
  const inverso = s?.type === 'define' && PERIODO.test(s.name) && s.expr ? sinGrupo(s.expr) : null;
  if (inverso?.type !== 'bin' || inverso.op !== '/') return undefined;
  const [left, right] = [sinGrupo(inverso.left), sinGrupo(inverso.right)];
  return left.type === 'num' && left.value === 1 && right.type === 'id' ? right.name : undefined;
}

const en = (unidad: string, latex: string): string => `${latex.replace(/=.*$/, '')}=${unidad}`;
const enHercios = (latex: string): string => en('Hz', latex);

/** What a definition says by its own value: «f := 33 rpm», and the turns of «N := n·t». */
function porSuNombre({ lastResult, latex }: EstadoFormula): Duda | null {
  const { writes: nombre, value } = lastResult ?? {};
  if (typeof nombre !== 'string') return null;
  if (FRECUENCIA.test(nombre) && gira(value) && !latex.includes('pi')) {
    const aviso = `«${nombre}» se leyó como velocidad angular, que ya cuenta 2π en cada vuelta.`;
    return { aviso, otra: { ...COMO_FRECUENCIA, latex: enHercios(latex) } };
  }
  const enAngulo = isQuantity(value) && dimEq(value.dim, ANGULO) && value.unit?.texto !== 'rev';
  if (!CUANTAS.test(nombre) || !enAngulo) return null;
  const vueltas = `${cifra(value.si / (2 * Math.PI))} vueltas`;
  const otra = { boton: `Son ${vueltas}`, latex: en('rev', latex), ayuda: 'Escribe el ángulo en vueltas' };
  return { aviso: `«${nombre}» sale como un ángulo.`, aLaVista: true, otra };
}

/** «0,2 mm·n» went on so far in each turn; at a radius of 0,2 mm it is another speed. */
function avanceORadio({ lastResult, latex }: EstadoFormula): Duda | null {
  if (!lastResult?.avisos?.some((a) => a.lectura?.supuesta) || !contada(lastResult.avisos)) return null;
  const otro = latex.replace(/^(.*\\coloneq\s*)?/, (antes) => `${antes}2\\pi\\cdot `);
  return {
    aLaVista: true,
    otra: { boton: 'Es un radio', latex: otro, ayuda: 'Calcula la velocidad a esa distancia del eje' },
  };
}

const POR_MINUTO =
  /(?:\\,)?(?:\\frac\{?1\}?\{(?:\\mathrm\{)?min\}?\}|(?:\\mathrm\{)?min\}?\^\{-1\}|1\/(?:\\mathrm\{)?min\}?)/;

/** n := 1450 min⁻¹, as the plates of motors have it, are turns: as an angular speed it would be 231 rpm. */
function porMinuto(e: EstadoFormula): Duda | null {
  if (!e._st || !e.lastResult?.avisos?.some((a) => esAviso(a, 'angular'))) return null;
  for (const nombre of AST.statementReads(e._st).vars) {
    const dada = dondeSeDa(nombre, e);
    if (!dada || !POR_MINUTO.test(dada.escrita)) continue;
    const latex = dada.escrita.replace(POR_MINUTO, '\\,\\mathrm{rpm}');
    const ayuda = 'Son vueltas por minuto: pulsa para escribirlas así donde tienen su valor';
    return { aLaVista: true, otra: { boton: 'Son rpm', latex, ayuda, en: dada.id } };
  }
  return null;
}

/** The calculation has seen that the formula counts in turns. */
const contada = (avisos: readonly Aviso[] = []): boolean => avisos.some((a) => esAviso(a, 'vueltas'));

const COMO_FRECUENCIA = {
  boton: 'Es una frecuencia',
  ayuda: 'Es una frecuencia, en vueltas por segundo: pulsa para escribirla así donde tiene su valor',
};

/** What the n of «2π·n/60» is divided by. */
const enMinutos = (n: Nodo): boolean => contiene(n, (x) => x.type === 'num' && (x.value === 60 || x.value === 30));

/** P = M·2π·n/60 asks for M: the answer is one product, in which the turns are counted as in any other. */
function seCuentaAlDespejar(e: EstadoFormula, nombre: string): boolean {
  const { left, right } = (e._st?.type === 'equation' ? e._st : ecuacion(e._st)) ?? {};
  if (!e.lastResult?.needsSymbolic || !left || !right) return false;
  const abierto = (n: Nodo): boolean => [...freeNames(n).vars].some((l) => l !== 'pi' && valorAqui(l, e) === undefined);
  const [suyo, ...otros] = [left, right].flatMap(sumandos).filter((t) => abierto(t) || freeNames(t).vars.has(nombre));
  if (!suyo || otros.length > 0 || !abierto(suyo) || !freeNames(suyo).vars.has(nombre)) return false;
  const esFactor = (n: Nodo): boolean =>
    n.type === 'pow'
      ? !enMinutos(n.base)
      : /^(?:num|id|group)$/.test(n.type) || (n.type === 'bin' && /^[*/]$/.test(n.op));
  return !contiene(suyo, (n) => !esFactor(n));
}

/**
 * «f := 33 rpm» is 3.46 rad/s, in which 2π is counted already. Where a formula wants the turns and could not be counted so, a
 * press makes a frequency of it where it stands.
 */
export function vueltasComoGiro(e: EstadoFormula): Duda | null {
  const { _st, lastResult, latex } = e;
  const suya = porSuNombre(e) ?? avanceORadio(e) ?? porMinuto(e);
  if (suya || !_st || contada(lastResult?.avisos)) return suya;
  const donde = lastResult?.needsSymbolic ? TRAS_PI : TRAS_DOS_PI;
  const detras = [...latex.matchAll(donde)].map((m) => m[1]!).join(' ');
  const inversa = invertida(e);
  if (!detras.trim() && !inversa) return null;
  // «r f» may stand as «rf»
  const nombres = [...AST.statementReads(_st).vars].flatMap((n) => (/^[a-z]{2,3}$/i.test(n) ? [n, ...n] : [n]));
  const cual = nombres.find((n) => (n === inversa || detras.includes(nameToLatex(n).trim())) && gira(valorAqui(n, e)));
  if (cual === undefined || seCuentaAlDespejar(e, cual)) return null;
  const { id, escrita = '' } = dondeSeDa(cual, e) ?? {};
  const mal = inversa ? `el periodo es 2π entre «${cual}»` : 'aquí se cuenta dos veces';
  const aviso = `«${cual}» es una velocidad angular, que ya cuenta 2π en cada vuelta: ${mal}.`;
  // «n/60» wants no turns per second
  const conUnidad = /rpm|rps|rev/.test(escrita) && !/\\frac\{?[^{}]*\}?\{?[36]0\}?(?!\d)/.test(latex);
  // in turns it makes no sense either
  return {
    aviso,
    aLaVista: true,
    ...(conUnidad && { otra: { ...COMO_FRECUENCIA, latex: enHercios(escrita), en: id! } }),
  };
}
