import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { ProgramaRegion } from './region';
import { tarjeta } from './tarjeta';

export { ProgramaRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    ProgramaRegion: typeof ProgramaRegion;
  }
}
registra('ProgramaRegion', ProgramaRegion);
Document.register('programa', ProgramaRegion, tarjeta);
