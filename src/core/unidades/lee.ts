import { EvalError } from '../comun/errores';
import { bajado } from '../comun/texto';
import { ALIAS, esExpresion, PEGADAS } from './alias';
import { dimDiv, dimMul, dimPow, SIN_DIMENSION } from './dimension';
import { conPrefijo, REG } from './entradas';
import { recuerda } from './memo';
import { porNombre } from './nombres';
import { NUNCA, PREFIJOS } from './tabla';
import { type Dim, type EntradaUnidad, Unit } from './tipos';

const MARCA = 'unidad_';

/** An alias that stands for an expression, or symbols that arrived glued together. */
function compuesta(clave: string, expresion: string): EntradaUnidad | null {
  try {
    const u = parseUnit(expresion);
    return {
      sym: clave,
      dim: u.dim,
      factor: u.factor,
      offset: 0,
      nombre: `${clave} (${expresion})`,
      prefijable: false,
      prefijado: false,
      muestra: u.texto || expresion,
      compuesto: expresion,
    };
  } catch {
    return null;
  }
}

/** Two upright groups that touched arrive as "kgunidad_m": kg·m. Letters typed one by one, "kunidad_g", are one symbol. */
function pegada(texto: string): EntradaUnidad | null {
  const trozos = texto.split(MARCA).filter(Boolean);
  if (trozos.length < 2) return null;
  return trozos.every(isUnit) ? compuesta(`\u0001${texto}`, trozos.join('*')) : resolveSym(trozos.join(''));
}

function conPrefijoSuelto(texto: string): EntradaUnidad | null {
  for (const prefijo of PREFIJOS) {
    if (texto.length <= prefijo[0].length || !texto.startsWith(prefijo[0])) continue;
    const resto = texto.slice(prefijo[0].length);
    const base = REG.get(resto) ?? (ALIAS.get(resto) === 'ohm' ? REG.get('ohm') : undefined);
    if (base?.prefijable) return REG.get(prefijo[0] + base.sym) ?? conPrefijo(prefijo, base, texto);
  }
  return null;
}

/** Behind a whole prefix: but «picos», «centil» and «kilot» are words. */
const PREFIJO_ENTERO = /^(kilo|mega|giga|centi|mili|micro|nano|pico)(?![slt]$)(.+)$/;

/** Half word, half symbol: «microC», «kiloPa». */
function conPrefijoEntero(texto: string): EntradaUnidad | null {
  const [, nombre = '', resto = ''] = PREFIJO_ENTERO.exec(texto) ?? [];
  const base = REG.get(ALIAS.get(resto) ?? resto);
  const prefijo = base?.prefijable && PREFIJOS.find((p) => p[2] === nombre);
  return prefijo ? resolveSym(prefijo[0] + base.sym) : null;
}

const resuelve = recuerda((texto: string): EntradaUnidad | null => {
  const directa = REG.get(texto);
  if (directa || !texto || NUNCA.has(texto)) return directa ?? null;
  if (texto.indexOf(MARCA) > 0) return pegada(texto);
  const destino = ALIAS.get(texto);
  if (destino !== undefined) return REG.get(destino) ?? compuesta(texto, destino);
  const prefijada = conPrefijoSuelto(texto);
  if (prefijada) return prefijada;
  const nombrada = porNombre(texto);
  if (nombrada === undefined) return conPrefijoEntero(texto);
  return esExpresion(nombrada) ? compuesta(texto, nombrada) : resolveSym(nombrada);
});

/** The entry of a symbol, a name or another written form; null when it is no unit. Never throws. */
export const resolveSym = (s: string | null | undefined): EntradaUnidad | null => resuelve(String(s ?? '').trim());

export const isUnit = (nombre: string): boolean => resolveSym(nombre) !== null;

const JUNTAS = new RegExp(`(/?)(?<![A-Za-z])(${[...PEGADAS.keys()].join('|')})(?![A-Za-z])(\\^-?\\d+)?`, 'g');

/** "Nm^2/kgK" → "N*m^2/(kg*K)" */
const separa = (_: string, barra: string, forma: string, potencia = ''): string => {
  const texto = PEGADAS.get(forma)!.join('*') + potencia;
  return barra ? `/(${texto})` : texto;
};

/** «m2», «cm3», «s2»: a unit and its power, as a keyboard writes them. */
const CIFRA = '([kdcmuµμn]?m|s)([2-4])';
const CON_CIFRA = new RegExp(`(?<![\\p{L}\\d])${CIFRA}(?![\\p{L}\\d])`, 'gu');
const SOLO_CIFRA = new RegExp(`^${CIFRA}$`);

/** The unit and the figure of such a name; null for any other. */
export function separaCifra(nombre: string): [unidad: string, cifra: string] | null {
  const [, unidad, cifra] = SOLO_CIFRA.exec(nombre) ?? [];
  return unidad && cifra ? [unidad, cifra] : null;
}

const normaliza = (texto: string): string =>
  texto
    .replace(/[·×∙⋅]/g, '*')
    .replace(/−/g, '-')
    .replace(/[⁻⁰¹²³⁴-⁹][⁰¹²³⁴-⁹ᐟ]*/g, (run) => {
      const e = bajado(run);
      return e.includes('/') ? `^(${e})` : `^${e}`;
    })
    .replace(/\s+/g, '')
    .replace(CON_CIFRA, '$1^$2')
    .replace(JUNTAS, separa);

/** "m*s^(-2)" → "m·s^-2": the form in which the registry writes a unit. */
const enRegistro = (texto: string): string => {
  const t = texto
    .replace(/\*/g, '·')
    .replace(/\^\((-?[\d.]+)\)/g, '^$1')
    .replace(/\^1(?![\d.])/g, '');
  return t === '1' ? '' : t;
};

interface Termino {
  dim: Dim;
  factor: number;
}

/** Momenta and masses of particles: MeV/c, GeV/c². The c is no unit anywhere else. */
const DE_PARTICULA = /^(?:[\d.]+\*?)?[a-zA-Z]?eV\/c(?:\^2)?$/;
const LUZ: Termino = { dim: [1, 0, -1, 0, 0, 0, 0, 0, 0], factor: 299792458 };
export const esDeParticula = (texto: string): boolean => DE_PARTICULA.test(texto.replace(/[\s()]/g, ''));

const NUMERO = /^(?:\d+\.?\d*|\.\d+)(?:e-?\d+)?/i;
const EXPONENTE = /^\^(\(?)(-?)(\d+\.?\d*|\.\d+)/;
/** Nobody nests units deeper; a pasted text full of parentheses must not exhaust the stack. */
const MAX_NIVEL = 40;

class Lector {
  private i = 0;
  constructor(
    private readonly t: string,
    private readonly escrito: string,
  ) {}

  lee(): Termino {
    const r = this.expresion(0);
    if (this.i < this.t.length || !(r.factor > 0) || !Number.isFinite(r.factor)) this.noEntiendo();
    return r;
  }

  private noEntiendo(): never {
    throw new EvalError(`No entiendo la unidad «${this.escrito}»`);
  }

  private expresion(nivel: number): Termino {
    if (nivel > MAX_NIVEL) this.noEntiendo();
    let r = this.termino(nivel);
    for (let op = this.t[this.i]; op === '*' || op === '/'; op = this.t[this.i]) {
      this.i++;
      const b = this.termino(nivel);
      r =
        op === '*'
          ? { dim: dimMul(r.dim, b.dim), factor: r.factor * b.factor }
          : { dim: dimDiv(r.dim, b.dim), factor: r.factor / b.factor };
    }
    return r;
  }

  private termino(nivel: number): Termino {
    if (this.t[this.i] === '(') {
      this.i++;
      const dentro = this.expresion(nivel + 1);
      if (this.t[this.i++] !== ')') throw new EvalError(`paréntesis sin cerrar en la unidad «${this.escrito}»`);
      return this.potencia(dentro);
    }
    const numero = NUMERO.exec(this.t.slice(this.i, this.i + 30));
    if (numero) {
      this.i += numero[0].length;
      return this.potencia({ dim: SIN_DIMENSION, factor: Number(numero[0]) });
    }
    const inicio = this.i;
    while (this.i < this.t.length && !'*/^()'.includes(this.t[this.i]!)) this.i++;
    const sym = this.t.slice(inicio, this.i);
    const entrada = sym === 'c' && esDeParticula(this.t) ? LUZ : resolveSym(sym);
    if (!entrada) throw new EvalError(`No conozco la unidad «${sym}»`);
    return this.potencia(entrada);
  }

  private potencia(base: Termino): Termino {
    if (this.t[this.i] !== '^') return base;
    const leido = EXPONENTE.exec(this.t.slice(this.i, this.i + 30));
    if (!leido) throw new EvalError(`exponente no válido en la unidad «${this.escrito}»`);
    this.i += leido[0].length;
    let e = Number(leido[3]);
    const divisor = leido[1] && /^\/(\d+)/.exec(this.t.slice(this.i, this.i + 10));
    if (divisor) {
      this.i += divisor[0].length;
      e /= Number(divisor[1]);
    }
    if (!Number.isFinite(e)) throw new EvalError(`exponente no válido en la unidad «${this.escrito}»`);
    if (leido[1] && this.t[this.i++] !== ')') {
      throw new EvalError(`falta cerrar el paréntesis del exponente en «${this.escrito}»`);
    }
    if (leido[2]) e = -e;
    return { dim: dimPow(base.dim, e), factor: base.factor ** e };
  }
}

/** No unit at all. */
const SIN_UNIDAD = new Unit(SIN_DIMENSION, 1);

const lee = recuerda((escrito: string): Unit => {
  const t = normaliza(escrito);
  if (!t) return SIN_UNIDAD;
  const sola = resolveSym(t);
  if (sola) return new Unit(sola.dim, sola.factor, sola.offset, sola.muestra ?? sola.sym);
  const { dim, factor } = new Lector(t, escrito).lee();
  return new Unit(dim, factor, 0, enRegistro(t));
});

/** Reads a unit text such as "km/h" or "J/(kg·K)". Throws in Spanish when it is not one. */
export const parseUnit = (texto: string | null | undefined): Unit => lee(String(texto ?? '').trim());
