import { dimEq } from './dimension';
import { I_ANG, Quantity, Unit } from './tipos';

/** True for the hertz, with or without a prefix. */
export const esHercio = (u: Unit | string | null | undefined): boolean =>
  /^(?:Y|Z|E|P|T|G|M|k|h|da|d|c|m|u|\u03bc|\u00b5|n|p|f|a)?Hz$/.test(u instanceof Unit ? u.texto : (u ?? ''));

/**
 * The factor between cycles and angle when a quantity is to be shown in another unit: 2π from hertz to rad/s or rpm,
 * its inverse back, 0 when no turn is involved. A computed 1/s is already an angular speed.
 */
export function vueltaDeHercio(q: Quantity, u: Unit): number {
  const a = q.dim[I_ANG] ?? 0;
  const b = u.dim[I_ANG] ?? 0;
  if (a === b || !q.dim[2]) return 0;
  if (a === 0 && b === 1 && esHercio(q.unit)) return 2 * Math.PI;
  if (a === 1 && b === 0 && esHercio(u)) return 1 / (2 * Math.PI);
  return 0;
}

const DIFERENCIAS: ReadonlyMap<string, string> = new Map([
  ['degC', 'deltaC'],
  ['degF', 'deltaF'],
]);

/** The unit of a temperature difference on a shifted scale: degC → deltaC. */
export const unidadDiferencia = (u: Unit): Unit => new Unit(u.dim, u.factor, 0, DIFERENCIAS.get(u.texto) ?? 'K');

/** True for the units of a temperature difference, not for the kelvin. */
export const esDiferencia = (u: Unit | null): boolean => u?.texto === 'deltaC' || u?.texto === 'deltaF';

/** The quantity shown in another unit, or null when that unit is of another class. */
export function enUnidad(q: Quantity, u: Unit): Quantity | null {
  if (!dimEq(q.dim, u.dim, true)) return null;
  const vuelta = vueltaDeHercio(q, u);
  if (vuelta) return new Quantity(q.si * vuelta, u.dim, u);
  // 20 degrees more are never 20 degrees above the scale's zero.
  return new Quantity(q.si, q.dim, u.offset && esDiferencia(q.unit) ? unidadDiferencia(u) : u);
}
