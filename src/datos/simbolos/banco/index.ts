/*
 * Gathers the formula lists of the sibling modules under one key per area and registers the
 * result. Moving a key changes the order in which the areas are walked. With satisfies each area
 * is checked as AreaFormulas while the exact keys stay in the type, so a misspelt area fails to
 * compile.
 */
import { registra } from '../../../torv';
import type { AreaFormulas } from '../tipos';
import { ALGEBRA, CALCULO, GEOMETRIA, TRIGONOMETRIA } from './matematicas';
import { FLUIDOS, QUIMICA } from './materia';
import { CINEMATICA, DINAMICA, ENERGIA, GRAVITACION } from './mecanica';
import { ELECTRO, MODERNA, ONDAS } from './ondas-campos';
import { ESTADISTICA, LINEAL, TRANSFORMADAS } from './superiores';

/** Ready formulas by area, in the order in which the panels show them. */
export const FORMULA_BANK = {
  algebra: ALGEBRA,
  geometria: GEOMETRIA,
  trigonometria: TRIGONOMETRIA,
  calculo: CALCULO,
  lineal: LINEAL,
  transformadas: TRANSFORMADAS,
  estadistica: ESTADISTICA,
  cinematica: CINEMATICA,
  dinamica: DINAMICA,
  energia: ENERGIA,
  gravitacion: GRAVITACION,
  fluidos: FLUIDOS,
  ondas: ONDAS,
  electro: ELECTRO,
  moderna: MODERNA,
  quimica: QUIMICA,
} satisfies Record<string, AreaFormulas>;

declare module '../../../torv' {
  interface Modulos {
    FORMULA_BANK: typeof FORMULA_BANK;
  }
}
registra('FORMULA_BANK', FORMULA_BANK);
