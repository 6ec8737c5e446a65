import type { NodoHC } from '../tipos';
import { aNumero, type ErrorHC, error, num, numerosDe, porCeldas, type ValorHC } from '../valores';

export type Funcion = (args: ValorHC[]) => ValorHC;

/** Where the formula stands. */
export interface Aqui {
  r: number;
  c: number;
}

/** A function that does not need the value of every argument. */
export type Perezosa = (args: NodoHC[], evalua: (nodo: NodoHC) => ValorHC, aqui: Aqui) => ValorHC;

export const VALOR = (porque: string): ErrorHC => error('#VALUE!', porque);
export const NUM = (porque: string): ErrorHC => error('#NUM!', porque);
export const DIV = (porque: string): ErrorHC => error('#DIV/0!', porque);
export const ND = (porque: string): ErrorHC => error('#N/A', porque);

const cuantos = (min: number, max: number): string =>
  min === max ? `${min}` : max === Number.POSITIVE_INFINITY ? `al menos ${min}` : `de ${min} a ${max}`;

/** Refuses another count of arguments. */
export const conArgs =
  (min: number, max: number, fn: Funcion): Funcion =>
  (args) =>
    args.length < min || args.length > max ? VALOR(`recibe ${cuantos(min, max)} valores`) : fn(args);

type DeNumeros = (...n: number[]) => number | ErrorHC;

/** A function of so many single numbers; what is left out is undefined. */
export const deNumeros = (min: number, max: number, fn: DeNumeros): Funcion =>
  conArgs(min, max, (args) =>
    porCeldas(args, (unos) => {
      const numeros: number[] = [];
      for (const arg of unos) {
        const n = aNumero(arg);
        if (typeof n !== 'number') return n;
        numeros.push(n);
      }
      const r = fn(...numeros);
      return typeof r === 'number' ? num(r) : r;
    }),
  );

export const de1 = (fn: (x: number) => number | ErrorHC): Funcion => deNumeros(1, 1, fn);

/** Of two numbers, of which the second may have a value of its own. */
export const dos = (fn: (a: number, b: number) => number | ErrorHC, porDefecto?: number): Funcion => {
  const hecha = deNumeros(porDefecto === undefined ? 2 : 1, 2, (a, b = porDefecto!) => fn(a!, b));
  return (args) => {
    const faltan = args.length > 2 || args.length < (porDefecto === undefined ? 2 : 1);
    return faltan ? VALOR('recibe dos valores') : hecha(args);
  };
};

/** A function of all the numbers among its arguments. */
export const deLista =
  (fn: (lista: number[]) => number | ErrorHC): Funcion =>
  (args) => {
    const lista = numerosDe(args);
    if (!Array.isArray(lista)) return lista;
    const r = fn(lista);
    return typeof r === 'number' ? num(r) : r;
  };

export const suma = (lista: readonly number[]): number => {
  let s = 0;
  for (const x of lista) s += x;
  return s;
};

export const media = (lista: readonly number[]): number => suma(lista) / lista.length;
