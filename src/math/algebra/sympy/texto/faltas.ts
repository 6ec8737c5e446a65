import { EvalError } from '../../../../core/comun/errores';
import type { Nodo } from '../../../../core/lenguaje/tipos';

/** The formula calls a function made with blocks: it can be calculated with numbers, not written as a formula. */
export class SoloNumerico extends EvalError {
  readonly soloNumerico = true;
  constructor(nombre: string) {
    super(
      `«${nombre}» está hecha con un Programa: se calcula con números, y el motor simbólico solo trabaja con fórmulas.`,
    );
  }
}

/** Parts of the language that the engine has no words for. */
export const NO_LLEGAN: Partial<Record<Nodo['type'], string>> = {
  index:
    'El motor simbólico no toma elementos de una matriz o un vector: ponle nombre más arriba (a := v[1]) y usa ese nombre.',
  set: 'El motor simbólico no trabaja con conjuntos.',
  setop: 'El motor simbólico no trabaja con conjuntos.',
  setrel: 'El motor simbólico no trabaja con conjuntos.',
  nombrado: 'Los argumentos con nombre son solo para las funciones hechas con un Programa.',
};
