import type { Bloque, Trozo } from '../../core/documento/contenido';
import { latexDe } from '../../math/formulas/lectura-llana';
import { comaEnTex, valorEscrito } from '../../math/formulas/texfmt/coma';
import { tituloDe } from './datos';
import { soloVariable } from './evalua';
import type { TableRegion } from './region';
import type { ExtraTabla } from './tipos';

/** The table with its units, which stand in the headings; with a column that is to be worked out, also how. */
export function contenido({ ahora, hoja, lastResult }: TableRegion, { taller = false } = {}): Bloque[] {
  const extra = lastResult?.extra as ExtraTabla | undefined;
  if (!extra) return [];
  const { columns, variable } = ahora;
  const dadas = columns.flatMap(({ expr }, j) => (soloVariable(expr, ahora, hoja) ? [j] : []));
  const cabeza = (c: (typeof columns)[number], j: number): Trozo => {
    const unidad = extra.units[j] ? ` (${extra.units[j]})` : '';
    const llama = c.head.trim();
    const tex =
      taller && llama && !dadas.includes(j) && !c.expr.trim().startsWith(llama)
        ? latexDe(`${llama} = ${c.expr}`, [variable])
        : null;
    return tex ? { tex: comaEnTex(tex) + (unidad && `\\text{${unidad}}`) } : tituloDe(c) + unidad;
  };
  return [
    {
      es: 'tabla',
      numeros: true,
      cab: columns.map(cabeza),
      filas: extra.rows.map((fila) => fila.map((c) => valorEscrito(c.texto))),
      dadas,
    },
  ];
}
