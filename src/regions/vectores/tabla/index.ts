import type { VectoresRegion } from '../region';
import './estilo.css';
import { registra } from '../../../torv';
import { TablaUI } from './tabla';

export const VectoresTablaUI = {
  monta(r: VectoresRegion): void {
    const tabla = new TablaUI(r);
    r._tabla = tabla;
    tabla.monta();
  },
};

declare module '../../../torv' {
  interface Modulos {
    VectoresTablaUI: typeof VectoresTablaUI;
  }
}
registra('VectoresTablaUI', VectoresTablaUI);
