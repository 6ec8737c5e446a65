import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { MatrixRegion } from './region';
import { tarjeta } from './tarjeta';

export { MatrixRegion } from './region';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    MatrixRegion: typeof MatrixRegion;
  }
}
registra('MatrixRegion', MatrixRegion);
Document.register('matrix', MatrixRegion, tarjeta);
