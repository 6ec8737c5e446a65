import type { Caja, Documento, Region } from './tipos';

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

/** Moves the regions in silence, as a part of the step that made them move. */
function lleva(doc: Documento, piezas: Pieza[], crecidas: Region[]): void {
  const movidas = piezas.filter(({ r, y }) => r.y !== y).map(({ r, y }) => ({ id: r.id, arriba: r.y, abajo: y }));
  if (movidas.length === 0) return;
  const mueve = (de: 'arriba' | 'abajo', a: 'arriba' | 'abajo') => (): void => {
    for (const m of movidas) {
      const r = doc.regions.get(m.id);
      // Whoever was put elsewhere since stays there.
      if (r?.y === m[de]) doc.move(r.id, r.x, m[a], true);
    }
  };
  mueve('arriba', 'abajo')();
  const arrastre = { do: mueve('arriba', 'abajo'), undo: mueve('abajo', 'arriba') };
  doc.history.anexa(
    arrastre,
    crecidas.map((r) => r.id),
  );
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
