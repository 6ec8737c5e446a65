import type { Ambito, Contexto } from '../../../core/evaluador/contexto';
import type { Fn, Valor } from '../../../core/evaluador/valores';
import type { Nodo } from '../../../core/lenguaje/tipos';
import type { Codigo } from './compila/codigo';

/** A formula of a program: the text that the engine reads, and the LaTeX that its field shows. */
export interface TextoCampo {
  txt: string;
  tex?: string;
}

/** A branch of a «si» or a case of a «según». */
export interface RamaPrograma extends TextoCampo {
  id: string;
  cuerpo: NodoPrograma[];
}

interface ConCuerpo {
  cuerpo: NodoPrograma[];
}

/** What each kind of block holds beside its id and its kind. */
interface Campos {
  linea: TextoCampo;
  si: { ramas: RamaPrograma[]; sino: NodoPrograma[] | null };
  segun: TextoCampo & { casos: RamaPrograma[]; otro: NodoPrograma[] | null };
  para: ConCuerpo & { var: string; desde: TextoCampo; hasta: TextoCampo; paso: TextoCampo | null };
  paracada: ConCuerpo & { var: string; en: TextoCampo };
  mientras: ConCuerpo & TextoCampo;
  /** Its text is the «hasta que» condition. */
  repetir: ConCuerpo & TextoCampo;
  veces: ConCuerpo & TextoCampo;
  devolver: TextoCampo;
  mostrar: TextoCampo;
  romper: unknown;
  continuar: unknown;
  nota: { texto: string };
  funcion: ConCuerpo & { nombre: string; params: string[]; doc: string };
}

export type TipoBloque = keyof Campos;
export type TipoCiclo = 'para' | 'paracada' | 'mientras' | 'repetir' | 'veces';
export type Bloque<T extends TipoBloque> = { id: string; t: T } & Campos[T];
export type Ciclo = { [T in TipoCiclo]: Bloque<T> }[TipoCiclo];
export type NodoPrograma = { [T in TipoBloque]: Bloque<T> }[TipoBloque];

/** A program, and the shape in which a function card is read as one. */
export interface ArbolPrograma {
  /** Empty when it has none. */
  nombre: string;
  /** As typed: x, n = 2, *datos, **opciones. */
  params: string[];
  /** A named program without parameters is a function all the same. */
  funcion?: boolean;
  doc?: string;
  cuerpo: NodoPrograma[];
}

export interface Parametro {
  nombre: string;
  tipo: 'normal' | 'resto' | 'clave';
  /** As typed. */
  defecto: string | null;
  /** It can only be given by its name. */
  soloNombre?: true;
}

export interface Firma {
  lista: Parametro[];
  nombres: string[];
  resto: string | null;
  clave: string | null;
  /** The program counts its own arguments. */
  libre: boolean;
}

export type Condicion =
  { op: 'o' | 'y'; args: Condicion[] } | { op: 'no'; arg: Condicion } | { op: 'cmp'; txt: string };

export interface ErrorPrograma {
  /** Of the block, branch or case; null for the signature and for the whole. */
  id: string | null;
  msg: string;
}

export interface AvisoPrograma {
  id: string;
  tipo: 'tolerancia' | 'atras' | 'compara' | 'formula';
  msg: string;
}

export interface OpcionesCompila {
  isFunction?(nombre: string): boolean;
  esVariable?(nombre: string): boolean;
  /** What there is to say of how an expression is read. `suyos`: the program's own names. */
  duda?(expr: Nodo, suyos: ReadonlySet<string>): string | undefined;
  /** Leaves out which names may be read before they are assigned. */
  sinFlujo?: boolean;
}

export interface Compilado {
  errores: ErrorPrograma[];
  avisos: AvisoPrograma[];
  /** Names of the sheet that the program reads, those of `antesDeAsignar` too. */
  lee: Set<string>;
  /** Names to which the program itself gives a value. */
  locales: Set<string>;
  firma: Firma;
  /** The program's own helper functions. */
  funciones: Set<string>;
  isFunction(nombre: string): boolean;
  /** Names that the program assigns, and may read before it does. */
  antesDeAsignar: Set<string>;
  /** The program as it runs. */
  codigo: Codigo;
}

export interface OpcionesCorrida extends OpcionesCompila {
  /** The sheet as it is seen from where the program stands. */
  scope: Ambito | null;
  args?: Readonly<Record<string, Valor>>;
  /** The program's own name, by which it can call itself. */
  yo?: { nombre: string; fn: Fn };
  ctx?: Contexto;
  /** False: no trace, no tables. */
  traza?: boolean;
  compilado?(): Compilado;
}

/** The drawing of «x ∈ A». */
export interface Pertenencia {
  op: '∈' | '∉';
  x: string;
  /** The set's first elements. */
  elems: string[];
  n: number;
  dentro: boolean;
  cumple: boolean;
  /** The place of x among the elements, −1 when it is not there. */
  idx: number;
}

/** Keyed by names that users choose, so without a prototype. */
export type PorNombre<T> = Record<string, T>;

export interface FilaTraza {
  paso: number;
  id: string;
  /** The name that was assigned; of a decision, what was decided. */
  nombre: string;
  valores: PorNombre<string>;
  decision?: true;
  /** The id of the branch or case that was taken, "sino" or "otro"; empty when none was. */
  rama?: string;
  conj?: PorNombre<Pertenencia[]>;
}

export interface TablaCiclo {
  columnas: string[];
  filas: { vuelta: number; valores: PorNombre<string>; nums: PorNombre<number | null> }[];
  /** Rows were left out at the limit. */
  cortada: boolean;
}

export interface Corrida {
  ok: boolean;
  /** Absent on a program that only shows something. */
  valor?: Valor;
  error?: { msg: string; bloque: string | null };
  /** What the «mostrar» blocks wrote. */
  salida: { id: string; texto: string }[];
  /** How many texts more were written than `salida` keeps. */
  salidaOmitida: number;
  traza: { columnas: string[]; filas: FilaTraza[]; cortada: boolean };
  /** Steps counted on each block. */
  visitas: PorNombre<number>;
  /** Rounds of each loop, over all the times that it was come to. */
  vueltas: PorNombre<number>;
  /** Block id → id of the branch or case, "sino" or "otro" → how often it was taken. */
  ramas: PorNombre<PorNombre<number>>;
  ciclos: PorNombre<TablaCiclo>;
  avisos: AvisoPrograma[];
  /** Id of the branch, case or block that owns a condition → the drawings of its last decision. */
  conjuntos: PorNombre<Pertenencia[]>;
}
