import { Document } from '../../core/documento';
import { registra } from '../../torv';
import '../base/plano';
import { PlotRegion } from './region';
import { tarjeta } from './tarjeta';

export { PlotRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    PlotRegion: typeof PlotRegion;
  }
}
registra('PlotRegion', PlotRegion);
Document.register('plot', PlotRegion, tarjeta);
