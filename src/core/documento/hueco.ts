import { lleva } from './arrastre';
import { mideUnaVez, ROCE, seCruzan } from './ocupado';
import type { Documento, Region } from './tipos';

/** The room that a region has made below itself. */
interface Hueco {
  cuanto: number;
  /** Where the first of those stands that it has moved. */
  desde: number;
  /** The region's height when it last moved them. */
  alto: number;
  /** By id, how much less than the others some have been moved. */
  menos: Map<string, number>;
}

/** What is left of the room: nobody has put the region elsewhere since, nor those that it has moved. */
export function empujado({ empujes, regions }: Documento, { id }: Region): Hueco {
  const hueco: Hueco = { cuanto: 0, desde: Number.POSITIVE_INFINITY, alto: 0, menos: new Map() };
  for (const e of empujes.get(id) ?? []) {
    const suyo = e.por.get(id);
    if (!suyo) continue;
    const quedan = e.movidas.flatMap((m) => regions.get(m.id) ?? []);
    // what was given back stays given, whoever has been moved since
    if (suyo.cuanto > 0 && !quedan.every((r) => empujes.get(r.id)?.has(e))) continue;
    hueco.alto = suyo.alto;
    hueco.cuanto = Math.max(0, hueco.cuanto + suyo.cuanto);
    for (const m of e.movidas) {
      const falta = suyo.cuanto + m.arriba - m.abajo;
      // down, another region may have moved it too
      const menos = (hueco.menos.get(m.id) ?? 0) + (suyo.cuanto > 0 ? Math.max(0, falta) : falta);
      hueco.menos.set(m.id, menos);
    }
    hueco.desde = hueco.cuanto > 0 ? Math.min(hueco.desde, ...quedan.map((r) => r.y)) : Number.POSITIVE_INFINITY;
  }
  return hueco;
}

export const hayHueco = ({ cuanto, desde }: Hueco): boolean => cuanto >= 1 && Number.isFinite(desde);

/** What follows the room, and how far each has been moved by it: those of a later page less, perhaps, than the first. */
export function llevadas({ cuanto, desde, menos }: Hueco, regiones: Iterable<Region>): { r: Region; cuanto: number }[] {
  let falta = 0;
  return [...regiones]
    .filter((r) => r.y >= desde - 1)
    .toSorted((a, b) => a.y - b.y)
    .map((r) => {
      falta = Math.max(falta, menos.get(r.id) ?? 0);
      return { r, cuanto: Math.max(0, cuanto - falta) };
    });
}

/** Air that is left below it where the others cannot go back all the way. */
const MARGEN = 14;

/**
 * Gives back the room that a region has made below itself and needs no longer, since it is lower than it was then: all
 * that follows goes up together, and comes to stand neither on something else nor before it. Part of a step like the room
 * itself. Returns the pixels moved.
 */
export function recogeDebajo(doc: Documento, encogida: Region, momento?: number): number {
  const hecho = empujado(doc, encogida);
  if (!hayHueco(hecho) || encogida.bounds().h > hecho.alto - ROCE) return 0;
  const { cuanto, desde } = hecho;
  const fin = (r: Region): number => r.y + r.bounds().h;
  const hueco = desde - fin(encogida);
  // the place of before, or as near as it may come
  let sube = cuanto <= hueco ? cuanto : hueco - MARGEN;
  const todas = [...doc.regions.values()].filter((r) => r !== encogida);
  const siguen = llevadas(hecho, todas);
  const quedan = todas.filter((r) => r.y < desde - 1);
  for (const otra of quedan) {
    if (otra.calco || otra.y <= encogida.y) continue;
    sube = Math.min(sube, desde - otra.y - ROCE);
  }
  const mide = mideUnaVez();
  for (const otra of quedan) {
    const suelo = fin(otra);
    if (otra.calco || otra.envuelve || suelo <= desde - sube) continue;
    for (const { r, cuanto: suyo } of siguen) {
      if (suyo === 0 || r.y < suelo - ROCE || r.calco) continue;
      if (seCruzan(mide(r), mide(otra))) sube = Math.min(sube, r.y - suelo);
    }
  }
  sube = Math.floor(sube);
  if (sube < 1) return 0;
  lleva(
    doc,
    siguen.map(({ r, cuanto: suyo }) => ({ r, y: r.y - Math.min(sube, suyo), sigue: true })),
    new Map([[encogida, -sube]]),
    momento,
  );
  return sube;
}
