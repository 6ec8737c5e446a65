/*
 * Pairs two kinematics formulas, in LaTeX, with their Spanish names.
 */
import type { AreaFormulas } from '../tipos';

export const CINEMATICA: AreaFormulas = {
  t: 'Cinemática',
  items: [
    ['Velocidad media', 'v=\\frac{\\Delta x}{\\Delta t}'],
    ['Velocidad con aceleración constante', 'v=v_{0}+a\\cdot t'],
  ],
};
