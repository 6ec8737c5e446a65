import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import estilo from './estilo.css?inline';
import '../../math/algebra/sympy';
import { registra } from '../../torv';
import { CodeRegion } from './region';
import { tarjeta } from './tarjeta';

export { CodeRegion } from './region';
export type { EditorPy } from './tipos';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    CodeRegion: typeof CodeRegion;
  }
}
registra('CodeRegion', CodeRegion);
Document.register('code', CodeRegion, tarjeta);
