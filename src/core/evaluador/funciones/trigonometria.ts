import { EvalError } from '../../comun/errores';
import type { NodoCall } from '../../lenguaje/tipos';
import * as C from '../../numerico/complejo';
import { dimEq, dimIsZero } from '../../unidades/dimension';
import { quantity, scalar } from '../../unidades/magnitud';
import { I_ANG, Quantity } from '../../unidades/tipos';
import { avisa, type Contexto } from '../contexto';
import { bajaCx } from '../escalares';
import { cifra } from '../frase';
import { angulo, sinSentido } from '../matriz/angulo';
import { exigeAngulo } from '../nombres';
import { Cx, isComplex, isQuantity, type Valor } from '../valores';
import { type Interna, llano } from './tipos';

type FuncionC = (z: C.Complejo) => C.Complejo;

export const radianes = (x: number): Quantity => quantity(x, 'rad');

/** A plain complex number out of a function of one. */
export function conComplejo(z: Cx, nombre: string, f: FuncionC): Valor {
  if (!dimIsZero(z.dim, true)) throw new EvalError(`${nombre} necesita un número complejo sin unidades.`);
  const { re, im } = f(z);
  return bajaCx(new Cx(re, im, scalar(0).dim));
}

/** sin π is 10⁻¹⁶ only because π was rounded: what lies under the rounding of the argument is zero. */
const limpio = (y: number, x: number): number => (Math.abs(y) <= Number.EPSILON * Math.abs(x) ? 0 : y);
const seno = (x: number): number => limpio(Math.sin(x), x);
const coseno = (x: number): number => limpio(Math.cos(x), x);

const senoC: FuncionC = ({ re, im }) => C.complejo(Math.sin(re) * Math.cosh(im), Math.cos(re) * Math.sinh(im));
const cosenoC: FuncionC = ({ re, im }) => C.complejo(Math.cos(re) * Math.cosh(im), -Math.sin(re) * Math.sinh(im));
const UNO = C.complejo(1);
const I = C.complejo(0, 1);
const senhC: FuncionC = (z) => C.entre(senoC(C.por(I, z)), I);
const coshC: FuncionC = (z) => cosenoC(C.por(I, z));

/** The error of a function at one of its poles. */
const avisoAsintota = (nombre: string, x: number, donde: string, anula: string): EvalError =>
  new EvalError(
    `${nombre} no existe en ${cifra((x * 180) / Math.PI)}° (${donde}): ahí ${anula} vale 0 y la división se dispara. No es un número muy grande, es que no hay valor: ${nombre} tiende a +∞ por un lado y a −∞ por el otro. Si lo que buscas es esa tendencia, mira el límite.`,
  );

interface Trigonometrica {
  arriba(x: number): number;
  abajo?(x: number): number;
  c: FuncionC;
}
const uno = (): number => 1;
const TRIGONOMETRICAS: Record<string, Trigonometrica> = {
  sin: { arriba: seno, c: senoC },
  cos: { arriba: coseno, c: cosenoC },
  tan: { arriba: seno, abajo: coseno, c: (z) => C.entre(senoC(z), cosenoC(z)) },
  cot: { arriba: coseno, abajo: seno, c: (z) => C.entre(cosenoC(z), senoC(z)) },
  sec: { arriba: uno, abajo: coseno, c: (z) => C.entre(UNO, cosenoC(z)) },
  csc: { arriba: uno, abajo: seno, c: (z) => C.entre(UNO, senoC(z)) },
};

function divide({ arriba, abajo }: Trigonometrica, x: number, nombre: string): number {
  if (!abajo) return arriba(x);
  const divisor = abajo(x);
  if (divisor !== 0) return arriba(x) / divisor;
  throw avisoAsintota(nombre, x, 'y cada media vuelta desde ahí', abajo === seno ? 'el seno' : 'el coseno');
}

/** sen(30) is the sine of 30 radians, and whoever writes a whole number of that size means degrees. */
function avisaGrados(nodo: NodoCall, nombre: string, ctx: Contexto): void {
  let n = nodo.args[0];
  while (n?.type === 'group' || n?.type === 'neg') n = n.arg;
  if (n?.type !== 'num' || !Number.isInteger(n.value) || n.value < 10 || n.value > 3600) return;
  avisa(
    ctx,
    'grados',
    `«${nombre}(${n.value})» se calculó con ${n.value} radianes. Si son grados, escribe el signo: ${n.value}°.`,
  );
}

const directa = (t: Trigonometrica): Interna => [
  1,
  1,
  ([v], { nombre, nodo, ambito, ctx }) => {
    if (ctx.marcas?.aureo) exigeAngulo(nodo, ambito);
    if (isComplex(v)) return conComplejo(v, nombre, t.c);
    if (ctx.avisos) avisaGrados(nodo, nombre, ctx);
    const x = angulo(v!, nombre, ctx);
    if (!Number.isFinite(x)) throw new EvalError(`${nombre} no tiene valor en el infinito: oscila sin asentarse.`);
    return scalar(divide(t, x, nombre));
  },
];

interface Inversa {
  f(x: number): number;
  /** Where it exists, and the words for it. */
  dominio?: (x: number) => boolean;
  porque?: string;
}
const enUno = (x: number): boolean => Math.abs(x) <= 1;
const fueraDeUno = (x: number): boolean => Math.abs(x) >= 1;
const ANGULOS: Record<string, Inversa> = {
  asin: { f: Math.asin, dominio: enUno, porque: 'el seno de un ángulo va de −1 a 1' },
  acos: { f: Math.acos, dominio: enUno, porque: 'el coseno de un ángulo va de −1 a 1' },
  atan: { f: Math.atan },
  acot: { f: (x) => Math.PI / 2 - Math.atan(x) },
  asec: { f: (x) => Math.acos(1 / x), dominio: fueraDeUno, porque: 'la secante de un ángulo nunca está entre −1 y 1' },
  acsc: {
    f: (x) => Math.asin(1 / x),
    dominio: fueraDeUno,
    porque: 'la cosecante de un ángulo nunca está entre −1 y 1',
  },
};
const HIPERBOLICAS: Record<string, Inversa & { c?: FuncionC }> = {
  sinh: { f: Math.sinh, c: senhC },
  cosh: { f: Math.cosh, c: coshC },
  tanh: { f: Math.tanh, c: (z) => C.entre(senhC(z), coshC(z)) },
  coth: { f: (x) => 1 / Math.tanh(x), dominio: (x) => x !== 0, porque: 'en 0 se dispara' },
  sech: { f: (x) => 1 / Math.cosh(x), c: (z) => C.entre(UNO, coshC(z)) },
  csch: { f: (x) => 1 / Math.sinh(x), dominio: (x) => x !== 0, porque: 'en 0 se dispara' },
  asinh: { f: Math.asinh },
  acosh: { f: Math.acosh, dominio: (x) => x >= 1, porque: 'el coseno hiperbólico nunca baja de 1' },
  atanh: { f: Math.atanh, dominio: (x) => Math.abs(x) < 1, porque: 'la tangente hiperbólica está entre −1 y 1' },
  acoth: {
    f: (x) => Math.atanh(1 / x),
    dominio: (x) => Math.abs(x) > 1,
    porque: 'la cotangente hiperbólica nunca está entre −1 y 1',
  },
  asech: { f: (x) => Math.acosh(1 / x), dominio: (x) => x > 0 && x <= 1, porque: 'la secante hiperbólica va de 0 a 1' },
  acsch: { f: (x) => Math.asinh(1 / x), dominio: (x) => x !== 0, porque: 'en 0 se dispara' },
};

/** A cosine that a sum left a hair above 1 is 1. */
const alBorde = (x: number): number => (Math.abs(Math.abs(x) - 1) <= 4 * Number.EPSILON ? Math.sign(x) : x);

function enDominio({ f, dominio, porque }: Inversa, v: Valor | undefined, nombre: string): number {
  const x = alBorde(llano(v, `el argumento de ${nombre}`));
  if (dominio && !dominio(x)) throw new EvalError(`${nombre}(${cifra(x)}) no existe: ${porque}.`);
  return f(x);
}

function atan2([y, x]: Valor[]): Quantity {
  if (!y || !x || !isQuantity(y) || !isQuantity(x) || !dimEq(y.dim, x.dim, true)) {
    throw new EvalError('atan2(y, x) necesita dos magnitudes de la misma clase.');
  }
  if (y.si === 0 && x.si === 0)
    throw new EvalError('atan2(0, 0) no existe: el punto (0, 0) no marca ninguna dirección.');
  return radianes(Math.atan2(y.si, x.si));
}

/** A plain number given to `rad` counts as degrees. */
function aRadianes([v]: Valor[]): Quantity {
  const x = llano(v, 'el argumento de rad');
  return (v as Quantity).dim[I_ANG] ? radianes(x) : radianes((x * Math.PI) / 180);
}

const cada = <T>(tabla: Record<string, T>, f: (ficha: T) => Interna): Record<string, Interna> =>
  Object.fromEntries(Object.entries(tabla).map(([nombre, ficha]) => [nombre, f(ficha)]));

const enNumero = ({ arriba, abajo }: Trigonometrica): ((x: number) => number) => {
  const f = (x: number): number => {
    const divisor = abajo?.(x) ?? 1;
    return divisor === 0 ? Number.NaN : arriba(x) / divisor;
  };
  return (x) => (Number.isFinite(x) && !sinSentido(x) ? f(x) : Number.NaN);
};
const deInversa =
  ({ f, dominio }: Inversa) =>
  (x: number): number => {
    const v = alBorde(x);
    return !dominio || dominio(v) ? f(v) : Number.NaN;
  };
const enTabla = <T>(tabla: Record<string, T>, f: (ficha: T) => (x: number) => number) =>
  Object.entries(tabla).map(([nombre, ficha]) => [nombre, f(ficha)] as const);

/** The same functions on bare numbers: NaN where there is no value. */
export const DE_ANGULO: ReadonlyMap<string, (x: number) => number> = new Map(enTabla(TRIGONOMETRICAS, enNumero));
export const DAN_ANGULO: ReadonlyMap<string, (x: number) => number> = new Map(enTabla(ANGULOS, deInversa));
export const DE_HIPERBOLA: ReadonlyMap<string, (x: number) => number> = new Map(enTabla(HIPERBOLICAS, deInversa));

export const TRIGONOMETRIA: Record<string, Interna> = {
  ...cada(TRIGONOMETRICAS, directa),
  ...cada(ANGULOS, (ficha) => [1, 1, ([v], { nombre }) => radianes(enDominio(ficha, v, nombre))]),
  ...cada(HIPERBOLICAS, (ficha) => [
    1,
    1,
    ([v], { nombre }) =>
      isComplex(v) && ficha.c ? conComplejo(v, nombre, ficha.c) : scalar(enDominio(ficha, v, nombre)),
  ]),
  atan2: [2, 2, atan2],
  deg: [1, 1, ([v]) => new Quantity(llano(v, 'el argumento de deg'), radianes(0).dim, quantity(0, 'deg').unit)],
  rad: [1, 1, aRadianes],
};
