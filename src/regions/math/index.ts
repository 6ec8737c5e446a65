import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { MathRegion } from './region';

export { MathRegion } from './region';
export type { RegionFormula } from './tipos';

declare module '../../torv' {
  interface Modulos {
    MathRegion: typeof MathRegion;
  }
}
registra('MathRegion', MathRegion);
Document.register('math', MathRegion);
