/** Groups of indexes, one after another: only those that are asked for are ever made. */

/** r of n indexes in order. */
export function* variaciones(n: number, r: number, repite = false): Generator<number[]> {
  const usados = new Array<boolean>(n).fill(false);
  const grupo: number[] = [];
  function* sigue(): Generator<number[]> {
    if (grupo.length === r) {
      yield [...grupo];
      return;
    }
    for (let k = 0; k < n; k++) {
      if (usados[k]) continue;
      usados[k] = !repite;
      grupo.push(k);
      yield* sigue();
      grupo.pop();
      usados[k] = false;
    }
  }
  if (repite || r <= n) yield* sigue();
}

/** r of n indexes whose order does not count. */
export function* combinaciones(n: number, r: number, repite: boolean): Generator<number[]> {
  const grupo: number[] = [];
  function* sigue(desde: number): Generator<number[]> {
    if (grupo.length === r) {
      yield [...grupo];
      return;
    }
    const ultimo = repite ? n : n - (r - grupo.length) + 1;
    for (let k = desde; k < ultimo; k++) {
      grupo.push(k);
      yield* sigue(repite ? k : k + 1);
      grupo.pop();
    }
  }
  yield* sigue(0);
}

/** Every order of a list in which index k comes `veces[k]` times. */
export function* permutaciones(veces: readonly number[]): Generator<number[]> {
  const quedan = [...veces];
  const total = veces.reduce((s, k) => s + k, 0);
  const grupo: number[] = [];
  function* sigue(): Generator<number[]> {
    if (grupo.length === total) {
      yield [...grupo];
      return;
    }
    for (let k = 0; k < quedan.length; k++) {
      if (!quedan[k]) continue;
      quedan[k]!--;
      grupo.push(k);
      yield* sigue();
      grupo.pop();
      quedan[k]!++;
    }
  }
  yield* sigue();
}

/** Around a table: the first one stays, the others change places. */
export function* circulares(n: number): Generator<number[]> {
  for (const resto of variaciones(n - 1, n - 1)) yield [0, ...resto.map((k) => k + 1)];
}

/** Around a table with repeated elements: of each turn, only the first order of the alphabet. */
export function* rondas(veces: readonly number[]): Generator<number[]> {
  const quedan = [...veces];
  const n = veces.reduce((s, k) => s + k, 0);
  const a: number[] = [0];
  // p is the length of the piece that the list repeats so far; a turn of it comes no earlier than the list itself.
  function* sigue(t: number, p: number): Generator<number[]> {
    if (t > n) {
      if (n % p === 0) yield a.slice(1, n + 1);
      return;
    }
    for (let k = a[t - p]!; k < quedan.length; k++) {
      if (!quedan[k]) continue;
      quedan[k]!--;
      a[t] = k;
      yield* sigue(t + 1, k === a[t - p] ? p : t);
      quedan[k]!++;
    }
  }
  if (n > 0) yield* sigue(1, 1);
  else yield [];
}
