import { letraBuscada, sonMedida } from '../../../core/evaluador/buscada';
import { constantesDe } from '../../../core/evaluador/constante-o-letra';
import { sinGrupo, soloUnidades } from '../../../core/evaluador/corrientes';
import { constanteFisica } from '../../../core/evaluador/fisicas';
import { enMolesPorLitro } from '../../../core/evaluador/molar';
import { comoUnidadPedida } from '../../../core/evaluador/pedidas';
import { dimDeUnidades } from '../../../core/evaluador/unidad-de-libro';
import { isBool, isQuantity } from '../../../core/evaluador/valores';
import { loQueVale } from '../../../core/evaluador/variables';
import { conHijos, contiene, esNumero } from '../../../core/lenguaje/arbol';
import { seCancela } from '../../../core/lenguaje/cancela';
import { sumaConE } from '../../../core/lenguaje/letra-e';
import { letrasDe } from '../../../core/lenguaje/letras';
import { type Medida, medidasDe } from '../../../core/lenguaje/medidas';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo, NodoBin, Sentencia } from '../../../core/lenguaje/tipos';
import { mideComo } from '../../../core/unidades/de-ley';
import { dimEq } from '../../../core/unidades/dimension';
import { parseUnit } from '../../../core/unidades/lee';
import { UNIDADES_DE_LETRA } from '../../../kits/unidades-de-letra';
import { DE_ALGEBRA, ecuacionAqui, esSoloMedida, NUMEROS, nombresDe, sinMedidas } from './incognitas';
import {
  ambitoAqui,
  antes,
  ecuacion,
  medidaAqui,
  type NodoHoja,
  nodosAntes,
  nombrePedido,
  type Sitio,
  valorAqui,
} from './sitio';
import { daConcentracion } from './valor-escrito';

/** m/(m + 88 g) = %: a unit that was written as one is only asked for. */
export const pideMarcada = (s: Sentencia | null | undefined): boolean =>
  s?.type === 'eval' && !!s.unit && !contiene(s.unit, (n) => n.type === 'num' || (n.type === 'id' && !n.unitHint));

/** v = km/h below a speed v, and c = M below a concentration: its value is shown in those units. */
export const pideUnidad = (sitio: Sitio): boolean => {
  const { _st, lastResult } = sitio;
  if (lastResult?.needsSymbolic) return false;
  if (_st && comoUnidadPedida(_st, ambitoAqui(sitio))) return true;
  if (_st?.type !== 'eval' || !_st.unit) return false;
  // 1/s
  const unidad = sinGrupo(_st.unit);
  const arriba = unidad.type === 'bin' && unidad.op === '/' ? sinGrupo(unidad.left) : null;
  const debajo = arriba?.type === 'num' && arriba.value === 1 ? (unidad as NodoBin).right : unidad;
  if (soloUnidades(debajo, []) === null) return false;
  if (_st.expr.type !== 'id') return false;
  const { name } = _st.expr;
  const vale = (n: string): boolean => valorAqui(n, sitio) !== undefined;
  // vt = m
  return vale(name) || !!letrasDe(name)?.every(vale);
};

const LONGITUD = parseUnit('m').dim;

/** Behind a number these may be a side, a height, an area or an angle as well. */
const TAMBIEN_LETRAS: ReadonlySet<string> = new Set('lhSA');

/** Metres, newtons, watts: what stands right behind a number of any name, and is no letter to look for. */
const sonDeSiempre = ({ simbolos }: Medida): boolean =>
  simbolos.every(({ nombre }) => UNIDADES_DE_LETRA.has(nombre) && !TAMBIEN_LETRAS.has(nombre));

/** «edad = 4m» looks for the m: what is written out is called by what it measures. */
const LETRA = /^\p{L}(?:_.*|\d)?$/u;

/**
 * The letter that P = 4l asks for below a value of P. Of a name that may be called so, a number with its unit is a new datum:
 * d = 20 m, R = 600 N. So is a length, since a side is called a or p as well. P is a perimeter too, and only a blank tells that
 * watts are meant.
 */
export function letraPorHallar(sitio: Sitio): { letra: string; oMedida: boolean } | null {
  const letra = letraBuscada(sitio._st, ambitoAqui(sitio));
  if (letra === null) return null;
  const { left, right } = ecuacion(sitio._st) ?? {};
  if (left?.type !== 'id' || !right) return { letra, oMedida: false };
  // nobody looks for the M of M = 0,1 M
  if (right.type === 'bin' && esNumero(right.left) && enMolesPorLitro(right.right) && letra === left.name) return null;
  if (letra === 'E' && sumaConE(right)) return { letra, oMedida: true };
  const esSuma = right.type === 'bin' && '+-'.includes(right.op);
  const [medida] = !esSuma && esSoloMedida(right) ? medidasDe({ type: 'eval', expr: right, unit: null }) : [];
  if (!medida) return { letra, oMedida: false };
  const dim = dimDeUnidades(medida.simbolos);
  const seLlama = mideComo(left.name, dim);
  const puede = seLlama !== false || (/^[P\p{Ll}]/u.test(left.name) && dimEq(dim, LONGITUD));
  const aparte = medida.aparte && sonMedida(medida.simbolos);
  const esDato = aparte
    ? puede || medidaAqui(left.name, sitio)
    : (seLlama || (puede && LETRA.test(left.name) && sonDeSiempre(medida))) && left.name !== 'P';
  return esDato ? null : { letra, oMedida: seLlama === true };
}

/** The name that a formula gives a number and nothing else: V := 12 V, or «V = 12 V». */
export function datoDe(s: Sentencia | null | undefined): string | null {
  if (s?.type === 'define') return s.expr && esSoloMedida(s.expr) ? s.name : null;
  const { left, right } = ecuacion(s) ?? {};
  return left?.type === 'id' && right && esSoloMedida(right) ? left.name : null;
}

/** «E = 100 J, m = 8 kg» */
const sonDatos = (s: Sentencia | null | undefined): boolean =>
  s?.type === 'eval' && s.expr.type === 'call' && s.expr.args.every((n) => n.type === 'cmp' && esSoloMedida(n.right));

/** A line above a formula, and the names to which it gives a value. */
interface Linea {
  esDato: boolean;
  da: readonly string[];
}

/** By hand, by a calculation, or by what it has found. */
function lineaDe({ statement: s, hallazgo }: NodoHoja): Linea {
  const dato = datoDe(s);
  const calculado = s?.type === 'define' && s.expr && !s.params ? [s.name] : [];
  const hallados = hallazgo?.nombres ?? calculado;
  return { esDato: dato !== null || sonDatos(s), da: dato === null ? hallados : [dato] };
}

/** What stands above a formula, the nearest first. */
export const encima = (sitio: Sitio): NodoHoja[] => nodosAntes(sitio, [Number.NEGATIVE_INFINITY, 0]).reverse();

/** v = v₀ − g·t above «t = 1 s»: a law that waited for a datum parts it from no others. */
const esperaba = (
  { id, statement, hallazgo }: NodoHoja,
  datos: ReadonlyMap<string, boolean>,
  { doc }: Sitio,
): boolean =>
  !!ecuacion(statement) &&
  !hallazgo &&
  [...datos.keys()].some((n) => doc.graph.nodes.get(id)!.reads.has(n) && valorAqui(n, { id, doc }) === undefined);

/**
 * What the exercise of a formula has given, the nearest first, and whether as a datum: the data that stand together above
 * it, and what the steps between them and the formula have come to.
 */
export function datosDelEjercicio(sitio: Sitio, arriba = encima(sitio)): Map<string, boolean> {
  const datos = new Map<string, boolean>();
  let enDatos = false;
  for (const nodo of arriba) {
    const { esDato, da } = lineaDe(nodo);
    if (enDatos && !esDato) {
      if (esperaba(nodo, datos, sitio)) continue;
      break;
    }
    enDatos ||= esDato;
    for (const n of da) if (!datos.has(n)) datos.set(n, esDato);
  }
  return datos;
}

/** Some names, the one whose value is the oldest first. */
function porAntiguedad(nombres: readonly string[], arriba: readonly NodoHoja[]): string[] {
  const quedan = new Set(nombres);
  const recientes: string[] = [];
  for (const nodo of arriba) {
    if (quedan.size === 0) break;
    recientes.unshift(...lineaDe(nodo).da.filter((n) => quedan.delete(n)));
  }
  return [...quedan, ...recientes];
}

interface LetrasDeLey {
  /** The name that stands alone on its left. */
  nombre: string | null;
  /** Its letters, without those that are numbers, the one whose value is the oldest first. */
  vars: string[];
  datos: ReadonlyMap<string, boolean>;
}

/** An expression with «IR» as I·R, where both have their values. */
export function sinPegar(n: Nodo, sitio: Sitio): Nodo {
  if (n.type !== 'id' || n.unitHint) {
    const suelta = conHijos(n, (hijo) => sinPegar(hijo, sitio));
    if (suelta.type !== 'pow' || suelta.base.type !== 'bin') return suelta;
    // mv² has the square of v alone
    const { base } = suelta;
    return { ...base, right: { ...suelta, base: base.right } };
  }
  const factores = nombresDe(n, sitio).map((name): Nodo => ({ type: 'id', name }));
  return factores.length > 1 ? factores.reduce((left, right) => ({ type: 'bin', op: '*', left, right })) : n;
}

function letrasYDatos(sitio: Sitio): LetrasDeLey {
  const { left, right } = ecuacionAqui(sitio._st, sitio) ?? {};
  if (!left || !right) return { nombre: null, vars: [], datos: new Map() };
  const letras = [left, right].flatMap((lado) => nombresDe(sinMedidas(lado, sitio), sitio));
  // nobody asks for a mass that goes away; the I of V = IR stands in a name of two letters, and stays
  const lados = { left: sinPegar(left, sitio), right: sinPegar(right, sitio) };
  const seVa = (n: string): boolean => !DE_ALGEBRA.test(n) && seCancela(lados, n);
  // e = v·t below e := 180 km speaks of a distance
  const esLetra = (n: string): boolean => !NUMEROS.has(n) || valorAqui(n, sitio) !== undefined;
  const vars = [...new Set(letras)].filter((n) => esLetra(n) && !seVa(n));
  const arriba = encima(sitio);
  return {
    nombre: left.type === 'id' ? left.name : null,
    vars: porAntiguedad(vars, arriba),
    datos: datosDelEjercicio(sitio, arriba),
  };
}

/** The g of the Earth, the R of gases and the c of light, as somebody wrote them on the sheet. */
export function esDeFisica(nombre: string, sitio: Sitio): boolean {
  const [suya, fisica] = [valorAqui(nombre, sitio), constanteFisica(nombre === 'g' ? 'g_0' : nombre)];
  return isQuantity(suya) && !!fisica && dimEq(suya.dim, fisica.dim, true) && Math.abs(suya.si / fisica.si - 1) < 0.03;
}

/** Whether c = λ·f speaks of the light, once its f is no more that of another exercise. */
export function buscaConFisica(nombre: string, sitio: Sitio): boolean {
  const ley = constanteFisica(nombre) && ecuacion(sitio._st);
  if (!ley) return false;
  const { vars, datos } = letrasYDatos(sitio);
  const ajenas = vars.filter((n) => n !== nombre && !datos.has(n) && valorAqui(n, sitio) !== undefined);
  const vale = loQueVale(ambitoAqui(sitio));
  return ajenas.some((letra) =>
    constantesDe(ley, { get: (n) => (n === letra ? undefined : vale(n)) }, letra).includes(nombre),
  );
}

/**
 * The letter for which a law is written once more: the v of «v =» right below E = ½·m·v² and a new E, where another exercise
 * gave the v. What that was worth is not asked for, and the law gives none of its other letters a value.
 */
export function pedidaDeNuevo(sitio: Sitio, ley?: LetrasDeLey): string | null {
  const pedida = pedidoDebajo(sitio);
  if (pedida === null || valorAqui(pedida, sitio) === undefined) return null;
  const { vars, datos } = ley ?? letrasYDatos(sitio);
  const esDeOtro = vars.includes(pedida) && !datos.has(pedida) && vars.some((n) => datos.has(n));
  const vale = (n: string): boolean => datos.has(n) || valorAqui(n, sitio) !== undefined || !!constanteFisica(n);
  return esDeOtro && vars.every(vale) ? pedida : null;
}

/** The same for who asks: he sees the data of his exercise also where they stand between the law and «v =». */
export function pedidaConSusDatos(sitio: Sitio): string | null {
  const pregunta = preguntaDebajo(sitio);
  if (!pregunta) return null;
  const arriba = encima({ id: pregunta.id, doc: sitio.doc }).filter(({ id }) => id !== sitio.id);
  return pedidaDeNuevo(sitio, { ...letrasYDatos(sitio), datos: datosDelEjercicio(sitio, arriba) });
}

/** h = ½·g·t² right above «t =» is false only with the t of another exercise. */
export const esFalsaPorVieja = (sitio: Sitio): boolean => {
  const value = sitio.lastResult?.value;
  return isBool(value) && !value.bool && pedidaDeNuevo(sitio) !== null;
};

/** Whether an equation that has found one of its letters is asked for another one: F = k·x, with its x, for the k. */
export function sePideOtra({ id, statement, hallazgo }: NodoHoja, doc: Sitio['doc']): boolean {
  const pedida = hallazgo ? pedidaDeNuevo({ id, doc, _st: statement }) : null;
  return pedida !== null && !hallazgo!.nombres.includes(pedida);
}

/**
 * V = I·R right below V = 12 V and R = 4 Ω asks for the I, also where another exercise had one: the letter that is not among
 * the data, and no constant of physics, which every exercise has; of several, the one that stands alone. Where all of them
 * are data, the one whose value is the oldest. `entre`: the letters that the equation can be solved for.
 */
export function letraPedida(sitio: Sitio, entre?: readonly string[], ley = letrasYDatos(sitio)): string | null {
  const { nombre, vars: todas, datos } = ley;
  const vars = todas.filter((n) => valorAqui(n, sitio) !== undefined && (entre?.includes(n) ?? true));
  const otras = vars.filter((n) => !datos.has(n));
  if (!todas.some((n) => datos.has(n))) return null;
  const deNuevo = pedidaDeNuevo(sitio, ley);
  if (deNuevo !== null && vars.includes(deNuevo)) return deNuevo;
  const sola = otras.find((n) => n === nombre);
  const posibles = otras.length === 0 ? vars : sola ? [sola] : otras;
  return posibles.find((n) => !esDeFisica(n, sitio)) ?? posibles[0] ?? null;
}

/** Whether a line above a formula has read a name since that was given. */
export function yaSirvio(nombre: string, sitio: Sitio): boolean {
  const arriba = encima(sitio);
  const seDio = arriba.findIndex((nodo) => lineaDe(nodo).da.includes(nombre));
  return arriba.slice(0, Math.max(seDio, 0)).some(({ id }) => sitio.doc.graph.nodes.get(id)?.reads.has(nombre));
}

/**
 * The one letter that h = ½·g·t² may ask for below the data t, h and g: nobody gives a height that no line has read yet to
 * change it at once, and the t is older. With two such letters, as in F = m·a, nothing says which.
 */
function letraQueQueda({ nombre, vars, datos }: LetrasDeLey, sitio: Sitio): string | null {
  if (nombre === null || !datos.get(nombre)) return null;
  const [letra, otra] = vars.filter((n) => n !== nombre && !esDeFisica(n, sitio));
  if (letra === undefined || otra !== undefined || [letra, nombre].some((n) => DE_ALGEBRA.test(n))) return null;
  if (valorAqui(letra, sitio) === undefined || vars.indexOf(letra) > vars.indexOf(nombre)) return null;
  return yaSirvio(nombre, sitio) ? null : letra;
}

/**
 * The letter that an equation asks for by the data right above it, although it has a value; `unica` where it can be no other
 * one. Another exercise has given it, or it is the only one left.
 */
export function letraPorDecidir(sitio: Sitio): { letra: string; unica: boolean } | null {
  const ley = letrasYDatos(sitio);
  const pedida = letraPedida(sitio, undefined, ley);
  if (pedida !== null && !ley.datos.has(pedida)) {
    const ajenas = ley.vars.filter((n) => !ley.datos.has(n) && !esDeFisica(n, sitio));
    return { letra: pedida, unica: ajenas.length === 1 };
  }
  // 2s = 16 m speaks of nothing else
  const [sola, otra] = ley.nombre === null ? ley.vars : [];
  const letra = sola !== undefined && otra === undefined ? sola : letraQueQueda(ley, sitio);
  return letra === null ? null : { letra, unica: true };
}

/** The I of «I =», and of V = I·R → I. Undefined for a datum: who asks for something may do so below it. */
const loQuePide = (s: Sentencia | null | undefined): string | null | undefined =>
  datoDe(s) !== null || sonDatos(s) ? undefined : s?.type === 'equation' && s.tail ? s.tail.trim() : nombrePedido(s);

/** The first line below a formula that says so. */
function primeraDebajo(
  { id, doc: { graph } }: Sitio,
  es: (s: Sentencia | null | undefined) => boolean,
): NodoHoja | undefined {
  const aqui = graph.nodes.get(id);
  let primera: NodoHoja | undefined;
  for (const nodo of aqui ? graph.nodes.values() : []) {
    const esAntes = antes(aqui!.order, nodo.order) && (!primera || antes(nodo.order, primera.order));
    if (esAntes && es(nodo.statement)) primera = nodo;
  }
  return primera;
}

/** The line below a formula and its data: «I =» below V = I·R. */
const preguntaDebajo = (sitio: Sitio): NodoHoja | undefined => primeraDebajo(sitio, (s) => loQuePide(s) !== undefined);

/** A calculation asks for its value, and an equation or a datum does not. */
export const pideValor = (s: Sentencia | null | undefined): boolean =>
  s?.type === 'eval' ? !s.alt : s?.type === 'define' && s.show;

/** Whether somebody asks for a value between two lines: they belong to two exercises. */
export function hayPreguntaEntre(una: string, otra: string, { doc }: Sitio): boolean {
  const [a, b] = [una, otra].map((id) => doc.graph.nodes.get(id)!.order);
  const [primera, segunda] = antes(a!, b!) ? [una, b!] : [otra, a!];
  const pide = primeraDebajo({ id: primera, doc }, pideValor);
  return !!pide && antes(pide.order, segunda);
}

/** The h of t = √(2h/g) above «h = 45 m» waits for that height, and is no hour. */
export function esperaDatosDebajo(sitio: Sitio): boolean {
  const { left, right } = ecuacion(sitio._st) ?? {};
  const sinValor = (n: string): boolean => !NUMEROS.has(n) && valorAqui(n, sitio) === undefined;
  if (left?.type !== 'id' || !right || esSoloMedida(right) || ![...freeNames(right).vars].some(sinValor)) return false;
  const { nodes } = sitio.doc.graph;
  const [desde, hasta] = [nodes.get(sitio.id)?.order, primeraDebajo(sitio, pideValor)?.order];
  const suyos = [...nodes.values()].filter((n) => desde && antes(desde, n.order) && (!hasta || antes(n.order, hasta)));
  const datos = new Set(suyos.map(({ statement }) => datoDe(statement)));
  const espera = (n: string): boolean => datos.has(n) && sinValor(n);
  return nombresDe(sinMedidas(right, sitio, espera), sitio).some(espera);
}

/** The name that it asks for. */
const pedidoDebajo = (sitio: Sitio): string | null => loQuePide(preguntaDebajo(sitio)?.statement) ?? null;

/** The same for each of the lines above a formula. */
export function pedidosDebajo(arriba: readonly NodoHoja[], sitio: Sitio): (string | null)[] {
  const suyo = loQuePide(sitio.doc.graph.nodes.get(sitio.id)?.statement);
  let pedido = suyo === undefined ? pedidoDebajo(sitio) : suyo;
  const deAbajo = arriba.toReversed().map(({ statement }) => {
    const [debajo, pide] = [pedido, loQuePide(statement)];
    if (pide !== undefined) pedido = pide;
    return debajo;
  });
  return deAbajo.reverse();
}

/**
 * F = m·a has come to that F with the same letters above: below a new datum it asks for the F again. So does any law below
 * which the next line asks for its name.
 */
export function yaLaDio(nombre: string, vars: readonly string[], sitio: Sitio): boolean {
  const de = encima(sitio).find((nodo) => lineaDe(nodo).da.includes(nombre));
  if (!de || lineaDe(de).esDato) return false;
  const pedida = pedidoDebajo(sitio);
  // «c = M» asks for a unit
  if (pedida === nombre && vars.some((n, i) => n !== nombre && vars.slice(0, i).some((o) => o !== nombre))) return true;
  if (pedida !== null && pedida !== nombre && vars.includes(pedida)) return false;
  const [s, suyo] = [de.statement, { id: de.id, doc: sitio.doc }];
  const { left, right } = ecuacion(s) ?? {};
  const lados = s?.type === 'define' ? [s.expr] : [left, right];
  const suyas = lados.flatMap((lado) => (lado ? nombresDe(sinMedidas(lado, suyo), suyo) : []));
  return vars.every((n) => n === nombre || suyas.includes(n));
}

/**
 * The letters that V = πr²h may ask for where V is to get its value by the law: those whose own value is older than that of
 * V, and so may be of another exercise. The likeliest first.
 */
export function letrasMasViejas(nombre: string, sitio: Sitio): string[] {
  if (daConcentracion(sitio)) return [];
  const ley = letrasYDatos(sitio);
  if (yaLaDio(nombre, ley.vars, sitio)) return [];
  const viejas = ley.vars.slice(0, ley.vars.indexOf(nombre)).filter((n) => valorAqui(n, sitio) !== undefined);
  const letra = letraPedida(sitio, undefined, ley);
  return [...new Set([letra ?? [], viejas.filter((n) => !esDeFisica(n, sitio))].flat())].filter((n) => n !== nombre);
}

/**
 * Whether V = πr²h leaves the V as it is. Its value belongs to the exercise: another letter is asked for, or all of them are
 * data that stand together and nothing says which.
 */
export function esDatoDeLey(sitio: Sitio): boolean {
  const ley = letrasYDatos(sitio);
  const { nombre, vars, datos } = ley;
  const deNuevo = pedidaDeNuevo(sitio, ley);
  if (nombre !== null && deNuevo !== null) return deNuevo !== nombre;
  if (nombre === null || !datos.has(nombre) || vars.length < 2) return false;
  if (vars.some((n) => !datos.has(n))) return true;
  // A = b·h has come to an area, and now A = πr² does
  if (!datos.get(nombre)) return false;
  // below the data of many exercises only those at the foot are its own
  const dados = [...datos].flatMap(([n, esDato]) => (esDato ? [n] : []));
  const ajeno = dados.findIndex((n) => !vars.includes(n));
  return ajeno < 0 || dados.indexOf(nombre) < ajeno;
}
