import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import type { SignoCaso } from '../lee/caso';
import type { Firma } from '../tipos';

/** A field ready to be calculated. */
export type Cuenta =
  | { c: 'formula'; expr: Nodo }
  /** A value shown in a unit of its own: v := d/t = km/h. */
  /** `compara`: what «x = 2 s» asks where it is no value in that unit. */
  | { c: 'sentencia'; st: Sentencia; compara?: Cuenta }
  /** A text, as written and as the values between its braces fill it in. */
  | { c: 'texto'; lit: string; partes: (string | Cuenta)[] }
  | { c: 'iguales'; izq: Cuenta; der: Cuenta }
  /** What is told when the program gets there. */
  | { c: 'falla'; msg: string };

export type Decision =
  | { d: 'o' | 'y'; args: Decision[] }
  | { d: 'no'; arg: Decision }
  | { d: 'iguales'; izq: Cuenta; der: Cuenta; distintos: boolean }
  | { d: 'valor'; valor: Cuenta };

export type PruebaCaso =
  { p: 'otro' } | { p: 'cmp'; op: SignoCaso; valor: Cuenta } | { p: 'rango'; a: Cuenta; b: Cuenta; txt: string };

interface Rama {
  id: string;
  /** As the user wrote it. */
  txt: string;
  cuerpo: Orden[];
}

interface Vueltas {
  /** The names that the body assigns, the loop's own variable left out. */
  columnas: string[];
  cuerpo: Orden[];
}

export type FuenteCada =
  { f: 'rango'; a: Cuenta; b: Cuenta } | { f: 'lista'; valores: Cuenta[] } | { f: 'valor'; valor: Cuenta };

/** A line like S = 0 or S <- 0, that its writer may have meant to give S a value. */
export interface Igualada {
  nombre: string;
  signo: '=' | '<-';
  /** As it would have to be written for that. */
  escrito: string;
  /** Like v = km/h, which shows v in that unit once it has a value. */
  mide: boolean;
}

interface Campos {
  nada: unknown;
  romper: unknown;
  continuar: unknown;
  asigna: { nombre: string; valor: Cuenta };
  elemento: { nombre: string; indices: Cuenta[]; valor: Cuenta };
  auxiliar: { funcion: FuncionLocal };
  calcula: { valor: Cuenta; igualada: Igualada | null };
  devolver: { valor: Cuenta };
  /** `nombre`: a bare name, which is shown before its value. */
  mostrar: { valor: Cuenta; nombre: string };
  si: { ramas: (Rama & { cond: Decision })[]; sino: Orden[] | null };
  segun: { sujeto: Cuenta; txt: string; casos: (Rama & { pruebas: PruebaCaso[] })[]; otro: Orden[] | null };
  para: Vueltas & { var: string; desde: Cuenta; hasta: Cuenta; paso: Cuenta | null };
  paracada: Vueltas & { var: string; en: FuenteCada };
  mientras: Vueltas & { cond: Decision };
  repetir: Vueltas & { cond: Decision };
  veces: Vueltas & { cuantas: Cuenta };
}

export type TipoOrden = keyof Campos;
export type OrdenDe<O extends TipoOrden> = { id: string; o: O } & Campos[O];
/** A block ready to run. */
export type Orden = { [O in TipoOrden]: OrdenDe<O> }[TipoOrden];

/** A program or one of its functions. */
export interface Unidad {
  cuerpo: Orden[];
  /** The names to which its blocks give a value. */
  asignadas: ReadonlySet<string>;
  /** Its function cards: they exist from the start. */
  funciones: FuncionLocal[];
  /** Of the parameters that have one. */
  defectos: ReadonlyMap<string, Cuenta>;
}

/** A program as it runs. */
export interface Codigo extends Unidad {
  /** Texts by the name that stands for them in formulas, those of its functions too. */
  textos: ReadonlyMap<string, Cuenta>;
}

export interface FuncionLocal extends Unidad {
  nombre: string;
  doc: string;
  firma: Firma;
  /** "g(x, n = 2)". */
  texto: string;
}
