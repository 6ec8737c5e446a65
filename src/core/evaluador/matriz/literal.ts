import { EvalError } from '../../comun/errores';
import type { Nodo, NodoMatrix } from '../../lenguaje/tipos';
import { dimEq, dimIsZero } from '../../unidades/dimension';
import { bonito } from '../../unidades/formato';
import { type Ambito, avisa, type Contexto } from '../contexto';
import { evaluate } from '../despacho';
import { esEscalar } from '../escalares';
import { type Celda, isMatrix, Matrix, tipo, type Valor } from '../valores';
import { esNula } from './forma';

function celda(v: Valor): Celda {
  if (esEscalar(v)) return v;
  if (isMatrix(v)) {
    throw new EvalError(
      'Has puesto una matriz dentro de otra, y eso no está definido. Si querías su determinante escribe det(A) o |A|; si querías su norma, ‖A‖ o norm(A).',
    );
  }
  throw new EvalError(
    `Las celdas de una matriz deben ser magnitudes o números complejos (una de ellas es ${tipo(v)}).`,
  );
}

const rotulo = (z: Celda): string => bonito(z.unit?.texto ?? '') || 'sin unidad';

/** A list may mix magnitudes, an arrow may not: the vector is taken, and its reader is told. */
function avisaMezcla(lista: Celda[], ctx: Contexto): void {
  const conClase = lista.filter((z) => !(esNula(z) && dimIsZero(z.dim)));
  const primera = conClase[0];
  const otra = primera && conClase.find((z) => !dimEq(z.dim, primera.dim, true));
  if (!otra) return;
  avisa(
    ctx,
    'vector-mixto',
    `Las componentes de este vector no son de la misma magnitud física (${rotulo(primera)} y ${rotulo(otra)}). Sirve como lista de datos, pero no como flecha: su módulo, su dirección o un producto punto no significan nada. Si es un vector físico, escriba todas sus componentes en la misma clase de unidad.`,
  );
}

/** The value of a written matrix. A single row is a list, and a list is a column; [A] is A itself. */
export function matrixLiteral(nodo: NodoMatrix, ambito: Ambito | null, ctx: Contexto): Matrix {
  const { rows } = nodo;
  const valorDe = (n: Nodo): Valor => evaluate(n, ambito, ctx);
  if (rows.length === 1 && rows[0]!.length === 1) {
    const solo = valorDe(rows[0]![0]!);
    return isMatrix(solo) ? solo : new Matrix([[celda(solo)]]);
  }
  const data = rows.map((fila) => fila.map((n) => celda(valorDe(n))));
  const ancho = data[0]?.length ?? 0;
  if (data.some((fila) => fila.length !== ancho)) {
    throw new EvalError('Todas las filas de la matriz deben tener el mismo número de columnas.');
  }
  if (ctx.avisos && (ancho === 1 || data.length === 1)) avisaMezcla(data.flat(), ctx);
  return data.length === 1 ? new Matrix(data[0]!.map((z) => [z])) : new Matrix(data);
}
