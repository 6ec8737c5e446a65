/**
 * Formulas, units and words of the sheet as LaTeX that every installation compiles. `escTex`: any text among words;
 * `texSeguro`: a formula; `unidadATex`: a unit; `definida`: a name with its value; `declaraSignos`: what programs print.
 */

export { definida } from './definida';
export { limpiaLatex } from './limpia';
export { texSeguro } from './seguro';
export { declaraSignos, escTex, unicodeATex } from './unicode';
export { unidadATex } from './unidad';
