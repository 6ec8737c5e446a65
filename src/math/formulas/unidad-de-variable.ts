import { type Ambito, type Contexto, capa } from '../../core/evaluador/contexto';
import { soloUnidades } from '../../core/evaluador/corrientes';
import { evaluate } from '../../core/evaluador/despacho';
import { constanteFisica } from '../../core/evaluador/fisicas';
import { isFn, isQuantity } from '../../core/evaluador/valores';
import { variableOFallo } from '../../core/evaluador/variables';
import type { Graph } from '../../core/grafo';
import { recorre } from '../../core/lenguaje/arbol';
import { ALIAS } from '../../core/lenguaje/funciones';
import { freeNames } from '../../core/lenguaje/nombres';
import type { Nodo, NodoId } from '../../core/lenguaje/tipos';
import { letraDeLey } from '../../core/unidades/de-ley';
import { D, dimEq } from '../../core/unidades/dimension';
import { bonito, format } from '../../core/unidades/formato';
import { quantity, scalar } from '../../core/unidades/magnitud';
import { plural } from '../../core/unidades/nombres';
import { isUnit, parseUnit, resolveSym } from '../../core/unidades/registro';
import type { Quantity } from '../../core/unidades/tipos';
import { type DatoEscrito, type DatosLlanos, datosLlanos, sumas } from './dato-llano';

/** A unit, and how its number is read aloud: «si son metros». */
export interface UnidadDicha {
  unidad: string;
  nombre: string;
  /** Numbers of the law that lack their own as well: the 4.9 of v·t − 4.9·t². */
  datos?: readonly DatoEscrito[];
}

/** What a variable without unit may stand for in a law; the usual ones first. Each measures something else. */
const UNIDADES: readonly UnidadDicha[] = [
  ['s', 'segundos'],
  ['m', 'metros'],
  ['kg', 'kilogramos'],
  ['K', 'kelvin'],
  ['A', 'amperios'],
  ['V', 'voltios'],
  ['mol', 'moles'],
  ['m/s', 'metros por segundo'],
  ['m/s^2', 'metros por segundo cuadrado'],
  ['N', 'newtons'],
  ['J', 'julios'],
  ['W', 'vatios'],
  ['Pa', 'pascales'],
  ['Hz', 'hercios'],
  ['Ω', 'ohmios'],
  ['C', 'culombios'],
  ['F', 'faradios'],
  ['H', 'henrios'],
  ['T', 'teslas'],
  ['m^2', 'metros cuadrados'],
  ['m^3', 'metros cúbicos'],
  ['kg/m^3', 'kilogramos por metro cúbico'],
  ['N/m', 'newtons por metro'],
  ['mol/L', 'moles por litro'],
].map(([unidad, nombre]) => ({ unidad: unidad!, nombre: nombre! }));

/** The value of a law for a value of its variable; null without one. */
function con(expr: Nodo, variable: string, q: Quantity, ambito: Ambito | null, ctx: Contexto): Quantity | null {
  try {
    const valor = evaluate(expr, capa(ambito, variable, q), ctx);
    return isQuantity(valor) ? valor : null;
  } catch {
    return null;
  }
}

/** Where the values of a law have their 0, in SI: those in degrees Celsius at 273.15. */
export function ceroDe(
  expr: Nodo,
  variable: string,
  unidad: string | null,
  ambito: Ambito | null,
  ctx: Contexto,
): number {
  const q = con(expr, variable, unidad ? quantity(1.5, unidad) : scalar(1.5), ambito, ctx);
  const suya = q && format(q).unidadCruda;
  return suya ? parseUnit(suya).offset : 0;
}

/** Half a power of a unit is what a root leaves of a variable that came without its own: √(L/g) in s/m^½. */
export const seMide = (q: Quantity | null): boolean => !!q?.dim.every(Number.isInteger);

/** The names that a law reads, those of the sheet's functions in it too. */
function nombresDe(
  expr: Nodo,
  ambito: Ambito | null,
  propios: ReadonlySet<string>,
  vistas = new Set<string>(),
): string[] {
  const { vars, funcs } = freeNames(expr, null, propios);
  const deFunciones = [...funcs].flatMap((f) => {
    const fn = vistas.has(f) ? undefined : funcionDe(f, ambito);
    vistas.add(f);
    return isFn(fn) && fn.body ? nombresDe(fn.body, ambito, new Set(fn.params), vistas) : [];
  });
  return [...vars, ...deFunciones];
}

function funcionDe(nombre: string, ambito: Ambito | null): unknown {
  try {
    return ambito?.get(nombre);
  } catch {
    return undefined;
  }
}

/** How much of a unit the names of a law have: a logarithm has a value near the sheet's 25 mL, and none at a cubic metre. */
function valoresCerca(expr: Nodo, variable: string, unidad: string, ambito: Ambito | null): number[] {
  const u = parseUnit(unidad);
  return nombresDe(expr, ambito, new Set([variable])).flatMap((n) => {
    const q = variableOFallo(n, ambito, undefined);
    return q && isQuantity(q) && dimEq(q.dim, u.dim) && q.si !== 0 ? [q.si / 2 / u.factor] : [];
  });
}

/** The unit of the variable in a law whose written numbers lack theirs; null where no press can write those. */
function conSusDatos({ variable, datos, funcion }: DatosLlanos): UnidadDicha | null {
  const dicha = UNIDADES.find(({ unidad }) => unidad === variable);
  return dicha && !funcion && datos.every(({ numero }) => numero) ? { ...dicha, datos } : null;
}

/**
 * A variable is a plain number and the law wants a quantity: the unit with which it has a value, if one alone does; under
 * a root, the first with which that can be measured.
 */
export function unidadQueFalta(
  expr: Nodo,
  variable: string,
  x: number,
  ambito: Ambito | null,
  ctx: Contexto,
): UnidadDicha | null {
  const da = (q: Quantity): Quantity | null => con(expr, variable, q, ambito, ctx);
  const sola = da(scalar(x));
  if (sola && seMide(sola)) return null;
  if (sola) {
    const suyas = (letraDeLey(variable)?.mide ?? []).map((u) => parseUnit(u).dim);
    const propia = (u: UnidadDicha): boolean => suyas.some((d) => dimEq(d, parseUnit(u.unidad).dim));
    const porOrden = [...UNIDADES.filter(propia), ...UNIDADES];
    return porOrden.find(({ unidad }) => seMide(da(quantity(x, unidad)))) ?? null;
  }
  // a time in metres per second would make the sum right as well
  const llanos = datosLlanos(expr, variable, ambito, ctx);
  if (llanos) return conSusDatos(llanos);
  const sirven = UNIDADES.filter(
    ({ unidad }) =>
      da(quantity(x, unidad)) ?? valoresCerca(expr, variable, unidad, ambito).some((v) => da(quantity(v, unidad))),
  );
  return sirven.length === 1 ? sirven[0]! : null;
}

/** «t·s», «t s»: the variable has its unit already. In m·g below a value of g it has none. */
const tieneUnidad = (expr: Nodo, variable: string, ambito: Ambito | null): boolean => {
  let tiene = false;
  const deUnidades = (n: Nodo): boolean => {
    const ids: NodoId[] = [];
    return soloUnidades(n, ids) !== null && !ids.some(({ name }) => variableOFallo(name, ambito, null) !== undefined);
  };
  recorre(expr, (n) => {
    tiene ||=
      n.type === 'bin' && n.op === '*' && n.left.type === 'id' && n.left.name === variable && deUnidades(n.right);
    return tiene ? [] : undefined;
  });
  return tiene;
};
const deUnidades = (n: Nodo): boolean => soloUnidades(n, []) !== null;

/** Whether an expression reads the variable as a plain number, and has a value when it is so many of a unit as well. */
export function admiteUnidad(
  expr: Nodo,
  variable: string,
  unidad: string,
  ambito: Ambito | null,
  ctx: Contexto,
): boolean {
  const lee = freeNames(expr).vars.has(variable) && !tieneUnidad(expr, variable, ambito);
  return lee && con(expr, variable, quantity(1.5, unidad), ambito, ctx) !== null;
}

const DE_ANGULO = /^(?:sin|cos|tan|cot|sec|csc)$/;

/** 2·x + α below α := 30°: a plain x counts radians there, and is meant in degrees too. In sen(x + α) radians are usual. */
export function gradosJuntoA(expr: Nodo, variable: string, ambito: Ambito | null, ctx: Contexto): UnidadDicha | null {
  const suyas = sumas(expr, (n) => n.type === 'call' && DE_ANGULO.test(ALIAS.get(n.name) ?? n.name));
  const mezcla = suyas.some((suma) => {
    const [conElla, otras] = [true, false].map((si) => suma.filter((n) => freeNames(n).vars.has(variable) === si));
    return (
      conElla!.some((n) => con(n, variable, scalar(1.5), ambito, ctx)?.dim.every((e) => e === 0)) &&
      otras!.some((n) => {
        const q = con(n, variable, scalar(1.5), ambito, ctx);
        return q && dimEq(q.dim, D.angulo) && format(q).unidad === '°';
      })
    );
  });
  return mezcla ? { unidad: 'deg', nombre: 'grados' } : null;
}

/** 24 atm·L over a V is a gas and its volume, also where it is shown in joules. */
function enLitros<U extends string | null>(unidad: U, sola: Quantity): U | 'L' {
  const suyas = sola.unit?.origen?.map(([sym]) => sym).join(' ') ?? format(sola).unidadCruda;
  return unidad === 'm^3' && /(?<![a-zA-Z])L(?![a-zA-Z])/.test(suyas) ? 'L' : unidad;
}

/** In v·t·s somebody has counted the variable in a unit; 0,082 atm·L is one by itself. */
function conUnidadPropia(expr: Nodo, variable: string, ambito: Ambito | null): boolean {
  let hay = false;
  recorre(expr, (n) => {
    if (n.type !== 'bin' || n.op !== '*' || n.implicit || n.right.type !== 'id') return undefined;
    const { name } = n.right;
    const esUnidad = name !== variable && isUnit(name) && !constanteFisica(name);
    hay ||= esUnidad && variableOFallo(name, ambito, null) === undefined && freeNames(n.left).vars.has(variable);
    return undefined;
  });
  return hay;
}

const signos = (q: Quantity): number =>
  (format(q).unidadCruda.match(/[^\d\s·*/^()-]+|\^-?\d+/g) ?? []).reduce(
    (t, s) => t + (s[0] === '^' ? Number(s.at(-1)) - 1 : 1),
    0,
  );

/** Laws have a name for what is measured so: force, momentum, density. */
const tieneNombre = ({ dim }: Quantity): boolean => Object.values(D).some((d) => dimEq(d, dim));

/**
 * ½·g·t² over plain numbers comes in m/s², and who tabulates it means metres: the unit that the variable counts by its
 * letter. Null where the law wants none.
 */
export function unidadPorSuLetra(
  expr: Nodo,
  variable: string,
  ambito: Ambito | null,
  ctx: Contexto,
): UnidadDicha | null {
  const { corre = null, mide = [] } = letraDeLey(variable) ?? {};
  const sola = corre ? con(expr, variable, scalar(1.5), ambito, ctx) : null;
  if (!sola || sola.isDimensionless() || tieneUnidad(expr, variable, ambito)) return null;
  // an energy over V is a gas with its pressure, before it is a charge
  const medida = (variable[0] === 'V' && dimEq(sola.dim, D.energia) ? ['m^3'] : mide)
    .flatMap((unidad) => {
      const dicha = UNIDADES.find((u) => dimEq(parseUnit(u.unidad).dim, parseUnit(unidad).dim));
      const q = con(expr, variable, quantity(1.5, unidad), ambito, ctx);
      return dicha && q ? [{ dicha, q, nombrada: tieneNombre(q), signos: signos(q) }] : [];
    })
    .toSorted((a, b) => Number(b.nombrada) - Number(a.nombrada) || a.signos - b.signos)[0];
  if (!medida || dimEq(medida.q.dim, sola.dim)) return null;
  const seSabe = corre === 'siempre' || (corre === 'nombrado' && medida.nombrada);
  if (!seSabe && medida.signos >= signos(sola)) return null;
  if (conUnidadPropia(expr, variable, ambito)) return null;
  const { unidad } = medida.dicha;
  if (enLitros(unidad, sola) === 'L') return { unidad: 'L', nombre: 'litros' };
  // 60 km/h goes on in hours
  if (unidad === 's' && /\/h(?![a-zA-Z])/.test(sola.unit?.texto ?? '')) return { unidad: 'h', nombre: 'horas' };
  return medida.dicha;
}

/**
 * A law may take plain numbers and give another measure than the sheet's: F(x) = k·x in N/m. The unit of the quantity
 * that the sheet calls like the variable, if there is one.
 */
export function unidadDeSuNombre(expr: Nodo, variable: string, ambito: Ambito | null, ctx: Contexto): string | null {
  const suya = variableOFallo(variable, ambito, undefined);
  if (!isQuantity(suya) || suya.isDimensionless()) return null;
  const unidad = UNIDADES.find((u) => dimEq(parseUnit(u.unidad).dim, suya.dim))?.unidad;
  const sola = con(expr, variable, scalar(1.5), ambito, ctx);
  // y = x² stays a parabola of numbers, whatever x is elsewhere
  if (!unidad || !sola || sola.isDimensionless()) return null;
  return con(expr, variable, quantity(1.5, unidad), ambito, ctx) && enLitros(unidad, sola);
}

/** F = k·x gives N/m for plain numbers: the unit with which its value is what its name says. */
export function unidadPorSuValor(
  expr: Nodo,
  variable: string,
  valor: string,
  ambito: Ambito | null,
  ctx: Contexto,
): string | null {
  const letra = letraDeLey(valor);
  const suyas = letra?.solo ? letra.mide.map((u) => parseUnit(u).dim) : [];
  const sola = suyas.length ? con(expr, variable, scalar(1.5), ambito, ctx) : null;
  if (!sola || sola.isDimensionless() || suyas.some((d) => dimEq(sola.dim, d))) return null;
  const dan = UNIDADES.map(({ unidad }) => ({ unidad, q: con(expr, variable, quantity(1.5, unidad), ambito, ctx) }));
  return enLitros(suyas.flatMap((d) => dan.find(({ q }) => q && dimEq(q.dim, d))?.unidad ?? [])[0] ?? null, sola);
}

/** The quantities that a law itself names, those of the sheet's functions in it too: the 10 min of its exponent. */
function escritas(
  ley: Nodo,
  ambito: Ambito | null,
  ctx: Contexto,
  variable = '',
  vistas = new Set<string>(),
): Quantity[] {
  const suyas: Quantity[] = [];
  recorre(ley, (n) => {
    // the t of m + 3t is no tonne
    const esMedida =
      n.type === 'bin' && n.op === '*' && n.left.type === 'num' && !freeNames(n.right).vars.has(variable);
    if (esMedida && deUnidades(n.right)) {
      const valor = evaluate(n, ambito, ctx);
      if (isQuantity(valor)) suyas.push(valor);
      return [];
    }
    const fn = n.type === 'call' && !vistas.has(n.name) ? funcionDe(n.name, ambito) : null;
    if (n.type === 'call') vistas.add(n.name);
    if (isFn(fn) && fn.body) suyas.push(...escritas(fn.body, ambito, ctx, fn.params[0], vistas));
    return undefined;
  });
  return suyas;
}

/** What the sheet's names, and the numbers of a law, are worth in a unit, where they measure the same. */
export function valoresEnUso(
  graph: Pick<Graph, 'definitions'>,
  unidad: string,
  ley: Nodo,
  ambito: Ambito | null,
  ctx: Contexto,
): number[] {
  const u = parseUnit(unidad);
  const valores = [...graph.definitions().map(({ value }) => value), ...escritas(ley, ambito, ctx)];
  return valores.flatMap((q) => (isQuantity(q) && dimEq(q.dim, u.dim) ? [q.si / u.factor] : []));
}

/** What many of a unit are called; one without a name of one word goes by its symbol. */
export function enPlural(unidad: string): string {
  const nombre = resolveSym(unidad)?.nombre;
  return nombre && !nombre.includes(' ') ? plural(nombre) : bonito(unidad);
}

/** The unit that a variable lacks, as somebody has typed it, or as the law counts: below «10 min» in minutes. */
export function enSuMedida(
  falta: UnidadDicha,
  ley: Nodo,
  ambito: Ambito | null,
  ctx: Contexto,
  variable: string,
  escrita = '',
): UnidadDicha {
  const { dim } = parseUnit(falta.unidad);
  const mismas = escritas(ley, ambito, ctx, variable).filter((q) => dimEq(q.dim, dim));
  const suyas = new Set(mismas.map((q) => q.unit?.texto ?? falta.unidad));
  const vale = isUnit(escrita) && dimEq(parseUnit(escrita).dim, dim);
  const unidad = vale ? escrita : suyas.size === 1 ? [...suyas][0]! : falta.unidad;
  return unidad === falta.unidad ? falta : { ...falta, unidad, nombre: enPlural(unidad) };
}
