import type { Comando, Documento, Empuje } from './tipos';

/** Where a region stands, and which of the moves that made room have brought it there. */
interface Sitio {
  x: number;
  y: number;
  empujes: ReadonlySet<Empuje> | undefined;
}

/**
 * A step that puts regions elsewhere. Taken back, they stand where they stood; made again, where they had come to: room
 * that was made meanwhile, because of an earlier step, goes with that one. `ademas`: what the step changes besides.
 */
export function pasoDeSitios(
  doc: Documento,
  ids: readonly string[],
  mueve: () => void,
  ademas?: Pick<Comando, 'do' | 'undo'>,
): Pick<Comando, 'do' | 'undo'> {
  let otroLado: Map<string, Sitio> | null = null;
  const cambia = (haz?: () => void): void => {
    const ahora = new Map<string, Sitio>();
    for (const id of ids) {
      const r = doc.regions.get(id);
      if (r) ahora.set(id, { x: r.x, y: r.y, empujes: doc.empujes.get(id) });
    }
    haz?.();
    if (!otroLado) {
      mueve();
      for (const id of ids) doc.empujes.delete(id);
    }
    for (const [id, { x, y, empujes }] of otroLado ?? []) {
      doc.pon(id, x, y);
      if (empujes) doc.empujes.set(id, empujes);
      else doc.empujes.delete(id);
    }
    otroLado = ahora;
  };
  return { do: () => cambia(ademas?.do), undo: () => cambia(ademas?.undo) };
}
