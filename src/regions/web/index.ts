import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { WebRegion } from './region';
import { tarjeta } from './tarjeta';

export { WebRegion } from './region';

registra('WebRegion', WebRegion);
Document.register('web', WebRegion, tarjeta);
