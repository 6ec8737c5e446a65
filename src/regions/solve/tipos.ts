import type { EspecGrafica, Paso } from '../../core/ajenos';
import type { Ambito } from '../../core/evaluador/contexto';
import type { EspecGrafo, Respuesta } from '../../core/grafo/tipos';
import type { Quantity } from '../../core/unidades/tipos';
import type { Tarea } from '../../math/algebra/sympy/tipos';

/** What a Resolver saves besides the keys of every region. Each of its two forms keeps what was written in it. */
export interface DatosResolver {
  modo?: 'operacion';
  /** The equations, one LaTeX text each; never empty. */
  given: string[];
  /** The unknowns as they were typed: «x, y». */
  find: string;
  method: string;
  /** The operation of the catalogue, and what was typed in its fields. */
  op?: string;
  datos?: Record<string, string>;
  /** The name under which the sheet knows the answer. */
  name?: string;
}

/** Whether a value found makes its equation true. */
export interface Comprobacion {
  bien: boolean;
  latex: string;
}

/** A button below an answer. */
export interface Accion {
  icono: string;
  texto: string;
  titulo: string;
  /** Said beside the button. */
  pie?: string;
  hace(boton: HTMLButtonElement): void;
}

/** An answer as it is shown. */
export interface Hecha {
  latex: string;
  pasos: Paso[];
  aproximada?: boolean;
  /** Short remarks beside the answer: how many solutions, their decimal values. */
  fichas?: string[];
  comprobaciones?: Comprobacion[];
  svg?: string | null;
  notas?: (string | null | undefined)[];
  grafica?: EspecGrafica | null;
  /** What may have been meant instead, in one press. */
  ofertas?: Accion[];
  /** What can be done with it. */
  solucion?: Solucion;
}

/** The numbers that were found: each solution gives a value to every unknown, in the sheet's names. */
export interface Solucion {
  incognitas: readonly string[];
  valores: readonly ReadonlyMap<string, Quantity>[];
  /** The linear system can be shown by elimination. */
  gauss?: Tarea;
}

/** What the result area shows. */
export type Vista =
  | {
      pendiente: string;
      /** The algebra engine is at it, which may have to start first. */
      conMotor?: boolean;
    }
  | { error: string; pasos?: Paso[]; ofertas?: Accion[] }
  | { hecha: Hecha; estado: string; titulo?: string };

/** What an evaluation hands to the region through its own node. */
export interface ExtraResolver {
  vista: Vista;
  /** The value is still being worked out. */
  pending?: true;
}

/** One of the two things that a Resolver does: its form, and what the sheet gets from it. */
export interface Modo {
  /** Builds the form above the result. */
  construye(): HTMLElement;
  enfoca(): void;
  espec(): Omit<EspecGrafo, 'evalFn'>;
  calcula(ambito: Ambito): Respuesta & { extra: ExtraResolver };
  /** Asks again even for what was answered. */
  olvida(): void;
  /** The record changed from elsewhere. False when the form has to be built again. */
  alDia(claves: ReadonlySet<string>): boolean;
  insert?(latex: string): void;
  /** Takes in what the fields have not told yet. */
  recoge?(): void;
}
