import type { Documento, Region } from '../documento/tipos';
import type { Sentencia } from '../lenguaje/tipos';

export type EstadoMotor = 'apagado' | 'cargando' | 'listo' | 'fallo';

/** A step of an exact answer. */
export interface Paso {
  nombre: string;
  latex: string;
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
      /** The engine's plain text. */
      texto: string;
      pasos: Paso[];
      nota?: string | null;
      avisos?: string[] | null;
      numero?: number | null;
      soluciones?: Record<string, number | null>[] | null;
      operacion?: string;
      variable?: string | null;
    }
  | { ok: false; pending?: undefined; error: string };

/** The algebra engine, as regions and the shell use it. */
export interface MotorSimbolico {
  estado(): EstadoMotor;
  escucha(fn: (estado: EstadoMotor, msg: string, pct: number) => void): () => void;
  solveStatement(sentencia: Sentencia, region: Region): Promise<RespuestaSimbolica>;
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

/** An operation that a Resolver region asks and answers. */
export interface Operacion {
  id: string;
  nombre: string;
  /** One line. */
  descripcion: string;
  /** Other names, separated by spaces. */
  alias?: string;
  /** Its input fields, in the order in which they are shown. */
  campos?: readonly { nombre: string; etiqueta?: string; ayuda?: string }[];
  /** Field name → text: a worked example. */
  ejemplo?: Readonly<Record<string, string>>;
}

/** The catalogue of operations, by areas in the order in which they are shown. */
export interface CatalogoOperaciones {
  AREAS: readonly { id: string; nombre: string; icono?: string }[];
  lista(area: string): readonly Operacion[];
  get(id: string): Operacion | null | undefined;
}

/** An example of a block program, with the values it is tried with. */
export interface EjemploPrograma {
  titulo: string;
  d: string;
  area: string;
  prog: { cuerpo: { id?: string }[] } & Record<string, unknown>;
  prueba?: Record<string, unknown>;
}

declare module '../../torv' {
  interface Modulos {
    Operaciones: CatalogoOperaciones;
    ProgramaEjemplos: readonly EjemploPrograma[];
    ProgramaPython: {
      /** A block program as Python text; with `soloDef`, only the definition of its function. Throws when it has none. */
      traduce(prog: unknown, o?: { soloDef?: boolean; isFunction?(nombre: string): boolean }): { codigo: string };
    };
    Programa: {
      nuevoId(): string;
      /** Calls the function for every block, those inside others too. */
      recorre(bloques: EjemploPrograma['prog']['cuerpo'], fn: (bloque: { id?: string }) => void): void;
    };
    /** Spanish name of each spreadsheet function and its English one. */
    HojaFormulas: { ES: Readonly<Record<string, string>> };
    /** The kinds of chart of spreadsheet data. */
    GraficoDatos: { TIPOS: readonly { id: string; nombre: string }[] };
    MatrixRegion: {
      nombresDeMatrices(doc: Documento): string[];
      esFuncionDeLaHoja(doc: Documento, nombre: string): boolean;
      nombreLibre(usados: string[], esFuncion: (nombre: string) => boolean): string;
    };
  }
}
