import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { DibujoRegion } from './region';
import { tarjeta } from './tarjeta';

export { DibujoRegion } from './region';

ponEstilo(estilo, 'regiones');

registra('DibujoRegion', DibujoRegion);
Document.register('dibujo', DibujoRegion, tarjeta);
