/*
 * Reads one set of parts and hands it to the parallel circuit when `con3` is 'paralelo', and to
 * the series one for any other value.
 */
import type { ResultadoLab } from '../../../regions/lab';
import type { CircuitosLab } from '..';
import { componentes } from '../componentes';
import { paralelo } from './alterna/paralelo';
import { serie } from './alterna/serie';

/** Resistor, coil and capacitor on an alternating source. */
export function rlcac(lab: CircuitosLab): ResultadoLab {
  const partes = componentes(lab, 3, ['V', 'R', 'L', 'C', 'f']);
  return lab.val('con3') === 'paralelo' ? paralelo(lab, partes) : serie(lab, partes);
}
