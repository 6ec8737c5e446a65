import { LIM } from '../../../math/hojacalc/libro/limites';
import type { HojaCal } from '../../../math/hojacalc/libro/tipos';

/** Where Ctrl and an arrow lead: the end of the run of data, or the next datum. */
export function saltoCtrl(hoja: HojaCal, r: number, c: number, dr: number, dc: number): { r: number; c: number } {
  const lleno = (i: number, j: number): boolean => !!hoja.celdas[i]?.[j];
  const dentro = (i: number, j: number): boolean => i >= 0 && j >= 0 && i < LIM.filas && j < LIM.cols;
  const [ultimaFila, ultimaCol] = [Math.max(hoja.nfil - 1, 0), Math.max(hoja.ncol - 1, 0)];
  let [i, j] = [r + dr, c + dc];
  if (!dentro(i, j)) return { r, c };
  if (lleno(r, c) && lleno(i, j)) {
    while (dentro(i + dr, j + dc) && lleno(i + dr, j + dc)) [i, j] = [i + dr, j + dc];
    return { r: i, c: j };
  }
  while (dentro(i, j) && (dr <= 0 || i <= ultimaFila) && (dc <= 0 || j <= ultimaCol)) {
    if (lleno(i, j)) return { r: i, c: j };
    [i, j] = [i + dr, j + dc];
  }
  if (dr) return { r: dr < 0 ? 0 : Math.max(r, ultimaFila), c };
  return { r, c: dc < 0 ? 0 : Math.max(c, ultimaCol) };
}

const REFERENCIA = /(^|[^\p{L}\d_$.!])(\$?)([A-Za-z]{1,3})(\$?)(\d{1,7})(?![\p{L}\d_(])/gu;

const enTexto = (antes: string): boolean => antes.replace(/"[^"]*"/g, '').includes('"');

/** Gives the reference at the caret, or the last one before it, its next «$» form; null when there is none. */
export function cicloDolar(texto: string, pos: number): { txt: string; pos: number } | null {
  const refs = [...texto.matchAll(REFERENCIA)]
    .map((m) => ({ m, ini: m.index + m[1]!.length, fin: m.index + m[0].length }))
    .filter(({ ini }) => !enTexto(texto.slice(0, ini)));
  const elegida = refs.find(({ ini, fin }) => ini <= pos && pos <= fin) ?? refs.findLast(({ fin }) => fin <= pos);
  if (!elegida) return null;
  const [, , marcaCol, col, marcaFila, fila] = elegida.m;
  // A1, $A$1, A$1, $A1
  const [c, f] = marcaCol ? (marcaFila ? ['', '$'] : ['', '']) : marcaFila ? ['$', ''] : ['$', '$'];
  const nueva = `${c}${col}${f}${fila}`;
  return { txt: texto.slice(0, elegida.ini) + nueva + texto.slice(elegida.fin), pos: elegida.ini + nueva.length };
}
