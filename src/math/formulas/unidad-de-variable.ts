import { type Ambito, type Contexto, capa } from '../../core/evaluador/contexto';
import { evaluate } from '../../core/evaluador/despacho';
import { isQuantity } from '../../core/evaluador/valores';
import type { Graph } from '../../core/grafo';
import type { Nodo } from '../../core/lenguaje/tipos';
import { dimEq } from '../../core/unidades/dimension';
import { quantity, scalar } from '../../core/unidades/magnitud';
import { parseUnit } from '../../core/unidades/registro';
import type { Quantity } from '../../core/unidades/tipos';

/** A unit, and how its number is read aloud: «si son metros». */
export interface UnidadDicha {
  unidad: string;
  nombre: string;
}

/** What a variable without unit may stand for in a law; the usual ones first. Each measures something else. */
const UNIDADES: readonly UnidadDicha[] = [
  ['s', 'segundos'],
  ['m', 'metros'],
  ['kg', 'kilogramos'],
  ['K', 'kelvin'],
  ['A', 'amperios'],
  ['V', 'voltios'],
  ['mol', 'moles'],
  ['m/s', 'metros por segundo'],
  ['m/s^2', 'metros por segundo cuadrado'],
  ['N', 'newtons'],
  ['J', 'julios'],
  ['W', 'vatios'],
  ['Pa', 'pascales'],
  ['Hz', 'hercios'],
  ['Ω', 'ohmios'],
  ['C', 'culombios'],
  ['F', 'faradios'],
  ['H', 'henrios'],
  ['T', 'teslas'],
  ['m^2', 'metros cuadrados'],
  ['m^3', 'metros cúbicos'],
  ['kg/m^3', 'kilogramos por metro cúbico'],
  ['N/m', 'newtons por metro'],
  ['mol/L', 'moles por litro'],
].map(([unidad, nombre]) => ({ unidad: unidad!, nombre: nombre! }));

/** A variable is a plain number and the law wants a quantity: the unit with which it has a value, if one alone does. */
export function unidadQueFalta(
  expr: Nodo,
  variable: string,
  x: number,
  ambito: Ambito | null,
  ctx: Contexto,
): UnidadDicha | null {
  const daValor = (q: Quantity): boolean => {
    try {
      return isQuantity(evaluate(expr, capa(ambito, variable, q), ctx));
    } catch {
      return false;
    }
  };
  if (daValor(scalar(x))) return null;
  const sirven = UNIDADES.filter(({ unidad }) => daValor(quantity(x, unidad)));
  return sirven.length === 1 ? sirven[0]! : null;
}

/** What the sheet's names are worth in a unit, where they measure the same. */
export function valoresEnUso(graph: Pick<Graph, 'definitions'>, unidad: string): number[] {
  const u = parseUnit(unidad);
  return graph
    .definitions()
    .flatMap(({ value }) => (isQuantity(value) && dimEq(value.dim, u.dim) ? [value.si / u.factor] : []));
}
