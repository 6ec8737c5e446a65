import { registra } from '../../../torv';
import { PAL_AGUA, PAL_INT, pintaAgua, pintaIntensidad, tablaColor } from './color';
import { Exposicion } from './exposicion';
import { cuenta, estadoOrden, existeRama, lectura, ordenes, ramas } from './lineas';
import { amplitud, campo, intensidad, prepara, teorico } from './rejilla';

export type { Exposicion } from './exposicion';
export type * from './tipos';

/** A ripple tank: the waves of some sources on a grid, their colours, and the lines that they leave. */
export const Cubeta = {
  amplitud,
  prepara,
  campo,
  intensidad,
  teorico,
  tablaColor,
  PAL_AGUA,
  PAL_INT,
  pintaAgua,
  pintaIntensidad,
  existeRama,
  ordenes,
  cuenta,
  ramas,
  estadoOrden,
  lectura,
  Exposicion,
};

declare module '../../../torv' {
  interface Modulos {
    Cubeta: typeof Cubeta;
  }
}
registra('Cubeta', Cubeta);
