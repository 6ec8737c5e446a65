import { pasoDeSitios } from '../../../core/documento/lugar';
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

/** A step that moves regions down. */
export function pasoBaja(doc: Documento, regiones: readonly Region[], cuanto: number): Comando {
  const ids = regiones.map((r) => r.id);
  return { label: 'Hacer sitio', ...pasoDeSitios(doc, ids, () => baja(doc, regiones, cuanto)) };
}

/**
 * Moves regions in silence, as a part of the step that put them there: made again, they stand where they stood, whatever
 * had pushed them before.
 */
export function recoloca(doc: Documento, ids: readonly string[], mueve: () => void): void {
  const sitios = (): string => ids.map((id) => [doc.regions.get(id)?.x, doc.regions.get(id)?.y]).join();
  const antes = sitios();
  const paso = pasoDeSitios(doc, ids, mueve);
  paso.do();
  if (sitios() !== antes) doc.history.anexa(paso);
}
