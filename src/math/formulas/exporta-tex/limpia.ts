/** What formula fields write otherwise than LaTeX does. */
const DE_CAMPO: readonly (readonly [RegExp, string])[] = [
  [/\\placeholder\s*\{[^{}]*\}/g, '\\square '],
  [/\\coloneqq?(?![a-zA-Z])/g, ':='],
  [/\\mleft(?![a-zA-Z])/g, '\\left'],
  [/\\mright(?![a-zA-Z])/g, '\\right'],
  [/\\differentialD(?![a-zA-Z])/g, '\\mathrm{d}'],
  [/\\exponentialE(?![a-zA-Z])/g, '\\mathrm{e}'],
  [/\\imaginaryI(?![a-zA-Z])/g, '\\mathrm{i}'],
  [/\\degree(?![a-zA-Z])/g, '^{\\circ}'],
  [/\\doubleprime(?![a-zA-Z])/g, '\\prime\\prime'],
  [/\\euro(?![a-zA-Z])/g, '\\text{€}'],
  [/\\mathrm\{percent\}/g, '\\%'],
];

/** A formula of the sheet in the usual commands of LaTeX, which other programs read too. */
export const limpiaLatex = (latex: string | null | undefined): string =>
  DE_CAMPO.reduce((t, [de, a]) => t.replace(de, a), latex ?? '');
