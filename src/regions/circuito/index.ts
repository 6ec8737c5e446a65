import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { CircuitoRegion } from './region';
import { tarjeta } from './tarjeta';

export { CircuitoRegion } from './region';

ponEstilo(estilo);

declare module '../../torv' {
  interface Modulos {
    CircuitoRegion: typeof CircuitoRegion;
  }
}
registra('CircuitoRegion', CircuitoRegion);
Document.register('circuito', CircuitoRegion, tarjeta);
