import type { AreaFormulas } from '../tipos';
import { CINEMATICA } from './fisica';

/** Ready formulas by area, in the order in which the panels show them. */
export const FORMULA_BANK: Readonly<Record<string, AreaFormulas>> = { cinematica: CINEMATICA };
