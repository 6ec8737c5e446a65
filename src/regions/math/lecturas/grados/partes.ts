import { llamaAngulo } from '../../../../core/evaluador/angulos';
import { sinGrupo } from '../../../../core/evaluador/corrientes';
import type { Nodo } from '../../../../core/lenguaje/tipos';

/** What counts angles, and what gives one. */
export const DE_ANGULO = /^(?:sin|cos|tan|cot|sec|csc)$/;
export const DA_ANGULO = /^a(?:sin|cos|tan|cot|sec|csc)2?$/;

const VERTICE = /^[A-C](?:_|\d|$)/;

/** Inside of a sine the corners of a triangle are angles too. */
export const esAngulo = (nombre: string): boolean => llamaAngulo(nombre) || VERTICE.test(nombre);

/** The factors above and below the stroke. */
export function cociente(n: Nodo, abajo = false): { termino: Nodo; abajo: boolean }[] {
  const s = sinGrupo(n);
  if (s.type === 'neg') return cociente(s.arg, abajo);
  if (s.type !== 'bin' || (s.op !== '*' && s.op !== '/')) return [{ termino: s, abajo }];
  return [...cociente(s.left, abajo), ...cociente(s.right, abajo !== (s.op === '/'))];
}

export const factores = (n: Nodo): Nodo[] => cociente(n).map((f) => f.termino);

/** arctg(3/4)·180/π */
export function pasaAGrados(n: Nodo): boolean {
  const s = sinGrupo(n);
  if (s.type !== 'bin' || (s.op !== '*' && s.op !== '/')) return false;
  if (s.op === '*') return pasaAGrados(s.left) || pasaAGrados(s.right);
  const esPi = (f: Nodo): boolean => f.type === 'id' && f.name === 'pi';
  return factores(s.right).some(esPi) && factores(s.left).some((f) => f.type === 'num' && f.value === 180);
}
