/*
 * Importing it puts the vectors region in service: it adds the styles, publishes the class in TORV
 * and registers it with its card under 'vectores'. The imports without names are there for what
 * they do on loading.
 */
import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra, TORV } from '../../torv';
import estilo from './estilo.css?inline';
import '../base/plano';
import './rotulos';
import '../../math/vectores/pulido';
import { traeLosDeTodas } from './ajenos';
import { VectoresRegion } from './region';
import { tarjeta } from './tarjeta';

export { VectoresRegion } from './region';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    VectoresRegion: typeof VectoresRegion;
  }
}
registra('VectoresRegion', VectoresRegion);
Document.register('vectores', VectoresRegion, tarjeta);
// In the program they come while the first region is made.
if (TORV.App) void traeLosDeTodas();
