import { registra } from '../../../torv';
import type { VectoresRegion } from '../region';
import '../../../math/vectores/3d';
import { tex } from '../pinta/imagen';
import { VistaEspacio } from './espacio';
import './estilo.css';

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
