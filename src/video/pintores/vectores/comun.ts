import { coma } from '../../../math/fisica/fuerzas/numeros';
import { PALETA } from '../../../regions/vectores/modelo/colores';
import { formula } from '../../kit/formula';
import { piezasDe } from '../../kit/piezas-de';
import type { CajasFormula, Pieza } from '../../kit/tipos';
import type { Lienzo } from '../../tipos';

export { coma };

export const GR = Math.PI / 180;

/** The region's own colours: vectors, what comes out, and the lines that explain it. */
export const COL = {
  A: PALETA[0],
  B: PALETA[1],
  res: '#0e7490',
  arco: '#b4611d',
  ref: '#64748b',
  rojo: PALETA[3],
  paleta: PALETA,
  ejes: ['#a1201f', '#0a7b5c', '#1f4fb5'],
} as const;

/** A vector's name, with its arrow unless told. */
export function nom(nombre: string, flecha = true): Pieza[] {
  const [letra, ...resto] = piezasDe(nombre);
  return [flecha && letra && 'v' in letra ? { vec: letra.v } : letra!, ...resto];
}

/** Statements in one line, a dot between them. */
export const frases = (...lista: readonly (readonly Pieza[])[]): Pieza[] =>
  lista.flatMap((una, i) => [...(i ? [{ t: '  ·  ' }] : []), ...una]);

/** Direction in degrees from +x, counter-clockwise, from 0 to 360. */
export const ang = (x: number, y: number): number => (Math.atan2(y, x) / GR + 360) % 360;

/** A name that stands at a vector's tip, with its value when there is one. */
export function rot(
  c: Lienzo,
  nombre: string,
  x: number,
  y: number,
  color: string,
  o: { valor?: readonly Pieza[]; tam?: number; align?: 'left' | 'center' | 'right'; a?: number } = {},
): CajasFormula {
  const piezas = [...nom(nombre), ...(o.valor ? [{ op: '=' }, ...o.valor] : [])];
  return formula(c, piezas, x, y, { tam: o.tam ?? 14, align: o.align, a: o.a, color });
}
