import { registra } from '../../../torv';
import { coincidencias } from './coincidencias';
import { conFormaDe } from './forma';
import { pliega } from './pliega';

export type { OpcionesBusqueda } from './pliega';

/** Where a text occurs in another, and the shape that its replacement takes. */
export const BuscarTexto = { pliega, coincidencias, conFormaDe };

declare module '../../../torv' {
  interface Modulos {
    BuscarTexto: typeof BuscarTexto;
  }
}
registra('BuscarTexto', BuscarTexto);
