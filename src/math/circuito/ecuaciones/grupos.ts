import { type Expr, eNeg } from './expresion';

/** A source that ties two quantities: the one at `a` is the one at `de` plus what it says; a wire adds nothing. */
export interface Enlace {
  de: number;
  a: number;
  mas?: Expr;
}

/** What a quantity is: that of its group's first member, plus known terms. */
export interface Atado {
  grupo: number;
  mas: readonly Expr[];
}

/**
 * Node voltages tied by voltage sources, or mesh currents tied by current sources. Number 0 is the ground or the outside,
 * whose quantity is 0: what is tied to it is known.
 */
export function agrupa(cuantos: number, enlaces: readonly Enlace[]): Atado[] {
  const atados: Atado[] = Array(cuantos);
  for (let grupo = 0; grupo < cuantos; grupo++) {
    if (atados[grupo]) continue;
    atados[grupo] = { grupo, mas: [] };
    const cola = [grupo];
    for (const n of cola) {
      for (const { de, a, mas } of enlaces) {
        const otro = de === n ? a : a === n ? de : n;
        if (atados[otro]) continue;
        const paso = mas ? [de === n ? mas : eNeg(mas)] : [];
        atados[otro] = { grupo, mas: [...atados[n]!.mas, ...paso] };
        cola.push(otro);
      }
    }
  }
  return atados;
}
