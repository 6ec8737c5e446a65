import { ErrorDimensional, EvalError } from '../comun/errores';
import { coma } from '../comun/texto';
import { ambasDerivadas, unidadDerivada } from './derivada';
import { describe } from './describe';
import { dimDiv, dimEq, dimIsZero, dimKey, dimMul, dimPow, SIN_DIMENSION } from './dimension';
import { eleva, factoresDeTexto, textoDeFactores } from './factores';
import { cifras, format } from './formato';
import { esDiferencia, unidadDiferencia } from './hercio';
import { UnaUnidad } from './magnitud';
import { type Dim, Quantity, Unit } from './tipos';

/**
 * Below this part of the larger operand a sum is rounding noise: 0.1 + 0.2 - 0.3 is 0, and so is what sines and cosines
 * leave of two forces that cancel.
 */
const RUIDO = 16 * Number.EPSILON;

/** Up to here two whole numbers differ by far more than their rounding, or by nothing. */
const EXACTOS = 2 ** 51;
const sonEnteros = (a: Quantity, b: Quantity): boolean =>
  Number.isInteger(a.si) && Number.isInteger(b.si) && Math.max(Math.abs(a.si), Math.abs(b.si)) <= EXACTOS;

/** How large the terms were of which a sum left little: 10 - 9.9 - 0.1 is 0 beside the 10. */
const TALLAS = new WeakMap<Quantity, number>();
const tallaDe = (q: Quantity): number => Math.max(TALLAS.get(q) ?? 0, Math.abs(q.si));

/** What a zero without unit was multiplied by: v₀·t below v₀ := 0 is no more 0 s than it is 0 m. */
const SIN_CLASE = new WeakSet<Quantity>();
const ceroSuelto = (z: Quantity): boolean => z.si === 0 && (dimIsZero(z.dim) || SIN_CLASE.has(z));

/** A zero without unit takes the class of the other side, but beside °C it could be 0 K or 0 °C. */
const ceroSinClase = (z: Quantity, otra: Quantity): boolean => ceroSuelto(z) && !otra.unit?.offset;

/** The product of two values; «0 s», with its unit, is a time. */
function conCero(producto: Quantity, a: Quantity, b: Quantity): Quantity {
  const suelto = producto.si === 0 && ((ceroSuelto(a) && !(b instanceof UnaUnidad)) || ceroSuelto(b));
  if (suelto) SIN_CLASE.add(producto);
  return producto;
}

const escrita = (q: Quantity): string => coma(format(q).texto);

function dosAbsolutas(a: Quantity, b: Quantity): never {
  const escala = b.unit!.texto;
  const grado = escala.includes('F') ? 'Δ°F' : escala.includes('C') ? 'Δ°C' : 'K';
  throw new ErrorDimensional(
    `No se pueden sumar dos temperaturas absolutas (${describe(a)} + ${describe(b)}): el cero de la escala se contaría dos veces. Si querías subir la temperatura, escribe la diferencia: «${escrita(a)} + ${coma(cifras(b.value(), 6))} ${grado}».`,
  );
}

/** The display unit of a sum in which at least one side is on a shifted scale. */
function unidadDeTemperaturas(a: Quantity, b: Quantity, op: '+' | '-'): Unit {
  const ua = a.unit;
  const ub = b.unit;
  if (ua?.offset && ub?.offset) return op === '+' ? dosAbsolutas(a, b) : unidadDiferencia(ua);
  if (ua?.offset) return ua;
  if (op === '+') return ub!;
  if (esDiferencia(ua)) {
    throw new ErrorDimensional(
      `No se puede restar una temperatura absoluta de una diferencia de temperaturas (${describe(a)} − ${describe(b)}): el resultado no es ni una temperatura ni un incremento. Si querías bajar la temperatura, escríbelo al revés: «${escrita(b)} − ${escrita(a)}».`,
    );
  }
  return unidadDiferencia(ub!);
}

function suma(a: Quantity, b: Quantity, op: '+' | '-', si: number): Quantity {
  let { dim } = a;
  let { unit } = a;
  if (dim !== b.dim && !dimEq(dim, b.dim, true)) {
    if (ceroSinClase(a, b)) ({ dim, unit } = b);
    else if (!ceroSinClase(b, a)) {
      throw new ErrorDimensional(
        `No se puede ${op === '+' ? 'sumar' : 'restar'} ${describe(a)} con ${describe(b)}: son magnitudes de distinta clase.`,
      );
    }
  }
  if (a.unit?.offset || b.unit?.offset) return new Quantity(si, dim, unidadDeTemperaturas(a, b, op));
  // 300 + 20 % is 300.2, not 30020 %
  if (!a.unit !== !b.unit && a.si !== 0 && b.si !== 0 && dimIsZero(dim) && dimIsZero(b.dim))
    return new Quantity(si, dim);
  return new Quantity(si, dim, unit ?? b.unit);
}

export function add(a: Quantity, b: Quantity, op: '+' | '-' = '+'): Quantity {
  const si = op === '+' ? a.si + b.si : a.si - b.si;
  const talla = Math.max(tallaDe(a), tallaDe(b));
  if (!(Math.abs(si) < talla / 4) || talla === Number.POSITIVE_INFINITY) return suma(a, b, op, si);
  if (Math.abs(si) <= RUIDO * talla && !sonEnteros(a, b)) return suma(a, b, op, 0);
  const r = suma(a, b, op, si);
  TALLAS.set(r, talla);
  return r;
}

export const sub = (a: Quantity, b: Quantity): Quantity => add(a, b, '-');

interface Clase {
  dim: Dim;
  unit: Unit | null;
}

/** What a value's class hangs on: the same object for every value written in the same unit. */
const claveDe = (q: Quantity): object => (q instanceof UnaUnidad ? q : (q.unit ?? q.dim));

type Memoria = WeakMap<object, WeakMap<object, Clase>>;

const PRODUCTOS: Memoria = new WeakMap();
const COCIENTES: Memoria = new WeakMap();

function nuevaClase(a: Quantity, b: Quantity, op: '*' | '/'): Clase {
  const dim = op === '*' ? dimMul(a.dim, b.dim) : dimDiv(a.dim, b.dim);
  const unit = unidadDerivada(dim, a, b, op);
  return { dim: dimIsZero(dim) ? SIN_DIMENSION : dim, unit };
}

const CANONICAS = new Map<string, Dim>();

/** The value with the one vector of all that are equal, so that what was worked out serves fresh vectors too. */
function canonico(q: Quantity): Quantity {
  if (q.unit) return q;
  const clave = dimKey(q.dim);
  const dim = CANONICAS.get(clave);
  if (!dim) CANONICAS.set(clave, q.dim);
  return !dim || dim === q.dim ? q : new Quantity(q.si, dim);
}

/** Class and display unit of a product or a quotient. They hang on the units alone, so each pair is worked out once. */
function clase(a: Quantity, b: Quantity, op: '*' | '/'): Clase {
  if ((a.unit && !dimEq(a.unit.dim, a.dim)) || (b.unit && !dimEq(b.unit.dim, b.dim))) return nuevaClase(a, b, op);
  const memoria = op === '*' ? PRODUCTOS : COCIENTES;
  const ka = claveDe(a);
  const kb = claveDe(b);
  const vista = memoria.get(ka)?.get(kb);
  if (vista) return vista;
  const x = canonico(a);
  const y = canonico(b);
  const r = x === a && y === b ? nuevaClase(a, b, op) : clase(x, y, op);
  const fila = memoria.get(ka) ?? new WeakMap<object, Clase>();
  memoria.set(ka, fila.set(kb, r));
  return r;
}

const hecha = (si: number, { dim, unit }: Clase, a: Quantity, b: Quantity): Quantity =>
  a instanceof UnaUnidad && b instanceof UnaUnidad ? new UnaUnidad(si, dim, unit) : new Quantity(si, dim, unit);

export function mul(a: Quantity, b: Quantity): Quantity {
  const si = a.si * b.si;
  if (a.dim === SIN_DIMENSION && b.dim === SIN_DIMENSION && !a.unit && !b.unit) return new Quantity(si, SIN_DIMENSION);
  return conCero(hecha(si, clase(a, b, '*'), a, b), a, b);
}

export function div(a: Quantity, b: Quantity): Quantity {
  if (b.si === 0) {
    throw new EvalError(
      `No se puede dividir entre cero. No es que el resultado sea infinito: es que no existe ningún número que multiplicado por 0 dé ${coma(cifras(a.si, 6))}. Mira si el denominador se anula con los valores que tiene ahora la hoja.`,
    );
  }
  const si = a.si / b.si;
  if (a.dim === SIN_DIMENSION && b.dim === SIN_DIMENSION && !a.unit && !b.unit) return new Quantity(si, SIN_DIMENSION);
  return conCero(hecha(si, clase(a, b, '/'), a, b), a, b);
}

const esMultiplo = (e: number, de: number): boolean => Math.abs(e * de - Math.round(e * de)) < 1e-9 * de;

/** A unit text raised to a whole power, factor by factor: "km/h" squared is "km^2/h^2". */
function potenciaTexto(texto: string, e: number): string | null {
  const factores = factoresDeTexto(texto);
  return factores && textoDeFactores(eleva(factores, e));
}

function unidadDePotencia(a: Quantity, e: number, dim: Dim): Unit | null {
  const u = a.unit;
  const entera = Number.isInteger(e) && e >= 1;
  if (u && !u.offset && entera && !dimIsZero(dim, true)) {
    const conNombre = e >= 2 && ambasDerivadas(u, u);
    if ((e <= 3 && u.factor !== 1) || conNombre || a instanceof UnaUnidad) {
      const texto = potenciaTexto(u.texto, e);
      const factor = u.factor ** e;
      if (texto && factor > 0 && Number.isFinite(factor)) return new Unit(dim, factor, 0, texto);
    }
  }
  return unidadDerivada(dim, a, null, '^');
}

const POTENCIAS = new WeakMap<object, Map<number, Clase>>();

function claseDePotencia(a: Quantity, e: number): Clase {
  const clave = claveDe(a);
  let fila = POTENCIAS.get(clave);
  if (!fila || fila.size > 50) POTENCIAS.set(clave, (fila = new Map()));
  let r = fila.get(e);
  if (!r) {
    const dim = dimPow(a.dim, e);
    fila.set(e, (r = { dim, unit: unidadDePotencia(a, e, dim) }));
  }
  return r;
}

export function pow(a: Quantity, p: Quantity | number): Quantity {
  if (p instanceof Quantity && !p.isDimensionless()) {
    throw new ErrorDimensional(`El exponente no puede tener unidades (${describe(p)}).`);
  }
  const e = p instanceof Quantity ? p.si : p;
  const si = a.si ** e;
  if (dimIsZero(a.dim)) return new Quantity(si, SIN_DIMENSION);
  if (e === 1) return a;
  // the fourth root of K⁴ is K
  const entera = (): boolean => dimPow(a.dim, e).every(Number.isInteger);
  if (!a.isDimensionless() && !esMultiplo(e, 2) && !esMultiplo(e, 3) && !entera()) {
    throw new ErrorDimensional(
      `Una magnitud con unidades solo se puede elevar a exponentes enteros o fraccionarios sencillos (llegó ${coma(String(e))}).`,
    );
  }
  const { dim, unit } = claseDePotencia(a, e);
  return a instanceof UnaUnidad ? new UnaUnidad(si, dim, unit) : new Quantity(si, dim, unit);
}

/** The opposite quantity in the same unit: on a shifted scale, -(5 °C) is -5 °C. */
export function neg(q: Quantity): Quantity {
  const offset = q.unit?.offset ?? 0;
  return new Quantity(2 * offset - q.si, q.dim, q.unit);
}
