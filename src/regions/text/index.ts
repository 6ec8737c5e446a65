import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { TextRegion } from './region';
import { tarjeta } from './tarjeta';

export { TextKit } from './kit';
export { TextRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    TextRegion: typeof TextRegion;
  }
}
registra('TextRegion', TextRegion);
Document.register('text', TextRegion, tarjeta);
