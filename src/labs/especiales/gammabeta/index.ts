import type { ResultadoLab } from '../../../regions/lab';
import type { Colores } from '../../comun';
import type { EspecialesLab } from '..';
import { gbCurvas } from './curvas';
import { gbIntegral } from './integral';

/** What Γ and B are, or an integral that one of them solves. */
export const gammabeta = (lab: EspecialesLab, T: Colores): ResultadoLab =>
  lab.val('guM') === 'integral' ? gbIntegral(lab, T) : gbCurvas(lab, T);
