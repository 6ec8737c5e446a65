/** A function whose derivatives are known, as the tab offers it. */
export interface Conocida {
  /** As it is typed. */
  texto: string;
  f(x: number): number;
  tex: string;
  /** The term of its series about 0, with where it begins. */
  serie: string;
  /** Where it stops being one; none for functions of the whole plane. */
  singular?: number;
}

export const CATALOGO: ReadonlyMap<string, Conocida> = new Map([
  [
    'sin',
    {
      texto: 'sen(x)',
      f: Math.sin,
      tex: '\\operatorname{sen} x',
      serie: '\\sum_{k=0}^{\\infty} \\frac{(-1)^k}{(2k+1)!}\\,x^{2k+1}',
    },
  ],
  [
    'cos',
    { texto: 'cos(x)', f: Math.cos, tex: '\\cos x', serie: '\\sum_{k=0}^{\\infty} \\frac{(-1)^k}{(2k)!}\\,x^{2k}' },
  ],
  ['exp', { texto: 'e^x', f: Math.exp, tex: 'e^{x}', serie: '\\sum_{k=0}^{\\infty} \\frac{x^k}{k!}' }],
  [
    'ln(1+x)',
    {
      texto: 'ln(1 + x)',
      f: Math.log1p,
      tex: '\\ln(1 + x)',
      serie: '\\sum_{k=1}^{\\infty} \\frac{(-1)^{k+1}}{k}\\,x^k',
      singular: -1,
    },
  ],
  [
    '1/(1-x)',
    {
      texto: '1/(1 - x)',
      f: (x) => 1 / (1 - x),
      tex: '\\frac{1}{1 - x}',
      serie: '\\sum_{k=0}^{\\infty} x^k',
      singular: 1,
    },
  ],
  [
    'sqrt(1+x)',
    {
      texto: 'sqrt(1 + x)',
      f: (x) => Math.sqrt(1 + x),
      tex: '\\sqrt{1 + x}',
      serie: '\\sum_{k=0}^{\\infty} \\binom{1/2}{k}\\,x^k',
      singular: -1,
    },
  ],
  [
    'sinh',
    {
      texto: 'senh(x)',
      f: Math.sinh,
      tex: '\\operatorname{senh} x',
      serie: '\\sum_{k=0}^{\\infty} \\frac{x^{2k+1}}{(2k+1)!}',
    },
  ],
  ['cosh', { texto: 'cosh(x)', f: Math.cosh, tex: '\\cosh x', serie: '\\sum_{k=0}^{\\infty} \\frac{x^{2k}}{(2k)!}' }],
]);
