import { EvalError } from '../../comun/errores';
import { coma } from '../../comun/texto';
import { format } from '../../unidades/formato';
import { Quantity } from '../../unidades/tipos';
import { isQuantity, type Valor } from '../valores';

/** A function of one real variable, with units on both sides. */
export type FuncionReal = (x: Quantity) => Valor;

/** Below this part of one unit a distance to zero is taken for rounding noise. */
const RUIDO = 1e-15;

/** Places around a point: the same class and display unit, another number. */
export const lugar = (de: Quantity, si: number): Quantity => new Quantity(si, de.dim, de.unit);

export function magnitud(v: Valor): Quantity {
  if (!isQuantity(v)) throw new EvalError('La función debe devolver una magnitud.');
  return v;
}

export const AL_MOTOR = 'Si la función cambia muy deprisa pero sí es derivable, pásala al motor simbólico con «→».';

export const noExiste = (x: Quantity, motivo: string): EvalError =>
  new EvalError(`La derivada no existe en x = ${coma(format(x, { sig: 6 }).texto)}: ${motivo}`);

/**
 * The lengths, in SI, that steps around a point are measured by: one of its display unit or the point's own size,
 * and, for a point much smaller than one of its unit, its size alone (2·10⁻⁶ F is as good a point as 2 µF).
 */
export function tallas(x: Quantity): number[] {
  const uno = x.unit?.factor ?? 1;
  const propia = Math.abs(x.si - (x.unit?.offset ?? 0));
  return propia < uno && propia > RUIDO * uno ? [uno, propia] : [Math.max(uno, propia)];
}
