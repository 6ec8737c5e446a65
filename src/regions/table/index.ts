import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { TableRegion } from './region';
import { tarjeta } from './tarjeta';

export { TableRegion } from './region';
export type { CeldaTabla, ExtraTabla } from './tipos';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    TableRegion: typeof TableRegion;
  }
}
registra('TableRegion', TableRegion);
Document.register('table', TableRegion, tarjeta);
