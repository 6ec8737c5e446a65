import { Document } from '../../core/documento';
import { GraficoDatos } from '../../math/hojacalc/grafico';
import { registra } from '../../torv';
import { GraficoRegion } from './region';
import { tarjeta } from './tarjeta';

declare module '../../torv' {
  interface Modulos {
    GraficoRegion: typeof GraficoRegion & typeof GraficoDatos;
  }
}
registra('GraficoRegion', Object.assign(GraficoRegion, GraficoDatos));
Document.register('grafico', GraficoRegion, tarjeta);
