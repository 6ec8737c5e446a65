import { EvalError } from '../../comun/errores';
import type { NodoIndex } from '../../lenguaje/tipos';
import type { Ambito, Contexto } from '../contexto';
import { evaluate } from '../despacho';
import { isMatrix, isQuantity, Matrix, type Valor } from '../valores';

const entre = (k: number, maximo: number, mensaje: string): number => {
  if (k < 1 || k > maximo) throw new EvalError(mensaje);
  return k - 1;
};

/** v[2], or M[2] as a row. */
export function unIndice(m: Matrix, k: number): Valor {
  const esColumna = m.cols === 1;
  if (esColumna || m.rows === 1) {
    const largo = esColumna ? m.rows : m.cols;
    const i = entre(k, largo, `Índice ${k} fuera de rango (1…${largo}).`);
    return esColumna ? m.data[i]![0]! : m.data[0]![i]!;
  }
  return new Matrix([m.data[entre(k, m.rows, `Fila ${k} fuera de rango.`)]!]);
}

/** v[2], M[2] and M[2, 1], counted from 1. */
export function indexar(nodo: NodoIndex, ambito: Ambito | null, ctx: Contexto): Valor {
  const m = evaluate(nodo.base, ambito, ctx);
  if (!isMatrix(m)) throw new EvalError('Solo se indexan matrices y vectores.', undefined, { clase: 'sin-indices' });
  const indices = nodo.index.map((n) => {
    const k = evaluate(n, ambito, ctx);
    if (!isQuantity(k) || !Number.isInteger(k.si)) throw new EvalError('Los índices son enteros (empiezan en 1).');
    return k.si;
  });
  const [i, j] = indices as [number, number | undefined];
  if (indices.length > 2) throw new EvalError('Una matriz tiene dos índices, fila y columna: M[2, 1].');
  if (j === undefined) return unIndice(m, i);
  const fuera = `Índice [${i}, ${j}] fuera de rango (${m.rows}×${m.cols}).`;
  return m.data[entre(i, m.rows, fuera)]![entre(j, m.cols, fuera)]!;
}
