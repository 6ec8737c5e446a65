import './estilo.css';
import { registra } from '../../../torv';
import type { RegionVectores } from '../tipos';
import { TablaUI } from './tabla';

export const VectoresTablaUI = {
  monta(r: RegionVectores): void {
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
