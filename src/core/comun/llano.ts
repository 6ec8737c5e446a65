/** Systems and matrices in one line. */
export const EN_LINEA: readonly (readonly [RegExp, string])[] = [
  [/\\(?:begin|end)\{[a-z]+\*?\}(?:\{[lcr|]*\})?/gi, ' '],
  [/\\\\/g, '; '],
];

const PASOS: readonly (readonly [RegExp, string])[] = [
  [/<[^>]*>|&[a-z]+;/g, ' '],
  ...EN_LINEA,
  [/\^\{?\\circ(?![a-zA-Z])\}?/g, '°'],
  [/\\coloneqq?(?![a-zA-Z])/g, ' := '],
  [/\\cdot(?![a-zA-Z])/g, '·'],
  [/\\times(?![a-zA-Z])/g, '×'],
  [/\\[,;:! ]|\\(?:frac|q?quad)(?![a-zA-Z])/g, ' '],
  [/\\(?:left|right|mathrm|operatorname|text|mathbf|mathit)(?![a-zA-Z])/g, ''],
  [/\\([a-zA-Z]+)/g, ' $1 '],
  [/[{}]/g, ' '],
  [/\s+/g, ' '],
];

/** HTML or LaTeX as the text that people read and search: "\alpha\cdot t" → "alpha ·t". */
export const llano = (texto: unknown): string =>
  PASOS.reduce((t, [que, por]) => t.replace(que, por), String(texto ?? '')).trim();
