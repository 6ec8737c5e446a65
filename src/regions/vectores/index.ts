import { Document } from '../../core/documento';
import { registra } from '../../torv';
import '../base/plano';
import './rotulos';
import '../../math/vectores-pulido';
import { traeLosDeTodas } from './ajenos';
import { VectoresRegion } from './region';
import { tarjeta } from './tarjeta';

export { VectoresRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    VectoresRegion: typeof VectoresRegion;
  }
}
registra('VectoresRegion', VectoresRegion);
Document.register('vectores', VectoresRegion, tarjeta);
// They come while the first region is made.
void traeLosDeTodas();
