import type { MapaDom } from '../../../core/ajenos';
import type { PlanParte } from '../../../math/textos/tabla-rejilla';
import { rejillaDe } from '../kit/rejilla';
import { type Celda, celdaNueva, estira, metaEnFila, ponTramos } from './lugar';

/** Splits cells into columns: what they hold stays on the left. */
function enColumnas(m: MapaDom, { parte, ensancha }: PlanParte): void {
  estira(m, ensancha, 1, 0);
  for (const { k, a, b } of parte) {
    const { rs } = m.celdas[k]!;
    const celda = m.els[k]!;
    ponTramos(celda, a, rs);
    celda.after(celdaNueva(celda.localName, b, rs));
  }
}

/** Splits cells into rows: what they hold stays above. */
function enFilas(m: MapaDom, { parte, ensancha, nueva, corte }: PlanParte): void {
  const abajo = nueva === null ? m.trs[corte] : document.createElement('tr');
  if (!abajo) return;
  if (nueva !== null) m.trs[nueva - 1]!.after(abajo);
  estira(m, ensancha, 0, 1);
  const cortadas = parte.toSorted((x, y) => m.celdas[x.k]!.c - m.celdas[y.k]!.c);
  for (const { k, a, b } of cortadas) {
    const { c, cs } = m.celdas[k]!;
    const celda: Celda = m.els[k]!;
    ponTramos(celda, cs, a);
    metaEnFila(m, abajo, celdaNueva(celda.localName, cs, b), c);
  }
}

/** Splits cells as a drawn line says. Widths and heights are for whoever drew it. */
export function parteConRaya(tabla: HTMLTableElement, plan: PlanParte): void {
  const m = rejillaDe(tabla);
  if (plan.dir === 'v') enColumnas(m, plan);
  else enFilas(m, plan);
}
