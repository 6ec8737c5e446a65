import { FORMATO, valida } from '../../core/hoja';
import { registra } from '../../torv';
import { siSePierde } from './almacen';
import { autosave } from './auto';
import { download, leeTexto, readFile, textoDeHoja } from './fichero';
import { autoguardados, cargaAutoguardado } from './listado';
import { comparaVersiones, idDeCopia, nuevaSesion, slug } from './nombres';
import { addRecent, delRecent, loadNamed, recents, saveNamed } from './recientes';
import { hazSitio, prescindibles } from './sitio';

export type { Reciente, Visto } from './recientes';

/** Where the user's work is kept. No operation blocks the program: a store that fails or does not answer gives nothing. */
export const Storage = {
  FORMATO,
  validate: valida,
  autosave,
  autoguardados,
  cargaAutoguardado,
  siSePierde,
  prescindibles,
  hazSitio,
  addRecent,
  recents,
  delRecent,
  saveNamed,
  loadNamed,
  idDeCopia,
  nuevaSesion,
  slug,
  comparaVersiones,
  download,
  readFile,
  leeTexto,
  textoDeHoja,
};

declare module '../../torv' {
  interface Modulos {
    Storage: typeof Storage;
  }
}
registra('Storage', Storage);
