import { type Ambito, capa } from '../../../../core/evaluador/contexto';
import { esCompuestaCorriente } from '../../../../core/evaluador/corrientes';
import { type Miden, queMiden } from '../../../../core/evaluador/miden';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conHijos } from '../../../../core/lenguaje/arbol';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { Units } from '../../../../core/unidades';
import { letraDeLey, mideComo } from '../../../../core/unidades/de-ley';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { quantity, scalar } from '../../../../core/unidades/magnitud';
import { type Dim, Quantity } from '../../../../core/unidades/tipos';
import { UNIDADES_DE_DATOS } from '../../../../kits/unidades-de-letra';
import { seDa, sumandos } from '../../../../math/formulas/dato-llano';
import { valorEscrito } from '../../../../math/formulas/texfmt/coma';
import { resultadoAqui, seDioDeNuevo, unaVez } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { botonDeValor, esDato, nombreDe } from '../con-sentido';
import { lecturaEn } from '../lectura';
import type { Duda, Otra } from '../lecturas';
import { enEquilibrio, loMide, unidadesDeLibro } from '../letras/letras-de-libro';
import { comoSeDa } from './como-se-da';
import { ayudaDeUnidad, conUnidadEscrita, conUnidadesTras } from './escribe-unidad';
import { type Formula, formulaEn, type Llano } from './llanos';

/**
 * «340·t = m», P := m·g in kilograms, v·t − 4,9·t²: a plain number stands there among measures. One question finds which of
 * them lacks its unit, and which one: what would it measure, if the whole measured what it is asked in or what its name says?
 */

const G = 9.8;
const N_A = 6.022e23;

/** What classes know by its number, where that doesn't count in the SI or the other data may not. */
const SABIDAS: readonly (readonly [numero: number, unidad: string])[] = [
  [0.082, 'atm·L/(mol·K)'],
  [62.4, 'mmHg·L/(mol·K)'],
  [8.31, 'J/(mol·K)'],
  [1.987, 'cal/(mol·K)'],
  [4.18, 'J/(g·K)'],
  [4180, 'J/(kg·K)'],
  [334, 'kJ/kg'],
  [2260, 'kJ/kg'],
  [80, 'cal/g'],
  [540, 'cal/g'],
  [G, 'm/s^2'],
  [340, 'm/s'],
  [3e8, 'm/s'],
  [3e5, 'km/s'],
  [1000, 'kg/m^3'],
  [13600, 'kg/m^3'],
  [13.6, 'g/cm^3'],
  [22.4, 'L/mol'],
  [9e9, 'N·m^2/C^2'],
  [6.67e-11, 'N·m^2/kg^2'],
  [96500, 'C/mol'],
  [N_A, 'mol^-1'],
];
const casi = (a: number, b: number): boolean => Math.abs(a / b - 1) < 0.015;
const sabida = (valor: number, dim: Dim): string | undefined =>
  SABIDAS.find(([n, u]) => casi(valor, n) && dimEq(parseUnit(u).dim, dim, true))?.[1];

/** Numbers that nobody writes by chance: 340/0,5 m = Hz lacks no kilograms by second. The last are Gauss's. */
const OTRAS = [G, 340, 3e8, 3e5, 4180, 4.18, 8.31, 0.082, 13600, 9e9, 6.67e-11, N_A, 1.645, 1.96, 2.576];
const esOtra = (valor: number): boolean => OTRAS.some((n) => casi(valor, n));

/** Who multiplies by 3 rarely means kilograms by second. */
const DE_CIFRA = [
  ...[D.vel, D.acel, D.fuerza, D.longitud, D.tiempo, D.masa, D.potencia, D.temperatura],
  ...['V', 'A', 'ohm'].map((u) => parseUnit(u).dim),
];
const esDeCifra = (dim: Dim): boolean => DE_CIFRA.some((d) => dimEq(d, dim));

/** A count, a typified value, a friction, an efficiency and the γ of a gas are numbers. */
const ES_NUMERO = /^(?:[nNz]|mu|eta|gamma|epsilon_r)(?:_|$)/;

const TODO = 'y_0';
const MOLAR = 'y_1';

/** pH = −log √(Ka·c): of a concentration the logarithm counts the moles in a litre. */
const porMolar = (n: Nodo): Nodo =>
  n.type === 'call' && n.name === 'log'
    ? { ...n, args: n.args.map((left) => ({ type: 'bin', op: '/', left, right: { type: 'id', name: MOLAR } })) }
    : conHijos(n, porMolar);

/** What some of its plain numbers would measure, if the whole measured that; `null`: whatever it measures. */
function queMide(f: Formula, letras: readonly string[], meta: Quantity | null, sinMolar: Ambito): Miden | null {
  const deEquilibrio = letras.some(enEquilibrio);
  const ambito = deEquilibrio ? capa(sinMolar, MOLAR, quantity(1, 'mol/L')) : sinMolar;
  const left = deEquilibrio ? porMolar(f.expr) : f.expr;
  const cmp: NodoCmp = { type: 'cmp', op: '=', left, right: { type: 'id', name: TODO } };
  return queMiden([cmp], meta ? letras : [...letras, TODO], meta ? capa(ambito, TODO, meta) : ambito, letras);
}

/** In what a plain number was given, that would measure this; null for what nobody gives, or not so. */
function suUnidad(l: Llano, una: Quantity, f: Formula, e: EstadoFormula, meta: Quantity | null): string | null {
  const { dim, unit } = una;
  if (dimIsZero(dim, true)) return null;
  const deTabla = sabida(l.valor, dim);
  if (deTabla) return deTabla;
  // N/S without a name is how many live in each km²
  if (/^N(?:_|$)/.test(l.letra) && !e.lastResult?.error && nombreDe(e) === undefined) return null;
  const deLibro = l.nodo ? undefined : unidadesDeLibro(l.letra).find((u) => dimEq(parseUnit(u).dim, dim, true));
  if (deLibro) return comoSeDa(l.letra, deLibro, l.valor, f.dadas);
  // beside a value, a letter that no book gives a unit is a plain count
  const esNumero = !e.lastResult?.error || letraDeLey(l.letra) || ES_NUMERO.test(l.letra);
  if ((l.nodo ? esOtra(l.valor) : esNumero) || !seDa(dim)) return null;
  const texto = unit?.factor === 1 ? '' : (unit?.texto ?? '');
  if (texto && (!/[/·*]/.test(texto) || (f.pedida && esCompuestaCorriente(texto)))) return texto;
  // nobody accelerates for hours, though the speed be in km/h
  const dadas = meta && dimEq(meta.dim, D.acel) ? [] : f.dadas;
  return comoSeDa('', Units.format(new Quantity(1, dim)).unidadCruda, l.valor, dadas);
}

/** What lacks its unit, and what else has to have one with it. */
type Faltan = readonly [Hueco, ...Hueco[]];
type Hueco = readonly [Llano, unidad: string];

/** Which plain numbers lack their unit, where the whole is to measure that. */
function faltanPara(f: Formula, meta: Quantity | null, e: EstadoFormula): Faltan | null {
  const numeros = f.llanos.filter((l) => l.nodo);
  const soloFactor = numeros.length === 1;
  const usual = ({ nodo, letra, valor }: Llano): string | undefined =>
    nodo ? (esOtra(valor) ? SABIDAS.find(([n]) => casi(valor, n))?.[1] : undefined) : unidadesDeLibro(letra)[0];
  const unidadDe = (l: Llano, ambito: Ambito, conOtra = soloFactor): string | null => {
    const una = queMide(f, [l.letra], l.enExponente ? null : meta, ambito)?.get(l.letra);
    if (!una) return null;
    const esDensidad = dimEq(una.dim, D.densidad);
    // the 2 of 2·v/9,8 is the law's own
    const puede = conOtra && (soloFactor || l.valor !== 2 || l !== numeros[0]);
    const seCree = !l.esFactor || (puede && (esDensidad || (l.valor >= 2 && esDeCifra(una.dim))));
    return seCree ? suUnidad(l, una, f, e, meta) : null;
  };
  for (const l of f.llanos) {
    const otros = f.llanos.flatMap((o): Hueco[] => {
      const unidad = o === l ? undefined : usual(o);
      return unidad ? [[o, unidad]] : [];
    });
    // m·4180·30: whoever leaves out the unit of a constant has left out the other as well
    const sola = otros.some(([o]) => o.nodo) ? null : unidadDe(l, f.ambito);
    if (sola) return [[l, sola]];
    // T := 300 in P = n·R·T/V: the others count with the unit that laws give them
    const conOtros = otros.reduce((a, [o, unidad]) => capa(a, o.letra, quantity(o.valor, unidad)), f.ambito);
    const unidad = otros.length > 0 ? unidadDe(l, conOtros, true) : null;
    // the 300 of 5 L/0,082·300 was meant to stand below: it is no 1/K
    const { dim } = parseUnit(unidad ?? 'K');
    if (unidad && (!l.nodo || esDeCifra(dim) || sabida(l.valor, dim))) return [[l, unidad], ...otros];
  }
  // x := 500 − 30t
  const letras = numeros.map((l) => l.letra);
  const miden = letras.length > 1 && meta ? queMide(f, letras, meta, f.ambito) : null;
  const todos = numeros.flatMap((l): Hueco[] => {
    const unidad = miden && suUnidad(l, miden.get(l.letra)!, f, e, meta);
    return unidad ? [[l, unidad]] : [];
  });
  return miden && todos.length === numeros.length ? (todos as [Hueco, ...Hueco[]]) : null;
}

/** What a formula without a name, or with one that no book has, comes to where a letter that everybody knows lacks its unit. */
const DE_LEYES = ['N', 'J', 'm/s', 's', 'Pa', 'W', 'kg', 'mol/L'];

/** «P := 20 t», «V := 12 d»: a number and a letter that may be its unit. */
const puedeSerMedida = ({ expr }: Formula): boolean =>
  expr.type === 'bin' &&
  expr.op === '*' &&
  expr.left.type === 'id' &&
  expr.right.type === 'id' &&
  UNIDADES_DE_DATOS.has(expr.right.name);

/** What few call by a P or a V: a momentum, a perimeter, the energy of each kilogram. */
const RARAS = [D.momento, D.longitud, D.dosis];
const esRara = (nombre: string, { dim }: Quantity): boolean =>
  RARAS.some((d) => dimEq(d, dim)) && !letraDeLey(nombre)?.mide.some((u) => dimEq(parseUnit(u).dim, dim));

/** What the whole has to measure, the likeliest first; none where nothing is missing. */
function metasDe(e: EstadoFormula, f: Formula): Quantity[] {
  const { llanos, pedida, sinValor } = f;
  const { value, error } = e.lastResult ?? {};
  if (pedida !== '') return pedida && error ? [quantity(1, pedida)] : [];
  const nombre = nombreDe(e);
  const miden = (unidades: readonly string[]): Quantity[] => unidades.map((u) => new Quantity(1, parseUnit(u).dim));
  if (error) return nombre === undefined ? [] : miden(unidadesDeLibro(nombre));
  // a letter that was taken for a unit is told by itself
  if (!isQuantity(value) || value.isDimensionless() || sinValor || esDato(e)) return [];
  const esDeMoles = llanos.some((l) => casi(l.valor, N_A));
  const seSabe = esDeMoles || llanos.some((l) => l.letra === 'g' && casi(l.valor, G));
  const mide = loMide(nombre, value);
  if (mide !== false && !(mide === null && seSabe)) return [];
  const suyas = nombre === undefined ? [] : unidadesDeLibro(nombre);
  const metas = miden(suyas.length > 0 ? suyas : DE_LEYES);
  const creibles = nombre !== undefined && puedeSerMedida(f) ? metas.filter((q) => !esRara(nombre, q)) : metas;
  // a degree of dissociation √(Ka/c)
  const esGrado = nombre === 'alpha' && llanos.some((l) => enEquilibrio(l.letra));
  return [...(esDeMoles || esGrado ? [scalar(1)] : []), ...creibles];
}

interface Falta {
  /** «a «340» le falta su unidad» */
  dice: string;
  /** It is a letter, or a number that everybody knows: any other may as well be a factor. */
  segura: boolean;
  /** What it would be worth, where nobody doubts that. */
  vale?: string;
  otra: Otra | null;
}

/** A datum above has no unit. */
export function deDato([[{ letra, valor }, unidad], ...otros]: Faltan, e: EstadoFormula): Falta {
  const vale = valorEscrito(Units.format(quantity(valor, unidad)).texto);
  const cambia = conUnidadEscrita(letra, unidad, e);
  const otra = cambia && { boton: `Son ${vale}`, ayuda: ayudaDeUnidad(letra), ...cambia };
  const { error, needsSymbolic } = e.lastResult ?? {};
  const seOmite = enEquilibrio(letra) || (letraDeLey(letra)?.falta && mideComo(letra, parseUnit(unidad).dim));
  if (error || needsSymbolic || !seOmite) return { dice: `a «${letra}» le falta su unidad`, segura: true, vale, otra };
  // m·(g + a), where both lack it
  const juntos = [letra, ...otros.flatMap(([l, u]) => (!l.nodo && u === unidad ? l.letra : []))];
  const dice = `«${juntos.join('» y «')}» no lleva${juntos.length > 1 ? 'n' : ''} unidad`;
  return { dice, segura: true, vale, otra: otra && { ...otra, boton: `${letra} en ${Units.bonito(unidad)}` } };
}

/** The 3 of 2 kW·3 may be hours or seconds, and that of a spring centimetres or metres. */
function seDuda([{ valor }, unidad]: Hueco, sale: Valor | null | undefined, { dadas }: Formula): boolean {
  const hay = (u: string): boolean => dadas.some((d) => d && dimEq(parseUnit(d).dim, parseUnit(u).dim));
  // beside 2 km nobody knows what 8000 are
  const esMucho = valor >= 1000 && /^k(?!g)[^/]*$/.test(unidad);
  const esResorte = hay('N/m') || (isQuantity(sale) && dimEq(sale.dim, parseUnit('N/m').dim));
  return esMucho || (unidad === 's' && hay('W')) || (unidad === 'm' && valor >= 1 && esResorte);
}

function deNumeros(faltan: Faltan, f: Formula, e: EstadoFormula): Falta | null {
  const [[{ que, valor }, unidad], ...otros] = faltan;
  const numeros = faltan.flatMap(([{ nodo, escrito }, u]) => (nodo ? [{ nodo, escrito, unidad: u }] : []));
  const latex = conUnidadesTras(f.latex, f.s, numeros);
  if (latex === null) return null;
  const esG = sabida(valor, D.acel) === unidad && (!e.lastResult?.error || nombreDe(e) !== undefined);
  const vale = `${que} ${Units.bonito(unidad)}`;
  const { value } = resultadoAqui(lecturaEn(e)(latex), e);
  if (seDuda(faltan[0], value, f)) return { dice: `a «${que}» le falta su unidad`, segura: false, otra: null };
  const ayuda = f.en ? 'Pone la unidad en la fórmula de la función' : 'Pone la unidad en esta fórmula';
  const otra = { boton: `Son ${vale}`, latex, ayuda, ...(f.en && { en: f.en }) };
  if (otros.length === 0 || sumandos(f.expr).length === 1) {
    const dice = `a ${esG ? 'la gravedad' : `«${que}»`} le falta su unidad`;
    return { dice, segura: esG || casi(valor, N_A), vale, otra };
  }
  const boton = isQuantity(value) ? botonDeValor(value) : otra.boton;
  return { dice: 'a los números les falta su unidad', segura: false, vale, otra: { ...otra, boton } };
}

/** t² + 3t is 1·t² + 3·t. */
const conUnos = (latex: string): string =>
  latex.replace(/(?<=[=+-]|\\coloneq)\s*(?=[a-zA-Z](?:\^\d)?\s*(?:[=+-]|$))/g, '1\\cdot ');

/** The plain number or the datum that lacks its unit. */
export const faltaUnidad = unaVez((e: EstadoFormula): Falta | null => {
  const { error, errorName } = e.lastResult ?? {};
  if (error && errorName !== 'ErrorDimensional') return null;
  const busca = (latex: string, abierta?: null): Falta | null => {
    const f = formulaEn(e, latex);
    if (!f || f.expr.type === 'id') return null;
    const halladas = (abierta === null ? [null] : metasDe(e, f)).flatMap((meta) => {
      const faltan = faltanPara(f, meta, e);
      return faltan ? [faltan] : [];
    });
    const faltan =
      halladas.find(([[l, unidad]]) => !l.nodo || esDeCifra(parseUnit(unidad).dim)) ??
      (puedeSerMedida(f) ? undefined : halladas[0]);
    if (!faltan) return null;
    const [[{ nodo, letra }]] = faltan;
    // «t = 5 h» below an older number t has its unit, and only has to count
    if (!nodo && seDioDeNuevo(letra, e)) return null;
    return nodo ? deNumeros(faltan, f, e) : deDato(faltan, e);
  };
  return busca(e.latex) ?? (error ? (busca(conUnos(e.latex)) ?? busca(e.latex, null)) : null);
});

/** Beside what could not be added or converted, and beside a value that is not what its name says. */
export const avisoDeFalta = ({ dice, vale, otra }: Falta): Duda => ({
  aviso: `${dice[0]!.toUpperCase()}${dice.slice(1)}, y por eso el resultado tampoco tiene la suya.`,
  pide: otra || !vale ? dice : `${dice}: aquí tendría que valer ${vale}`,
  aLaVista: true,
  calla: ['variable'],
  ...(otra && { otra }),
});
