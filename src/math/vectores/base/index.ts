/*
 * Gathers the functions that read, compute, name and write vectors into one object, and passes it
 * to registra when the module loads. Importing this module is therefore enough to register it.
 */
import { registra } from '../../../torv';
import { direccion, rumbo } from './direccion';
import { grados, legible, num, tex, unidadTex } from './escribe';
import { evalua } from './expresion';
import { nombreUnidad, productoUnidad } from './expresion/unidad';
import { lee } from './lee';
import { leeMagnitud } from './magnitud';
import { opera } from './operaciones';
import { resuelveTriangulo } from './triangulo';

export type { Direccion } from './direccion';
export type { ResultadoExpresion, VectorDeLista } from './expresion';
export type { Argumento, OpcionesOperacion } from './operaciones/argumentos';
export type { FallaVector, LecturaVector, OpLectura, PasoOperacion } from './tipos';

/** Vectors as people write them, and what can be done with them. No screen, no state. */
export const Vectores = {
  lee,
  leeMagnitud,
  direccion,
  rumbo,
  evalua,
  opera,
  resuelveTriangulo,
  nombreUnidad,
  productoUnidad,
  legible,
  num,
  tex,
  grados,
  unidadTex,
};

/**
 * Adds the key to the Modulos interface by declaration merging; it has to stay the same word as
 * the string given to registra.
 */
declare module '../../../torv' {
  interface Modulos {
    Vectores: typeof Vectores;
  }
}
registra('Vectores', Vectores);
