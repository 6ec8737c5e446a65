import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { DibujoRegion } from './region';
import { tarjeta } from './tarjeta';

export { DibujoRegion } from './region';

registra('DibujoRegion', DibujoRegion);
Document.register('dibujo', DibujoRegion, tarjeta);
