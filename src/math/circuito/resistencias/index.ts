/*
 * Gathers the functions and tables of the sibling modules into one object and registers it under
 * the name Resistencias when the module loads. It adds no logic of its own: a caller that goes
 * through the object reaches the very functions imported here, so a new one has to be both
 * imported and listed. The types are exported beside it, because a type cannot be a property of an
 * object.
 */
import { COLORES_RESISTENCIA, SERIES_E, TOL_SERIE } from '../../../datos/resistencias';
import { registra } from '../../../torv';
import { COEF_TEMP, codifica, colorDe, decodifica, nombresDe, opcionesPara, papeles, TOLERANCIAS } from './codigo';
import { EJEMPLOS_KENNELLY, EJEMPLOS_PUENTE } from './ejemplos';
import { deltaAEstrella, equilibrada, estrellaADelta, paresDelta, paresEstrella, pasosKennelly } from './kennelly';
import { lee, leeResistencia } from './lee';
import { avisoLista, leeLista, partesLista } from './lista';
import { conUnidad, conUnidadTex, numTex, numTxt, partes } from './numeros';
import { puente } from './puente';
import { escribeRed, hojasDe } from './red/escribe';
import { analizaRed, redDeLista } from './red/lee';
import { resuelveRed } from './red/resuelve';
import { NOMBRES_SERIE, normalizado, seriesDe } from './series';

export type { Codificada, Decodificada } from './codigo';
export type { Delta, Estrella, Paso } from './kennelly';
export type { Puente, RamasPuente } from './puente';
export type { FilaRed, PasoRed, SolucionRed } from './red/resuelve';
export type { GrupoRed, GrupoResuelto, HojaRed, HojaResuelta, Red, RedResuelta } from './red/tipos';
export type { Normalizado } from './series';

/** Resistors: values as people write them, colour bands, standard series, networks, delta and star, the bridge. */
export const Resistencias = {
  numTxt,
  numTex,
  partes,
  conUnidad,
  conUnidadTex,
  lee,
  leeResistencia,
  leeLista,
  partesLista,
  avisoLista,
  COLORES: COLORES_RESISTENCIA,
  TOLERANCIAS,
  COEF_TEMP,
  colorDe,
  nombresDe,
  papeles,
  opcionesPara,
  decodifica,
  codifica,
  SERIES_E,
  NOMBRES_SERIE,
  TOL_SERIE,
  normalizado,
  seriesDe,
  analizaRed,
  redDeLista,
  hojasDe,
  escribeRed,
  resuelveRed,
  deltaAEstrella,
  estrellaADelta,
  paresDelta,
  paresEstrella,
  equilibrada,
  pasosKennelly,
  puente,
  EJEMPLOS_PUENTE,
  EJEMPLOS_KENNELLY,
};

/**
 * Merges the entry into torv's own interface. Its type is taken with typeof, so it follows the
 * object without a second list to keep up.
 */
declare module '../../../torv' {
  interface Modulos {
    Resistencias: typeof Resistencias;
  }
}
// A side effect of loading: an import of types alone is erased and would not run it.
registra('Resistencias', Resistencias);
