import type { Region } from '../../../core/documento/tipos';
import { ANCHO_DESLIZADOR } from './registros';
import { desde, hastaDonde, pasoBaja } from './sitio';

/** What a slider takes with the air below it. */
const RENGLON = 52;

/**
 * Puts sliders above a region, where it can read them; it and all beside and below it make room. `dentro` changes what
 * now reads them, in the same undo step.
 */
export function ponEncima(region: Region, deslizadores: readonly object[], dentro: () => void): Region[] {
  const { doc, x, y: antes } = region;
  const y = hastaDonde(doc, antes, x, ANCHO_DESLIZADOR, region);
  const hechos = doc.history.batch('Hacer deslizador', () => {
    doc.history.push(pasoBaja(doc, desde(doc, antes), Math.ceil(y - antes) + RENGLON * deslizadores.length));
    const nuevos = deslizadores.map((datos, i) =>
      doc.add({ w: ANCHO_DESLIZADOR, ...datos, type: 'slider', x, y: y + RENGLON * i }, { select: false }),
    );
    dentro();
    return nuevos;
  });
  doc.recompute();
  return hechos;
}
