/*
 * Step-like functions of a real number, and the choice of a value by conditions. The first group
 * receives its arguments already evaluated and compares their SI values with 0. The conditional
 * ones receive the unread nodes and evaluate them one at a time, so a branch that is not chosen
 * cannot fail.
 */
import { EvalError } from '../../comun/errores';
import type { Nodo } from '../../lenguaje/tipos';
import { scalar } from '../../unidades/magnitud';
import { Quantity } from '../../unidades/tipos';
import { evaluate } from '../despacho';
import { sumaCelda } from '../escalares';
import { isBool, isQuantity, tipo, type Valor } from '../valores';
import { type Interna, llano, type Perezosa } from './tipos';

const real = (v: Valor | undefined, nombre: string): Quantity => {
  if (v && isQuantity(v)) return v;
  throw new EvalError(`${nombre} necesita un número real, no ${v ? tipo(v) : 'nada'}.`);
};

/** 0 before the origin, 1 after it, and one half at the jump unless another value is asked for. */
const escalon = (x: Quantity, enCero = 0.5): number => (x.si > 0 ? 1 : x.si < 0 ? 0 : enCero);

/**
 * The cast holds because both sides have passed through real.
 */
const desde = (x: Quantity, a: Quantity): Quantity => sumaCelda(x, a, '-') as Quantity;

export const PASOS: Record<string, Interna> = {
  heaviside: [
    1,
    2,
    ([x, enCero], { nombre }) =>
      scalar(escalon(real(x, nombre), enCero ? llano(enCero, 'el valor del escalón en 0') : undefined)),
  ],
  dirac: [
    1,
    1,
    ([x], { nombre }) => {
      if (real(x, nombre).si !== 0) return scalar(0);
      throw new EvalError('La delta de Dirac no tiene valor en 0: solo su integral lo tiene, y vale 1.');
    },
  ],
  pulso: [
    3,
    3,
    (args, { nombre }) => {
      const [x, a, b] = args.map((v) => real(v, nombre)) as [Quantity, Quantity, Quantity];
      // One step up at a and one down at b: between them 1 - 0 = 1, beyond b 1 - 1 = 0, and on
      // either edge one half. With a greater than b the pulse is -1.
      return scalar(escalon(desde(x, a)) - escalon(desde(x, b)));
    },
  ],
  rampa: [
    1,
    1,
    ([v], { nombre }) => {
      const x = real(v, nombre);
      return new Quantity(Math.max(0, x.si), x.dim, x.unit);
    },
  ],
};

/**
 * Only a truth value counts: a number is refused, not read as true or false.
 */
function seCumple(v: Valor, nombre: string): boolean {
  if (isBool(v)) return v.bool;
  throw new EvalError(`Las condiciones de ${nombre} se cumplen o no, como x > 2, y aquí hay ${tipo(v)}.`);
}

/** The value of the first condition that holds; the others are never evaluated. */
const trozos: Perezosa = ({ args, name }, ambito, ctx) => {
  const valor = (n: Nodo): Valor => evaluate(n, ambito, ctx);
  if (args.length < 2) {
    throw new EvalError('trozos(condición, valor, condición, valor, …) necesita al menos una condición con su valor.');
  }
  // Goes by pairs and leaves out an unpaired last argument: of five, the pairs start at 0 and 2,
  // and the fifth is the value for all other cases.
  for (let k = 0; k + 1 < args.length; k += 2) {
    if (seCumple(valor(args[k]!), name)) return valor(args[k + 1]!);
  }
  if (args.length % 2) return valor(args.at(-1)!);
  throw new EvalError(
    'Aquí la función a trozos no tiene valor: ninguna de sus condiciones se cumple. Añade al final el valor de «en los demás casos».',
  );
};

const si: Perezosa = (nodo, ambito, ctx) => {
  if (nodo.args.length < 2 || nodo.args.length > 3) {
    throw new EvalError(
      'si(condición, valor, si no) lleva una condición, el valor cuando se cumple y el valor cuando no.',
    );
  }
  // Three arguments are one pair and a default. With two, a condition that fails ends in the error
  // of trozos.
  return trozos(nodo, ambito, ctx);
};

export const CONDICIONES: Record<string, Perezosa> = { trozos, si };
