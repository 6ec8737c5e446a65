/*
 * Gathers exact fractions, the reading and writing of linear systems, row operations, elimination
 * and exercise making into one object, and registers it as 'GaussJordan' when the module loads.
 * Only what the object lists is reached through it; deReal, for one, must be imported from its own
 * module.
 */
import { registra } from '../../../torv';
import { ejercicio } from './ejercicio';
import { escribeSistema } from './escribe';
import { decimal, esCero, esUno, igual, neg, por, Q, sub, suma, tex, texto, valor } from './fraccion';
import { leeSistema } from './lee';
import { leeNumero } from './numero';
import { aplica, nombreOp, nombreOpTex } from './operaciones';
import { det, esIdentidad, inversa, resuelve, siguiente } from './reduce';

export type { Ejercicio } from './ejercicio';
export type { MatrizQ } from './fraccion';
export type { Sistema } from './lee';
export type { Evalua } from './numero';
export type { OperacionFila } from './operaciones';
export type { Clase, OpcionesReduce, PasoGaussJordan, Reduccion, SolucionLibre } from './reduce';

export const GaussJordan = {
  Q,
  esCero,
  esUno,
  neg,
  suma,
  por,
  igual,
  texto,
  tex,
  decimal,
  valor,
  sub,
  leeNumero,
  leeSistema,
  escribeSistema,
  aplica,
  nombreOp,
  nombreOpTex,
  resuelve,
  siguiente,
  esIdentidad,
  inversa,
  det,
  ejercicio,
};

/**
 * Gives the registered name its type; key and string must agree.
 */
declare module '../../../torv' {
  interface Modulos {
    GaussJordan: typeof GaussJordan;
  }
}
registra('GaussJordan', GaussJordan);
