import { registra } from '../../../torv';
import { dentroDelTramo } from '../comun/puntos';
import { geometria } from './geometria';
import { dimLegible, papel } from './papel';
import { resuelve } from './resuelve';
import { topologia } from './topologia';

/** Drawn circuits: which points are one node, what a value means to its part, and all voltages and currents. */
export const EsquemaCircuito = { geometria, topologia, dentroDelTramo, papel, dimLegible, resuelve };

declare module '../../../torv' {
  interface Modulos {
    EsquemaCircuito: typeof EsquemaCircuito;
  }
}
registra('EsquemaCircuito', EsquemaCircuito);
