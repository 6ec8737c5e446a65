import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { SliderRegion } from './region';
import { tarjeta } from './tarjeta';

export { SliderRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    SliderRegion: typeof SliderRegion;
  }
}
registra('SliderRegion', SliderRegion);
Document.register('slider', SliderRegion, tarjeta);
