/*
 * Public entry to the symbol data: it re-exports the pieces and registers four of them by name
 * when it is imported.
 */
import { registra } from '../../torv';
import { SEARCH_ALIASES } from './alias';
import { SIMBOLOS_ES } from './conjuntos-logica';
import { NombresSimbolos, SYMBOL_FAMILIES } from './nombres';

export { llevaOrden, SEARCH_ALIASES } from './alias';
export { SIMBOLOS_ES } from './conjuntos-logica';
export type { NombreSimbolo } from './nombres';
export { NombresSimbolos, SYMBOL_FAMILIES } from './nombres';
export type { AreaFormulas, FamiliaPlantillas, FamiliaSimbolos, Par, SimboloEs } from './tipos';

/**
 * Adds the types of the registered values to the shared interface; each key has to match the name
 * passed to registra below.
 */
declare module '../../torv' {
  interface Modulos {
    SYMBOL_FAMILIES: typeof SYMBOL_FAMILIES;
    SEARCH_ALIASES: typeof SEARCH_ALIASES;
    SimbolosEs: typeof SIMBOLOS_ES;
    NombresSimbolos: typeof NombresSimbolos;
  }
}
registra('SYMBOL_FAMILIES', SYMBOL_FAMILIES);
registra('SEARCH_ALIASES', SEARCH_ALIASES);
registra('SimbolosEs', SIMBOLOS_ES);
registra('NombresSimbolos', NombresSimbolos);
