import { dimEq, dimIsZero, dimName, SIN_DIMENSION } from '../../../core/unidades/dimension';
import { familiaDe } from '../../../core/unidades/familias';
import { parseUnit } from '../../../core/unidades/registro';
import type { Dim, Unit } from '../../../core/unidades/tipos';

/** No dimension and one of zeros are the same. */
export const dimCero = (d: Dim | null | undefined): boolean => !d || dimIsZero(d);
export const mismaDim = (a: Dim | null, b: Dim | null): boolean => dimEq(a ?? SIN_DIMENSION, b ?? SIN_DIMENSION);
export const oNada = (d: Dim | null | undefined): Dim | null => (dimCero(d) ? null : d!);

/**
 * Whether some vectors can be added: their magnitude is that of the first that has a size and a dimension, and a plain 0
 * goes with any. Gives the place of that one, and of the first that is of another magnitude; -1 for none.
 */
export function magnitudComun(vs: readonly { comps: readonly number[]; dim: Dim | null; unidad: string }[]): {
  una: number;
  otra: number;
} {
  const nulo = (v: (typeof vs)[number]): boolean => v.comps.every((x) => x === 0);
  const conDim = vs.findIndex((v) => !nulo(v) && !dimCero(v.dim));
  const una = conDim >= 0 ? conDim : vs.findIndex((v) => v.unidad);
  const dim = vs[una]?.dim ?? null;
  return { una, otra: vs.findIndex((v) => !(nulo(v) && dimCero(v.dim)) && !mismaDim(v.dim, dim)) };
}

/** a + k·b, exponent by exponent. */
export const sumaDim = (a: Dim | null, b: Dim | null, k = 1): Dim | null =>
  oNada(SIN_DIMENSION.map((_, i) => (a?.[i] ?? 0) + k * (b?.[i] ?? 0)));

/** A blank between two symbols multiplies them: «m s» is m·s and no millisecond. */
const conProducto = (texto: string): string =>
  texto
    .trim()
    .replace(/\s*([·*/^()])\s*/g, '$1')
    .replace(/\s+/g, '·');

/** The unit that a text names, or null. */
export function unidadDe(texto: string): Unit | null {
  if (!texto.trim()) return null;
  try {
    return parseUnit(conProducto(texto));
  } catch {
    return null;
  }
}

/** «longitud² · masa · tiempo⁻² (energía)», «un número sin unidad»: a magnitude by itself. */
export function nombraDim(dim: Dim | null, como = ''): string {
  if (dimCero(dim)) return como ? `${como} (sin dimensión)` : 'un número sin unidad';
  const familia = familiaDe(dim!);
  return `${como || dimName(dim!)}${familia ? ` (${familia.toLowerCase()})` : ''}`;
}

/** «en N (fuerza)»: the same of something that is measured in it. */
export const dimEnPalabras = (dim: Dim | null, unidad = ''): string =>
  `${dimCero(dim) ? '' : 'en '}${nombraDim(dim, unidad)}`;
