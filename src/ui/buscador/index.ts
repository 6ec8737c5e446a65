import type { BuscadorCinta } from '../../core/cinta';
import { llano } from '../../core/comun/llano';
import { registra } from '../../torv';
import { Caja } from './caja';
import { documento } from './documento';
import { indice } from './extra';

/** The command search of the ribbon. */
export const Buscador: BuscadorCinta = {
  monta(cinta, sitio) {
    new Caja(cinta, sitio);
  },
};

/** What the search finds beside commands. */
export const BuscadorExtra = { indice, documento, llano };

declare module '../../torv' {
  interface Modulos {
    BuscadorExtra: typeof BuscadorExtra;
  }
}
registra('Buscador', Buscador);
registra('BuscadorExtra', BuscadorExtra);
