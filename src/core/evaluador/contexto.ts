import type { Resultado } from '../grafo/tipos';
import type { Sentencia } from '../lenguaje/tipos';
import type { OpcionesFormato } from '../unidades/tipos';
import type { Valor } from './valores';

/** What a formula sees: names bound to values. `get` may throw a DependencyError. */
export interface Ambito {
  get(nombre: string): Valor | undefined;
  /** A name bound locally: a parameter, the index of a sum, the free variable of a plot. */
  isLocal?(nombre: string): boolean;
  /** Why a name cannot be read from here, in Spanish. */
  hint?(nombre: string): string | undefined;
  /** Grows whenever another name may be seen from here. */
  version?(): number;
  /** One formula of several that a region holds, with what equations above have found. */
  conHallados?(s: Sentencia, calcula: () => Resultado): Resultado;
  /** Nothing defines the name, not even further down. */
  esLibre?(nombre: string): boolean;
}

/** What notices are about. Whoever acts on one knows it by this: its words may change. */
type Asunto =
  | 'absoluta'
  | 'angular'
  | 'angulo-enorme'
  | 'cientifica'
  | 'clases'
  | 'condicion'
  | 'condicion-det'
  | 'constante'
  | 'cuerpo'
  | 'de-unidades'
  | 'denominador'
  | 'destino-tapa'
  | 'doble-factorial'
  | 'dudosa'
  | 'fase'
  | 'fraccion'
  | 'giro'
  | 'grados'
  | 'igualdad'
  | 'integral'
  | 'integral-nula'
  | 'junta'
  | 'letras'
  | 'log-molar'
  | 'log-negativo'
  | 'logaritmos'
  | 'no-constante'
  | 'numero-e'
  | 'pertenece-conjunto'
  | 'porcentaje'
  | 'punto'
  | 'rara'
  | 'repeticiones'
  | 'suelta'
  | 'unidad-pegada'
  | 'variable'
  | 'vector-mixto'
  | 'vueltas';

/** A subject alone, or with its name: «suelta» is any letter read as a unit, «suelta:m» only m. */
export type Clave = Asunto | `${Asunto}:${string}`;

/** A notice about how the formula was read. At most one per key reaches the user. */
export interface Aviso {
  clave: Clave;
  texto: string;
  lectura?: Lectura;
}

/** Something was read one way, and may have been meant another. */
export interface Lectura {
  /** The name, where a variable of the sheet was taken and not the unit, which is called so: «el metro». */
  nombre?: string;
  unidad?: string;
  /** A temperature that entered a product as an absolute one. */
  absoluta?: true;
  /** A name without value was read as the unit, though no number stands before it. */
  suelta?: true;
  /** Something was taken for granted that nobody wrote. */
  supuesta?: true;
}

/** One record travels through all the evaluation of one statement. The number format is merged into it. */
export interface Contexto extends OpcionesFormato {
  depth?: number;
  /** The depth at which a text value is accepted. */
  textoEn?: number;
  avisos?: Aviso[];
  /**
   * `infinito`: a name whose value is infinite or not a number was read. `unidades`: the names read as units. `abajo`: a
   * number such as e was read, though a variable further down is called so. `aureo`: φ was read as the golden ratio.
   */
  marcas?: { infinito: boolean; unidades?: string[]; abajo?: true; aureo?: true };
  /** The last name read as a product of glued letters, with the values of its letters. */
  _pegada?: { name: string; trozos: Valor[] } | null;
  sinAvisoLetras?: boolean;
  /** A circuit part's value is being read: units win over the sheet's names. */
  valorPieza?: boolean;
  /** Nesting count of numeric derivatives. */
  enDerivada?: number;
  /** Relative error that nested numeric derivatives left in what is being evaluated. */
  ruidoDerivada?: number;
  /** Node evaluations spent so far by the statement; a cap turns endless work into an error. Shared by copies. */
  gasto?: { n: number };
  /** No polar form after a complex number. */
  sinPolar?: boolean;
}

export const esAviso = ({ clave }: Aviso, de: Clave): boolean => clave === de || clave.startsWith(`${de}:`);

/** Adds a notice, once per key, when the context collects them. */
export function avisa(ctx: Contexto, clave: Clave, texto: string, lectura?: Lectura): void {
  if (ctx.avisos && !ctx.avisos.some((a) => a.clave === clave)) ctx.avisos.push({ clave, texto, lectura });
}

/** A scope with one extra local name. */
export function capa(ambito: Ambito | null, nombre: string, valor: Valor | undefined): Ambito {
  return {
    get: (n) => (n === nombre && valor !== undefined ? valor : ambito?.get(n)),
    isLocal: (n) => n === nombre || (ambito?.isLocal?.(n) ?? false),
    hint: (n) => ambito?.hint?.(n),
  };
}
