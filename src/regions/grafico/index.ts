import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { GraficoRegion } from './region';
import { tarjeta } from './tarjeta';

declare module '../../torv' {
  interface Modulos {
    GraficoRegion: typeof GraficoRegion;
  }
}
registra('GraficoRegion', GraficoRegion);
Document.register('grafico', GraficoRegion, tarjeta);
