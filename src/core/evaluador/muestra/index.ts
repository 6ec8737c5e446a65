import { escribeNumero, format } from '../../unidades/formato';
import type { OpcionesFormato } from '../../unidades/tipos';
import {
  type Conjunto,
  type Cx,
  isBool,
  isComplex,
  isConjunto,
  isFn,
  isLetra,
  isMatrix,
  isQuantity,
  isTexto,
  type Matrix,
  type Valor,
} from '../valores';

/** A complex number with its unit, for messages and results. */
export function describeC(z: Cx, opts: OpcionesFormato = {}): string {
  const k = 1 / (z.unit?.factor ?? 1);
  const partes = `${escribeNumero(z.re * k, opts).texto} ${z.im < 0 ? '-' : '+'} ${escribeNumero(Math.abs(z.im * k), opts).texto}i`;
  return z.unit?.texto ? `(${partes}) ${z.unit.texto}` : partes;
}

export const textoConjunto = (c: Conjunto, opts: OpcionesFormato = {}): string =>
  c.elems.length ? `{${c.elems.map((e) => valueText(e, opts)).join(', ')}}` : '∅';

export function valueText(v: Valor, opts: OpcionesFormato = {}): string {
  if (isQuantity(v)) return format(v, opts).texto;
  if (isComplex(v)) return describeC(v, opts);
  if (isBool(v)) return v.bool ? 'verdadero' : 'falso';
  if (isTexto(v)) return v.texto;
  if (isConjunto(v)) return textoConjunto(v, opts);
  if (isLetra(v)) return v.letra;
  if (isMatrix(v)) return `[${v.data.map((fila) => fila.map((c) => valueText(c, opts)).join(', ')).join('; ')}]`;
  return isFn(v) ? `${v.name}(${v.params.join(', ')})` : String(v);
}

export function valueLatex(v: Valor, opts: OpcionesFormato = {}): string {
  if (isQuantity(v)) return format(v, opts).latex;
  if (!isMatrix(v)) return `\\text{${valueText(v, opts)}}`;
  const filas = v.data.map((fila) => fila.map((c) => valueLatex(c, opts)).join(' & '));
  return `\\begin{bmatrix}${filas.join(' \\\\ ')}\\end{bmatrix}`;
}

/** How many digits a matrix needs to look what it is. */
export const cifrasDeMatriz = (m: Matrix, sig = 6) => ({ sig, aproximada: false, rango: m.rows, rangoVisto: m.rows });

export const svgDibujo = (_v: Valor, _opts: OpcionesFormato = {}): string => '';
