/*
 * Picks the direction of the colour code from `modo6` and keeps in `lab.bandas` the areas that can
 * be pressed.
 */
import type { ResultadoLab } from '../../../../regions/lab';
import { coloresCircuito } from '../../../comun';
import type { CircuitosLab } from '../..';
import { escribir } from './escribir';
import { leer } from './leer';

export { cambiaBandas, siguienteColor } from './leer';

/** The colour code of resistors, in both directions. */
export function colores(lab: CircuitosLab): ResultadoLab {
  const T = coloresCircuito();
  // Emptied first, so that neither writing mode nor an error in `leer` leaves old areas behind.
  lab.bandas = [];
  if (lab.val('modo6') === 'valor') return escribir(lab, T);
  const { res, cajas } = leer(lab, T);
  lab.bandas = cajas;
  return res;
}
