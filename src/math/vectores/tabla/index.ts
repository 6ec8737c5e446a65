import { registra } from '../../../torv';
import { cartesianas, deCosenos, directores, esfericas } from './angulos';
import { aplicaCelda } from './celda';
import { ANCHO, planColumnas } from './columnas';
import { fmt, fmtCabe, fmtGrados, letraQueCabe } from './escribe';
import { explicaTrazos } from './explica';
import { filas } from './filas';
import { leeAngulo, leeNumero } from './lee';
import { BASES, mismaOperacion, nombreEnOrden } from './nombres';

/** What stands behind the table of vectors: numbers that fit their column, cells that are read, results with a name. */
export const VectoresTabla = {
  ANCHO,
  BASES,
  aplicaCelda,
  cartesianas,
  deCosenos,
  directores,
  esfericas,
  explicaTrazos,
  filas,
  fmt,
  fmtCabe,
  fmtGrados,
  leeAngulo,
  leeNumero,
  letraQueCabe,
  mismaOperacion,
  nombreEnOrden,
  planColumnas,
};

declare module '../../../torv' {
  interface Modulos {
    VectoresTabla: typeof VectoresTabla;
  }
}
registra('VectoresTabla', VectoresTabla);
