/** How values and expressions are shown. */
export { nombreTex, toLatex } from './arbol';
export { describeC } from './complejo';
export { type CifrasMatriz, cifrasDeMatriz } from './digitos';
export { muestra, svgDibujo, textoConjunto, valueLatex, valueText } from './valor';
