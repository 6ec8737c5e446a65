import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import '../base/plano';
import { TrozosRegion } from './region';
import { tarjeta } from './tarjeta';

export { TrozosRegion } from './region';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    TrozosRegion: typeof TrozosRegion;
  }
}
registra('TrozosRegion', TrozosRegion);
Document.register('trozos', TrozosRegion, tarjeta);
