/** The value at a place between two of an ordered list: 1.5 is halfway from the second to the third. */
export function enPosicion(ordenados: ArrayLike<number>, lugar: number): number {
  const i = Math.floor(lugar);
  const valor = ordenados[i]!;
  return valor + (lugar - i) * ((ordenados[i + 1] ?? valor) - valor);
}
