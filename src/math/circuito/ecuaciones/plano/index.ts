import type { Comportamientos } from '../../comun/estructura';
import { clave } from '../../comun/puntos';
import type { ModeloCircuito, P2, Pieza } from '../../comun/tipos';
import { UFmapa } from '../../comun/uniones';
import { type Arista, aristasDe, pisado } from './aristas';
import { type Cara, carasDe, type Medias, mediasDe } from './caras';
import { primerCruce } from './cruces';

export type GrafoPlano =
  | ({ ok: true; aristas: Arista[]; caras: Cara[] } & Medias)
  /** Where lines cross or touch without joining. */
  | { ok: false; cruce: P2 };

/** The drawing as lines and the faces between them. Parts that let no current through are no lines. */
export function grafoPlano(modelo: ModeloCircuito, piezas: readonly Pieza[], comp: Comportamientos): GrafoPlano {
  const aristas = aristasDe(modelo, piezas, comp);
  const cruce = pisado(aristas) ?? primerCruce(aristas);
  if (cruce) return { ok: false, cruce };
  const medias = mediasDe(aristas);
  const { busca, une } = UFmapa<string>([]);
  for (const { A, B } of aristas) une(clave(A), clave(B));
  return { ok: true, aristas, caras: carasDe(aristas, medias, (P) => busca(clave(P))), ...medias };
}

/** Which parts a border runs through, and how often: +1 from a to b, −1 back. A part run both ways is left out. */
export function vueltaDe(hs: readonly number[], aristas: readonly Arista[]): Map<string, number> {
  const veces = new Map<string, number>();
  for (const h of hs) {
    const { pieza } = aristas[h >> 1]!;
    if (pieza) veces.set(pieza, (veces.get(pieza) ?? 0) + (h % 2 ? -1 : 1));
  }
  for (const [id, n] of veces) if (n === 0) veces.delete(id);
  return veces;
}

/** From top to bottom, then from left to right. */
export const porSitio = (a: Cara, b: Cara): number => a.centro[1] - b.centro[1] || a.centro[0] - b.centro[0];
