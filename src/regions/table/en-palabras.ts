import { tituloDe } from './datos';
import type { DatosTabla, ExtraTabla } from './tipos';

/** So many rows are told; of more, the first and the last. */
const POCAS = 8;

/** The values of a table for who cannot see it, as they come out. */
export function enPalabras({ columns }: DatosTabla, { rows, units, colErrors }: ExtraTabla): string {
  const fallos = colErrors.flatMap((e, j) => (e ? [`${tituloDe(columns[j]!) || `Columna ${j + 1}`}: ${e}`] : []));
  const titulos = columns.map((c, j) => [tituloDe(c), units[j]].filter(Boolean).join(' en ') || 'sin expresión');
  const fila = (i: number): string => rows[i]!.map((c) => c.texto || 'vacía').join(', ');
  const dichas = rows.length <= POCAS ? rows.map((_, i) => fila(i)) : [fila(0), `hasta ${fila(rows.length - 1)}`];
  const cuantas = `${rows.length} ${rows.length === 1 ? 'fila' : 'filas'}`;
  return [...fallos, `${titulos.join(', ')}. ${cuantas}: ${dichas.join('; ')}`].join('. ');
}
