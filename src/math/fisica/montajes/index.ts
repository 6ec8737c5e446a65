/*
 * Gathers the set-up builders, their checker and the vector helpers into one object, and registers
 * it on load under the name that Modulos is extended with.
 */
import { registra } from '../../../torv';
import { arco, cruz, largo, por, punto, resta, suma } from './piezas';
import { planoDoble, planoPolea, verifica } from './planos';

export type { Bloque, MontajeCuerdas } from './tipos';

/** The geometry of blocks on a rope over a pulley. */
export const MontajesFisica = {
  planoDoble,
  planoPolea,
  verifica,
  arco,
  _v: { suma, resta, por, punto, cruz, largo },
};

declare module '../../../torv' {
  interface Modulos {
    MontajesFisica: typeof MontajesFisica;
  }
}
registra('MontajesFisica', MontajesFisica);
