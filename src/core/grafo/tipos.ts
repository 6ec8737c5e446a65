import type { Motivo } from '../comun/errores';
import type { Ambito, Aviso, Contexto } from '../evaluador/contexto';
import type { Valor } from '../evaluador/valores';
import type { Sentencia } from '../lenguaje/tipos';
import type { Formato } from '../unidades/tipos';

/** [y, x] of the region's top-left corner, in pixels of the paper. */
export type Posicion = readonly [number, number];

export interface Muestra {
  latex: string;
  texto: string;
}

/**
 * What a line has found for some letters. It defines none of them: a line below counts with them where it has no newer
 * value, as `hallados.ts` tells.
 */
export interface Hallazgo {
  /** The letters that were found, or are being looked for. */
  nombres: readonly string[];
  /** Every answer with the values of its letters, several where it cannot be told which one is meant; null while it is on its way. */
  soluciones: readonly Readonly<Record<string, Valor>>[] | null;
  /** Why other answers were left out. */
  porque?: string;
  /** The line has its name before it, as m = 4/2 =, and solves no equation. */
  deLinea?: true;
  /** It ends a system that nobody has solved: what its letters are worth contradicts one of its equations. */
  enSistema?: true;
}

/** A value that was found above and counted in a result. */
export interface Hallado {
  nombre: string;
  valor: Valor;
  /** The region that found it. */
  de: string;
  /** The region that reads it: the formula itself, or a function that it calls. */
  lee?: string;
  /** The value that the name has by its definition, which gave way. */
  antes?: Valor;
  /** The formula speaks of the constant of physics that has its name, and counts with that. */
  esConstante?: true;
  /** Of several answers it is the only one that can be: why. */
  porque?: string;
  /** A system above looks for it, and nobody has solved that one. */
  enSistema?: true;
}

/** What evaluating a region gives; the region receives it and repaints. */
export interface Resultado {
  /** The name or names this region defines. */
  writes: string | string[] | null;
  value?: Valor;
  /** Each name's own value, when a region defines several. */
  valores?: Record<string, Valor> | null;
  /** Why a name has no value, when a region defines several and some of them failed. */
  errores?: Record<string, string> | null;
  display: Muestra | null;
  error: string | null;
  /** Name of the error kind that was thrown. */
  errorName?: string;
  /** It failed for want of a letter's value, its own or one above. */
  sinValor?: true;
  /** What the error is about, for whoever acts on it. */
  motivo?: Motivo;
  /** The work belongs to the algebra engine; there is no value and no error. */
  needsSymbolic: boolean;
  kind: Sentencia['type'] | 'custom' | 'error' | 'ciclo' | (string & {});
  avisos?: Aviso[];
  /** The names that were read as units. */
  unidades?: string[];
  /** Ids of the members of the circle. */
  ciclo?: string[];
  /** What a region passes to itself through its own node. */
  extra?: unknown;
  /** What it counted with that was found above and is nobody's definition. */
  hallados?: Hallado[];
  /** What was found above for a name that keeps the value that somebody moves. */
  ofrecidos?: Hallado[];
  /** Found above, and any of them may be meant: the values that each answer gives to the names that it needs. */
  varias?: Hallado[][];
  /** A line above is still looking for what it needs. */
  espera?: true;
  /** The failure is inherited from a name that this region reads. */
  dependencyError?: boolean;
  /** The algebra engine's answer, kept for exports. */
  symbolicLatex?: string;
}

/** What a region's compute function answers; all of it optional. */
export type Respuesta = Partial<
  Pick<Resultado, 'value' | 'valores' | 'errores' | 'display' | 'error' | 'needsSymbolic' | 'kind' | 'extra'>
>;

export type FuncionCalculo = (ambito: Ambito, ctx: Contexto) => Respuesta;

/** What a region gives the graph: a parsed statement, or a function that computes its values. */
export interface EspecGrafo {
  statement?: Sentencia | null;
  evalFn?: FuncionCalculo | null;
  reads?: Iterable<string>;
  funcs?: Iterable<string>;
  /** Names it may read: they order and trigger recalculation but never make a circle. */
  posibles?: Iterable<string>;
  writes?: string | string[] | null;
  /** A block program with parameters defines a function. */
  esFuncion?: boolean;
  /** It looks for letters itself: one that a line above has found stays open. */
  busca?: boolean;
  formato?: Formato | null;
  /** Parses the region's text again after the set of the sheet's functions changed. */
  reanaliza?: (() => Sentencia) | null;
  /** For regions that compute: what they give now, asked again after that set changed. */
  relee?: (() => EspecGrafo | null) | null;
  order?: Posicion;
}

export interface GraphNode {
  id: string;
  order: Posicion;
  statement: Sentencia | null;
  evalFn: FuncionCalculo | null;
  reads: Set<string>;
  funcs: Set<string>;
  posibles: Set<string>;
  writes: string | string[] | null;
  esFuncion: boolean;
  formato: Formato | null;
  result: Resultado | null;
  hallazgo: Hallazgo | null;
  reanaliza: (() => Sentencia) | null;
  /** Signature of the set of functions under which the statement was parsed. */
  firmaFun: string;
}

export interface Definicion {
  name: string;
  id: string;
  value: Valor | undefined;
  order: Posicion;
  error: string | null;
}
