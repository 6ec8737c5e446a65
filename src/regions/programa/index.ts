import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { ProgramaRegion } from './region';
import { tarjeta } from './tarjeta';

export { ProgramaRegion } from './region';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    ProgramaRegion: typeof ProgramaRegion;
  }
}
registra('ProgramaRegion', ProgramaRegion);
Document.register('programa', ProgramaRegion, tarjeta);
