import { isComplex, isQuantity, type Valor } from '../../core/evaluador/valores';
import { RUIDO } from '../../core/numerico/ruido';
import { limpio, mayor } from '../../math/algebra/matrices/revisa';
import { coeficientes } from './datos';
import { posicion, valorDe } from './evalua';
import type { MatrixRegion } from './region';
import type { Celdas } from './tipos';

export type Numeros = number[][];

export interface SistemaNumerico {
  A: Numeros;
  b: number[];
}

function valorEn(r: MatrixRegion, texto: string): Valor | null {
  const { graph } = r.doc;
  try {
    return valorDe(texto, graph.scopeFor(r.id), { depth: 0 }, graph);
  } catch {
    return null;
  }
}

/** The number of a cell, or throws why there is none for who needs it. */
function numero(r: MatrixRegion, texto: string, lugar: string, quien: string): number {
  if (!texto.trim()) throw new Error(`La celda ${lugar} está vacía: ${quien} necesita todos los valores.`);
  const v = valorEn(r, texto);
  if (v === null) {
    throw new Error(
      `La celda ${lugar} dice «${texto}», que aquí no se puede convertir en un número. ${quien} trabaja solo con números.`,
    );
  }
  if (isComplex(v)) {
    const n = r.ahora.name || 'M';
    throw new Error(
      `La celda ${lugar} es un número complejo, y ${quien} de este menú trabaja con números reales. Con complejos, escríbelo en la hoja con el nombre de la matriz: inv(${n}), det(${n}), ${n}^{-1}·B o resolver(${n}, b).`,
    );
  }
  if (!isQuantity(v)) throw new Error(`La celda ${lugar} no da un número.`);
  if (!v.isDimensionless()) {
    throw new Error(
      `${quien} trabaja con números sin unidades, y la celda ${lugar} lleva unidades. Quítalas o usa una matriz aparte.`,
    );
  }
  return v.si;
}

/** The cells as plain numbers. `quien` needs them, and is named in what is thrown when one has none. */
export const numeros = (r: MatrixRegion, quien: string): Numeros =>
  r.ahora.cells.map((f, i) => f.map((t, j) => numero(r, t, posicion(i, j), quien)));

/** An augmented matrix as its coefficients and its constant terms; the coefficients alone of any other. */
export function parte(r: MatrixRegion, M: Numeros): Numeros {
  const k = coeficientes(r.ahora);
  return M.map((f) => f.slice(0, k));
}

export function sistemaNumerico(r: MatrixRegion, quien: string): SistemaNumerico {
  const M = numeros(r, quien);
  return { A: parte(r, M), b: M.map((f) => f.at(-1)!) };
}

/** Numbers as cells hold them. What is nothing beside the largest is 0, and small ones among their like stay. */
export function enTextos(M: Numeros): Celdas {
  const nada = Math.min(1e-12, RUIDO * mayor(M)) || Number.MIN_VALUE;
  return M.map((f) => f.map((x) => String(limpio(x, nada))));
}
