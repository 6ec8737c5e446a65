import { registra } from '../../../torv';
import { generador } from './generador';
import { anchoPotencia, CONFIGS, ganancia, gananciaRuido, salidaIdeal, umbrales, valida } from './montajes';
import { simula } from './simula';

export type { Generador } from './generador';
export type { Amplificador, ClaveOpAmp, Montaje, PiezasOpAmp } from './montajes';
export type { EstadoOpAmp, PeticionOpAmp, SimulacionOpAmp } from './simula';

/** Operational amplifiers: nine classroom circuits, what their formulas say and what they do in time. */
export const OpAmp = {
  CONFIGS,
  valida,
  gananciaRuido,
  salidaIdeal,
  ganancia,
  umbrales,
  generador,
  simula,
  anchoPotencia,
};

declare module '../../../torv' {
  interface Modulos {
    OpAmp: typeof OpAmp;
  }
}
registra('OpAmp', OpAmp);
