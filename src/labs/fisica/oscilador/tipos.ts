import type { DatosOscilador, Modelo } from '../../../math/fisica/mecanica';

export type Oscila = Modelo<DatosOscilador>;

/** What the oscillator was made of. */
export interface Montaje {
  cuadro: 'circ' | 'mesa' | 'colg' | 'amor';
  m: number;
  k: number;
  b: number;
  F0: number;
  wf: number;
  g: number;
  /** How far the weight stretches a hanging spring; 0 elsewhere. */
  dl: number;
}
