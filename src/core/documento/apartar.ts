import type { Caja, Comando, Documento, Empuje, Region } from './tipos';

/** Overlaps up to this many pixels do not count. */
const ROCE = 4;

/** A region and the height of the paper that it comes to stand at. */
interface Pieza {
  r: Region;
  y: number;
}

const seCruzan = (a: Caja, b: Caja): boolean => Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x) > ROCE;

/** What lies on a text that flows round it stays there; what its new lines reach moves. */
const rodeada = (otra: Pieza, { r, y }: Pieza): boolean => !!r.envuelve && otra.y < y + (r._altoVisto ?? 0);

/** Moves down, in the list, everything from the first region that a grown one covers; answers by how much. */
function baja(piezas: Pieza[], crecida: Pieza, mide: (r: Region) => Caja, margen: number): number {
  const b = mide(crecida.r);
  const linea = crecida.y + b.h + margen;
  let umbral = Number.POSITIVE_INFINITY;
  for (const otra of piezas) {
    // The top is known without measuring; only candidates are measured.
    if (otra === crecida || otra.r.calco || rodeada(otra, crecida)) continue;
    if (otra.y <= crecida.y + ROCE || otra.y >= linea || otra.y >= umbral) continue;
    if (seCruzan(mide(otra.r), b)) umbral = otra.y;
  }
  const delta = Math.ceil(linea - umbral);
  if (!(delta > 0)) return 0;
  for (const otra of piezas) if (otra !== crecida && otra.y >= umbral - 1) otra.y += delta;
  return delta;
}

/** The regions, and those that they calculate with. */
function origenes({ graph, regions }: Documento, crecidas: readonly Region[]): string[] {
  const ids = new Set(crecidas.map((r) => r.id));
  for (const id of ids) {
    const nodo = graph.nodes.get(id);
    const orden = regions.get(id)?.order();
    if (!nodo || !orden) continue;
    for (const nombre of [...nodo.reads, ...nodo.funcs]) {
      const suya = graph._resuelve(nombre, orden, id).nodo;
      if (suya) ids.add(suya.id);
    }
  }
  return [...ids];
}

/** Adds to the step that made regions grow what happens by itself because of that; see `Historial.anexa`. */
export function anexa(doc: Documento, crecidas: readonly Region[], arrastre: Pick<Comando, 'do' | 'undo'>): boolean {
  const de = origenes(doc, crecidas);
  const escrita = de.find((id) => doc.regions.get(id)?.conBorrador);
  if (doc.history.anexa(arrastre, de, escrita)) return true;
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

/** Moves the regions in silence, as a part of the step that made them move. */
function lleva(doc: Documento, piezas: Pieza[], crecidas: Region[]): void {
  const movidas = piezas.filter(({ r, y }) => r.y !== y).map(({ r, y }) => ({ id: r.id, arriba: r.y, abajo: y }));
  if (movidas.length === 0) return;
  const empuje: Empuje = { movidas };
  const { empujes } = doc;
  // Who was put elsewhere by a step that came before this, and has been taken back since, has not been moved by it.
  let suyas = movidas;
  const baja = (): void => {
    for (const { id, arriba, abajo } of suyas) {
      const r = doc.regions.get(id);
      if (!r) continue;
      doc.pon(id, r.x, r.y === arriba ? abajo : r.y + abajo - arriba);
      empujes.set(id, new Set(empujes.get(id)).add(empuje));
    }
  };
  const sube = (): void => {
    suyas = movidas.filter(({ id }) => doc.regions.has(id) && empujes.get(id)?.has(empuje));
    for (const { id, arriba, abajo } of suyas) {
      const r = doc.regions.get(id)!;
      doc.pon(id, r.x, r.y === abajo ? arriba : r.y + arriba - abajo);
      empujes.set(id, new Set([...empujes.get(id)!].filter((e) => e !== empuje)));
    }
  };
  baja();
  if (anexa(doc, crecidas, { do: baja, undo: sube })) return;
  for (const { id } of movidas) empujes.set(id, new Set([...empujes.get(id)!].filter((e) => e !== empuje)));
}

/**
 * Makes room below regions that grew: everything from the first region that one would cover moves down together, so the
 * sheet keeps its arrangement. It is no step of its own: undoing what made them grow brings the others back. Returns the
 * pixels moved.
 */
export function apartaDebajo(doc: Documento, crecidas: Region[], margen = 14): number {
  const piezas = [...doc.regions.values()].map((r) => ({ r, y: r.y }));
  const medidas = new Map<Region, Caja>();
  const mide = (r: Region): Caja => {
    const caja = medidas.get(r) ?? r.bounds();
    medidas.set(r, caja);
    return caja;
  };
  const suyas = piezas.filter((p) => crecidas.includes(p.r) && !p.r.calco).toSorted((a, b) => a.y - b.y);
  const total = suyas.reduce((suma, p) => suma + baja(piezas, p, mide, margen), 0);
  lleva(doc, piezas, crecidas);
  return total;
}
