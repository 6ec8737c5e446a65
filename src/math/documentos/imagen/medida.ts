/** A side in px that a record may hold, as a whole number; 0 when it is none. */
export function medida(valor: unknown): number {
  const n = Number(valor);
  return n > 0 && n < 100_000 ? Math.round(n) : 0;
}
