const NODOS_MAX = 10_000;

function comprueba(n: number, a: number, b: number): void {
  if (!(Number.isInteger(n) && n >= 1)) throw new Error('El número de nodos debe ser un entero ≥ 1.');
  if (n > NODOS_MAX) throw new Error(`${n} nodos son demasiados: el máximo es ${NODOS_MAX}.`);
  if (!Number.isFinite(a) || !Number.isFinite(b)) {
    throw new Error('Los extremos del intervalo tienen que ser números finitos.');
  }
  if (a >= b)
    throw new Error(`El intervalo [${a}, ${b}] está vacío: el primer extremo tiene que ser menor que el segundo.`);
}

/** The n Chebyshev nodes on [a, b], ascending. */
export function nodosChebyshev(n: number, a: number, b: number): number[] {
  comprueba(n, a, b);
  const [centro, radio] = [(a + b) / 2, (b - a) / 2];
  // As a sine, so that the middle node is the centre itself and the others lie in exact pairs.
  return Array.from({ length: n }, (_, k) => centro + radio * Math.sin(((2 * k + 1 - n) * Math.PI) / (2 * n)));
}

/** n equally spaced nodes from a to b; the midpoint when there is only one. */
export function nodosEquiespaciados(n: number, a: number, b: number): number[] {
  comprueba(n, a, b);
  if (n === 1) return [(a + b) / 2];
  return Array.from({ length: n }, (_, k) => (k === n - 1 ? b : a + ((b - a) * k) / (n - 1)));
}
