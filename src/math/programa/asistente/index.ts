/*
 * Turns a recipe id and a record of answers into program text or a program tree, and registers
 * that service as ProgramaAsistente. The recipe is looked up first, so an unknown id throws before
 * any answer is read, and what the recipe itself throws passes on to the caller.
 */
import { registra } from '../../../torv';
import { programaDe } from '../bloques/texto';
import type { ArbolPrograma } from '../bloques/tipos';
import { RECETAS } from './recetas';
import type { Receta, ResultadoReceta, ValoresReceta } from './tipos';

export type { CampoReceta, Receta, ResultadoReceta, ValoresReceta } from './tipos';

function receta(id: string): Receta {
  const una = RECETAS.find((r) => r.id === id);
  if (!una) throw new Error(`No hay ninguna receta «${id}».`);
  return una;
}

/** Programs out of a few answers. */
export const ProgramaAsistente = {
  RECETAS,
  /** The example value of every field, in a new record. */
  ejemplos: (id: string): ValoresReceta =>
    Object.fromEntries(receta(id).campos.map(({ k, ejemplo, opciones }) => [k, ejemplo ?? opciones?.[0] ?? ''])),
  crea: (id: string, v: ValoresReceta): ResultadoReceta => receta(id).crea(v),
  programa(id: string, v: ValoresReceta): { prog: ArbolPrograma; prueba: Record<string, string> } {
    // The test values are taken out here, so programaDe gets just the written parts; a recipe
    // without them, such as contar, yields an empty record.
    const { prueba = {}, ...escrito } = receta(id).crea(v);
    return { prog: programaDe(escrito), prueba };
  },
};

declare module '../../../torv' {
  interface Modulos {
    ProgramaAsistente: typeof ProgramaAsistente;
  }
}
registra('ProgramaAsistente', ProgramaAsistente);
