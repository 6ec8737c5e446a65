import type { Comando, Documento, Empuje, Region } from './tipos';

/** A region and the height of the paper that it comes to stand at. */
export interface Pieza {
  r: Region;
  y: number;
  /** It follows what makes room, also when it needs not move for that. */
  sigue?: boolean;
}

/** The regions, those that they calculate with, and who defines their names again further down, as they then say. */
function origenes({ graph, regions }: Documento, crecidas: readonly Region[]): string[] {
  const ids = new Set(crecidas.map((r) => r.id));
  for (const id of ids) {
    const nodo = graph.nodes.get(id);
    const orden = regions.get(id)?.order();
    if (!nodo || !orden) continue;
    for (const nombre of [...nodo.reads, ...nodo.funcs, ...nodo.posibles]) {
      const suya = graph._resuelve(nombre, orden, id).nodo;
      if (suya) ids.add(suya.id);
    }
  }
  const suyos = crecidas.flatMap(({ id }) => graph.nodes.get(id)?.writes ?? []);
  const otras = suyos.flatMap((nombre) => graph.quienesDefinen(nombre).slice(-1));
  return [...new Set([...ids, ...otras])];
}

/** Adds to the step that made regions grow what happens by itself because of that; see `Historial.anexa`. */
function anexa(
  doc: Documento,
  crecidas: readonly Region[],
  arrastre: Pick<Comando, 'do' | 'undo'>,
  momento?: number,
): boolean {
  const de = origenes(doc, crecidas);
  const escrita = de.find((id) => doc.regions.get(id)?.conBorrador);
  if (doc.history.anexa(arrastre, de, escrita, momento)) return true;
  // a field takes more room as soon as it is opened: that belongs to what will be typed there
  const abierta = crecidas.find((r) => r.el?.matches(':focus-within'));
  return abierta !== undefined && doc.history.anexa(arrastre, [], abierta.id);
}

/** A region that takes more room by itself, as a part of the step that made it need that. */
export function crece(doc: Documento, { id, h: antes }: Region, alto: number): void {
  const pon = (de: number | null, a: number | null) => (): void => {
    const r = doc.regions.get(id);
    // one that somebody has sized since keeps that
    if (r && r.h === de) doc.resize(id, r.w, a, true);
  };
  const [baja, sube] = [pon(antes, alto), pon(alto, antes)];
  baja();
  const r = doc.regions.get(id);
  if (r) anexa(doc, [r], { do: baja, undo: sube });
}

/**
 * Moves the regions in silence, as a part of the step that made them move. `por`: how far each one has moved them. `momento`:
 * when it began to need more room or less, if not just now.
 */
export function lleva(doc: Documento, piezas: Pieza[], por: ReadonlyMap<Region, number>, momento?: number): void {
  const movidas = piezas
    .filter(({ r, y, sigue }) => sigue || r.y !== y)
    .map(({ r, y }) => ({ id: r.id, arriba: r.y, abajo: y }));
  if (movidas.length === 0) return;
  const causas = [...por].filter(([, cuanto]) => cuanto !== 0);
  const empuje: Empuje = {
    movidas,
    por: new Map(causas.map(([r, cuanto]) => [r.id, { cuanto, alto: r.bounds().h }])),
  };
  const { empujes } = doc;
  const anota = (id: string): void => void empujes.set(id, new Set(empujes.get(id)).add(empuje));
  const borra = (id: string): void => void empujes.set(id, new Set([...empujes.get(id)!].filter((e) => e !== empuje)));
  const suyo = (id: string): boolean => doc.regions.has(id) && !!empujes.get(id)?.has(empuje);
  // Who was put elsewhere by a step that came before this, and has been taken back since, has not been moved by it.
  let suyas = movidas;
  let duenas = [...empuje.por.keys()];
  const baja = (): void => {
    for (const { id, arriba, abajo } of suyas) {
      const r = doc.regions.get(id);
      if (!r) continue;
      doc.pon(id, r.x, r.y === arriba ? abajo : r.y + abajo - arriba);
      anota(id);
    }
    duenas.forEach(anota);
  };
  const sube = (): void => {
    suyas = movidas.filter(({ id }) => suyo(id));
    duenas = [...empuje.por.keys()].filter(suyo);
    for (const { id, arriba, abajo } of suyas) {
      const r = doc.regions.get(id)!;
      doc.pon(id, r.x, r.y === abajo ? arriba : r.y + arriba - abajo);
      borra(id);
    }
    duenas.forEach(borra);
  };
  baja();
  anexa(doc, [...por.keys()], { do: baja, undo: sube }, momento);
}
