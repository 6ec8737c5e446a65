import type { Ambito } from '../evaluador/contexto';
import type { Valor } from '../evaluador/valores';
import type { Sentencia } from '../lenguaje/tipos';
import type { Formato } from '../unidades/tipos';
import type { EspecGrafo, FuncionCalculo, GraphNode, Hallazgo, Posicion, Resultado } from './tipos';

/** What a name means at a place: the definition seen from there, and the first one that comes later. */
export interface Resuelto {
  nodo: NodoGrafo | null;
  despues: NodoGrafo | null;
  /** A line that found a value for it below that definition. */
  hallado?: NodoGrafo | null;
  /** Another line that speaks of it: right behind a number it is no unit. */
  dicho?: NodoGrafo | null;
  /** That line asked a function for the letters of its rule: «f(2) = 7» has found another a for f(x) = ax². */
  deRegla?: boolean;
}

/** A circular dependency, shared by its members. */
export interface Circulo {
  ids: string[];
  error: string;
}

/** A region in the graph, with what the graph remembers about its place among the others. */
export class NodoGrafo implements GraphNode {
  order: Posicion = [0, 0];
  statement: Sentencia | null = null;
  evalFn: FuncionCalculo | null = null;
  reads = new Set<string>();
  funcs = new Set<string>();
  posibles = new Set<string>();
  /**
   * Read only as units: a variable of that name further down is not meant. True: nor is one above that hangs on this node,
   * since the name stands apart from its number.
   */
  unidades: ReadonlyMap<string, boolean> = new Map();
  writes: string | string[] | null = null;
  /** The letters of which it speaks without a definition. */
  dichos: readonly string[] = NADA;
  esFuncion = false;
  busca = false;
  formato: Formato | null = null;
  result: Resultado | null = null;
  reanaliza: (() => Sentencia) | null = null;
  relee: EspecGrafo['relee'] = null;
  firmaFun = '';
  /** The names that the region declares besides those of its statement. */
  declarado: Pick<EspecGrafo, 'reads' | 'funcs' | 'posibles' | 'writes'> = {};

  /** What it has found, and counts below it. */
  hallazgo: Hallazgo | null = null;
  /** Values found above that count in its own formula; null for a name of which somebody has to choose one. */
  tomados: ReadonlyMap<string, Valor | null> | null = null;

  /** Which letters without another value count where a region reads them, as it was last calculated. */
  suelta: ((nombre: string, enRegla: boolean) => boolean) | null = null;

  /** What each name it reads meant when the graph last looked. */
  resuelto = new Map<string, Resuelto>();
  /** Nodes that see a definition of this one. */
  readonly lectores = new Set<NodoGrafo>();
  /** Nodes above that read a name which only this one, further down, defines. */
  readonly lectoresArriba = new Set<NodoGrafo>();
  circulo: Circulo | null = null;
  /** Where its row begins, as of a version of the index. */
  fila = { version: -1, desde: 0 };
  ambito: Ambito | null = null;
  /** What the last name that failed it said, while it is being computed. */
  fallo: string | null = null;
  /** Whether that name only waits for a value. */
  falloSinValor = false;

  constructor(
    readonly id: string,
    /** Order of arrival: it decides between nodes at the same place. */
    readonly alta: number,
  ) {}

  get escritos(): readonly string[] {
    if (this.writes === null) return NADA;
    return typeof this.writes === 'string' ? [this.writes] : this.writes;
  }

  /** The functions it defines, as the graph last saw. */
  funciones: readonly string[] = NADA;

  /**
   * The functions that it defines now: a program with parameters, a formula with a parameter list, or another name for a
   * function or a derivative: v := s′.
   */
  definidas(esFuncion: (nombre: string) => boolean): readonly string[] {
    const { statement: s } = this;
    const formula = s?.type === 'define' ? s.expr : null;
    const otroNombre =
      (formula?.type === 'id' && !formula.unitHint && esFuncion(formula.name)) ||
      (formula?.type === 'prime' && !formula.args && formula.arg.type === 'id');
    const define = this.esFuncion || (s?.type === 'define' && s.params !== null) || otroNombre;
    return define ? this.escritos : NADA;
  }

  /** Everything it reads, for sure or perhaps. */
  *nombres(): Iterable<string> {
    yield* this.reads;
    yield* this.funcs;
    yield* this.posibles;
  }
}

const NADA: readonly string[] = [];
