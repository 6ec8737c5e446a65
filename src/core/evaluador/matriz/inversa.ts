import { EvalError } from '../../comun/errores';
import { inversaJuzgada } from '../../numerico/condicion';
import { dimDiv, dimMul, SIN_DIMENSION } from '../../unidades/dimension';
import { avisa, type Contexto } from '../contexto';
import type { Matrix } from '../valores';
import { matrizDe } from './forma';
import { celdaDe, filasSI } from './numeros';
import { planCoherente } from './plan';

/** The inverse: of a matrix in Ω, one in S. An almost singular matrix is refused, a badly conditioned one warned of. */
export function inversa(m: Matrix, ctx?: Contexto): Matrix {
  if (m.rows !== m.cols || !m.rows) throw new EvalError('Solo una matriz cuadrada tiene inversa.');
  const { filas, columnas } = planCoherente(m, 'La inversa');
  const { X, aviso } = inversaJuzgada(filasSI(m));
  if (aviso && ctx) avisa(ctx, 'condicion', aviso);
  return matrizDe(m.rows, m.rows, (i, j) => celdaDe(X[i]![j]!, dimDiv(SIN_DIMENSION, dimMul(filas[j]!, columnas[i]!))));
}
