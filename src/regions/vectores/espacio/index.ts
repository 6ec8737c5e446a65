import { ponEstilo } from '../../../kits/dom';
import { registra } from '../../../torv';
import type { VectoresRegion } from '../region';
import estilo from './estilo.css?inline';
import '../../../math/vectores/3d';
import { tex } from '../pinta/imagen';
import { VistaEspacio } from './espacio';

ponEstilo(estilo);

/** The space of a region of vectors. */
export const Vectores3DUI = {
  monta(r: VectoresRegion): void {
    const esp = new VistaEspacio(r);
    r._esp = esp;
    esp.monta();
  },
  desmonta(r: VectoresRegion): void {
    const esp = r._esp;
    r._esp = null;
    if (esp instanceof VistaEspacio) esp.desmonta();
  },
  tikz: tex,
};

declare module '../../../torv' {
  interface Modulos {
    Vectores3DUI: typeof Vectores3DUI;
  }
}
registra('Vectores3DUI', Vectores3DUI);
