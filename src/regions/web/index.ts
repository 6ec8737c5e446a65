import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { WebRegion } from './region';
import { tarjeta } from './tarjeta';

export { WebRegion } from './region';

ponEstilo(estilo, 'regiones');

registra('WebRegion', WebRegion);
Document.register('web', WebRegion, tarjeta);
