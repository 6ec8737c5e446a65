import { ponEstilo } from '../../../kits/dom';
import { registra } from '../../../torv';
import type { VectoresRegion } from '../region';
import estilo from './estilo.css?inline';
import { TablaUI } from './tabla';

ponEstilo(estilo);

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
