import type { Documento, Region } from './tipos';

/** Overlaps up to this many pixels do not count. */
const ROCE = 4;

/**
 * Makes room below a region that grew: everything from the first region it would cover moves down together, so the
 * sheet keeps its arrangement. It is no step of its own: undoing what made the region grow brings them back. Returns the
 * pixels moved.
 */
export function apartaDebajo(doc: Documento, region: Region, margen = 14): number {
  if (doc.regions.get(region.id) !== region) return 0;
  const b = region.bounds();
  const linea = b.y + b.h + margen;
  const otras = [...doc.regions.values()].filter((r) => r !== region);
  let umbral = Number.POSITIVE_INFINITY;
  for (const otra of otras) {
    // The top is known without measuring; only candidates are measured.
    if (otra.y <= b.y + ROCE || otra.y >= linea || otra.y >= umbral) continue;
    const o = otra.bounds();
    if (Math.min(o.x + o.w, b.x + b.w) - Math.max(o.x, b.x) > ROCE) umbral = o.y;
  }
  const delta = Math.ceil(linea - umbral);
  if (!(delta > 0)) return 0;
  const bajan = otras.filter((r) => r.y >= umbral - 1).map((r) => ({ id: r.id, arriba: r.y, abajo: r.y + delta }));
  const lleva = (de: 'arriba' | 'abajo', a: 'arriba' | 'abajo'): void => {
    for (const m of bajan) {
      const r = doc.regions.get(m.id);
      // Whoever was put elsewhere since stays there.
      if (r?.y === m[de]) doc.move(r.id, r.x, m[a], true);
    }
  };
  lleva('arriba', 'abajo');
  doc.history.anexa({ do: () => lleva('arriba', 'abajo'), undo: () => lleva('abajo', 'arriba') });
  return delta;
}
