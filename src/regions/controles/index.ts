import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { ControlesRegion } from './region';
import { tarjeta } from './tarjeta';

export { ControlesRegion } from './region';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    ControlesRegion: typeof ControlesRegion;
  }
}
registra('ControlesRegion', ControlesRegion);
Document.register('controles', ControlesRegion, tarjeta);
