import { registra } from '../../../torv';
import { amplificador } from './amplificador';
import { alterna, pila, tierra } from './fuentes';
import { marco } from './marco';
import { bobina, condensador, interruptor, resistencia } from './pasivas';
import { recorrido } from './recorrido';

export type { Amplificador } from './amplificador';
export type { Marco, Simbolo } from './marco';
export type { Recorrido } from './recorrido';

/** The symbols of a schematic as polylines on a plane, whatever the direction of their segment. */
export const SimbolosCircuito = {
  marco,
  resistencia,
  bobina,
  condensador,
  pila,
  alterna,
  interruptor,
  amplificador,
  tierra,
  recorrido,
};

declare module '../../../torv' {
  interface Modulos {
    SimbolosCircuito: typeof SimbolosCircuito;
  }
}
registra('SimbolosCircuito', SimbolosCircuito);
