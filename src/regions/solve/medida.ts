import { type Ambito, capa } from '../../core/evaluador/contexto';
import { evaluate } from '../../core/evaluador/despacho';
import { isQuantity } from '../../core/evaluador/valores';
import type { Nodo, NodoCmp } from '../../core/lenguaje/tipos';
import { dimEq, dimKey, SIN_DIMENSION } from '../../core/unidades/dimension';
import { familias } from '../../core/unidades/familias';
import { parseUnit } from '../../core/unidades/lee';
import { type Dim, Quantity } from '../../core/unidades/tipos';

let conocidas: readonly Dim[] | null = null;

/** Every kind of magnitude that has a family of units, each once. */
const magnitudes = (): readonly Dim[] =>
  (conocidas ??= [
    ...new Map(
      familias()
        .map(({ unidades }) => parseUnit(unidades[0]!).dim)
        .map((d) => [dimKey(d), d]),
    ).values(),
  ]);

/** The value of one side of an equation; null where there is no finite number. */
export function vale(nodo: Nodo, ambito: Ambito): Quantity | null {
  try {
    const v = evaluate(nodo, ambito, {});
    return isQuantity(v) && Number.isFinite(v.si) ? v : null;
  } catch {
    return null;
  }
}

/**
 * What an unknown measures: the one magnitude with which both sides of its equation can be compared and are equal. Null
 * when it is a plain number, or when the equation leaves it open.
 */
export function medidaDe({ left, right }: NodoCmp, letra: string, si: number, ambito: Ambito): Dim | null {
  const cuadra = (dim: Dim): boolean => {
    const con = capa(ambito, letra, new Quantity(si, dim));
    const [a, b] = [vale(left, con), vale(right, con)];
    if (!a || !b || !dimEq(a.dim, b.dim, true)) return false;
    return Math.abs(a.si - b.si) <= 1e-6 * Math.max(Math.abs(a.si), Math.abs(b.si), Number.MIN_VALUE);
  };
  if (si === 0 || cuadra(SIN_DIMENSION)) return null;
  const posibles = magnitudes().filter(cuadra);
  return posibles.length === 1 ? posibles[0]! : null;
}
