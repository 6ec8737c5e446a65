import type { Pieza } from '../../comun/tipos';
import { eF } from '../expresion';
import { type FormaLineal, LF, lfCte, lfMas, lfVar } from '../forma-lineal';
import { type Atado, agrupa } from '../grupos';
import type { CircuitoPreparado } from '../tipos';

export interface Tensiones {
  /** The node that each unknown stands for. */
  incognitas: number[];
  /** How each node's voltage hangs from its group's; group 0 is known. */
  atados: readonly Atado[];
  Vr(n: number): FormaLineal;
  /** V(a) − V(b). */
  Vp(p: Pieza): FormaLineal;
}

/** Node voltages over the unknowns: one for each group of nodes that wires and voltage sources tie together. */
export function tensionesDeNodo({ piezas, topo, comp }: CircuitoPreparado, internos: ReadonlySet<number>): Tensiones {
  const atados = agrupa(
    topo.nodos.length,
    piezas.flatMap((p) => {
      const { na: de, nb: a } = topo.piezas[p.id]!;
      const { k } = comp[p.id]!;
      if (k === 'E') return [{ de, a, mas: eF(p) }];
      return k === 'corto' ? [{ de, a }] : [];
    }),
  );
  const incognitas = atados.flatMap(({ grupo }, n) => (n > 0 && grupo === n && !internos.has(n) ? [n] : []));
  const total = incognitas.length;
  const Vr = (n: number): FormaLineal => {
    if (internos.has(n)) throw new Error('se pidió la tensión de un nodo quitado al juntar piezas en serie');
    const { grupo, mas } = atados[n]!;
    const base = grupo === 0 ? LF(total) : lfVar(total, incognitas.indexOf(grupo));
    return mas.reduce((l, e) => lfMas(l, lfCte(total, e)), base);
  };
  const Vp = ({ id }: Pieza): FormaLineal => {
    const { na, nb } = topo.piezas[id]!;
    return lfMas(Vr(na), Vr(nb), -1);
  };
  return { incognitas, atados, Vr, Vp };
}
