import type { Motivo } from '../comun/errores';
import type { Region } from '../documento/tipos';
import type { Ambito } from '../evaluador/contexto';
import type { Hallazgo } from '../grafo/tipos';
import type { Sentencia } from '../lenguaje/tipos';
import type { EspecGrafica } from './grafica';

export type EstadoMotor = 'apagado' | 'cargando' | 'listo' | 'fallo';

/** A step of an exact answer. */
export interface Paso {
  nombre: string;
  latex: string;
  /** It only writes the question in its usual form. */
  planteo?: boolean;
}

/** What the algebra engine delivers to a region, first while it waits and then once. */
export type RespuestaSimbolica =
  | { pending: true; msg: string; pct: number }
  | {
      ok: true;
      pending?: undefined;
      latex: string;
      /** The part after "=", when the question is already written. */
      latex_corto?: string | null;
      /** The answer in words, where it says more than `texto`: with its value and unit. */
      dicho?: string;
      /** The engine's plain text. */
      texto: string;
      pasos: Paso[];
      nota?: string | null;
      /** The note changes what the answer says. */
      matiza?: true;
      avisos?: string[] | null;
      numero?: number | null;
      soluciones?: Record<string, number | null>[] | null;
      operacion?: string;
      variable?: string | null;
      /** Time ran out, or nothing was found where there may be something: a longer search may say more. */
      aMedias?: true;
      entraron?: string[];
      /** What it gives to its letters, for the lines below. */
      hallazgo?: Hallazgo;
    }
  | {
      ok: false;
      pending?: undefined;
      error: string;
      motivo?: Motivo;
      aMedias?: true;
      /** Letters of an expression that entered as the number that they are above. */
      entraron?: string[];
    };

/** The algebra engine, as regions and the shell use it. */
export interface MotorSimbolico {
  estado(): EstadoMotor;
  escucha(fn: (estado: EstadoMotor, msg: string, pct: number) => void): () => void;
  /** `paciencia`: how many times longer and closer than usual it searches. */
  solveStatement(sentencia: Sentencia, region: Region, paciencia?: number): Promise<RespuestaSimbolica>;
  partePegadas(sentencia: Sentencia, region: Region | null): { st: Sentencia; avisos: string[] };
  pruebaAislada(o?: {
    /** The runtime's folder; the program's own when missing. */
    indexURL?: string;
    paquetes?: string[];
    ms?: number;
    alProgreso?: (msg: string, pct: number) => void;
  }): Promise<{
    ok: boolean;
    ms: number;
    msg?: string;
    factor?: string;
    derivada?: string;
    latexFactor?: string;
    latexDerivada?: string;
    fallosPaquetes?: string[];
    paquetes?: string[];
  }>;
}

export type TipoCampo = 'expresion' | 'texto' | 'multilinea' | 'numero' | 'variable' | 'select' | 'matriz' | 'vector';

/** An input of an operation. What the user writes in it is text, whatever its kind. */
export interface CampoOperacion {
  nombre: string;
  etiqueta: string;
  ayuda: string;
  tipo: TipoCampo;
  /** What it holds at first, unless the operation's example says otherwise. */
  valor: string;
  /** Of a choice: each value with the words that the user reads, in their order. */
  opciones?: Readonly<Record<string, string>>;
}

/** An operation that a Resolver region asks and answers. */
export interface Operacion {
  id: string;
  nombre: string;
  /** One or two sentences. */
  descripcion: string;
  /** Other names, separated by spaces. */
  alias?: string;
  /** Its input fields, in the order in which they are shown. */
  campos?: readonly CampoOperacion[];
  /** Field name → text: a worked example. */
  ejemplo?: Readonly<Record<string, string>>;
}

/** Field name → what the user wrote. A missing field counts as empty. */
export type DatosOperacion = Readonly<Record<string, string | undefined>>;

/** How a field was taken that can be read in two ways: the words, and what a press writes in the place of its text. */
export interface DudaDeCampo {
  texto: string;
  aviso: string;
  boton: string;
  otra: string;
}

export interface ContextoOperacion {
  /** The sheet as it is seen from where the operation stands. */
  scope?: Ambito;
  /** Whether somebody still waits for the answer; work that has not begun is left out when not. */
  sigue?(): boolean;
  /** What the readers of the fields have to say comes here. */
  dudas?: DudaDeCampo[];
}

export type ResultadoOperacion = { dudas?: readonly DudaDeCampo[] } & (
  | {
      ok: true;
      error?: undefined;
      latex: string;
      /** The answer as plain text. */
      texto: string;
      pasos: Paso[];
      /** The answer, when it is one number. */
      numero: number | null;
      nota: string | null;
      /** A drawing: the text of an svg element. */
      svg: string | null;
      grafica: EspecGrafica | null;
    }
  | {
      ok: false;
      error: string;
      /** What was done until it failed. */
      pasos: Paso[];
    }
);

/** The catalogue of operations, by areas in the order in which they are shown. */
export interface CatalogoOperaciones {
  AREAS: readonly { id: string; nombre: string; icono?: string }[];
  lista(area: string): readonly Operacion[];
  get(id: string): Operacion | null | undefined;
  /** The inputs with which an operation opens. */
  valoresPorDefecto(id: string): Record<string, string>;
  /** Always resolves: a failure is a result too. */
  ejecutar(id: string, datos?: DatosOperacion, contexto?: ContextoOperacion): Promise<ResultadoOperacion>;
  /** The operations that answer without the algebra engine. */
  INSTANTANEAS: Readonly<Record<string, true>>;
}

declare module '../../torv' {
  interface Modulos {
    Operaciones: CatalogoOperaciones;
  }
}
