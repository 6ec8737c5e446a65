import { BASICO, NUMEROS } from './basico';
import { CALCULO_TECLADO, FUNCIONES_TECLADO } from './funciones';
import { LETRAS_TECLADO } from './letras';
import type { DefinicionPestana } from './tipos';

export { CONSTANTES_TECLADO, UNIDADES_TECLADO } from './listas';
export { LETRAS, TABLA } from './nombres';
export type { DefinicionPestana, FilaTeclado, OpcionesTecla, Tecla } from './tipos';

/** The tabs whose keys are written by hand. */
export const PESTANAS_TECLADO = {
  basico: BASICO,
  griego: LETRAS_TECLADO,
  funciones: FUNCIONES_TECLADO,
  calculo: CALCULO_TECLADO,
  numeros: NUMEROS,
} satisfies Record<string, DefinicionPestana>;
