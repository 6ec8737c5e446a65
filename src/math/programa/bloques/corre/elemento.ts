import {
  type Celda,
  isComplex,
  isMatrix,
  isQuantity,
  isTexto,
  Matrix,
  type Valor,
} from '../../../../core/evaluador/valores';
import { Quantity } from '../../../../core/unidades/tipos';
import { Alto } from './cuenta';
import { corto } from './escribe';
import { agrupado, MAX_CELDAS, MAX_INDICE } from './limites';

function indice(v: Valor): number {
  if (!isQuantity(v) || !v.isDimensionless() || !Number.isInteger(v.si) || v.si < 1) {
    throw new Alto(`Los índices empiezan en 1 y son enteros: «${corto(v)}» no sirve.`);
  }
  if (v.si > MAX_INDICE) {
    throw new Alto(
      `Un índice de ${agrupado(v.si)} es demasiado grande (máximo ${agrupado(MAX_INDICE).replace('.', ' ')}).`,
    );
  }
  return v.si;
}

function indices(valores: Valor[]): [number, number | undefined] {
  const todos = valores.flatMap((v) => (isMatrix(v) ? v.data.flat() : [v])).map(indice);
  if (todos.length > 2) throw new Alto('Una matriz tiene dos índices: fila y columna.');
  return todos as [number, number | undefined];
}

function matriz(v: Valor | undefined, nombre: string): Matrix {
  if (v === undefined) return new Matrix([]);
  if (isMatrix(v)) return v;
  if (isQuantity(v) || isComplex(v)) return new Matrix([[v]]);
  throw new Alto(`«${nombre}» no es una matriz ni un vector.`);
}

/** It reads 0 in the unit of the value: beside 1 °C it is 0 °C. */
const cero = (de: Celda): Quantity => new Quantity(de.unit?.offset ?? 0, de.dim, de.unit);

/** The matrix with one cell changed, grown to hold it. The rows that stay as they are are shared. */
export function conElemento(actual: Valor | undefined, nombre: string, donde: Valor[], valor: Valor): Matrix {
  if (!isQuantity(valor) && !isComplex(valor)) {
    throw new Alto(
      `En un elemento de una matriz o un vector solo cabe un número${isTexto(valor) ? ', no un texto' : ''}.`,
    );
  }
  const m = matriz(actual, nombre);
  const [uno, dos] = indices(donde);
  const enFila = dos === undefined && m.rows === 1 && m.cols > 1;
  const fila = enFila ? 1 : uno;
  const columna = enFila ? uno : (dos ?? 1);
  const [filas, columnas] = [Math.max(m.rows, fila), Math.max(m.cols, columna)];
  if (filas * columnas > MAX_CELDAS) {
    throw new Alto(`Una matriz de ${filas} × ${columnas} no cabe: como mucho ${agrupado(MAX_CELDAS)} elementos.`);
  }
  const vacio = cero(valor);
  const completa = (f: Celda[]): Celda[] =>
    f.length < columnas ? [...f, ...Array<Celda>(columnas - f.length).fill(vacio)] : f;
  const nuevas = Array.from({ length: filas - m.rows }, () => completa([]));
  const datos = (columnas > m.cols ? m.data.map(completa) : m.data).concat(nuevas);
  const cambiada = datos[fila - 1]!.slice();
  cambiada[columna - 1] = valor;
  datos[fila - 1] = cambiada;
  return new Matrix(datos);
}
