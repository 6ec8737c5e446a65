import type { Motivo } from '../../../core/comun/errores';
import type { Fn } from '../../../core/evaluador/valores';
import type { Nodo, NodoCmp } from '../../../core/lenguaje/tipos';
import type { Quantity } from '../../../core/unidades/tipos';

/** What the page, the worker and the Python texts say to each other. */

export type { EstadoMotor, Paso, RespuestaSimbolica } from '../../../core/ajenos';

import type { Paso } from '../../../core/ajenos';
import type { Hallazgo } from '../../../core/grafo/tipos';
import type { Pregunta, Vars } from './celdas/tipos';

/**
 * One piece of work for the engine. Its JSON text is the key of the result cache: builders write the fields in a fixed
 * order. Texts are data: what is an expression is read by the engine's own closed reader, never run.
 */
export interface Tarea {
  operacion: string;
  /** By how much every time limit is longer, four times at most, and every search closer; 1 where it is missing. */
  paciencia?: number;
  [campo: string]: string | number | string[] | undefined;
}

export interface Exito {
  ok: true;
  error: null;
  latex: string;
  texto: string;
  pasos: Paso[];
  numero: number | null;
  /** Keyed by the unknown's name as the task sent it. */
  soluciones: Record<string, number | null>[] | null;
  exactas: Record<string, string>[] | null;
  raices: number[] | null;
  /** After how much each solution comes back, where one does: x = π/6 + 2πn. */
  vueltas?: number[];
  vivo: { tipo: 'curvas'; curvas: { nombre: string; pts: [number, number][] }[] } | null;
  nota: string | null;
  matiza?: true;
  avisos: string[] | null;
  svg: string | null;
  /** The answer alone, when the question is already written. */
  latex_corto: string | null;
  ladoI: string | null;
  ladoD: string | null;
  operacion: string;
  variable: string | null;
  /** Something may be missing that a longer search finds. */
  aMedias?: true;
  /** What it gives to its letters, for the lines below. */
  hallazgo?: Hallazgo;
}

export interface Fallo {
  ok: false;
  error: string;
  motivo?: Motivo;
  operacion?: string;
  avisos?: string[];
  aMedias?: true;
}

/** The values that an answer gives to its letters, as the sheet calls them. */
export type Solucion = NonNullable<Hallazgo['soluciones']>[number];

/** Where the worker finds the runtime. */
export interface Procedencia {
  /** Address of its folder, with a slash at the end. */
  indexURL: string;
  /** Address of the optional packages. */
  paquetes?: string;
  /** The files of the folder that the page hands over, where the worker can read none itself. */
  archivos?: string[];
  /** Whether the stored memory of a started interpreter is at hand. */
  memoria?: boolean;
  /** One byte that both sides see: 2 interrupts what Python is doing. */
  senal?: SharedArrayBuffer;
}

/** One of those files, as the bytes of its base64 text; null when it could not be read. They come as they are ready. */
export interface Entrega {
  archivo: string;
  datos: ArrayBuffer | null;
}

export type Pedido = { id: number } & (
  | ({ accion: 'init'; py: string; extra?: string } & Procedencia)
  | { accion: 'paquete'; pkg: string }
  | { accion: 'paquetes'; code: string }
  | { accion: 'calcular'; tarea: Tarea }
  | { accion: 'jedi'; req: Pregunta; py: string }
  | {
      accion: 'python';
      code: string;
      vars: Vars;
      unidades: Record<string, string>;
      preludio: string;
      reset: boolean;
    }
);

export type Respuesta =
  | { id: number; ok: true; res?: unknown }
  /** `muerto`: Python itself has ended, and this worker with it. */
  | { id: number; ok: false; msg: string; muerto?: true }
  | { evento: 'progreso'; msg: string; pct: number };

/** An expression of the sheet made ready for the engine. */
export interface Preparada {
  python: string;
  /** Names that stay unknown. */
  libres: string[];
  /** Names that were replaced by their values. */
  sustituidas: Record<string, string>;
  fns: Record<string, Fn>;
}

/** What a builder makes of a call: nothing (not its call), an error in words, or a task. */
export type Construida = null | { error: string } | { tarea: Tarea; corto?: true };

export type Decision =
  | { error: string; motivo?: Motivo }
  | {
      tarea: Tarea;
      corto?: true;
      rotulo?: { de: string; a: string };
      avisos?: string[];
      /** Which reading was taken, where the letter is a variable too: told beside every answer. */
      lecturas?: string[];
      /** Letters of an expression that entered as the number that they are above. */
      entraron?: string[];
      /** Names whose values have units, which stay letters for the engine, and the notice that says so of variables. */
      conUnidades?: { nombres: string[]; aviso: string | undefined };
      /** Those of them that are worth something else than on the sheet at this place: constants, and letters of a function. */
      deFuncion?: ReadonlyMap<string, Quantity>;
      /** The equation, where units stand in it: they say what the unknown measures. */
      ecuacion?: Nodo;
      /** The equation, where it was solved in letters that have values with units. */
      ley?: NodoCmp;
      /** α = arctg(3/4): what is looked for is an angle. */
      esAngulo?: true;
      /** A system between quantities, which went to the engine as numbers in SI. */
      sistema?: { ecuaciones: readonly NodoCmp[]; miden: ReadonlyMap<string, Quantity> };
    };
