/*
 * Gathers the grid functions of the neighbouring modules into one object and registers it under
 * its name as soon as the module loads. Work starts with `mapa`, which turns rows of spans into a
 * `Mapa`; the neighbour, zone, border and pencil functions take that map and name cells by their
 * index `k` in `celdas`. An index therefore holds only for the map it came from, and a changed
 * table needs a new one.
 */
import { registra } from '../../../torv';
import { bordesPreset, estiloRaya } from './bordes';
import { bordesEnLinea, ladoCercano, planDibuja, planLapiz } from './lapiz';
import { celdasEn, LADOS, mapa, OPUESTO, rectangulo, vecinos, zona } from './mapa';
import {
  anchosDe,
  arrastraColumna,
  autoajusta,
  cm,
  fronteraEn,
  fronterasMedidas,
  guias,
  porcentajes,
  rellena,
} from './medidas';
import { lee, linea, numero, numerosDeLinea, ordena } from './numeros';
import { planColumna, planCombina, planDivide, planFila, planQuitaColumna, planQuitaFila } from './planes';

export type { CambioBorde, OpcionesLibro, Preajuste } from './bordes';
export type { Diagonal, PlanLapiz, PlanParte, RayaDeCelda, Trazo } from './lapiz';
export type { CeldaRejilla, Lado, Mapa, Zona } from './mapa';
export type { Frontera, Guia, Rect } from './medidas';
export { ANCHO_MIN } from './medidas';
export type { CeldaDeLinea, Direccion, NumerosDeLinea } from './numeros';
export type { Rechazo } from './planes';

/** Tables on a grid, merged cells included. Plans name cells by index; none of this touches an element. */
export const TablaRejilla = {
  LADOS,
  OPUESTO,
  mapa,
  vecinos,
  zona,
  celdasEn,
  rectangulo,
  planFila,
  planQuitaFila,
  planColumna,
  planQuitaColumna,
  planCombina,
  planDivide,
  bordesPreset,
  estiloRaya,
  fronterasMedidas,
  rellena,
  fronteraEn,
  arrastraColumna,
  autoajusta,
  porcentajes,
  anchosDe,
  cm,
  guias,
  lee,
  numero,
  linea,
  numerosDeLinea,
  ordena,
  planDibuja,
  planLapiz,
  bordesEnLinea,
  ladoCercano,
};

/**
 * Adds the key to `Modulos` by declaration merging; `typeof` keeps its type in step with the
 * object.
 */
declare module '../../../torv' {
  interface Modulos {
    TablaRejilla: typeof TablaRejilla;
  }
}
registra('TablaRejilla', TablaRejilla);
