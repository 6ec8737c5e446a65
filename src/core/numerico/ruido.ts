/** What is negligible against the terms it came from is an exact 0. */
export const sinRuido = (x: number, escala: number): number => (Math.abs(x) <= 1e-12 * Math.abs(escala) ? 0 : x);
