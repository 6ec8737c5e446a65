import type { Region } from '../../core/documento/tipos';
import { INTERLINEA } from './cruz';
import type { Sheet } from './sheet';

export type Alturas = Map<Region, number>;

export const alturas = (regiones: Region[]): Alturas => new Map(regiones.map((r) => [r, r.bounds().h]));

/** What has grown since makes room instead of covering what is below, as a part of the step that made it grow. */
export function haceSitio(hoja: Sheet, antes: Alturas): void {
  const crecidas = [...antes].flatMap(([r, h]) => (r.bounds().h > h ? [r] : []));
  if (crecidas.length > 0) hoja.doc.apartaDebajo(crecidas, INTERLINEA);
}
