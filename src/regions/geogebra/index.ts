import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { GeoGebraRegion } from './region';
import { tarjeta } from './tarjeta';

export { GeoGebraRegion } from './region';

registra('GeoGebraRegion', GeoGebraRegion);
Document.register('geogebra', GeoGebraRegion, tarjeta);
