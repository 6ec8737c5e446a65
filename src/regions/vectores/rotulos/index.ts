import { registra } from '../../../torv';
import {
  bajo,
  corrimiento,
  corrimientoActual,
  parteClave,
  ponCorrimiento,
  restablece,
  restableceVector,
} from './corrimientos';
import { medidaOp, medidaVector, mide } from './mide';
import { arcoPx, plan2D } from './plan';
import { tecla } from './teclas';

export type { PlanRotulos } from './plan';

/** The labels of a vectors region: where they stand, and where the user moved them. */
export const VectoresRotulosUI = {
  mide,
  medidaVector,
  medidaOp,
  arcoPx,
  plan2D,
  bajo,
  parteClave,
  corrimiento,
  corrimientoActual,
  ponCorrimiento,
  restablece,
  restableceVector,
  tecla,
};

declare module '../../../torv' {
  interface Modulos {
    VectoresRotulosUI: typeof VectoresRotulosUI;
  }
}
registra('VectoresRotulosUI', VectoresRotulosUI);
