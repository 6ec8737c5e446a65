import { linea } from '../../kit/formas';
import { anchoFormula, formula } from '../../kit/formula';
import { C } from '../../kit/paletas';
import { piezasDe } from '../../kit/piezas-de';
import { con, pluma } from '../../kit/pincel';
import type { Caja, Lienzo } from '../../tipos';

export interface OpcionesMatriz {
  tam?: number;
  a?: number;
  color?: string;
  /** A dashed bar stands before this column. */
  aug?: number;
  colorDe?(i: number, j: number): string | undefined;
  aFila?(i: number): number;
  align?: 'left';
  altF?: number;
  colorCorchete?: string;
  colorRaya?: string;
}

/** A matrix between brackets; its places are answered before it is seen. */
export function mat(
  c: Lienzo,
  x: number,
  y: number,
  filas: readonly (readonly string[])[],
  o: OpcionesMatriz = {},
): { caja: Caja; celdas: Caja[][]; filaY(i: number): number } {
  const tam = o.tam ?? 20;
  const entradas = filas.map((fila) => fila.map(piezasDe));
  const columnas = entradas[0]!.length;
  const anchos = Array.from({ length: columnas }, (_, j) =>
    Math.max(0.6 * tam, ...entradas.map((fila) => anchoFormula(c, fila[j]!, tam))),
  );
  const sep = 0.85 * tam;
  const pad = 0.45 * tam;
  const altF = o.altF ?? 1.5 * tam;
  const W = anchos.reduce((suma, w) => suma + w, 0) + sep * (columnas - 1) + 2 * pad;
  const H = filas.length * altF + 0.2 * tam;
  const x0 = o.align === 'left' ? x : x - W / 2;
  const top = y - H / 2;
  const color = o.color ?? C.ink;
  con(c, o.a, () => {
    const serif = 0.28 * tam;
    pluma(c, { color: o.colorCorchete ?? color, w: Math.max(1.2, tam / 14) }, 'butt');
    for (const [bx, hacia] of [
      [x0, 1],
      [x0 + W, -1],
    ] as const) {
      c.beginPath();
      c.moveTo(bx + hacia * serif, top);
      c.lineTo(bx, top);
      c.lineTo(bx, top + H);
      c.lineTo(bx + hacia * serif, top + H);
      c.stroke();
    }
  });
  const filaY = (i: number): number => top + 0.1 * tam + altF * (i + 0.5);
  const celdas: Caja[][] = filas.map(() => []);
  let cx = x0 + pad;
  for (const [j, w] of anchos.entries()) {
    if (j === o.aug) {
      const raya = { color: o.colorRaya ?? color, w: 1.2, dash: [4, 3], a: 0.8 * (o.a ?? 1) };
      linea(c, cx - sep / 2, top + 4, cx - sep / 2, top + H - 4, raya);
    }
    for (const [i, fila] of entradas.entries()) {
      const en = formula(c, fila[j]!, cx + w / 2, filaY(i) + 0.3 * tam, {
        tam,
        align: 'center',
        color: o.colorDe?.(i, j) ?? color,
        a: (o.a ?? 1) * (o.aFila?.(i) ?? 1),
      });
      celdas[i]!.push(en.caja);
    }
    cx += w + sep;
  }
  return { caja: [x0, top, W, H], celdas, filaY };
}

/** A brace that opens, its tip to the left. */
export function llave(
  c: Lienzo,
  x: number,
  y0: number,
  y1: number,
  o: { w?: number; color?: string; lw?: number; a?: number } = {},
): void {
  con(c, o.a, () => {
    const w = o.w ?? 9;
    const m = (y0 + y1) / 2;
    pluma(c, { color: o.color ?? C.ink, w: o.lw ?? 1.8 });
    c.beginPath();
    c.moveTo(x + w, y0);
    c.quadraticCurveTo(x, y0, x + w / 2, m - 0.45 * (m - y0));
    c.quadraticCurveTo(x + 0.45 * w, m, x, m);
    c.quadraticCurveTo(x + 0.45 * w, m, x + w / 2, m + 0.45 * (y1 - m));
    c.quadraticCurveTo(x, y1, x + w, y1);
    c.stroke();
  });
}
