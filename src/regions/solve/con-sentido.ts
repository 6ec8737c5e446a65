import type { NodoCmp } from '../../core/lenguaje/tipos';
import type { Quantity } from '../../core/unidades/tipos';
import { conSentido } from '../../math/algebra/sympy/formula/con-sentido';
import { comoSeVe } from './busca';
import { escrita } from './magnitudes';

/** Of several solutions, which one is meant where a letter speaks of something that is never negative. */
export function cualSirve(valores: readonly ReadonlyMap<string, Quantity>[], ecuaciones: readonly NodoCmp[]): string {
  const { letra, es, porque, buenas } = conSentido(valores, ecuaciones) ?? {};
  if (!letra || !buenas) return '';
  const sirven = `${buenas.length > 1 ? 'sirven' : 'sirve'} ${buenas.map((s) => escrita(new Map(s))).join('; ')}`;
  return `Si «${comoSeVe(letra)}» es ${es}, ${sirven}: ${porque}.`;
}
