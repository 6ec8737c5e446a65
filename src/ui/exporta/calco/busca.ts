/** The things with which a test fails, found by halves. `pasa` tells whether a test with only these goes well. */
export async function culpables<T>(todas: readonly T[], pasa: (estas: readonly T[]) => Promise<boolean>): Promise<T[]> {
  if (todas.length === 0 || (await pasa(todas))) return [];
  if (todas.length === 1) return [...todas];
  const mitad = Math.ceil(todas.length / 2);
  return [...(await culpables(todas.slice(0, mitad), pasa)), ...(await culpables(todas.slice(mitad), pasa))];
}
