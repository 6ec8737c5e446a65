/** Which keys belong together, as joins are told one by one. */
export interface Uniones<K> {
  /** The one key that stands for all that are joined with it. */
  busca(k: K): K;
  /** True when the two were apart. The first one's representative stays. */
  une(a: K, b: K): boolean;
}

export function UFmapa<K>(claves: Iterable<K>): Uniones<K> {
  const padre = new Map<K, K>();
  for (const k of claves) padre.set(k, k);
  const de = (k: K): K => padre.get(k) ?? k;
  const busca = (k: K): K => {
    const suyo = de(k);
    let raiz = suyo;
    for (let otro = de(raiz); otro !== raiz; otro = de(raiz)) raiz = otro;
    // most stand right below theirs already
    for (let x = k, siguiente = suyo; siguiente !== raiz; siguiente = de(x)) {
      padre.set(x, raiz);
      x = siguiente;
    }
    return raiz;
  };
  const une = (a: K, b: K): boolean => {
    const [ra, rb] = [busca(a), busca(b)];
    if (ra === rb) return false;
    padre.set(rb, ra);
    return true;
  };
  return { busca, une };
}

export interface Rama<P> {
  p: P;
  na: number;
  nb: number;
}

/** The parts on the way from node u to node v through a forest, in order; none when v is out of reach. */
export function caminoEn<P>(arbol: readonly Rama<P>[], u: number, v: number): P[] {
  const llegada = new Map<number, { desde: number; p: P } | null>([[u, null]]);
  const cola = [u];
  for (const nodo of cola) {
    if (nodo === v) break;
    for (const { p, na, nb } of arbol) {
      const otro = na === nodo ? nb : nb === nodo ? na : nodo;
      if (llegada.has(otro)) continue;
      llegada.set(otro, { desde: nodo, p });
      cola.push(otro);
    }
  }
  const camino: P[] = [];
  for (let paso = llegada.get(v); paso; paso = llegada.get(paso.desde)) camino.push(paso.p);
  return camino.reverse();
}
