/** What the algebra engine writes otherwise than the sheet. Its plain logarithm is the natural one; the sheet's, decimal. */
const CAMBIOS: readonly [RegExp, string][] = [
  [/\*\*/g, '^'],
  [/\blog\(/g, 'ln('],
  [/\bE\b/g, 'e'],
  [/\bAbs\(/g, 'abs('],
  [/\bceiling\(/g, 'ceil('],
  [/\bexp_polar\(/g, 'exp('],
];

/** An answer in the algebra engine's plain text as a formula that the sheet reads. */
export const sympyAHoja = (texto: string): string => CAMBIOS.reduce((t, [re, por]) => t.replace(re, por), texto.trim());
