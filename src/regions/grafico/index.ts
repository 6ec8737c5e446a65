import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { GraficoDatos } from '../../math/hojacalc/grafico';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { GraficoRegion } from './region';
import { tarjeta } from './tarjeta';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    GraficoRegion: typeof GraficoRegion & typeof GraficoDatos;
  }
}
registra('GraficoRegion', Object.assign(GraficoRegion, GraficoDatos));
Document.register('grafico', GraficoRegion, tarjeta);
