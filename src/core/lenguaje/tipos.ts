/** The trees of the formula language. Nodes have no parent links; an ambiguous line shares nodes between readings. */

export type OpBinario = '+' | '-' | '*' | '/' | 'mod' | '×' | '+-' | '-+';
export type OpComparacion = '<' | '>' | '<=' | '>=' | '!=' | '=';
export type OpConjunto = '∪' | '∩' | '∖' | '△';
export type OpRelacion = '∈' | '∉' | '∋' | '⊂' | '⊆' | '⊃' | '⊇' | '⊄' | '⊈' | '⊅';
export type OpLogico = '∧' | '∨' | '⊻' | '⇒' | '⇔';

export interface NodoNum {
  type: 'num';
  value: number;
  /** The number as written ("9.8", "2e-2"); absent on the zero that a leading ± creates. */
  text?: string;
}
export interface NodoId {
  type: 'id';
  name: string;
  /** The name came marked as a unit (written upright in the formula field). False: it is none, whatever units there are. */
  unitHint?: boolean;
  /** A name of several letters, and no product of them: the sheet says what it is. */
  entero?: true;
}
/** Parentheses stay in the tree. */
export interface NodoGrupo {
  type: 'group';
  arg: Nodo;
}
export interface NodoNeg {
  type: 'neg';
  arg: Nodo;
}
export interface NodoNo {
  type: 'not';
  arg: Nodo;
}
export interface NodoBin {
  type: 'bin';
  /** Some engines build powers as "^" or "**" here; they mean the same as a "pow" node. */
  op: OpBinario | '^' | '**';
  left: Nodo;
  right: Nodo;
  /** A product written by juxtaposition. */
  implicit?: true;
  /** Its right side was written apart with a thin space. */
  aparte?: true;
}
export interface NodoPow {
  type: 'pow';
  base: Nodo;
  exp: Nodo;
}
export interface NodoCmp {
  type: 'cmp';
  op: OpComparacion;
  left: Nodo;
  right: Nodo;
}
export interface NodoSetop {
  type: 'setop';
  op: OpConjunto;
  left: Nodo;
  right: Nodo;
}
export interface NodoSetrel {
  type: 'setrel';
  op: OpRelacion;
  left: Nodo;
  right: Nodo;
}
export interface NodoLogic {
  type: 'logic';
  op: OpLogico;
  left: Nodo;
  right: Nodo;
}
export interface NodoPrima {
  type: 'prime';
  arg: Nodo;
  /** Number of prime marks, at least 1. */
  orden: number;
  /** f′(2): the arguments that follow the marks. */
  args: Nodo[] | null;
}
export interface NodoCall {
  type: 'call';
  /** Canonical name, after the alias table. */
  name: string;
  args: Nodo[];
  /** As written; absent on calls that the reader makes itself (√, |x|, !). */
  rawName?: string;
  sinParentesis?: true;
  /** "factorial2" made from "!!". */
  dosSignos?: true;
}
/** A named argument inside a call: paso = 0.5 */
export interface NodoNombrado {
  type: 'nombrado';
  name: string;
  value: Nodo;
}
export interface NodoIndex {
  type: 'index';
  base: Nodo;
  index: Nodo[];
}
export interface NodoMatrix {
  type: 'matrix';
  rows: Nodo[][];
}
export interface NodoSet {
  type: 'set';
  elems: Nodo[];
}
/** A text between quotes, which only a program takes: saluda("Ana") */
export interface NodoTexto {
  type: 'texto';
  texto: string;
}

export type Nodo =
  | NodoNum
  | NodoId
  | NodoGrupo
  | NodoNeg
  | NodoNo
  | NodoBin
  | NodoPow
  | NodoCmp
  | NodoSetop
  | NodoSetrel
  | NodoLogic
  | NodoPrima
  | NodoCall
  | NodoNombrado
  | NodoIndex
  | NodoMatrix
  | NodoSet
  | NodoTexto;

export type TipoNodo = Nodo['type'];

export interface SentenciaVacia {
  type: 'empty';
}
/** What is measured of a thing, at a point or at a moment, as books write it: h(A) is the h_A of the sheet, once it has one. */
export interface Medida {
  nombre: string;
  /** The h, which may be a function too. */
  f: string;
  /** The A. */
  de: string;
}

/** «2 mol O2·32 g/mol»: names that only say of what, and the statement without them, for a sheet that has none of them. */
export interface ConSustancias {
  sustancias?: { nombres: readonly string[]; leida: Sentencia };
}
export interface SentenciaDefine extends ConSustancias {
  type: 'define';
  name: string;
  /** Parameter names of a function (an empty list for "f()"), null for a variable. */
  params: string[] | null;
  expr: Nodo | null;
  /** The value is to be shown. */
  show: boolean;
  /** Target unit. */
  unit: Nodo | null;
  /** The line ends in "->". */
  symbolic?: boolean;
  /** The line stops right after ":=". */
  incomplete?: true;
  /** Why what stands there cannot be read. */
  ilegible?: string;
  /** cos φ := 0,8 gives φ its value, the arc cosine of what is written; what the line shows is the cosine. */
  deFuncion?: true;
}
export interface SentenciaEval extends ConSustancias {
  type: 'eval';
  expr: Nodo;
  unit: Nodo | null;
  /** The other reading of "a = b", when the right side may be a unit. */
  alt?: SentenciaEquation;
  /** The line holds no "=" at all. */
  bare?: true;
  /** What is asked for is called so: the v of "v = d/t =". */
  nombre?: string;
  /** What is asked for is 1 by that: the R of "1/R = 1/R₁ + 1/R₂ =". */
  inversa?: string;
}
export interface SentenciaEquation extends ConSustancias {
  type: 'equation';
  left: Nodo;
  right: Nodo;
  symbolic?: true;
  /** The text after "->", as written. */
  tail?: string | null;
}
export interface SentenciaSymbolic {
  type: 'symbolic';
  expr: Nodo;
  tail: string | null;
}
export type Sentencia = (SentenciaVacia | SentenciaDefine | SentenciaEval | SentenciaEquation | SentenciaSymbolic) & {
  /** The measures that it may name: it was read with those that the sheet had. */
  hayMedidas?: readonly Medida[];
  /** It says what one of them is: h(A) := 15 m, be it with «=» alone. */
  medida?: true;
  /** The letters right behind a number that may be the sheet's: it was read with those of which other lines spoke. */
  trasNumero?: readonly string[];
  /** Those that are no units whatever the others say: the t of x = 100 − 5t. */
  dichas?: readonly string[];
  /** Some of them were read as letters. */
  sonLetras?: boolean;
};

/** What the reader asks of its caller; it needs no values. */
export interface OpcionesLectura {
  isFunction?(nombre: string): boolean;
  isUnit?(nombre: string): boolean;
  esVariable?(nombre: string): boolean;
  /** A name that whoever asks gives its values: the variable of a plot or of a table. */
  liga?(nombre: string): boolean;
}

/** Names that a tree uses and does not bind. */
export interface NombresLibres {
  vars: Set<string>;
  funcs: Set<string>;
}
