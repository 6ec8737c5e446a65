/*
 * Gathers the tables and functions of the neighbouring modules into one object and registers it
 * with torv, so that callers reach the subject through one import or through the registry. Almost
 * all of it is passed on as it stands: the work is done in the modules imported here. The types go
 * out separately, since an object cannot carry them.
 */
import { volado } from '../../core/comun/texto';
import { registra } from '../../torv';
import { busca } from './busca';
import {
  cambiaAlgo,
  configuracion,
  EXCEPCIONES,
  LETRA,
  ORDEN,
  porNivel,
  sinCapaNueva,
  subnivelUltimo,
  valencia,
} from './configuracion';
import {
  bloquePorPosicion,
  cientifica,
  enCelsius,
  estadoDeducido,
  kelvinACelsius,
  propiedad,
  T_AMBIENTE,
} from './deduce';
import { ELEMENTOS, porNombre, porSimbolo, porZ, quita } from './elementos';
import { FAMILIAS, HUECOS, PROPIEDADES, rejillaDe } from './familias';
import { ficha, N_A, U_EN_GRAMOS } from './ficha';
import { ionProbable } from './ion';
import type { ElementoQuimico } from './tipos';

export type { Capa, ConfiguracionElectronica, ExcepcionMadelung, Subnivel } from './configuracion';
export type { FamiliaQuimica, PropiedadPeriodica } from './familias';
export type { DatoFicha, FichaElemento, GrupoFicha } from './ficha';
export type { IonProbable } from './ion';
export type { Bloque, ClaveFamilia, ElementoQuimico, EstadoElemento } from './tipos';

/** The 118 elements, and what follows from their place in the table. */
export const TablaPeriodica = {
  ELEMENTOS,
  FAMILIAS,
  PROPIEDADES,
  EXCEPCIONES,
  LETRA,
  ORDEN,
  HUECOS,
  N_A,
  U_EN_GRAMOS,
  T_AMBIENTE,
  busca,
  porZ,
  porSimbolo,
  porNombre,
  configuracion,
  cambiaAlgo,
  valencia,
  sinCapaNueva,
  porNivel,
  propiedad,
  // Fixes the argument to the full list, so callers need no data of their own; the grid is worked
  // out again on every call.
  rejilla: (): (ElementoQuimico | null)[][] => rejillaDe(ELEMENTOS),
  kelvinACelsius,
  enCelsius,
  sup: volado,
  quita,
  ficha,
  cientifica,
  bloquePorPosicion,
  subnivelUltimo,
  estadoDeducido,
  ionProbable,
};

/**
 * Merged into the registry's own interface; `typeof` keeps this entry in step when a member is
 * added above.
 */
declare module '../../torv' {
  interface Modulos {
    TablaPeriodica: typeof TablaPeriodica;
  }
}
// Runs on import, so the registry knows the name only once this module has been loaded.
registra('TablaPeriodica', TablaPeriodica);
