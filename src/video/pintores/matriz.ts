/*
 * Measures first and paints afterwards: each cell becomes formula pieces, the widest cell of a
 * column sets its width, and those widths place the brackets and the cells. The returned box comes
 * from the measures alone, so it does not depend on the opacity.
 */
import { trazo } from '../kit/formas';
import { medidaLista } from '../kit/formula';
import { C } from '../kit/paletas';
import { con } from '../kit/pincel';
import type { Pieza } from '../kit/tipos';
import type { Caja, Lienzo } from '../tipos';

export type Entrada = string | readonly Pieza[];

const entero = (s: string): Pieza => ({ n: s.replace('-', '−') });

/** A whole number, or a fraction such as "1/3". */
function entrada(s: Entrada): readonly Pieza[] {
  if (typeof s !== 'string') return s;
  // Only the first slash divides, and with nothing after it, as in "3/", the entry stays a whole
  // number.
  const [p, q] = s.split('/');
  return q ? [{ frac: [[entero(p!)], [entero(q)]] }] : [entero(s)];
}

export interface OpcionesMatriz {
  tam?: number;
  color?: string;
  colorDe?: (i: number, j: number) => string | undefined;
  a?: number;
  /** Height of a row and room between columns. */
  altF?: number;
  sep?: number;
  align?: 'left' | 'center';
}

/** A matrix between its brackets, around a point or beginning there; answers its box. */
export function matriz(
  c: Lienzo,
  x: number,
  y: number,
  filas: readonly (readonly Entrada[])[],
  o: OpcionesMatriz = {},
): Caja {
  const { tam = 20, color = C.ink } = o;
  const { altF = 1.5 * tam, sep = 0.85 * tam } = o;
  const medidas = filas.map((fila) => fila.map((s) => medidaLista(c, entrada(s), tam)));
  // The first row decides how many columns there are, so no later row may be shorter; cells beyond
  // that count are not painted. Narrow columns still get 0.6 of the type size.
  const anchos = (filas[0] ?? []).map((_, j) => Math.max(0.6 * tam, ...medidas.map((fila) => fila[j]!.w)));
  const margen = 0.45 * tam;
  // With a size of 20 and two columns 12 wide, this is 24 + 17 + 18 = 59.
  const w = anchos.reduce((suma, n) => suma + n, 0) + sep * (anchos.length - 1) + 2 * margen;
  const h = filas.length * altF + 0.2 * tam;
  const x0 = o.align === 'left' ? x : x - w / 2;
  const y0 = y - h / 2;
  con(c, o.a, () => {
    const brazo = 0.28 * tam;
    for (const [lado, hacia] of [
      [x0, brazo],
      [x0 + w, -brazo],
    ] as const) {
      const corchete = [
        [lado + hacia, y0],
        [lado, y0],
        [lado, y0 + h],
        [lado + hacia, y0 + h],
      ] as const;
      trazo(c, corchete, 1, { color, w: Math.max(1, tam / 14) });
    }
    let cx = x0 + margen;
    for (const [j, ancha] of anchos.entries()) {
      for (const [i, fila] of medidas.entries()) {
        const m = fila[j]!;
        // The baseline lies 0.3 of the size below the row's middle: for size 20, the first row's
        // is at y0 + 2 + 15 + 6.
        const base = y0 + 0.1 * tam + altF * (i + 0.5) + 0.3 * tam;
        m.pinta(cx + (ancha - m.w) / 2, base, o.colorDe?.(i, j) ?? color);
      }
      cx += ancha + sep;
    }
  });
  return [x0, y0, w, h];
}
