import { latexToPlain } from '../../../../core/lenguaje/latex';
import { aPython } from '../texto/aPython';
import type { Tarea } from '../tipos';

type Campo = Tarea[string];

/** A task by its operation. The expression may come as engine text, as LaTeX or as plain formula text. */
export function tareaDe(operacion: string, campos: Readonly<Record<string, Campo>>): Tarea {
  const { latex, llano, ...resto } = campos;
  const escrito = latex !== undefined ? latexToPlain(latex) : llano;
  if (resto.expresion !== undefined || escrito === undefined) return { operacion, ...resto };
  return { operacion, ...resto, expresion: aPython(String(escrito)) };
}
