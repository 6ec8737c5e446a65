import { registra } from '../../torv';
import { SEARCH_ALIASES } from './alias';
import { FORMULA_BANK } from './banco';
import { SIMBOLOS_ES } from './conjuntos-logica';
import { NombresPlantillas, NombresSimbolos, SYMBOL_FAMILIES, TEMPLATE_FAMILIES } from './nombres';

export { llevaOrden, SEARCH_ALIASES } from './alias';
export { FORMULA_BANK } from './banco';
export { SIMBOLOS_ES } from './conjuntos-logica';
export type { NombreSimbolo } from './nombres';
export { NombresPlantillas, NombresSimbolos, SYMBOL_FAMILIES, TEMPLATE_FAMILIES } from './nombres';
export type { AreaFormulas, FamiliaPlantillas, FamiliaSimbolos, Par, SimboloEs } from './tipos';

declare module '../../torv' {
  interface Modulos {
    SYMBOL_FAMILIES: typeof SYMBOL_FAMILIES;
    TEMPLATE_FAMILIES: typeof TEMPLATE_FAMILIES;
    FORMULA_BANK: typeof FORMULA_BANK;
    SEARCH_ALIASES: typeof SEARCH_ALIASES;
    SimbolosEs: typeof SIMBOLOS_ES;
    NombresSimbolos: typeof NombresSimbolos;
    NombresPlantillas: typeof NombresPlantillas;
  }
}
registra('SYMBOL_FAMILIES', SYMBOL_FAMILIES);
registra('TEMPLATE_FAMILIES', TEMPLATE_FAMILIES);
registra('FORMULA_BANK', FORMULA_BANK);
registra('SEARCH_ALIASES', SEARCH_ALIASES);
registra('SimbolosEs', SIMBOLOS_ES);
registra('NombresSimbolos', NombresSimbolos);
registra('NombresPlantillas', NombresPlantillas);
