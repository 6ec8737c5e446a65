import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { HojaCalcRegion } from './region';
import { tarjeta } from './tarjeta';

export { HojaCalcRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    HojaCalcRegion: typeof HojaCalcRegion;
  }
}
registra('HojaCalcRegion', HojaCalcRegion);
Document.register('hojacalc', HojaCalcRegion, tarjeta);
