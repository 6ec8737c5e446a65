import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import '../base/plano';
import { PlotRegion } from './region';
import { tarjeta } from './tarjeta';

export { PlotRegion } from './region';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    PlotRegion: typeof PlotRegion;
  }
}
registra('PlotRegion', PlotRegion);
Document.register('plot', PlotRegion, tarjeta);
