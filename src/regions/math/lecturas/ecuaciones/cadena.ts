import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import type { Quantity } from '../../../../core/unidades/tipos';
import { tieneDatos } from '../../definiciones/asigna';
import type { Sitio } from '../../definiciones/sitio';
import { corta } from '../otra-lectura';
import { lados, sinLetras, sinPasos, ultimosNumeros } from './pasos';

const NOMBRE = /^\s*((?:\\Delta\s*)?\\?[a-zA-Z]+\d*(?:(?<=[A-Z])\\degree\s*)?(?:_(?:\w|\{[^{}]*\}))?)\s*$/;

/**
 * «P = V·I = 230·5 = 1150 W», as on the blackboard: the numbers that were written last, else the law below the values of its
 * letters. Null when it is no chain, or holds nothing to calculate.
 */
export function sinCadena(latex: string, sitio: Sitio): string | null {
  const [cabeza = '', ...pasos] = latex.split(/\\coloneq|=/);
  const [, nombre] = NOMBRE.exec(cabeza) ?? [];
  const escritos = pasos.filter((p) => p.trim());
  if (!nombre || escritos.length < 2) return null;
  const valor = ultimosNumeros(latex) ?? escritos.find((p) => tieneDatos(p, sitio));
  return valor ? `${nombre}\\coloneq ${valor.trim()}` : null;
}

/** «1/R = 1/6 + 1/3 = 0,5», «I = F·Δt = Δp»: the equation, without what was written behind it. */
export function sinUltimoLado(latex: string): string | null {
  const partes = corta(latex, /^=$/);
  const [cabeza = '', ley = '', ultimo = '', otro] = partes;
  if (otro !== undefined || partes.some((l) => !l.replace('=', '').trim()) || !ultimo) return null;
  return /[a-zA-Z]/.test(cabeza) && !/[<>;,:]|\\(?:to|coloneq|placeholder)/.test(latex.replaceAll('{,}', ''))
    ? cabeza + ley
    : null;
}

/** What the last two steps of «3·(2 + 5) − 4 = 3·7 + 4 =» come to, where both are plain numbers and differ by more than a rounding. */
export function pasosDistintos(latex: string, vale: (paso: string) => Valor | undefined): [Quantity, Quantity] | null {
  if (sinPasos(latex) === null) return null;
  const [a, b] = lados(latex)
    .filter((t) => /\d/.test(t))
    .slice(-2)
    .map((t) => (sinLetras(t) ? vale(`${t}=`) : undefined));
  if (!isQuantity(a) || !isQuantity(b)) return null;
  return Math.abs(a.si - b.si) > 0.01 * Math.max(Math.abs(a.si), Math.abs(b.si)) ? [a, b] : null;
}
