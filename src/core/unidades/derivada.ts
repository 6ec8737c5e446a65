import { type ClaveDim, D, dimEq, dimIsZero, dimKey, siRegistro } from './dimension';
import { REG } from './entradas';
import { eleva, type Factores, factoresDeTexto, reune, textoDeFactores } from './factores';
import { esHercio } from './hercio';
import { parseUnit, resolveSym } from './lee';
import { UnaUnidad } from './magnitud';
import { recuerda } from './memo';
import { PREFIJOS } from './tabla';
import { type Dim, I_ANG, type Quantity, Unit } from './tipos';

export type Operacion = '*' | '/' | '^';

/** A computed result of one of these dimensions is shown in the named unit. 1/s may be an angular speed: not Hz. */
const NOMBRADAS: readonly (readonly [texto: string, dim: ClaveDim])[] = [
  ['N', 'fuerza'],
  ['J', 'energia'],
  ['W', 'potencia'],
  ['Pa', 'presion'],
  ['V', 'volt'],
  ['ohm', 'ohm'],
  ['F', 'farad'],
  ['H', 'henry'],
  ['T', 'tesla'],
  ['Wb', 'weber'],
  ['S', 'siemens'],
  ['C', 'carga'],
  ['1/s', 'frec'],
  ['lx', 'iluminancia'],
];

/** For results whose operands bring no unit of their own. */
const COMPUESTAS: readonly (readonly [texto: string, dim: ClaveDim])[] = [
  ['m/s', 'vel'],
  ['m/s^2', 'acel'],
  ['m^2', 'area'],
  ['m^3', 'volumen'],
  ['kg/m^3', 'densidad'],
  ['kg·m/s', 'momento'],
  ['rad/s', 'velAng'],
  ['V/m', 'campoE'],
  ['Pa·s', 'viscosidad'],
  ['m^2/s', 'viscCin'],
  ['J/(kg·K)', 'calorEsp'],
  ['J/K', 'entropia'],
  ['W/(m·K)', 'condTermica'],
  ['m^3/s', 'caudal'],
  ['kg/s', 'caudalMasa'],
  ['N/m', 'tensionSup'],
  ['A/m', 'campoH'],
  ['J/(mol·K)', 'molar'],
  ['mol/m^3', 'concentracion'],
  ['1/m^2', 'consumo'],
  ['J/kg', 'dosis'],
  ['m', 'longitud'],
  ['kg', 'masa'],
  ['s', 'tiempo'],
  ['A', 'corriente'],
  ['K', 'temperatura'],
  ['mol', 'cantidad'],
  ['cd', 'luz'],
  ['bit', 'info'],
  ['rad', 'angulo'],
];

const porDim = (filas: readonly (readonly [string, ClaveDim])[]): Map<string, string> =>
  new Map(filas.map(([texto, dim]) => [dimKey(D[dim]), texto]));

const NOMBRADA = porDim(NOMBRADAS);
const COMPUESTA = porDim(COMPUESTAS);
const ROTULOS = new Set(NOMBRADAS.map(([texto]) => texto));

/** The symbol without its SI prefix: "kN" → "N". */
function quitaPrefijo(sym: string): string {
  const entrada = resolveSym(sym);
  if (!entrada?.prefijado) return sym;
  const esRaiz = (raiz: string): boolean => {
    const base = REG.get(raiz);
    return !!base?.prefijable && dimEq(base.dim, entrada.dim);
  };
  const prefijo = PREFIJOS.find(([p]) => sym.startsWith(p) && esRaiz(sym.slice(p.length)));
  return prefijo ? sym.slice(prefijo[0].length) : sym;
}

const esNombrada = recuerda((texto: string): boolean => REG.has(texto) && ROTULOS.has(quitaPrefijo(texto)));

/** True when both units are named derived ones, with or without a prefix. */
export const ambasDerivadas = (ua: Unit | null, ub: Unit | null): boolean =>
  !!ua && !!ub && esNombrada(ua.texto) && esNombrada(ub.texto);

const BASES = new Set(['m', 'kg', 's', 'A', 'K', 'mol', 'cd', 'rad', 'bit']);
/** Neither a base unit nor a named one: a unit that the user chose, to be kept where it can be. */
const esPropia = (sym: string): boolean => !BASES.has(sym) && !esNombrada(sym);

const sinAngulo = (d: Dim): Dim => (d[I_ANG] ? d.map((e, i) => (i === I_ANG ? 0 : e)) : d);

/** An angle or a turning: there the angle keeps its unit. Elsewhere the radian counts as 1, and ω·r is in m/s. */
const esGiro = (d: Dim): boolean => !!d[I_ANG] && d.every((e, i) => i === 2 || i === I_ANG || !e);

/** A power by an angular speed: the torque of a motor, which nobody reads as an energy. */
const esPar = (d: Dim): boolean => d[I_ANG] === -1 && dimEq(d, D.energia, true);

/** The unit of a dimension when nothing else speaks: a named one, a usual composition, or base units. */
function preferida(dim: Dim): string {
  if (esPar(dim)) return 'N·m';
  const d = esGiro(dim) ? dim : sinAngulo(dim);
  const clave = dimKey(d);
  return NOMBRADA.get(clave) ?? COMPUESTA.get(clave) ?? siRegistro(d);
}

/**
 * How a symbol enters a computed unit: degrees of difference as kelvin, cycles as 1/s, ratios not at all. The angle
 * counts only where the result is an angle or a turning; elsewhere rpm is 1/s.
 */
function traduce(sym: string, e: number, giro: boolean): Factores {
  const entrada = resolveSym(sym);
  if (!entrada) return [[sym, e]];
  if (sym === 'deltaC' || sym === 'degC') return [['K', e]];
  if (dimIsZero(entrada.dim)) return [];
  if (esHercio(sym) || (!giro && entrada.dim[I_ANG])) {
    return eleva(factoresDeTexto(siRegistro(sinAngulo(entrada.dim))) ?? [], e);
  }
  return [[sym, e]];
}

function factoresDe(q: Quantity, giro: boolean): Factores | null {
  if (q.unit?.offset) return [['K', 1]];
  const texto = q.unit?.texto || siRegistro(q.dim);
  if (!texto) return [];
  return factoresDeTexto(texto)?.flatMap(([sym, e]) => traduce(sym, e, giro)) ?? null;
}

const magnitudDe = (sym: string): string => dimKey(resolveSym(sym)?.dim ?? []);

/** Two symbols of one dimension side by side, as in km·s/h: no person writes that. */
const repiteMagnitud = (factores: Factores): boolean =>
  new Set(factores.map(([sym]) => magnitudDe(sym))).size < factores.length;

/**
 * Without the units that cancel each other, as minutes do with hours: 60 km/h for 30 min is 30 km. Beside a base unit
 * the result is in base units too: 72 km/h for 10 s is 200 m.
 */
function sinOpuestas(factores: Factores): Factores {
  if (!repiteMagnitud(factores)) return factores;
  const quedan = reune(factores.map(([sym, e]) => [magnitudDe(sym), e])).map(([magnitud]) => magnitud);
  const seVan = factores.filter(([sym]) => !quedan.includes(magnitudDe(sym)));
  return seVan.some(([sym]) => BASES.has(sym)) ? factores : factores.filter((f) => !seVan.includes(f));
}

const DOSIS = dimKey(D.dosis);
const CONCENTRACION = dimKey(D.concentracion);

const ESPACIOS = new Set([dimKey(D.area), dimKey(D.volumen)]);
const esEspacio = (sym: string): boolean => !resolveSym(sym)?.dim.some((e, i) => i > 0 && e !== 0);

const esSubmultiploDeLitro = ([sym]: readonly [string, number]): boolean =>
  sym.length > 1 && /^[Ll]$/.test(quitaPrefijo(sym));

/** The volume of a can in millilitres by its height in centimetres is an area in square centimetres. Consumptions are in L/km. */
function enSuLongitud(dim: Dim, factores: Factores): string | null {
  const largos = factores.filter(([sym]) => dimEq(resolveSym(sym)?.dim ?? [], D.longitud));
  const [largo, ...mas] = largos;
  const soloLitros = factores.every((f) => f === largo || /^[Ll]$/.test(quitaPrefijo(f[0])));
  if (!largo || mas.length > 0 || factores.length < 2 || !soloLitros || !/^[cdm]m$/.test(largo[0])) return null;
  return textoDeFactores([[largo[0], dim[0]!]]);
}

/** Coulombs by volts are joules, also in the J/mol of a cell. */
function conNombradas(factores: Factores): Factores {
  const juntas = factores.filter(([sym, e]) => e > 0 && esNombrada(sym));
  const texto = juntas.length > 1 && textoDeFactores(juntas);
  const nombre = texto && NOMBRADA.get(dimKey(parseUnit(texto).dim));
  return nombre ? [[nombre, 1], ...factores.filter((f) => !juntas.includes(f))] : factores;
}

/** The operands' own units, combined; null when the dimension's usual unit says it better. */
function deLosOperandos(dim: Dim, factores: Factores | null): string | null {
  if (!factores) return null;
  const reunidos = conNombradas(sinOpuestas(reune(factores)));
  const texto = textoDeFactores(reunidos);
  if (!texto || repiteMagnitud(reunidos)) return null;
  const enLongitud = enSuLongitud(dim, reunidos);
  if (enLongitud) return enLongitud;
  if (reunidos.length === 1 && reunidos[0]![1] === 1) return texto;
  const clave = dimKey(esGiro(dim) ? dim : sinAngulo(dim));
  if (NOMBRADA.has(clave)) return null;
  const usual = COMPUESTA.get(clave);
  if (usual === undefined) return texto;
  // 500 J / 2 atm is a volume, which nobody measures in J/atm.
  if (ESPACIOS.has(clave) && !reunidos.every(([sym]) => esEspacio(sym))) return null;
  // A squared speed is no energy per mass.
  if (clave === DOSIS && reunidos.every(([sym]) => BASES.has(sym))) return texto;
  // Moles dissolved in millilitres are still read in moles per litre.
  if (clave === CONCENTRACION && reunidos.some(esSubmultiploDeLitro)) return 'mol/L';
  // Newtons by grams are an acceleration: what has no named unit in its own is not read in one.
  // And nobody writes the newtons by metre of a spring as g/s².
  const conNombre = reunidos.some(([sym]) => esNombrada(sym));
  if (conNombre !== factoresDeTexto(usual)?.some(([sym]) => esNombrada(sym))) return null;
  // A length, a mass or a time is never shown as a quotient.
  return REG.has(usual) || !reunidos.some(([sym]) => esPropia(sym)) ? null : texto;
}

/** What a plain number or a ratio multiplies keeps its unit, except cycles: 2π·50 Hz is an angular speed. */
function escalada(q: Quantity): string | null {
  if (q.unit?.offset) return 'K';
  return q.unit && !esHercio(q.unit) ? q.unit.texto : null;
}

/** What the user wrote as a compound unit stays as written, unless it is just the long form of a named one. */
function escrita(dim: Dim, a: Quantity, b: Quantity, op: '*' | '/'): string | null {
  if (!(b instanceof UnaUnidad)) return null;
  const fa = dimIsZero(a.dim) ? [] : factoresDeTexto(a.unit?.texto);
  const fb = factoresDeTexto(b.unit?.texto);
  const texto = fa && fb && textoDeFactores([...fa, ...(op === '/' ? eleva(fb, -1) : fb)]);
  if (!texto || op === '*') return texto;
  const larga = NOMBRADA.has(dimKey(dim)) && (fa.length > 1 || parseUnit(texto).factor === 1);
  return larga ? null : texto;
}

function elige(dim: Dim, a: Quantity, b: Quantity | null, op: Operacion): string | null {
  const literal = b && op !== '^' ? escrita(dim, a, b, op) : null;
  if (literal) return literal;
  if (dimIsZero(dim)) return '';
  if (op === '*' && dimIsZero(a.dim)) return escalada(b!);
  if (b && dimIsZero(b.dim)) return escalada(a);
  const giro = esGiro(dim);
  const fa = factoresDe(a, giro);
  if (op === '^') {
    const i = dim.findIndex((e) => e !== 0);
    return deLosOperandos(dim, fa && eleva(fa, dim[i]! / a.dim[i]!));
  }
  const fb = b && factoresDe(b, giro);
  return deLosOperandos(dim, fa && fb && [...fa, ...(op === '/' ? eleva(fb, -1) : fb)]);
}

/** A power of an angle has no unit that anybody reads: it is a plain number. */
const esPotenciaDeAngulo = (d: Dim): boolean => dimIsZero(d, true) && d[I_ANG] !== 1;

/** The unit of that text with exactly this dimension; base units when it does not fit. */
function unidadDe(texto: string, dim: Dim): Unit | null {
  if (!texto) return null;
  const u = parseUnit(texto);
  const cabe = dimEq(u.dim, dim, true) && !u.offset;
  return cabe ? new Unit(dim, u.factor, 0, u.texto) : new Unit(dim, 1, 0, siRegistro(dim));
}

const DE_CLASE = new Map<string, Unit | null>();

/** The display unit of a value that has none; null for a plain number. */
function deClase(dim: Dim): Unit | null {
  if (esPotenciaDeAngulo(dim)) return null;
  const clave = dimKey(dim);
  const hecha = DE_CLASE.get(clave);
  if (hecha !== undefined) return hecha;
  const unidad = unidadDe(preferida(dim), dim);
  DE_CLASE.set(clave, unidad);
  return unidad;
}

/** Whether a unit text holds a unit that the user chose. */
const hayPropias = recuerda((texto: string): boolean => !!factoresDeTexto(texto)?.some(([sym]) => esPropia(sym)));

const traePropias = ({ unit }: Quantity): boolean => !!unit && (!!unit.origen || hayPropias(unit.texto));

/** The operands' units as the user wrote them, through results that were shown in a named unit. */
function deOrigen(a?: Quantity | null, b?: Quantity | null, op?: Operacion): Factores | null {
  if (!a || !b || op === '^' || !(traePropias(a) || traePropias(b))) return null;
  const [fa, fb] = [a, b].map((q) => q.unit?.origen?.slice() ?? factoresDe(q, false));
  return fa && fb ? sinOpuestas(reune([...fa, ...(op === '/' ? eleva(fb, -1) : fb)])) : null;
}

/** P₁·V₁/V₂ and nRT/V in atmospheres: what was joules on the way is the user's own unit again. */
function recuperada(dim: Dim, origen: Factores): Unit | null {
  const [solo, ...mas] = origen;
  const cabe = solo && mas.length === 0 && solo[1] === 1 && dimEq(resolveSym(solo[0])?.dim ?? [], dim, true);
  return cabe ? unidadDe(solo[0], dim) : null;
}

/** m·R·T/(P·V) in grams by mole: the atmospheres and litres of R go away with those that were joules on the way. */
function masCorta(texto: string, origen: Factores): string | null {
  const escritos = factoresDeTexto(texto) ?? [];
  return origen.length > 0 && origen.length < escritos.length ? textoDeFactores(origen) : null;
}

/** The display unit of a computed result; without operands, of a value that has none. Null for a plain number. */
export function unidadDerivada(dim: Dim, a?: Quantity | null, b?: Quantity | null, op?: Operacion): Unit | null {
  const escondida = a?.unit?.origen || b?.unit?.origen;
  let origen = escondida ? deOrigen(a, b, op) : null;
  const propia = origen && recuperada(dim, origen);
  if (propia) return propia;
  const texto = a && op ? elige(dim, a, b ?? null, op) : null;
  if (texto === '') return null;
  const directa = texto && origen && masCorta(texto, origen);
  if (directa) return unidadDe(directa, dim);
  const esTexto = texto !== null && !(esPotenciaDeAngulo(dim) && !REG.has(texto));
  const unidad = esTexto ? unidadDe(texto, dim) : deClase(dim);
  if (!esTexto) origen ??= deOrigen(a, b, op);
  return unidad && origen ? new Unit(dim, unidad.factor, 0, unidad.texto, origen) : unidad;
}
