/*
 * Gathers the functions for vectors in space into one object and registers it when this module is
 * first loaded. The object keeps no state: what a drag needs between steps is returned by
 * `iniciaArrastre`, and the caller hands it back to `arrastra`.
 */
import { registra } from '../../../torv';
import { arco, arcosDirectores, manoDerecha, relacion, slerp } from './arcos';
import { alturaEnVertical, arrastra, cortaHorizontal, iniciaArrastre, MOTIVOS } from './arrastre';
import { caja, guias, paralelepipedo, paralelogramoMalla } from './caja';
import { directores } from './directores';
import { escalaCruz } from './escala-cruz';
import { aPlano, reescribe } from './texto';
import { base, rayo } from './vista';

/** The geometry of vectors in space, without a screen. */
export const Vectores3D = {
  MOTIVOS,
  base,
  rayo,
  cortaHorizontal,
  alturaEnVertical,
  iniciaArrastre,
  arrastra,
  caja,
  guias,
  paralelogramoMalla,
  paralelepipedo,
  slerp,
  arco,
  arcosDirectores,
  directores,
  manoDerecha,
  relacion,
  escalaCruz,
  reescribe,
  aPlano,
};

/**
 * Declaration merging adds the key to `Modulos`; it is spelled like the name given to `registra`.
 */
declare module '../../../torv' {
  interface Modulos {
    Vectores3D: typeof Vectores3D;
  }
}
registra('Vectores3D', Vectores3D);
