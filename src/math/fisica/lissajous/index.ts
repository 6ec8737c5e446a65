import { mcd } from '../../../core/numerico/racional';
import { registra } from '../../../torv';
import { cortes, desfaseDeCorte, muestras, nMuestras, punto } from './curva';
import { elipse } from './elipse';
import { DEN_MAX, fraccion, GIRA_MAX, GIRA_TOL, relacion, SENCILLA_MAX, sencillaCercana } from './relacion';
import { abierta, simetria, tangencias } from './tangencias';

export type * from './tipos';

/** Two oscillations across each other, as on an oscilloscope. */
export const Lissajous = {
  mcd,
  punto,
  muestras,
  nMuestras,
  fraccion,
  sencillaCercana,
  relacion,
  abierta,
  tangencias,
  simetria,
  elipse,
  cortes,
  desfaseDeCorte,
  SENCILLA_MAX,
  GIRA_MAX,
  GIRA_TOL,
  DEN_MAX,
};

declare module '../../../torv' {
  interface Modulos {
    Lissajous: typeof Lissajous;
  }
}
registra('Lissajous', Lissajous);
