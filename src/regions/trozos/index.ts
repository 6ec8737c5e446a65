import { Document } from '../../core/documento';
import { registra } from '../../torv';
import '../base/plano';
import { TrozosRegion } from './region';
import { tarjeta } from './tarjeta';

export { TrozosRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    TrozosRegion: typeof TrozosRegion;
  }
}
registra('TrozosRegion', TrozosRegion);
Document.register('trozos', TrozosRegion, tarjeta);
