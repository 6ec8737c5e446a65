import type { ResultadoLab } from '../../../regions/lab';
import type { Colores } from '../../comun';
import type { CalculoLab } from '..';
import { interpolaPuntos } from './puntos';
import { interpolaRunge } from './runge';

/** The polynomial through given points, or what goes wrong when the points are many. */
export const interpolacion = (lab: CalculoLab, T: Colores): ResultadoLab =>
  lab.val('imodo') === 'runge' ? interpolaRunge(lab, T) : interpolaPuntos(lab, T);
