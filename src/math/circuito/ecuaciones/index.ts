import { registra } from '../../../torv';
import { evalua, zDe } from './evalua';
import { mallas } from './mallas';
import { nodos } from './nodos';
import { grafoPlano } from './plano';
import { prepara } from './prepara';

/** The equations that a teacher writes for a drawn circuit, over the names of its parts. */
export const EcuacionesCircuito = { prepara, nodos, mallas, evalua, zDe, _internos: { grafoPlano } };

declare module '../../../torv' {
  interface Modulos {
    EcuacionesCircuito: typeof EcuacionesCircuito;
  }
}
registra('EcuacionesCircuito', EcuacionesCircuito);

export type { Sistema } from './tipos';
