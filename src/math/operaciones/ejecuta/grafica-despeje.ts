/*
 * Builds the plot of an equation from its two sides and its roots: one curve for each side, one
 * mark for each finite root. It gives null when either side is missing.
 */
import type { EspecGrafica } from '../../../core/ajenos';
import type { Exito } from '../../sympy/tipos';
import { num } from './escribe';
import { curva, marca, ventana } from './plano';

/** The two sides of an equation as curves: the solution is where they cross. */
export function graficaDespeje(
  variable: string,
  { ladoI, ladoD, raices }: Pick<Exito, 'ladoI' | 'ladoD' | 'raices'>,
): EspecGrafica | null {
  if (!ladoI || !ladoD) return null;
  const reales = (raices ?? []).filter(Number.isFinite);
  // Without roots these are Infinity and -Infinity; the length test in `view` keeps them from
  // reaching `ventana`.
  const [menor, mayor] = [Math.min(...reales), Math.max(...reales)];
  return {
    traces: [
      curva(ladoI, variable, { label: 'lado izquierdo' }),
      curva(ladoD, variable, { label: 'lado derecho', color: '#dc2626' }),
      ...reales.map((r) => marca(r, `${variable} = ${num(r)}`, { color: '#0ea5e9' })),
    ],
    view: reales.length ? ventana(menor, mayor, 0.6) : ventana(-5, 5, 2.5),
    titulo: 'Los dos lados de la igualdad',
    pie: 'la solución es donde las dos curvas se cruzan',
  };
}
