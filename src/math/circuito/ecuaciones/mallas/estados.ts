import { coma } from '../../../../core/comun/texto';
import type { ModeloCircuito, Pieza } from '../../comun/tipos';
import { UFmapa } from '../../comun/uniones';
import { eF } from '../expresion';
import { type FormaLineal, LF, lfCte, lfLimpia, lfMas, lfVar, lfVeces } from '../forma-lineal';
import { type Atado, agrupa } from '../grupos';
import { grafoPlano, porSitio, vueltaDe } from '../plano';
import { type CircuitoPreparado, type FallaCircuito, falla } from '../tipos';
import { lazoEn } from './dibujadas';

/** A face that holds parts, and the current that goes round it. */
export interface Malla {
  /** How often its border runs through each part: +1 from a to b. */
  vuelta: ReadonlyMap<string, number>;
  sentido: 1 | -1;
  rotulo: string | null;
}

export interface Mallas {
  ok: true;
  /** Numbered from 1; 0 is the outside. */
  mallas: Malla[];
  atados: readonly Atado[];
  /** The mesh that each unknown stands for. */
  incognitas: number[];
  /** The meshes on both sides of a part: the one that runs through it from a to b, and the other. */
  lados(p: Pieza): [number, number];
  /** A mesh current, in its own sense. */
  malla(m: number): FormaLineal;
  corriente(p: Pieza): FormaLineal;
}

/** How many loops the circuit has, however it is drawn. */
function lazosIndependientes({ piezas, topo, comp }: CircuitoPreparado): number {
  const { une } = UFmapa<number>([]);
  const conduce = piezas.filter((p) => comp[p.id]!.k !== 'abierto');
  return conduce.filter((p) => !une(topo.piezas[p.id]!.na, topo.piezas[p.id]!.nb)).length;
}

export function mallasDelDibujo(modelo: ModeloCircuito, P: CircuitoPreparado): Mallas | FallaCircuito {
  const { piezas, comp } = P;
  const G = grafoPlano(modelo, piezas, comp);
  if (!G.ok) {
    const [x, y] = G.cruce.map((c) => coma(String(c)));
    return falla(
      `El dibujo no es plano: en el punto (${x}; ${y}) de la cuadrícula se cruzan dos líneas sin unirse, y así no hay mallas. Dibuje el circuito sin cruces, o escriba las ecuaciones por nodos.`,
    );
  }
  const caras = G.caras
    .filter((c) => c.acotada)
    .sort(porSitio)
    .map(({ hs }) => ({ hs, vuelta: vueltaDe(hs, G.aristas) }))
    .filter(({ vuelta }) => vuelta.size > 0);
  const lazos = lazosIndependientes(P);
  if (caras.length < lazos) {
    return falla(
      'El circuito se cierra por sus tierras y no por cables, y así el dibujo no enseña todas las mallas. Una las tierras con un cable y deje una sola, o escriba las ecuaciones por nodos.',
    );
  }
  if (caras.length > lazos) {
    return falla(
      'Hay cables que dan la vuelta alrededor de una pieza y se cierran sobre sí mismos: esas mallas no dicen nada. Quite el cable que sobra, o escriba las ecuaciones por nodos.',
    );
  }
  const mallas = caras.map(({ hs, vuelta }): Malla => {
    const dibujada = lazoEn(modelo.lazos, hs, G);
    return { vuelta, sentido: dibujada?.sentido === 'antihorario' ? -1 : 1, rotulo: dibujada?.texto.trim() || null };
  });
  const deMedia = new Map(caras.flatMap(({ hs }, m) => hs.map((h) => [h, m + 1] as const)));
  const arista = new Map(G.aristas.flatMap(({ pieza }, i) => (pieza ? [[pieza, i] as const] : [])));
  const lados = ({ id }: Pieza): [number, number] => {
    const h = 2 * (arista.get(id) ?? Number.NaN);
    return [deMedia.get(h) ?? 0, deMedia.get(h + 1) ?? 0];
  };

  // Clockwise, the current on one side of a source is that on the other plus the source's.
  const atados = agrupa(
    mallas.length + 1,
    piezas.flatMap((p) => {
      const [a, de] = lados(p);
      return comp[p.id]!.k === 'J' ? [{ de, a, mas: eF(p) }] : [];
    }),
  );
  const incognitas = atados.flatMap(({ grupo }, m) => (m > 0 && grupo === m ? [m] : []));
  const total = incognitas.length;
  const horaria = (m: number): FormaLineal => {
    const { grupo, mas } = atados[m]!;
    const base = grupo ? lfVeces(lfVar(total, incognitas.indexOf(grupo)), mallas[grupo - 1]!.sentido) : LF(total);
    return mas.reduce((l, e) => lfMas(l, lfCte(total, e)), base);
  };
  return {
    ok: true,
    mallas,
    atados,
    incognitas,
    lados,
    malla: (m) => lfVeces(horaria(m), mallas[m - 1]!.sentido),
    corriente(p) {
      const [ab, ba] = lados(p);
      return ab === ba ? LF(total) : lfLimpia(lfMas(horaria(ab), horaria(ba), -1));
    },
  };
}
