import { Evaluator } from '../../../../core/evaluador';
import { isFn, isMatrix, isQuantity, Matrix, type Valor } from '../../../../core/evaluador/valores';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { scalar } from '../../../../core/unidades/magnitud';
import { type Lugar, miraHoja } from '../texto/prepara';

/** Any number that makes no denominator zero. */
const NUMERO = scalar(1.37);

/** What a name is for this question: a number, or so many of them. */
function sinMedida(valor: Valor | undefined): Valor {
  if (valor && isMatrix(valor))
    return new Matrix(valor.data.map((fila) => fila.map((c) => (isQuantity(c) ? scalar(c.si) : c))));
  return valor && isFn(valor) ? valor : NUMERO;
}

type Busca = (nombre: string) => Valor | undefined;

/** Whether each side is a number, or each a matrix. */
function cuadran(ecuaciones: readonly NodoCmp[], get: Busca): boolean {
  const esMatriz = (lado: Nodo): boolean => isMatrix(Evaluator.evaluate(lado, { get }, {}));
  try {
    return ecuaciones.every(({ left, right }) => esMatriz(left) === esMatriz(right));
  } catch {
    return false;
  }
}

/**
 * The vectors and matrices of another exercise that can only be letters here: ax² + bx + c = 0 below a := [1; 2], and
 * A = πr² below a matrix A.
 */
export function vectoresAjenos(ecuaciones: readonly NodoCmp[], lugar: Lugar): string[] {
  const valorDe = miraHoja(lugar);
  const letras = new Set(ecuaciones.flatMap((e) => [...nombresLibres(e).letras]));
  const matrices = [...letras].filter((n) => {
    const valor = valorDe(n);
    return valor !== undefined && isMatrix(valor);
  });
  if (matrices.length === 0) return [];
  const con =
    (sueltas: readonly string[]): Busca =>
    (n) =>
      letras.has(n) ? (sueltas.includes(n) ? NUMERO : sinMedida(valorDe(n))) : valorDe(n);
  return [[], ...matrices.map((n) => [n]), matrices].find((sueltas) => cuadran(ecuaciones, con(sueltas))) ?? [];
}

export const avisosDeAjenos = (letras: readonly string[]): string[] =>
  letras.map((n) => `«${n}» contó como una letra, no con el valor que tiene más arriba.`);
