import { Document } from '../../core/documento';
import { conModulo } from '../../core/modulos';
import { registraOrden } from '../../core/ordenes';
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

registraOrden({
  id: 'decimales',
  rotulo: 'Decimales del resultado',
  alias: 'decimales cifras significativas redondear precisión',
  desc: 'Con cuántas cifras se escribe el resultado de las fórmulas elegidas.',
  hace: (app) => conModulo('Remedios', ({ eligeDecimales }) => eligeDecimales(app)),
});
