import { EvalError } from '../../comun/errores';
import type { Contexto } from '../contexto';
import type { Matrix } from '../valores';

export function inversa(_m: Matrix, _ctx?: Contexto): Matrix {
  throw new EvalError('La inversa de una matriz todavía no se calcula.');
}
