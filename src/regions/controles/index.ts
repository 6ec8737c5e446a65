import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { ControlesRegion } from './region';
import { tarjeta } from './tarjeta';

export { ControlesRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    ControlesRegion: typeof ControlesRegion;
  }
}
registra('ControlesRegion', ControlesRegion);
Document.register('controles', ControlesRegion, tarjeta);
