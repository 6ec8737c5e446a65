import { registra } from '../../../torv';
import { aplica, compruebaEstado, ideal, moles, R, regresion, trabajoIsotermico } from './leyes';
import { colorTermico, iniciaMoleculas, pasoMoleculas } from './moleculas';
import { aK, aM3, aPa, CERO_C, deK, deM3, dePa, PRESION, VOLUMEN } from './unidades';

export type { EstadoGas, LeyGas, Magnitud, Recta } from './leyes';
export type { Molecula } from './moleculas';

/** Ideal gases: their laws between two states, and a box of molecules that push a piston. */
export const Gases = {
  R,
  compruebaEstado,
  ideal,
  aplica,
  moles,
  trabajoIsotermico,
  regresion,
  iniciaMoleculas,
  pasoMoleculas,
  colorTermico,
  aPa,
  dePa,
  aM3,
  deM3,
  aK,
  deK,
  PRESION,
  VOLUMEN,
  CERO_C,
};

declare module '../../../torv' {
  interface Modulos {
    Gases: typeof Gases;
  }
}
registra('Gases', Gases);
