import type { Region } from '../../core/documento/tipos';
import { ponAlDia } from '../../regions/base/turno';
import { HASTA_ACABAR } from '../app/avisos/toast';
import { INTERLINEA } from './cruz';
import type { Sheet } from './sheet';

export type Alturas = Map<Region, number>;

export const alturas = (regiones: Region[]): Alturas => new Map(regiones.map((r) => [r, r.bounds().h]));

/** What has grown since makes room instead of covering what is below, as a part of the step that made it grow. */
export function haceSitio(hoja: Sheet, antes: Alturas): void {
  const crecidas = [...antes].flatMap(([r, h]) => (r.bounds().h > h ? [r] : []));
  if (crecidas.length > 0) hoja.doc.apartaDebajo(crecidas, INTERLINEA);
}

/**
 * Does what needs the size of these regions. On a very long sheet those that nobody has looked at have none yet: they get
 * their elements first, with time for the page in between. When one of them leaves the sheet meanwhile nothing is done.
 */
export function conMedidas({ app, doc }: Sheet, regiones: Region[], hace: () => void): void {
  if (!regiones.some((r) => r.lejana)) {
    hace();
    return;
  }
  const aviso = app.toast('Preparando toda la hoja…', { tipo: 'info', ms: HASTA_ACABAR });
  void doc
    .muestraPorTurnos(undefined, new Set(regiones))
    .then(() => {
      ponAlDia();
      // another sheet may have regions of the same names
      if (regiones.every((r) => doc.regions.get(r.id) === r)) hace();
    })
    .finally(() => aviso.remove());
}
