import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import delPlano from '../plot/estilo.css?inline';
import estilo from './estilo.css?inline';
import { Plot3DRegion } from './region';
import { tarjeta } from './tarjeta';

export { Plot3DRegion } from './region';

ponEstilo(delPlano, 'regiones');
ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    Plot3DRegion: typeof Plot3DRegion;
  }
}
registra('Plot3DRegion', Plot3DRegion);
Document.register('plot3d', Plot3DRegion, tarjeta);
