import { TexFmt } from '../../math/formulas/texfmt';

const { base } = TexFmt;

/** The density, or the mass, of each law, as books write it. */
export const FORMULAS: Readonly<Record<string, string>> = {
  normal: '\\frac{1}{\\sigma\\sqrt{2\\pi}}\\,e^{-\\frac{(x - \\mu)^2}{2\\sigma^2}}',
  t: '\\frac{\\Gamma\\left(\\frac{\\nu + 1}{2}\\right)}{\\sqrt{\\nu\\pi}\\,\\Gamma\\left(\\frac{\\nu}{2}\\right)}\\left(1 + \\frac{x^2}{\\nu}\\right)^{-\\frac{\\nu + 1}{2}}',
  chi2: '\\frac{x^{\\nu/2 - 1}\\,e^{-x/2}}{2^{\\nu/2}\\,\\Gamma(\\nu/2)}',
  chi: '\\frac{x^{\\nu - 1}\\,e^{-x^2/2}}{2^{\\nu/2 - 1}\\,\\Gamma(\\nu/2)}',
  F: '\\frac{1}{x\\,B\\left(\\frac{d_1}{2}, \\frac{d_2}{2}\\right)}\\sqrt{\\frac{(d_1 x)^{d_1}\\,d_2^{d_2}}{(d_1 x + d_2)^{d_1 + d_2}}}',
  exponencial: '\\lambda\\,e^{-\\lambda x}',
  erlang: '\\frac{\\lambda^k\\,x^{k - 1}\\,e^{-\\lambda x}}{(k - 1)!}',
  uniforme: '\\frac{1}{b - a}',
  triangular:
    '\\begin{cases} \\frac{2(x - a)}{(b - a)(c - a)} & x \\le c \\\\ \\frac{2(b - x)}{(b - a)(b - c)} & x > c \\end{cases}',
  lognormal: '\\frac{1}{x\\,\\sigma\\sqrt{2\\pi}}\\,e^{-\\frac{(\\ln x - \\mu)^2}{2\\sigma^2}}',
  gamma: '\\frac{x^{k - 1}\\,e^{-x/\\theta}}{\\theta^k\\,\\Gamma(k)}',
  beta: '\\frac{x^{\\alpha - 1}(1 - x)^{\\beta - 1}}{B(\\alpha, \\beta)}',
  weibull: '\\frac{k}{\\lambda}\\left(\\frac{x}{\\lambda}\\right)^{k - 1}e^{-(x/\\lambda)^k}',
  rayleigh: '\\frac{x}{\\sigma^2}\\,e^{-\\frac{x^2}{2\\sigma^2}}',
  maxwell: '\\sqrt{\\frac{2}{\\pi}}\\,\\frac{x^2}{a^3}\\,e^{-\\frac{x^2}{2a^2}}',
  seminormal: '\\frac{\\sqrt{2}}{\\sigma\\sqrt{\\pi}}\\,e^{-\\frac{x^2}{2\\sigma^2}}',
  wald: '\\sqrt{\\frac{\\lambda}{2\\pi x^3}}\\,e^{-\\frac{\\lambda(x - \\mu)^2}{2\\mu^2 x}}',
  cauchy: '\\frac{1}{\\pi\\gamma\\left[1 + \\left(\\frac{x - x_0}{\\gamma}\\right)^2\\right]}',
  laplace: '\\frac{1}{2b}\\,e^{-|x - \\mu|/b}',
  logistica: '\\frac{e^{-(x - \\mu)/s}}{s\\left(1 + e^{-(x - \\mu)/s}\\right)^2}',
  gumbel: '\\frac{1}{\\beta}\\,e^{-z - e^{-z}},\\quad z = \\frac{x - \\mu}{\\beta}',
  pareto: '\\frac{\\alpha\\,x_m^\\alpha}{x^{\\alpha + 1}}',
  vonmises: '\\frac{e^{\\kappa\\cos(x - \\mu)}}{2\\pi\\,I_0(\\kappa)}',
  binomial: '\\binom{n}{k}\\,p^k\\,(1 - p)^{n - k}',
  bernoulli: 'p^k\\,(1 - p)^{1 - k}',
  poisson: '\\frac{\\lambda^k\\,e^{-\\lambda}}{k!}',
  geometrica: '(1 - p)^{k - 1}\\,p',
  binneg: '\\binom{k + r - 1}{k}\\,p^r\\,(1 - p)^k',
  hipergeom: '\\frac{\\binom{K}{k}\\binom{N - K}{n - k}}{\\binom{N}{n}}',
  unifdisc: '\\frac{1}{b - a + 1}',
  betabinomial: '\\binom{n}{k}\\frac{B(k + \\alpha, n - k + \\beta)}{B(\\alpha, \\beta)}',
  zipf: '\\frac{1/k^s}{\\sum_{i=1}^{N} 1/i^s}',
  logaritmica: '\\frac{-1}{\\ln(1 - p)}\\,\\frac{p^k}{k}',
  benford: '\\log_{10}\\left(1 + \\frac{1}{k}\\right)',
};

type Escribe = (v: number) => string;

/** The same with its numbers, for the laws that are worked out by hand in class. */
export const CON_NUMEROS: Readonly<Record<string, (n: Escribe, x: number, pars: readonly number[]) => string>> = {
  normal: (n, x, [mu = 0, s = 1]) =>
    `\\frac{1}{${n(s)}\\sqrt{2\\pi}}\\,e^{-\\frac{(${n(x)} ${mu < 0 ? '+' : '-'} ${n(Math.abs(mu))})^2}{2 \\cdot ${base(n(s))}^2}}`,
  exponencial: (n, x, [l = 1]) => `${n(l)}\\,e^{-${n(l)} \\cdot ${n(x)}}`,
  uniforme: (n, _, [a = 0, b = 1]) => `\\frac{1}{${n(b)} ${a < 0 ? '+' : '-'} ${n(Math.abs(a))}}`,
  binomial: (n, k, [N = 1, p = 0]) =>
    `\\binom{${n(N)}}{${n(k)}} \\cdot ${base(n(p))}^{${n(k)}} \\cdot ${base(n(1 - p))}^{${n(N - k)}}`,
  poisson: (n, k, [l = 1]) => `\\frac{${base(n(l))}^{${n(k)}}\\,e^{-${n(l)}}}{${n(k)}!}`,
  geometrica: (n, k, [p = 0]) => `${base(n(1 - p))}^{${n(k - 1)}} \\cdot ${n(p)}`,
  binneg: (n, k, [r = 1, p = 0]) =>
    `\\binom{${n(k + r - 1)}}{${n(k)}} \\cdot ${base(n(p))}^{${n(r)}} \\cdot ${base(n(1 - p))}^{${n(k)}}`,
  hipergeom: (n, k, [N = 1, K = 0, m = 1]) =>
    `\\frac{\\binom{${n(K)}}{${n(k)}}\\binom{${n(N - K)}}{${n(m - k)}}}{\\binom{${n(N)}}{${n(m)}}}`,
};
