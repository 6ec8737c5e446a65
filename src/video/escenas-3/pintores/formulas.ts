import { F } from '../../kit/escenario';
import { linea } from '../../kit/formas';
import { anchoFormula, formula } from '../../kit/formula';
import { C } from '../../kit/paletas';
import { piezasDe } from '../../kit/piezas-de';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import type { Pieza } from '../../kit/tipos';
import type { Caja, Lienzo } from '../../tipos';

/** A part of a formula: pieces, or an integral with its limits. */
export type ParteInt = readonly Pieza[] | { int: readonly [string, string] };

export interface OpcionesFormInt {
  tam?: number;
  a?: number;
  p?: number;
  color?: string;
  align?: 'left' | 'center' | 'right';
  marca?: number;
}

/** A formula with integral signs; answers its width. */
export function formInt(c: Lienzo, partes: readonly ParteInt[], x: number, y: number, o: OpcionesFormInt = {}): number {
  const tam = o.tam ?? 28;
  const anchos = partes.map((parte) => ('int' in parte ? 1.15 * tam : anchoFormula(c, parte, tam)));
  const total = anchos.reduce((suma, w) => suma + w, 0);
  let cx = x - (o.align === 'center' ? total / 2 : o.align === 'right' ? total : 0);
  for (const [i, parte] of partes.entries()) {
    const a = clamp((o.p ?? 1) * partes.length - i, 0, 1) * (o.a ?? 1);
    const x0 = cx;
    cx += anchos[i]!;
    if (!('int' in parte)) {
      const marca = o.marca === i ? parte.map((_, j) => j) : -1;
      formula(c, parte, x0, y, { tam, a, color: o.color, marca });
      continue;
    }
    const letra = { w: 400, font: F.main, color: o.marca === i ? C.cobre : o.color, a };
    txt(c, '∫', x0 + 0.3 * tam, y - 0.3 * tam, { ...letra, size: 2 * tam, align: 'center' });
    txt(c, parte.int[1], x0 + 0.84 * tam, y - 1.02 * tam, { ...letra, size: tam / 2 });
    txt(c, parte.int[0], x0 + 0.5 * tam, y + 0.52 * tam, { ...letra, size: tam / 2 });
  }
  return total;
}

export interface OpcionesMatriz {
  tam?: number;
  a?: number;
  color?: string;
  /** Height of a row. */
  fh?: number;
  barra?: number;
  aFila?: readonly number[];
  colorFila?: readonly (string | undefined)[];
}

/** A matrix between brackets, centred on a height. */
export function matriz(
  c: Lienzo,
  filas: readonly (readonly (string | readonly Pieza[])[])[],
  x: number,
  y: number,
  o: OpcionesMatriz = {},
): { w: number; h: number; y0: number; fila(i: number): Caja } {
  const tam = o.tam ?? 24;
  const color = o.color ?? C.ink;
  const fh = o.fh ?? 1.5 * tam;
  const entradas = filas.map((fila) => fila.map((e) => (typeof e === 'string' ? piezasDe(e) : e)));
  const anchos = entradas[0]!.map(
    (_, j) => Math.max(0.8 * tam, ...entradas.map((fila) => anchoFormula(c, fila[j]!, tam))) + 0.75 * tam,
  );
  const W = anchos.reduce((suma, w) => suma + w, 0) + 10;
  const H = filas.length * fh;
  const y0 = y - H / 2;
  con(c, o.a, () => {
    for (const [bx, d] of [
      [x, 8],
      [x + W, -8],
    ] as const) {
      for (const [x1, y1, x2, y2] of [
        [bx + d, y0, bx, y0],
        [bx, y0, bx, y0 + H],
        [bx, y0 + H, bx + d, y0 + H],
      ] as const) {
        linea(c, x1, y1, x2, y2, { color, w: 2 });
      }
    }
    let cx = x + 5;
    for (const [j, w] of anchos.entries()) {
      if (j === o.barra) linea(c, cx, y0 + 5, cx, y0 + H - 5, { color: C.mut, w: 1.5 });
      for (const [i, fila] of entradas.entries()) {
        formula(c, fila[j]!, cx + w / 2, y0 + i * fh + fh / 2 + 0.3 * tam, {
          tam,
          align: 'center',
          a: o.aFila?.[i] ?? 1,
          color: o.colorFila?.[i] ?? color,
        });
      }
      cx += w;
    }
  });
  return { w: W, h: H, y0, fila: (i) => [x - 4, y0 + i * fh + 2, W + 8, fh - 4] };
}

/** The step of a numerical method. */
export function cotaH(c: Lienzo, x1: number, x2: number, y: number, a: number): void {
  con(c, a, () => {
    linea(c, x1, y, x2, y, { color: C.cobre, w: 1.5 });
    for (const x of [x1, x2]) linea(c, x, y - 5, x, y + 5, { color: C.cobre, w: 1.5 });
    formula(c, [{ v: 'h' }], (x1 + x2) / 2, y - 6, { tam: 18, color: C.cobre, align: 'center' });
  });
}
