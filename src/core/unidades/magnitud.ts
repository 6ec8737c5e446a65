import { dimIsZero, SIN_DIMENSION } from './dimension';
import { parseUnit } from './lee';
import { Quantity, Unit } from './tipos';

/** The quantity whose value in that unit is the number: 25 in "degC" is 298.15 K. */
export function quantity(n: number, unidad: string | Unit): Quantity {
  const u = unidad instanceof Unit ? unidad : parseUnit(unidad);
  if (!u.texto && dimIsZero(u.dim)) return scalar(n * u.factor);
  return new Quantity(n * u.factor + u.offset, u.dim, u);
}

/** A plain number. */
export const scalar = (n: number): Quantity => new Quantity(n, SIN_DIMENSION);

export const isQuantity = (v: unknown): v is Quantity => v instanceof Quantity;

/** The value in SI. */
export const num = (q: Quantity): number => q.si;

/**
 * One of a unit that the user wrote. What it multiplies or divides was written as a compound unit, so the result
 * keeps that writing: 20 N·m stays a torque, while 20 N times 1 m is work, in joules.
 */
export class UnaUnidad extends Quantity {}
