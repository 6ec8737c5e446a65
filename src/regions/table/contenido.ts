import type { Bloque, Trozo } from '../../core/documento/contenido';
import { latexDe } from '../../math/formulas/lectura-llana';
import { comaEnTex } from '../../math/formulas/texfmt/coma';
import { seLee } from './cuerpo';
import { tituloDe } from './datos';
import type { TableRegion } from './region';
import type { ExtraTabla } from './tipos';

/** The table with its units, which stand in the headings; with a column that is to be worked out, also how. */
export function contenido({ ahora, lastResult }: TableRegion, { taller = false } = {}): Bloque[] {
  const extra = lastResult?.extra as ExtraTabla | undefined;
  if (!extra) return [];
  const { columns, variable } = ahora;
  const cabeza = (c: (typeof columns)[number], j: number): Trozo => {
    const unidad = extra.units[j] ? ` (${extra.units[j]})` : '';
    const llama = c.head.trim();
    const tex =
      taller && llama && c.expr.trim() !== variable && !c.expr.trim().startsWith(llama)
        ? latexDe(`${llama} = ${c.expr}`, [variable])
        : null;
    return tex ? { tex: comaEnTex(tex) + (unidad && `\\text{${unidad}}`) } : tituloDe(c) + unidad;
  };
  return [
    {
      es: 'tabla',
      numeros: true,
      cab: columns.map(cabeza),
      filas: extra.rows.map((fila) => fila.map((c) => seLee(c.texto))),
      dadas: columns.flatMap(({ expr }, j) => (expr.trim() === variable ? [j] : [])),
    },
  ];
}
