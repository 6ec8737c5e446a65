import type { Zona } from '../../../core/ajenos';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import type { Edicion } from './estado';

/** The zone of the record that a zone of the page shows. */
export const ladoDe = ({ hf, k }: Pick<Edicion, 'hf' | 'k'>, zona: Zona): Zona =>
  EncabezadoPie.zonaGuardada(hf, k, zona);
