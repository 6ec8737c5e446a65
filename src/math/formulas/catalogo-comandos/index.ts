import { registra } from '../../../torv';
import { AREAS } from './areas';
import { AL_INSTANTE, busca, empiezanPor, escribibles, lista, porNombre } from './lista';
import type { AreaComandos, FichaComando } from './tipos';

export { type Forma, leeForma } from './forma';
export type { AreaComandos, FichaComando, TipoComando } from './tipos';

/** The one list of what the sheet knows how to do by name. */
export const CatalogoComandos = {
  AREAS: AREAS as readonly AreaComandos[],
  /** Every card, in catalogue order. */
  get LISTA(): readonly FichaComando[] {
    return lista();
  },
  AL_INSTANTE,
  alInstante: (nombre: string): boolean => AL_INSTANTE.has(nombre),
  empiezanPor,
  porNombre,
  escribibles,
  porArea: (area: string): FichaComando[] => lista().filter((f) => f.area === area),
  busca,
};

declare module '../../../torv' {
  interface Modulos {
    CatalogoComandos: typeof CatalogoComandos;
  }
}
registra('CatalogoComandos', CatalogoComandos);
