import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { CircuitoRegion } from './region';
import { tarjeta } from './tarjeta';
import './estilo.css';

export { CircuitoRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    CircuitoRegion: typeof CircuitoRegion;
  }
}
registra('CircuitoRegion', CircuitoRegion);
Document.register('circuito', CircuitoRegion, tarjeta);
