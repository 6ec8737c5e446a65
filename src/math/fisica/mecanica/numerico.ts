/** The arithmetic-geometric mean. */
export function agm(a: number, b: number): number {
  let [x, y] = [a, b];
  for (let i = 0; i < 40 && Math.abs(x - y) > 1e-16 * Math.abs(x); i++) [x, y] = [(x + y) / 2, Math.sqrt(x * y)];
  return x;
}
