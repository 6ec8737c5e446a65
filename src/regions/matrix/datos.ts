import { mayorDe } from '../../core/comun/mayor';
import type { RegionRecord } from '../../core/documento/tipos';
import { comoTexto, textoHasta } from '../../core/hoja';
import type { Celdas, DatosMatriz, Vista } from './tipos';

/** Rows and columns at most. */
export const MAX = 20;

const VISTAS: readonly Vista[] = ['both', 'grid', 'result'];

/** The texts of a grid cut or filled to a size. */
export const aMedida = (celdas: readonly (readonly unknown[])[], rows: number, cols: number): Celdas =>
  Array.from({ length: rows }, (_, i) => Array.from({ length: cols }, (_, j) => texto(celdas[i]?.[j])));

export const acota = (n: number): number => Math.min(MAX, Math.max(1, Math.trunc(n) || 1));

/** Characters of a name and of a cell. */
const [MAX_NOMBRE, MAX_CELDA] = [100, 2000];

const texto = (v: unknown): string => textoHasta(v, MAX_CELDA, 'la celda de una matriz');

const IDENTIDAD: Celdas = [
  ['1', '0'],
  ['0', '1'],
];

/** The longest row; the rows of a hand-written file may differ. */
export const masLarga = (filas: readonly (readonly unknown[])[]): number => mayorDe(filas.map((f) => f.length));

/** A matrix's own keys, complete and clean, from any record; `avisa` takes what was cut. */
export function normaliza(r: Readonly<RegionRecord>, avisa: (texto: string) => void = () => undefined): DatosMatriz {
  const escritas = (Array.isArray(r.cells) ? r.cells : []).filter((f): f is unknown[] => Array.isArray(f));
  const base = escritas.length > 0 ? escritas : IDENTIDAD;
  const pedidas = [Number(r.rows) || base.length, Number(r.cols) || masLarga(base)] as const;
  const [rows, cols] = [acota(pedidas[0]), acota(pedidas[1])];
  if (pedidas.some((n) => n > MAX)) {
    avisa(`una matriz de ${pedidas.join('×')} se ha quedado en ${rows}×${cols}: el tope es ${MAX}×${MAX}`);
  }
  const larga = base.flat().find((v) => comoTexto(v).length > MAX_CELDA);
  if (larga !== undefined) textoHasta(larga, MAX_CELDA, 'la celda de una matriz', avisa);
  return {
    name: textoHasta(r.name, MAX_NOMBRE, 'el nombre de una matriz', avisa).trim(),
    cells: aMedida(base, rows, cols),
    rows,
    cols,
    show: VISTAS.find((v) => v === r.show) ?? 'both',
    aug: r.aug && cols > 1 ? 1 : 0,
  };
}

/** The record's keys for another grid. An augmented matrix needs a column to the left of its bar. */
export function conCeldas({ aug }: Pick<DatosMatriz, 'aug'>, cells: Celdas): Partial<DatosMatriz> {
  const cols = cells[0]!.length;
  return { cells, rows: cells.length, cols, aug: cols > 1 ? aug : 0 };
}

/** How many columns hold coefficients: all but that of the constant terms. */
export const coeficientes = ({ cols, aug }: Pick<DatosMatriz, 'cols' | 'aug'>): number => cols - aug;
