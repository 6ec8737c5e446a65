import type {
  ContextoOperacion,
  DatosOperacion,
  EspecGrafica,
  Paso,
  ResultadoOperacion,
} from '../../../../core/ajenos';
import { motivoDe } from '../../../../kits/comun';

/** What an operation found. What it leaves out has no value. */
export interface Respuesta {
  latex: string;
  texto?: string;
  pasos?: Paso[];
  numero?: number | null;
  nota?: string | null;
  svg?: string | null;
  grafica?: EspecGrafica | null;
}

/** Answers an operation from its fields. Whatever it throws reaches the user as the sentence that it carries. */
export type Ejecuta = (datos: DatosOperacion, ctx: ContextoOperacion) => Respuesta | Promise<Respuesta>;

/** A failure that shows what was done until then: the table of a method that did not converge. */
export class FalloConPasos extends Error {
  constructor(
    mensaje: string,
    readonly pasos: Paso[],
  ) {
    super(mensaje);
  }
}

export const paso = (nombre: string, latex = ''): Paso => ({ nombre, latex });

const finito = (x: number | null | undefined): number | null => (Number.isFinite(x) ? x! : null);

export const bien = (r: Respuesta): ResultadoOperacion => ({
  ok: true,
  latex: r.latex,
  texto: r.texto ?? '',
  pasos: r.pasos ?? [],
  numero: finito(r.numero),
  nota: r.nota || null,
  svg: r.svg ?? null,
  grafica: r.grafica ?? null,
});

export const mal = (error: unknown): ResultadoOperacion => ({
  ok: false,
  error: motivoDe(error),
  pasos: error instanceof FalloConPasos ? error.pasos : [],
});
