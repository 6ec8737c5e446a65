import { ErrorDimensional } from '../../comun/errores';
import { dimDiv, dimEq, dimMul, SIN_DIMENSION } from '../../unidades/dimension';
import { type Dim, I_ANG } from '../../unidades/tipos';
import { valueText } from '../muestra';
import type { Matrix } from '../valores';
import { esNula } from './forma';

/**
 * The units of a physical system: one per equation (row) and one per unknown (column). Every cell of a coherent matrix
 * has the product of the two.
 */
export interface Plan {
  filas: Dim[];
  columnas: Dim[];
  /** The first cell that does not fit, counted from 0. */
  malo: { i: number; j: number } | null;
}

const sinAngulo = (d: Dim): Dim => (d[I_ANG] ? d.map((e, k) => (k === I_ANG ? 0 : e)) : d);

/** A radian that only some of the cells carry is a plain 1: Ω·rad beside Ω/rad. */
function anguloRepartido(m: Matrix): boolean {
  const angulos = m.data.flatMap((fila) => fila.filter((z) => !esNula(z)).map((z) => z.dim[I_ANG]!));
  return angulos.some((a) => Math.abs(a - angulos[0]!) > 1e-9);
}

/** Walks from each unassigned row to the columns and rows that its cells reach. */
function planDimensional(m: Matrix): Plan {
  const filas: (Dim | undefined)[] = new Array(m.rows).fill(undefined);
  const columnas: (Dim | undefined)[] = new Array(m.cols).fill(undefined);
  let malo: Plan['malo'] = null;
  const recorre = (cola: { fila: boolean; k: number }[]): void => {
    for (let actual = cola.shift(); actual; actual = cola.shift()) {
      const { fila, k } = actual;
      const propia = (fila ? filas : columnas)[k]!;
      const otras = fila ? columnas : filas;
      for (let n = 0; n < otras.length; n++) {
        const [i, j] = fila ? [k, n] : [n, k];
        const z = m.data[i]![j]!;
        if (esNula(z)) continue;
        const pide = dimDiv(z.dim, propia);
        const tiene = otras[n];
        if (!tiene) {
          otras[n] = pide;
          cola.push({ fila: !fila, k: n });
        } else if (!dimEq(tiene, pide, true)) malo ??= { i, j };
      }
    }
  };
  for (let i = 0; i < m.rows; i++) {
    if (filas[i] || m.data[i]!.every(esNula)) continue;
    filas[i] = SIN_DIMENSION;
    recorre([{ fila: true, k: i }]);
  }
  const limpia = anguloRepartido(m) ? sinAngulo : (d: Dim): Dim => d;
  const completa = (lista: (Dim | undefined)[]): Dim[] => lista.map((d) => limpia(d ?? SIN_DIMENSION));
  return { filas: completa(filas), columnas: completa(columnas), malo };
}

export const dimDeterminante = (plan: Plan): Dim => [...plan.filas, ...plan.columnas].reduce(dimMul, SIN_DIMENSION);

/** The plan of a matrix that `quien` can work with, or the cell that spoils it. */
export function planCoherente(m: Matrix, quien: string): Plan {
  const plan = planDimensional(m);
  if (!plan.malo) return plan;
  const { i, j } = plan.malo;
  throw new ErrorDimensional(
    `${quien} no existe con estas unidades: en un sistema físico cada FILA (una ecuación) y cada COLUMNA (una incógnita) llevan su unidad, y cada celda es la de su fila por la de su columna. La celda (${i + 1}, ${j + 1}), ${valueText(m.data[i]![j]!)}, no casa con las demás: al eliminar se sumarían magnitudes de distinta clase. Revisa sus unidades.`,
  );
}
