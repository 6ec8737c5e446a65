import { registra } from '../../../torv';
import { clases, esClaseDeEstilo, leeClases } from './clases';
import { css, cssDiagonales, cssTitulos } from './hojas';
import { DISENNOS, OPCIONES, OPCIONES_DE_SALIDA, TEMAS } from './listas';
import { esPapel, roles } from './papeles';

export type { EstiloLeido } from './clases';
export type { Modo } from './hojas';
export type { Opciones, Papel } from './listas';

/** The colour designs of tables: their classes, the roles of their cells, and the sheets that draw them. */
export const TablaEstilos = {
  DISENNOS,
  TEMAS,
  OPCIONES,
  OPCIONES_DE_SALIDA,
  leeClases,
  clases,
  roles,
  esPapel,
  esClaseDeEstilo,
  css,
  cssDiagonales,
  cssTitulos,
};

declare module '../../../torv' {
  interface Modulos {
    TablaEstilos: typeof TablaEstilos;
  }
}
registra('TablaEstilos', TablaEstilos);
