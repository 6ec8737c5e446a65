import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { Plot3DRegion } from './region';
import { tarjeta } from './tarjeta';

export { Plot3DRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    Plot3DRegion: typeof Plot3DRegion;
  }
}
registra('Plot3DRegion', Plot3DRegion);
Document.register('plot3d', Plot3DRegion, tarjeta);
