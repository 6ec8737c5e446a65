import type { Ventana } from '../../../kits/plano/tipos';
import type { ModeloPlano } from '../../../math/fisica/plano-inclinado';
import type { ColoresPlano } from './colores';
import type { GeoPlano } from './geometria';

/** A solved set-up and how it is to be shown. */
export interface Cuadro {
  sol: ModeloPlano;
  geo: GeoPlano;
  K: ColoresPlano;
  /** The end of the animation. */
  tf: number;
  conF: boolean;
  ver: Record<'componentes' | 'neta' | 'ejes' | 'valores', boolean>;
  /** The drawing as it stands now: pixels for each metre, and what is in sight. */
  encuadre(): { ppm: number; ventana: Ventana };
}
