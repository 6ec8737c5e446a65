/**
 * What every region type builds on. Beside the class: `piezas`, small buttons of a region; `turno`, time for results that
 * are painted while a hand or a player keeps the sheet calculating; `por-turnos`, what takes long on the sheet, in turns
 * with the page and as one undo step; `filas`, formulas, texts and plots written below a region.
 */

import { registra } from '../../torv';
import { BaseRegion } from './base';
import { RegionDesconocida, RegionPendiente } from './cajas';

export { BaseRegion, type Flotante, type OrigenCambio, type RegionDe, type Registro } from './base';
export { PAUSA_CALCULO } from './borrador';
export { RegionDesconocida, RegionPendiente } from './cajas';
export { type CampoCorto, type Enlace, enlaza } from './campos';
export { teclaEnTarjeta, textoDeTecla } from './tecla';

declare module '../../torv' {
  interface Modulos {
    BaseRegion: typeof BaseRegion;
  }
}
registra('BaseRegion', BaseRegion);
registra('RegionDesconocida', RegionDesconocida);
registra('RegionPendiente', RegionPendiente);
