import type { Pieza } from '../../comun/tipos';
import { eDiv, eF, eK, eSuma, eY, eZ, NUM } from '../expresion';
import { type FormaLineal, LF, lfCte, lfLimpia, lfMas, lfPor, lfVeces } from '../forma-lineal';
import type { CircuitoPreparado } from '../tipos';
import type { RamaSerie } from './series';
import type { Tensiones } from './tensiones';

type Lado = ReadonlySet<number>;

export interface Corrientes {
  /** From a to b; null when the node voltages cannot say it. */
  corriente(p: Pieza, vis?: ReadonlySet<Pieza>): FormaLineal | null;
  /** What leaves a set of nodes through the parts on its border, which is zero. */
  saliente(lado: Lado, menos?: Pieza, vis?: ReadonlySet<Pieza>): FormaLineal | null;
  /** V(a) − V(b), also inside a branch in series, whose node voltages are gone. */
  tension(p: Pieza): FormaLineal;
  /** The part whose current needs itself, when one could not be written. */
  culpable(): Pieza | null;
  /** The nodes that wires and voltage sources, dependent ones too, join with one. */
  unidos(n: number, menos?: Pieza): Lado;
}

/** Sources that control each other in a ring would be followed for ever. */
const INTENTOS = 20_000;

const FIJAN: ReadonlySet<string> = new Set(['corto', 'E', 'VCVS', 'CCVS']);

/** The currents of the parts over the node voltages. */
export function corrientesDe(P: CircuitoPreparado, ramas: readonly RamaSerie[], V: Tensiones): Corrientes {
  const { piezas, topo, comp, porId } = P;
  const total = V.incognitas.length;
  const hechas = new Map<Pieza, FormaLineal>();
  let culpable: Pieza | null = null;
  let intentos = 0;

  const enRama = new Map(ramas.flatMap((rama) => rama.piezas.map(({ p, signo }) => [p, { rama, signo }] as const)));
  const deRama = ({ u, v, piezas: suyas }: RamaSerie): FormaLineal =>
    lfPor(lfMas(V.Vr(u), V.Vr(v), -1), eDiv(NUM(1), eSuma(suyas.map(({ p }) => eZ(p)))));

  const unidos = (n: number, menos?: Pieza): Lado => {
    const lado = new Set([n]);
    for (const nodo of lado) {
      for (const p of piezas) {
        if (p === menos || !FIJAN.has(comp[p.id]!.k)) continue;
        const { na, nb } = topo.piezas[p.id]!;
        if (na === nodo) lado.add(nb);
        else if (nb === nodo) lado.add(na);
      }
    }
    return lado;
  };
  const borde = (lado: Lado, menos?: Pieza): Pieza[] =>
    piezas.filter((p) => p !== menos && lado.has(topo.piezas[p.id]!.na) !== lado.has(topo.piezas[p.id]!.nb));

  const saliente = (lado: Lado, menos?: Pieza, vis: ReadonlySet<Pieza> = new Set()): FormaLineal | null => {
    let suma = LF(total);
    for (const p of borde(lado, menos)) {
      const i = corriente(p, vis);
      if (!i) return null;
      suma = lfMas(suma, i, lado.has(topo.piezas[p.id]!.na) ? 1 : -1);
    }
    return suma;
  };

  /** What a cut through the circuit says of the one part that wires and sources leave without a law of its own. */
  const porCorte = (p: Pieza, vis: ReadonlySet<Pieza>): FormaLineal | null => {
    const { na, nb } = topo.piezas[p.id]!;
    const [a, b] = [unidos(na, p), unidos(nb, p)];
    // Other sources join its ends: every cut runs through them too.
    if (a.has(nb)) return null;
    const [cuantasA, cuantasB] = [borde(a, p).length, borde(b, p).length];
    const antesB = cuantasB < cuantasA || (cuantasA === cuantasB && a.has(0));
    const lados = [
      { lado: a, signo: -1 },
      { lado: b, signo: 1 },
    ];
    for (const { lado, signo } of antesB ? lados.reverse() : lados) {
      const suma = saliente(lado, p, vis);
      if (suma) return lfVeces(suma, signo);
    }
    return null;
  };

  const calcula = (p: Pieza, vis: ReadonlySet<Pieza>): FormaLineal | null => {
    const serie = enRama.get(p);
    if (serie) return lfVeces(deRama(serie.rama), serie.signo);
    const { k, control } = comp[p.id]!;
    const manda = porId[control ?? ''];
    switch (k) {
      case 'abierto':
        return LF(total);
      case 'Y':
        return lfPor(V.Vp(p), eY(p));
      case 'J':
        return lfCte(total, eF(p));
      case 'VCCS':
        return manda ? lfPor(tension(manda), eK(p)) : null;
      case 'CCCS': {
        const i = manda && corriente(manda, vis);
        return i ? lfPor(i, eK(p)) : null;
      }
      default:
        return porCorte(p, vis);
    }
  };

  const tension = (p: Pieza): FormaLineal => (enRama.has(p) ? lfPor(corriente(p)!, eZ(p)) : V.Vp(p));

  const corriente = (p: Pieza, vis: ReadonlySet<Pieza> = new Set()): FormaLineal | null => {
    const hecha = hechas.get(p);
    if (hecha) return hecha;
    if (vis.has(p) || ++intentos > INTENTOS) {
      culpable ??= p;
      return null;
    }
    const l = calcula(p, new Set([...vis, p]));
    if (!l) {
      culpable ??= p;
      return null;
    }
    const limpia = lfLimpia(l);
    hechas.set(p, limpia);
    return limpia;
  };

  return { corriente, saliente, tension, culpable: () => culpable, unidos };
}
