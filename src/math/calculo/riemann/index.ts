/*
 * Gathers the sums, the vector operations and the readers of lists in one object, and registers it
 * under a name as a side effect of being imported.
 */
import { registra } from '../../../torv';
import { leeComplejos, leeVectores, unComplejo } from './lectores';
import { integralFina, METODOS, riemann } from './sumas';
import {
  analizaVector,
  anguloEntre,
  cruz2,
  cruz3,
  flecha,
  modulo,
  porEscalar,
  punto,
  resta,
  suma,
  unitario,
} from './vectores';

export type { ListaComplejos, ListaVectores } from './lectores';
export type { Metodo, Rectangulo, SumaRiemann } from './sumas';
export type { FichaVector, Flecha, PuntoPlano, Vector } from './vectores';

/** Riemann sums, drawable vectors and lists written by hand, for plots. */
export const Riemann = {
  METODOS,
  riemann,
  integralFina,
  suma,
  resta,
  porEscalar,
  punto,
  cruz2,
  cruz3,
  modulo,
  unitario,
  anguloEntre,
  analizaVector,
  flecha,
  leeComplejos,
  unComplejo,
  leeVectores,
};

/**
 * Declaration merging: the registry's interface gains the key that `registra` receives below,
 * typed from the object itself.
 */
declare module '../../../torv' {
  interface Modulos {
    Riemann: typeof Riemann;
  }
}
registra('Riemann', Riemann);
