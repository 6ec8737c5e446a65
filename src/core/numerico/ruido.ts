/** What rounding leaves of a sum of this size when its true value is 0. */
export const RUIDO = 64 * Number.EPSILON;

/** A result whose own noise is known: 0 or the whole number when it is no further off, else with all its digits. */
export function limpiaCon(v: number, ruido: number): number {
  if (Math.abs(v) <= ruido) return 0;
  const r = Math.round(v);
  return Math.abs(v - r) <= Math.max(ruido, RUIDO * Math.abs(v)) ? r + 0 : v;
}

/**
 * The same of a result that came from numbers as large as `escala`: what is negligible against them is an exact 0, and a
 * whole number that it misses by no more is that number. Small numbers that came from small ones stay.
 */
export const sinRuido = (x: number, escala: number): number => limpiaCon(x, 1e-12 * Math.abs(escala));

/** f(x), and 0 where it is no more than what the last digit of x makes of it: sin π. */
export function sinRuidoEn(f: (x: number) => number, x: number): number {
  const [y, d] = [f(x), 2 * Number.EPSILON * Math.abs(x)];
  return Math.abs(y) <= Math.abs(f(x + d) - f(x - d)) ? 0 : y;
}
