/*
 * Importing this module adds the region's styles and makes the geogebra type known to the program
 * and its documents.
 */
import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { GeoGebraRegion } from './region';
import { tarjeta } from './tarjeta';

export { GeoGebraRegion } from './region';

ponEstilo(estilo, 'regiones');

registra('GeoGebraRegion', GeoGebraRegion);
Document.register('geogebra', GeoGebraRegion, tarjeta);
