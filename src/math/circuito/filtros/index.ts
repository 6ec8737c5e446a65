/*
 * Gathers the filter functions into one object and registers it under the name Filtros as soon as
 * the module is imported. The types are re-exported beside it.
 */
import { registra } from '../../../torv';
import { bode, cruce } from './bode';
import { transferencia } from './escalera';
import { medidas } from './medidas';
import { formulas, REDES, valida } from './redes';
import { senal } from './senal';

export type { Bode } from './bode';
export type { Transferencia } from './escalera';
export type { MedidasFiltro } from './medidas';
export type {
  ClaveFiltro,
  ElementoFiltro,
  FormulasFiltro,
  RamaFiltro,
  RedFiltro,
  TipoFiltro,
  ValoresFiltro,
} from './redes';
export type { Armonico, SenalFiltro } from './senal';

/** Filters: their transfer function, Bode diagram, cut-off frequencies, and what comes out of them. */
export const Filtros = { REDES, valida, transferencia, bode, cruce, formulas, medidas, senal };

/**
 * Merges the entry into the shared interface, for the type checker only. The key has to match the
 * string given to registra below.
 */
declare module '../../../torv' {
  interface Modulos {
    Filtros: typeof Filtros;
  }
}
registra('Filtros', Filtros);
