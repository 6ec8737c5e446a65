import { ErrorDimensional, EvalError } from '../comun/errores';
import { menos } from '../comun/texto';
import * as C from '../numerico/complejo';
import { add, div, mul, pow } from '../unidades/aritmetica';
import { describe as descrita } from '../unidades/describe';
import { dimEq, dimIsZero, SIN_DIMENSION } from '../unidades/dimension';
import { cifras, format } from '../unidades/formato';
import { scalar } from '../unidades/magnitud';
import { I_ANG, Quantity } from '../unidades/tipos';
import { enFrase } from './frase';
import { describeC } from './muestra';
import { type Celda, Cx, isComplex, isQuantity, type Valor } from './valores';

/** The operations on single numbers, real or complex, with their units. */

export type Signo = '+' | '-';
export const VERBO = { '+': 'sumar', '-': 'restar' } as const;

export const aCx = (v: Celda): Cx => (isComplex(v) ? v : new Cx(v.si, 0, v.dim, v.unit));
/** A complex result without an imaginary part is a real quantity. */
export const bajaCx = (z: Cx): Celda => (z.im === 0 ? new Quantity(z.re, z.dim, z.unit) : z);

export const esEscalar = (v: Valor): v is Celda => isQuantity(v) || isComplex(v);
const esCero = (z: Cx): boolean => z.re === 0 && z.im === 0;

/** Which of two numbers gives the class of their sum: a zero has none, and an angle gives way to a plain number. */
function claseDeSuma(x: Cx, y: Cx): Cx {
  if (esCero(x)) return y;
  if (!esCero(y) && Math.abs(x.dim[I_ANG]!) > Math.abs(y.dim[I_ANG]!)) return y;
  return x;
}

/**
 * What is left when a part cancels is rounding noise once it lies under the last digits of the numbers. A part that was
 * that small from the start is kept.
 */
const RUIDO = 4 * Number.EPSILON;
const sinRuido = (parte: number, deDonde: number, tamano: number): number =>
  Math.abs(parte) <= RUIDO * tamano && Math.abs(parte) < 1e-3 * deDonde ? 0 : parte;

const tamano = (z: C.Complejo): number => Math.hypot(z.re, z.im);

function sumaC(a: Celda, b: Celda, op: Signo): Celda {
  const x = aCx(a);
  const y = aCx(b);
  if (!dimEq(x.dim, y.dim, true) && !esCero(x) && !esCero(y)) {
    throw new ErrorDimensional(
      `No se puede ${VERBO[op]} ${describeC(x)} con ${describeC(y)}: son magnitudes de distinta clase.`,
    );
  }
  const z = op === '+' ? C.suma(x, y) : C.resta(x, y);
  const mayor = Math.max(tamano(x), tamano(y));
  const re = sinRuido(z.re, Math.max(Math.abs(x.re), Math.abs(y.re)), mayor);
  const im = sinRuido(z.im, Math.max(Math.abs(x.im), Math.abs(y.im)), mayor);
  const clase = claseDeSuma(x, y);
  return bajaCx(new Cx(re, im, clase.dim, dimEq(x.dim, y.dim) ? (x.unit ?? y.unit) : clase.unit));
}

const una = ({ dim, unit }: Celda): Quantity => new Quantity(1, dim, unit);

/** Class and display unit of a product or quotient of complex numbers: those of the same operation on two ones. */
function porC(a: Celda, b: Celda): Celda {
  const [x, y] = [aCx(a), aCx(b)];
  const z = C.por(x, y);
  const mayor = tamano(x) * tamano(y);
  const re = sinRuido(z.re, Math.abs(x.re * y.re), mayor);
  const im = sinRuido(z.im, Math.abs(x.re * y.im), mayor);
  const { dim, unit } = mul(una(a), una(b));
  return bajaCx(new Cx(re, im, dim, unit));
}

function entreC(a: Celda, b: Celda): Celda {
  const divisor = aCx(b);
  if (esCero(divisor)) {
    throw new EvalError(
      'No se puede dividir entre cero, tampoco con números complejos: el cero no tiene inverso. Mira si el denominador se anula con los valores que tiene ahora la hoja.',
    );
  }
  const { re, im } = C.entre(aCx(a), divisor);
  const { dim, unit } = div(una(a), una(b));
  return bajaCx(new Cx(re, im, dim, unit));
}

const seis = (x: number): string => menos(cifras(x, 6));

const ceroAlNegativo = (e: number, nodo?: unknown): EvalError =>
  new EvalError(
    `Cero elevado a un exponente negativo (0^${seis(e)}) no existe: es 1/0^${seis(-e)}, dividir entre cero. No es que el resultado sea infinito: no hay ningún número que lo sea. Mira si la base se anula con los valores que tiene ahora la hoja.`,
    nodo,
  );

function potenciaDeExponenteComplejo(z: Cx, w: Cx): Celda {
  if (!dimIsZero(z.dim, true) || !dimIsZero(w.dim, true)) {
    throw new EvalError('Con exponente complejo, la base y el exponente tienen que ser números sin unidades.');
  }
  if (esCero(z)) throw new EvalError('Cero elevado a un exponente complejo no está definido.');
  const { re, im } = C.exp(C.por(w, C.ln(z)));
  return bajaCx(new Cx(re, im, SIN_DIMENSION));
}

function potenciaC(a: Celda, b: Celda, nodo?: unknown): Celda {
  const z = aCx(a);
  if (isComplex(b)) return potenciaDeExponenteComplejo(z, b);
  if (!b.isDimensionless()) throw new EvalError('El exponente debe ser un número sin unidades.');
  const e = b.si;
  if (esCero(z) && e < 0) throw ceroAlNegativo(e, nodo);
  if (e === 0) return scalar(1);
  const { re, im } = C.potencia(z, e);
  const { dim, unit } = pow(una(z), e);
  return bajaCx(new Cx(re, im, dim, Number.isInteger(e) ? unit : null));
}

function potenciaQ(a: Quantity, b: Quantity, nodo?: unknown): Celda {
  const e = b.si;
  const sinUnidades = b.isDimensionless();
  if (a.si === 0 && e < 0 && sinUnidades) throw ceroAlNegativo(e, nodo);
  if (a.si < 0 && !Number.isInteger(e) && Number.isFinite(e)) {
    if (!sinUnidades || !a.isDimensionless()) {
      throw new EvalError(
        `Raíz de un número negativo con unidades: el resultado no es real (${enFrase(format(a).texto)}^${enFrase(format(b).texto)}).`,
        nodo,
      );
    }
    const { re, im } = C.potencia(aCx(a), e);
    return bajaCx(new Cx(re, im, a.dim));
  }
  if (!Number.isFinite(e) && !a.isDimensionless()) {
    throw new EvalError('Una magnitud con unidades solo se eleva a un número finito.', nodo);
  }
  return pow(a, b);
}

/** A number raised to a number, real or complex. */
export const potenciaEscalar = (a: Celda, b: Celda, nodo?: unknown): Celda =>
  isQuantity(a) && isQuantity(b) ? potenciaQ(a, b, nodo) : potenciaC(a, b, nodo);

export const sumaCelda = (x: Celda, y: Celda, op: Signo = '+'): Celda =>
  isQuantity(x) && isQuantity(y) ? add(x, y, op) : sumaC(x, y, op);
export const porCelda = (x: Celda, y: Celda): Celda => (isQuantity(x) && isQuantity(y) ? mul(x, y) : porC(x, y));
export const entreCelda = (x: Celda, y: Celda): Celda => (isQuantity(x) && isQuantity(y) ? div(x, y) : entreC(x, y));

/** The remainder with the sign of the divisor; a quotient that rounding puts beside a whole number leaves none. */
export function resto(a: number, b: number): number {
  const q = a / b;
  const entero = Math.round(q);
  // that of whole numbers is exact, however large they are
  const enteros = Number.isInteger(a) && Number.isInteger(b);
  if (!enteros && Math.abs(q - entero) <= 4 * Number.EPSILON * Math.max(1, Math.abs(q))) return 0;
  const r = a % b;
  return r !== 0 && r < 0 !== b < 0 ? r + b : r;
}

export function moduloMag(a: Valor, b: Valor): Quantity {
  if (!isQuantity(a) || !isQuantity(b)) throw new EvalError('El resto (mod) es de dos magnitudes.');
  if (b.si === 0) {
    throw new EvalError(
      'El resto de dividir entre cero no existe: mira si el divisor se anula con los valores que tiene ahora la hoja.',
    );
  }
  if (!dimEq(a.dim, b.dim, true)) {
    throw new ErrorDimensional(
      `El resto mod(a, b) necesita dos magnitudes de la misma clase —mod(7 m, 2 m) = 1 m—, y llegaron ${descrita(a)} y ${descrita(b)}.`,
    );
  }
  // 7^20 has lost its last digits, and they are what is asked for
  if (Number.isInteger(b.si) && Math.abs(a.si) > Number.MAX_SAFE_INTEGER) {
    throw new EvalError(
      `El resto solo es exacto hasta ${Number.MAX_SAFE_INTEGER}. Con «→» en vez de «=» sale con números más grandes.`,
      undefined,
      { clase: 'sin-cifras' },
    );
  }
  return new Quantity(resto(a.si, b.si), a.dim, a.unit);
}
