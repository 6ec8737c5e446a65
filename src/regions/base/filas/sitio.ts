import type { Comando, Documento, Region } from '../../../core/documento/tipos';

/** A region whose top is at most this much above a line stands below it. */
const HOLGURA = 2;

/** Everything from a line of the paper down, in any column. */
export const desde = ({ regions }: Documento, y: number): Region[] =>
  [...regions.values()].filter((r) => r.y >= y - HOLGURA);

/** How low those reach that begin above a line and would be covered by something from there on down. */
export function hastaDonde({ regions }: Documento, y: number, x: number, w: number, salvo?: Region): number {
  const tapadas = [...regions.values()]
    .filter((r) => r !== salvo && !r.calco && r.y < y - HOLGURA)
    .map((r) => r.bounds())
    .filter((b) => b.y + b.h > y && b.x < x + w && x < b.x + b.w);
  return Math.max(y, ...tapadas.map((b) => b.y + b.h));
}

export function baja(doc: Documento, regiones: readonly Region[], cuanto: number): void {
  if (cuanto) for (const { id, x, y } of regiones) doc.move(id, x, y + cuanto, true);
}

/**
 * A step that moves regions down. Taken back, they stand where they were; made again, where they had come to in the
 * meantime, when what was written above them had got its real size.
 */
export function pasoBaja(doc: Documento, regiones: readonly Region[], cuanto: number): Comando {
  let otroLado = new Map(regiones.map((r) => [r.id, r.y + cuanto]));
  const cambia = (): void => {
    const ahora = new Map<string, number>();
    for (const [id, y] of otroLado) {
      const r = doc.regions.get(id);
      if (!r) continue;
      ahora.set(id, r.y);
      doc.move(id, r.x, y, true);
    }
    otroLado = ahora;
  };
  return { label: 'Hacer sitio', do: cambia, undo: cambia };
}

/**
 * Moves regions in silence, as a part of the step that put them there: made again, they stand where they stood, whatever
 * had pushed them before.
 */
export function recoloca(doc: Documento, ids: readonly string[], mueve: () => void): void {
  const sitios = () => ids.flatMap((id) => doc.regions.get(id) ?? []).map(({ id, x, y }) => ({ id, x, y }));
  const antes = sitios();
  mueve();
  const luego = sitios();
  if (luego.every((s, i) => s.x === antes[i]!.x && s.y === antes[i]!.y)) return;
  const pon = (lista: typeof antes) => (): void => {
    for (const { id, x, y } of lista) doc.move(id, x, y, true);
  };
  doc.history.anexa({ do: pon(luego), undo: pon(antes) });
}
