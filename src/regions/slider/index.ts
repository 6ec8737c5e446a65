import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { SliderRegion } from './region';
import { tarjeta } from './tarjeta';

export { SliderRegion } from './region';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    SliderRegion: typeof SliderRegion;
  }
}
registra('SliderRegion', SliderRegion);
Document.register('slider', SliderRegion, tarjeta);
