import type { FuenteSimbolos } from '../tipos';
import { GRIEGAS } from './letras';

/** Every family of symbols, in the order in which the panels show them. */
export const FUENTES_SIMBOLOS: readonly FuenteSimbolos[] = [GRIEGAS];
