import type { Nodo } from '../lenguaje/tipos';
import { type Dim, Quantity, type Unit } from '../unidades/tipos';
import type { Ambito, Contexto } from './contexto';

/** A complex number: both parts in SI, one dimension and one display unit for the two. */
export class Cx {
  constructor(
    readonly re: number,
    readonly im: number,
    readonly dim: Dim,
    readonly unit: Unit | null = null,
  ) {}
}

export type Celda = Quantity | Cx;

/** A matrix whose cells keep their own units. A vector is a one-column matrix. Operations make new ones. */
export class Matrix {
  readonly rows: number;
  readonly cols: number;
  constructor(
    readonly data: Celda[][],
    /** The two values of a ± b, and what was made of both. */
    readonly par?: boolean,
  ) {
    this.rows = data.length;
    this.cols = data[0]?.length ?? 0;
  }
}

export type NativoNodos = (args: Nodo[], evalua: (nodo: Nodo) => Valor, ambito: Ambito | null, ctx: Contexto) => Valor;

/** A function of the sheet, or one that a block program defines. */
export class Fn {
  nativo?: (args: Valor[], ambito: Ambito | null, ctx: Contexto) => Valor;
  nativoNodos?: NativoNodos;
  /** The program counts its own arguments. */
  aridadLibre?: boolean;
  esPrograma?: boolean;
  doc?: string;
  firma?: string;
  constructor(
    readonly name: string,
    readonly params: string[],
    readonly body: Nodo,
    /** What the body sees; null until the graph gives it the scope of its defining formula. */
    public scope: Ambito | null = null,
  ) {}
}

export class Bool {
  constructor(readonly bool: boolean) {}
}

export class Texto {
  /** A text made from a program's options carries one text per option and the options' names. */
  lista?: Texto[];
  claves?: string[];
  constructor(readonly texto: string) {}
}

/** A set: no two elements alike, in canonical order. */
export class Conjunto {
  constructor(readonly elems: Valor[]) {}
}

/** An element of a set that stands for itself: the a of {a, b}. */
export class Letra {
  constructor(readonly letra: string) {}
}

export interface DibujoVenn {
  tipo: 'venn';
  A: Conjunto;
  B: Conjunto;
  nA: string;
  nB: string;
  x?: Valor;
  nx?: string;
}

/** The listing of a combinatorial count. */
export interface DibujoGrupos {
  tipo: 'grupos';
  clase: 'V' | 'VR' | 'C' | 'CR' | 'P' | 'PR' | 'PC' | 'PCR';
  elems: Valor[];
  /** Each group is a list of indexes into `elems`. */
  grupos: number[][];
  /** The number of all groups, which may exceed the listed ones. */
  total: number;
  conOrden: boolean;
  circular: boolean;
}

export class Dibujo {
  constructor(readonly dibujo: DibujoVenn | DibujoGrupos) {}
}

export type Valor = Quantity | Cx | Matrix | Fn | Bool | Texto | Conjunto | Letra | Dibujo;

export const isQuantity = (v: unknown): v is Quantity => v instanceof Quantity;
/** A quantity that measures nothing, or an angle. */
export const isNumber = (v: unknown): v is Quantity => isQuantity(v) && v.isDimensionless();
export const isComplex = (v: unknown): v is Cx => v instanceof Cx;
export const isMatrix = (v: unknown): v is Matrix => v instanceof Matrix;
export const isFn = (v: unknown): v is Fn => v instanceof Fn;
export const isBool = (v: unknown): v is Bool => v instanceof Bool;
export const isTexto = (v: unknown): v is Texto => v instanceof Texto;
export const isConjunto = (v: unknown): v is Conjunto => v instanceof Conjunto;
export const isLetra = (v: unknown): v is Letra => v instanceof Letra;
export const isDibujo = (v: unknown): v is Dibujo => v instanceof Dibujo;

/** The kind of a value with its article, as messages name it. */
export function tipo(v: Valor): string {
  if (isQuantity(v)) return 'una magnitud';
  if (isComplex(v)) return 'un número complejo';
  if (isMatrix(v)) return v.cols === 1 || v.rows === 1 ? 'un vector' : 'una matriz';
  if (isFn(v)) return 'una función';
  if (isBool(v)) return 'un valor lógico';
  if (isTexto(v)) return 'un texto';
  if (isConjunto(v)) return 'un conjunto';
  if (isLetra(v)) return 'una letra de conjunto';
  return 'un dibujo';
}

/** A column vector. */
export const vec = (celdas: Celda[]): Matrix => new Matrix(celdas.map((c) => [c]));

export const hayComplejos = (m: Matrix): boolean => m.data.some((fila) => fila.some(isComplex));
