import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { TableRegion } from './region';
import { tarjeta } from './tarjeta';

export { TableRegion } from './region';
export type { CeldaTabla, ExtraTabla } from './tipos';

declare module '../../torv' {
  interface Modulos {
    TableRegion: typeof TableRegion;
  }
}
registra('TableRegion', TableRegion);
Document.register('table', TableRegion, tarjeta);
