import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { MatrixRegion } from './region';
import { tarjeta } from './tarjeta';

export { MatrixRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    MatrixRegion: typeof MatrixRegion;
  }
}
registra('MatrixRegion', MatrixRegion);
Document.register('matrix', MatrixRegion, tarjeta);
