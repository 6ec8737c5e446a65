import { deClaveFmt, textoConFormato } from '../../../math/hojacalc/libro/formato';
import { ALTO, ANCHO, LIM } from '../../../math/hojacalc/libro/limites';
import type { FormatoCelda, HojaCal } from '../../../math/hojacalc/libro/tipos';
import { hereda } from '../../../math/hojacalc/libro/valida';

/** Sizes in pixels: of a column, which holds a date, and a row, and of the headings at their sides. */
export const CW = 92;
export const RH = 24;
export const RW = 44;
export const HEAD = 25;

/** Width of a character of the cells' face, and what their edges take. */
export const LETRA = 7.8;
export const BORDES = 11;

export const anchoTexto = (texto: string): number => texto.length * LETRA + BORDES;

export type Cual = 'col' | 'fila';
export const MEDIDA = {
  col: { ...ANCHO, de: CW },
  fila: { ...ALTO, de: RH },
} as const;

/** Where the columns or the rows of a sheet stand. */
interface Eje {
  talla(i: number): number;
  donde(i: number): number;
  /** The one at a place, from 0 to the limit. */
  en(px: number): number;
}

function eje(propias: Readonly<Record<string, number>> | undefined, normal: number, inicio: number, tope: number): Eje {
  const indices = Object.keys(propias ?? {})
    .map(Number)
    .sort((a, b) => a - b);
  // How much further what comes after each of them stands.
  let suma = 0;
  const corridos = indices.map((i) => {
    suma += propias![i]! - normal;
    return suma;
  });
  const antes = (i: number): number => {
    let [lo, hi] = [0, indices.length];
    while (lo < hi) {
      const m = (lo + hi) >> 1;
      if (indices[m]! < i) lo = m + 1;
      else hi = m;
    }
    return lo === 0 ? 0 : corridos[lo - 1]!;
  };
  const donde = (i: number): number => inicio + i * normal + antes(i);
  return {
    talla: (i) => propias?.[i] ?? normal,
    donde,
    en(px) {
      let [lo, hi] = [0, tope];
      while (lo < hi) {
        const m = Math.ceil((lo + hi) / 2);
        if (donde(m) <= px) lo = m;
        else hi = m - 1;
      }
      return lo;
    },
  };
}

export interface Geometria {
  ancho(c: number): number;
  alto(r: number): number;
  x(c: number): number;
  y(r: number): number;
  colEn(px: number): number;
  filaEn(py: number): number;
}

const hechas = new WeakMap<HojaCal, Geometria>();

/** The places of a sheet's cells on the canvas. */
export function geometria(hoja: HojaCal): Geometria {
  const hecha = hechas.get(hoja);
  if (hecha) return hecha;
  const columnas = eje(hoja.anchos, CW, RW, LIM.cols);
  const filas = eje(hoja.altos, RH, HEAD, LIM.filas);
  const nueva: Geometria = {
    ancho: columnas.talla,
    alto: filas.talla,
    x: columnas.donde,
    y: filas.donde,
    colEn: columnas.en,
    filaEn: filas.en,
  };
  hechas.set(hoja, nueva);
  return nueva;
}

/** The sheet with a size for some columns or rows; null gives them back the usual one. */
export function conMedida(hoja: HojaCal, cual: Cual, indices: readonly number[], px: number | null): HojaCal {
  const clave = cual === 'col' ? 'anchos' : 'altos';
  const { min, max, de } = MEDIDA[cual];
  const { [clave]: antes, ...resto } = hoja;
  const medidas: Record<string, number> = { ...antes };
  for (const i of indices) {
    if (px === null || Math.round(px) === de) delete medidas[i];
    else medidas[i] = Math.min(max, Math.max(min, Math.round(px)));
  }
  return hereda(hoja, Object.keys(medidas).length > 0 ? { ...resto, [clave]: medidas } : resto);
}

/** So wide at most does a column become by itself. */
const MAX_AJUSTE = 240;

/** The sheet with columns as wide as what would be cut in them. A text may go on over empty cells. */
export function conAnchos(hoja: HojaCal): HojaCal {
  const anchos: Record<string, number> = {};
  // by number: to write half a million keys takes longer than to read their file
  const formatos = new Map<number, FormatoCelda>();
  for (const [clave, fmt] of Object.entries(hoja.fmt ?? {})) {
    const [r, c] = deClaveFmt(clave) ?? [0, 0];
    formatos.set(r * LIM.cols + c, fmt);
  }
  hoja.celdas.forEach((fila, r) => {
    fila.forEach((celda, c) => {
      if (!celda || (celda[0] === 's' && !fila[c + 1])) return;
      const n = typeof celda[1] === 'number';
      const fmt = n ? formatos.get(r * LIM.cols + c) : undefined;
      // A number without a format shows fewer decimals instead.
      if (n && !fmt && !celda[2] && !Number.isInteger(celda[1])) return;
      // Most numbers are short, and need not be written out to know it.
      if (n && !celda[2] && Math.abs(celda[1] as number) < 100 && (fmt?.d ?? 2) <= 2) return;
      const ancho = Math.min(MAX_AJUSTE, Math.ceil(anchoTexto(textoConFormato(celda, fmt))));
      if (ancho > (anchos[c] ?? CW)) anchos[c] = ancho;
    });
  });
  return Object.keys(anchos).length > 0 ? hereda(hoja, { ...hoja, anchos }) : hoja;
}
