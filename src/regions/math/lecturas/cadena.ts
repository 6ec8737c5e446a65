import { tieneDatos } from '../definiciones/asigna';
import type { Sitio } from '../definiciones/sitio';
import { corta } from './otra-lectura';
import { ultimosNumeros } from './pasos';

const NOMBRE = /^\s*((?:\\Delta\s*)?\\?[a-zA-Z]+(?:(?<=[A-Z])\\degree\s*)?(?:_(?:\w|\{[^{}]*\}))?)\s*$/;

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
  const lados = corta(latex, /^=$/);
  const [cabeza = '', ley = '', ultimo = '', otro] = lados;
  if (otro !== undefined || lados.some((l) => !l.replace('=', '').trim()) || !ultimo) return null;
  return /[a-zA-Z]/.test(cabeza) && !/[<>;,:]|\\(?:to|coloneq|placeholder)/.test(latex.replaceAll('{,}', ''))
    ? cabeza + ley
    : null;
}
