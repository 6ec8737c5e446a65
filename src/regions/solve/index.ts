import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import estilo from './estilo.css?inline';
import '../../math/algebra/operaciones';
import '../../math/algebra/sympy';
import { registra } from '../../torv';
import { SolveRegion } from './region';
import { tarjeta } from './tarjeta';

ponEstilo(estilo, 'regiones');

declare module '../../torv' {
  interface Modulos {
    SolveRegion: typeof SolveRegion;
  }
}
registra('SolveRegion', SolveRegion);
Document.register('solve', SolveRegion, tarjeta);
