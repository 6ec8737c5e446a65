import { registra } from '../../torv';
import { BaseRegion } from './base';
import { RegionDesconocida, RegionPendiente } from './cajas';

export { BaseRegion, type Flotante } from './base';
export { RegionDesconocida, RegionPendiente } from './cajas';

declare module '../../torv' {
  interface Modulos {
    BaseRegion: typeof BaseRegion;
  }
}
registra('BaseRegion', BaseRegion);
registra('RegionDesconocida', RegionDesconocida);
registra('RegionPendiente', RegionPendiente);
