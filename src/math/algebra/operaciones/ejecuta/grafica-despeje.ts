import type { EspecGrafica } from '../../../../core/ajenos';
import { CONSTANTES } from '../../../../core/evaluador/constantes';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import { lee } from '../../../formulas/lectura-llana';
import type { Exito } from '../../sympy/tipos';
import { num } from './escribe';
import { curva, marca, ventana } from './plano';

const NUMEROS = new Set(['pi', 'e']);

/** A curve needs a number for every other letter. */
function seDibuja(lado: string, variable: string, tieneValor: (nombre: string) => boolean): boolean {
  const vars = new Set<string>();
  for (const n of nodosDe(lee(lado))) freeNames(n, { vars, funcs: new Set() });
  return [...vars].every((n) => n === variable || NUMEROS.has(n) || !!CONSTANTES[n] || tieneValor(n));
}

/** The two sides of an equation as curves: the solution is where they cross. */
export function graficaDespeje(
  variable: string,
  { ladoI, ladoD, raices }: Pick<Exito, 'ladoI' | 'ladoD' | 'raices'>,
  tieneValor: (nombre: string) => boolean = () => false,
): EspecGrafica | null {
  if (!ladoI || !ladoD || ![ladoI, ladoD].every((l) => seDibuja(l, variable, tieneValor))) return null;
  const reales = (raices ?? []).filter(Number.isFinite);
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
