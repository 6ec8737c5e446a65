import type { Bloque } from '../../core/documento/contenido';
import { seLee } from './cuerpo';
import { tituloDe } from './datos';
import type { TableRegion } from './region';
import type { ExtraTabla } from './tipos';

/** The table with its units, which stand in the headings. */
export function contenido({ ahora, lastResult }: TableRegion): Bloque[] {
  const extra = lastResult?.extra as ExtraTabla | undefined;
  if (!extra) return [];
  const { columns, variable } = ahora;
  return [
    {
      es: 'tabla',
      numeros: true,
      cab: columns.map((c, j) => tituloDe(c) + (extra.units[j] ? ` (${extra.units[j]})` : '')),
      filas: extra.rows.map((fila) => fila.map((c) => seLee(c.texto))),
      dadas: columns.flatMap(({ expr }, j) => (expr.trim() === variable ? [j] : [])),
    },
  ];
}
