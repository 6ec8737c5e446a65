import { ErrorDimensional, EvalError } from '../../comun/errores';
import type { NodoCall } from '../../lenguaje/tipos';
import { describe as descrita } from '../../unidades/describe';
import type { Ambito, Contexto } from '../contexto';
import { isQuantity, tipo, type Valor } from '../valores';

/** What a built-in function may want to know beside the values of its arguments. */
export interface Llamada {
  /** The function as the user wrote it, for messages. */
  nombre: string;
  nodo: NodoCall;
  ambito: Ambito | null;
  ctx: Contexto;
}

/** A built-in function of values, with the least and the greatest number of arguments. */
export type Interna = readonly [minimo: number, maximo: number, f: (args: Valor[], llamada: Llamada) => Valor];

/** One that evaluates its arguments itself, or only some of them. */
export type Perezosa = (nodo: NodoCall, ambito: Ambito | null, ctx: Contexto) => Valor;

export const MUCHOS = Number.POSITIVE_INFINITY;

/** A plain number. `que` names it in the failure: "el exponente", "la base del logaritmo". */
export function llano(v: Valor | undefined, que: string): number {
  if (v === undefined || !isQuantity(v)) {
    throw new EvalError(`${mayuscula(que)} debe ser un número${v === undefined ? '' : `, no ${tipo(v)}`}.`);
  }
  if (!v.isDimensionless())
    throw new ErrorDimensional(`${mayuscula(que)} debe ser un número sin unidades, no ${descrita(v)}.`);
  return v.si;
}

/** A whole number, for counts and places. */
export function entero(v: Valor | undefined, que: string, minimo = Number.NEGATIVE_INFINITY): number {
  const x = llano(v, que);
  const n = Math.round(x);
  if (!Number.isFinite(x) || Math.abs(x - n) > 1e-9 * Math.max(1, Math.abs(x)) || n < minimo) {
    const desde = Number.isFinite(minimo) ? ` de ${minimo} en adelante` : '';
    throw new EvalError(`${mayuscula(que)} tiene que ser un número ENTERO${desde}.`);
  }
  return n;
}

const mayuscula = (texto: string): string => texto.charAt(0).toUpperCase() + texto.slice(1);
