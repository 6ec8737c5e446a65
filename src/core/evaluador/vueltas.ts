import { letrasDe } from '../lenguaje/letras';
import type { Nodo } from '../lenguaje/tipos';
import { div, mul, pow } from '../unidades/aritmetica';
import { D, dimEq, dimIsZero } from '../unidades/dimension';
import { esHercio } from '../unidades/hercio';
import { isUnit, parseUnit } from '../unidades/lee';
import { scalar } from '../unidades/magnitud';
import { I_ANG, Quantity } from '../unidades/tipos';
import { llamaAngulo } from './angulos';
import { type Ambito, avisa, type Clave, type Contexto } from './contexto';
import { sinGrupo } from './corrientes';
import { evaluate } from './despacho';
import { isQuantity, type Valor } from './valores';
import { variableOFallo } from './variables';

/**
 * 800 rpm are 83.8 rad/s, and books count with n in turns: v = π·d·n, ω = 2π·n/60, f_z·z·n. Each of these formulas is a
 * product that tells so by itself, and its value is mended by what an angle was counted too much.
 */

const DOS_PI = 2 * Math.PI;

interface Factor {
  /** Empty for what is no name. */
  nombre: string;
  q: Quantity;
  exp: number;
  /** A number that belongs to the formula, and measures nothing. */
  numero: boolean;
}

/** What turns by an angle, and not in turns. */
const ANGULAR = /^(?:omega|ω|w)(?:_|\d|$)/;
/** What a tool or a screw goes on in each turn. */
const AVANCE = /^(?:f|p|a_f|avance|paso)(?:_\w+|\d)?$/;
const FRECUENCIA = /^(?:f|n|nu|ν|frecuencia)(?:_\w+|\d)?$/;
/** The names of what counts by the second: f = p·n/60, T = 60/n. */
const DE_TIEMPO = /^(?:f|nu|ν|frecuencia|T|per[ií]odo)(?:_\w+|\d)?$/;
/** M = 9550·P/n, for kilowatts and rpm. */
const DE_POTENCIA = [9550, 9549, 9549.3, 9.55, 9.549, 9.5493];
const EN_MINUTOS = [60, 30, 120];

const giraEn = (q: Quantity): boolean => dimEq(q.dim, D.velAng);
const esVuelta = ({ unit }: Quantity): boolean => unit?.factor === DOS_PI && dimEq(unit.dim, D.angulo);
const esPi = (f: Factor): boolean => f.nombre === 'pi' || (f.numero && Math.abs(f.q.si - Math.PI) < 0.002);
const ACEL_ANG = parseUnit('rad/s^2').dim;
const sinDimension = ({ q }: Factor): boolean => dimIsZero(q.dim);

class Monomio {
  readonly factores: Factor[] = [];
  /** 2π rad/vuelta: its units count the turns. */
  porVuelta = false;

  constructor(private readonly ambito: Ambito | null) {}

  /** False for a sum, and for what has no value. */
  lee(n: Nodo, exp = 1): boolean {
    if (n.type === 'group' || n.type === 'neg') return this.lee(n.arg, exp);
    if (n.type === 'bin' && n.op === '*') return this.lee(n.left, exp) && this.lee(n.right, exp);
    if (n.type === 'bin' && n.op === '/') return this.lee(n.left, exp) && this.lee(n.right, -exp);
    const potencia = n.type === 'pow' ? sinGrupo(n.exp) : null;
    if (n.type === 'pow' && potencia?.type === 'num') return this.lee(n.base, exp * potencia.value);
    if (n.type === 'num') return this.pon({ nombre: '', q: scalar(n.value), exp, numero: true });
    if (n.type === 'id') return this.nombre(n.name, exp, n.unitHint);
    const q = evaluate(n, this.ambito, {});
    return isQuantity(q) && this.pon({ nombre: '', q, exp, numero: false });
  }

  private pon(f: Factor): boolean {
    this.factores.push(f);
    return true;
  }

  private nombre(nombre: string, exp: number, esUnidad = false): boolean {
    const v = esUnidad ? undefined : variableOFallo(nombre, this.ambito, undefined);
    if (isQuantity(v)) return this.pon({ nombre, q: v, exp, numero: false });
    if (v !== undefined) return false;
    if (nombre === 'pi') return this.pon({ nombre, q: scalar(Math.PI), exp, numero: false });
    if (!esUnidad) {
      const letras = letrasDe(nombre);
      if (letras && letras.length > 1 && letras.every((l) => l === 'pi' || variableOFallo(l, this.ambito, undefined)))
        return letras.every((l, i) => this.nombre(l, i === letras.length - 1 ? exp : Math.sign(exp)));
    }
    if (isUnit(nombre)) return this.unidad(nombre, exp);
    // μ₀
    const q = evaluate({ type: 'id', name: nombre }, this.ambito, {});
    return isQuantity(q) && this.pon({ nombre, q, exp, numero: false });
  }

  /** 800 rpm, 25 m/min: a number and its units are one measure. */
  private unidad(nombre: string, exp: number): boolean {
    const { dim, factor } = parseUnit(nombre);
    const suya = new Quantity(factor, dim, parseUnit(nombre));
    if (exp < 0 && esVuelta(suya)) this.porVuelta = true;
    const antes = this.factores.at(-1);
    if (!antes || antes.nombre || (!antes.numero && sinDimension(antes)))
      return this.pon({ nombre: '', q: suya, exp, numero: false });
    const veces = exp / antes.exp;
    const q = veces < 0 ? div(antes.q, pow(suya, -veces)) : mul(antes.q, pow(suya, veces));
    this.factores[this.factores.length - 1] = { ...antes, q, numero: false };
    return true;
  }

  /** How often one of these numbers is a factor, below the stroke as −1. */
  veces(numeros: readonly number[]): { numero: number; exp: number } | undefined {
    const f = this.factores.find((x) => x.numero && numeros.includes(x.q.si));
    return f && { numero: f.q.si, exp: f.exp };
  }

  get pi(): number {
    return this.factores.reduce((s, f) => s + (esPi(f) ? f.exp : 0), 0);
  }

  /** φ/2π, and laws with a half of their own: ½·α·t²/2π, ω²/(2·α·2π). */
  entreDosPi(pedidas: boolean): boolean {
    const numeros = this.factores.filter((f) => f.numero && !esPi(f));
    const conMitad = pedidas || this.factores.some((f) => dimEq(f.q.dim, ACEL_ANG));
    const deLey = conMitad ? [1, 0.5, 2, 4] : [2];
    return (
      (conMitad || numeros.length === 1) &&
      numeros.every((f) => deLey.includes(f.q.si)) &&
      this.veces([2, 4])?.exp === -1
    );
  }
}

function monomio(expr: Nodo, ambito: Ambito | null): Monomio | null {
  const m = new Monomio(ambito);
  try {
    return m.lee(expr) ? m : null;
  } catch {
    return null;
  }
}

/** By what the value is multiplied, and the unit that it is shown in; null where it is right. */
interface Cuenta {
  por: number;
  unidad?: 'Hz' | 'rpm';
  dice: string;
  clave?: Clave;
  /** The factor may be a radius as well. */
  duda?: true;
}

const enVueltas = (n: string): string => `«${n}» se contó en vueltas por segundo, como pide la fórmula.`;
const enMinutos = (n: string): string => `«${n}» se contó en vueltas por minuto, como pide la fórmula.`;
const mismoLado = (a: number, b: number): boolean => a * b > 0;

/** A formula with an angular speed. */
function conGiro(m: Monomio, giro: Factor, valor: Quantity, define: string): Cuenta | null {
  const { nombre, exp, q } = giro;
  const dicho = nombre || 'rpm';
  const deRadianes = q.unit?.texto === 'rad/s' || ANGULAR.test(nombre);
  const minutos = m.veces(EN_MINUTOS);
  const mil = m.veces([1000]);
  const sinMil = mil && !mismoLado(mil.exp, exp) ? 1000 ** -mil.exp : 1;
  const { pi } = m;
  if (pi !== 0 && !mismoLado(pi, exp)) {
    // ω/(2π), and 60·ω/(2π) in rpm
    if (minutos && mismoLado(minutos.exp, exp)) return { por: DOS_PI / 60, unidad: 'rpm', dice: '' };
    return { por: 1, dice: '' };
  }
  // p = 60·f/n and f/n: both count turns
  const conHercios = m.factores.some((f) => esHercio(f.q.unit) && f.exp === -exp);
  // without a π the 60 may be the teeth of a wheel
  const pideMinutos = pi !== 0 || (minutos?.numero === 60 && (conHercios || DE_TIEMPO.test(define)));
  if (minutos && pideMinutos && !mismoLado(minutos.exp, exp) && !deRadianes)
    return { por: (60 / DOS_PI) ** exp * sinMil, dice: enMinutos(dicho) };
  if (pi !== 0) return deRadianes ? null : { por: DOS_PI ** -exp * sinMil, dice: enVueltas(dicho) };
  const potencia = m.veces(DE_POTENCIA);
  if (potencia)
    return {
      por: potencia.numero ** -potencia.exp,
      clave: 'de-unidades',
      dice: `«${potencia.numero}» no se contó: las unidades ya lo hacen.`,
    };
  if (deRadianes) return null;
  const otros = m.factores.filter((f) => f !== giro);
  if (conHercios) return { por: DOS_PI ** -exp, dice: enVueltas(dicho) };
  // T = 1/n
  if (exp === -1 && otros.every(sinDimension)) return { por: DOS_PI, dice: enVueltas(dicho) };
  const avanza = otros.some((f) => dimEq(f.q.dim, D.longitud) && mismoLado(f.exp, exp) && AVANCE.test(f.nombre));
  const medida = otros.length === 1 && !otros[0]!.nombre && dimEq(otros[0]!.q.dim, D.longitud) && otros[0]!.q.si < 0.01;
  if (avanza || medida) return { por: DOS_PI ** -exp, dice: enVueltas(dicho), ...(medida && { duda: true }) };
  return dimEq(valor.dim, D.velAng) && q.unit?.texto === 'rpm' ? { por: 1, unidad: 'rpm', dice: '' } : null;
}

/** A formula that comes to so many turns each second. `pedidas`: in turns it is asked for. */
function enFrecuencia(m: Monomio, nombre: string, pedidas: boolean): Cuenta | null {
  const hercios = m.factores.filter((f) => esHercio(f.q.unit));
  // 30·P/(π·M); but 30·f may be anything
  const minutos = m.veces(EN_MINUTOS.filter((n) => n !== 30 || m.pi === -1));
  const otros = m.factores.filter((f) => !hercios.includes(f));
  if (hercios.length === 1 && hercios[0]!.exp === 1 && otros.every(sinDimension)) {
    // 2π·n/60 below n = 1450 rpm in hertz
    if (m.pi > 0) return minutos && minutos.exp < 0 ? { por: 60, dice: enMinutos(hercios[0]!.nombre) } : null;
    return minutos && minutos.exp > 0
      ? { por: DOS_PI / 60, unidad: 'rpm', dice: '' }
      : { por: 1, unidad: 'Hz', dice: '' };
  }
  if (m.pi === -1) {
    const mil = m.veces([1000]);
    const porMil = mil && mil.exp > 0 ? 1 / 1000 : 1;
    if (!minutos && porMil === 1) return { por: 1, unidad: 'Hz', dice: '' };
    return { por: (DOS_PI / (minutos && minutos.exp > 0 ? 60 : 1)) * porMil, unidad: 'rpm', dice: '' };
  }
  if (m.pi !== 0) return null;
  // «1/T = rpm», «N/t = rpm»; of θ/t it is the angle
  const cuenta = FRECUENCIA.test(nombre) || (pedidas && !m.factores.some((f) => llamaAngulo(f.nombre)));
  const contada = cuenta && m.factores.every((f) => sinDimension(f) || dimEq(f.q.dim, D.tiempo));
  return contada ? { por: 1, unidad: 'Hz', dice: '' } : null;
}

/** What counts turns: those of a wheel, and those of a coil. */
const CUANTAS = /^(?:N|n|vueltas|espiras)(?:_\w+|\d)?$/;

const enteras = (n: number): Quantity => new Quantity(n * DOS_PI, D.angulo, parseUnit('rev'));

/** φ/2π are so many turns, and so are the N of 2π·r·N and of μ₀·N·I/L: a number, and no angle. */
function enVueltasEnteras(m: Monomio, valor: Quantity, pedidas: boolean): Quantity | null {
  const esAngulo = dimEq(valor.dim, D.angulo);
  if (esAngulo && m.pi === -1 && m.entreDosPi(pedidas)) return pedidas ? enteras(valor.si) : scalar(valor.si);
  const [vueltas, otra] = m.factores.filter(({ q }) => esVuelta(q));
  if (!vueltas || otra || m.porVuelta) return null;
  const { nombre, exp } = vueltas;
  const si = valor.si / DOS_PI ** exp;
  const llana = valor.dim.with(I_ANG, valor.dim[I_ANG]! - exp);
  const porTiempo = dimEq(llana, D.frec);
  if (mismoLado(m.pi, exp)) return new Quantity(si, esAngulo ? D.angulo : porTiempo ? D.velAng : llana);
  if (!CUANTAS.test(nombre)) return null;
  if (dimIsZero(llana)) return exp === 1 ? enteras(si) : scalar(si);
  // N/t turns, and a torque works along an angle
  return porTiempo || (m.factores.length === 2 && dimEq(llana, D.energia)) ? null : new Quantity(si, llana);
}

const RADIO = /^(?:r|R|radio)(?:_\w+|\d)?$/;

/** N, f·t, d/(2π·r) and d/L as a plain number: wanted in turns, each is one; d/r are radians. */
function sonVueltas({ pi, factores }: Monomio, nombre: string): boolean {
  if (pi !== 0) return pi < 0;
  const deAngulo = factores.some(({ nombre: n }) => RADIO.test(n) || ANGULAR.test(n) || llamaAngulo(n));
  return (
    !deAngulo && [nombre, ...factores.map((f) => (esHercio(f.q.unit) ? 'n' : f.nombre))].some((n) => CUANTAS.test(n))
  );
}

/** ω, 2π/T, √(k/m) and v/r: so many radians each second, whatever unit they are asked for in. */
function esAngular(expr: Nodo, ambito: Ambito | null): boolean {
  const n = sinGrupo(expr);
  if (n.type === 'id') return ANGULAR.test(n.name);
  if (n.type === 'call') return n.name === 'sqrt';
  const m = monomio(n, ambito);
  if (!m) return false;
  const [arriba, abajo, otro] = m.factores;
  return m.pi > 0 || (!otro && arriba?.exp === 1 && abajo?.exp === -1 && RADIO.test(abajo.nombre));
}

/** «2π/T = Hz»: as an angular speed it comes to its frequency, 1/T, and the answer says so. */
export function giroEnHercios(valor: Valor, expr: Nodo, ambito: Ambito | null): Valor {
  const esPorSegundo = isQuantity(valor) && dimEq(valor.dim, D.frec) && !valor.dim[I_ANG] && !esHercio(valor.unit);
  return esPorSegundo && esAngular(expr, ambito) ? new Quantity(valor.si, D.velAng) : valor;
}

/**
 * The value of a formula, where it tells that its turns are counted as such. `nombre`: what it defines; `enQue`: the turns
 * that it is wanted in.
 */
export function cuentaVueltas(
  valor: Valor,
  expr: Nodo,
  ambito: Ambito | null,
  ctx: Contexto,
  nombre = '',
  enQue = '',
): Valor {
  if (!isQuantity(valor)) return valor;
  const pedidas = enQue !== '';
  const esFrecuencia = dimEq(valor.dim, D.frec) && !valor.dim[I_ANG];
  // a number n is none in rpm
  const esNumero = /^[^p/]+$/.test(enQue) && dimIsZero(valor.dim);
  if (!valor.dim[I_ANG] && !esFrecuencia && !esNumero) return valor;
  const m = monomio(expr, ambito);
  if (esNumero) return m && sonVueltas(m, nombre) ? enteras(valor.si) : valor;
  const contadas = m && enVueltasEnteras(m, valor, pedidas);
  if (contadas || dimEq(valor.dim, D.angulo)) return contadas ?? valor;
  const giros = m?.factores.filter((f) => giraEn(f.q)) ?? [];
  if (!m || giros.length > 1 || m.factores.length < 2) return valor;
  const [giro] = giros;
  const cuenta = giro ? conGiro(m, giro, valor, nombre) : esFrecuencia ? enFrecuencia(m, nombre, pedidas) : null;
  if (!cuenta) return valor;
  const { por, unidad, dice, clave = 'vueltas', duda } = cuenta;
  if (dice) avisa(ctx, clave, dice, duda && { supuesta: true });
  const si = valor.si * por;
  if (unidad) return new Quantity(si, unidad === 'rpm' ? D.velAng : D.frec, parseUnit(unidad));
  const llana = valor.dim.with(I_ANG, 0);
  if (!dimEq(llana, D.frec)) return new Quantity(si, llana);
  // 2π·n is an angular speed, and p·n/60 a frequency
  return m.pi > 0 ? new Quantity(si, D.velAng) : new Quantity(si, D.frec, parseUnit('Hz'));
}
