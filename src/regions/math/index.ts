import { Document } from '../../core/documento';
import { tex } from '../../kits/tipografia';
import { registra } from '../../torv';
import { CampoMatematico } from './campo';
import { MathRegion } from './region';
import { tarjeta } from './tarjeta';

export type { OpcionesCampo } from './campo';
export { MathRegion } from './region';

declare module '../../torv' {
  interface Modulos {
    MathRegion: typeof MathRegion;
    CampoMatematico: typeof CampoMatematico;
    tex: typeof tex;
  }
}
registra('tex', tex);
registra('CampoMatematico', CampoMatematico);
registra('MathRegion', MathRegion);
Document.register('math', MathRegion, tarjeta);
