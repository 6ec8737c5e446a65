/*
 * Lists functions of three SciPy submodules, one exported list for each, as rows of signature,
 * Spanish description and Python example. Signatures carry no alias, whereas the examples call
 * `integrate.`, `optimize.` or `stats.` and expect that name to be bound already. Each example
 * ends in an expression, so its last line is the value to look at. Some pick one part out of a
 * larger answer, with an index or an attribute such as `.root` or `.x`.
 */
import type { FilaPy } from './tipos';

/**
 * Argument order is the trap here. `dblquad` passes y before x but takes the limits of x first, so
 * the example integrates x*y for x from 0 to 1 and y from 0 to 2, giving 1. `solve_ivp` calls
 * `f(t, y)` while `odeint` calls `f(y, t)`. On the points 0, 1, 4 the trapezoid rule gives 0.5 +
 * 2.5 = 3 and Simpson's gives 8/3, exact for x². With `initial=0` the cumulative result keeps the
 * length of the data: 0, 0.5, 2.
 */
export const INTEGRATE: readonly FilaPy[] = [
  [
    'quad(f, a, b)',
    'La integral de una función entre dos valores, y su error.',
    'integral, error = integrate.quad(lambda x: x**2, 0, 3)\nintegral',
  ],
  [
    'dblquad(f, a, b, abajo, arriba)',
    'Una integral doble; la función recibe primero la y.',
    'integrate.dblquad(lambda y, x: x * y, 0, 1, 0, 2)[0]',
  ],
  [
    'tplquad(f, a, b, …)',
    'Una integral triple; la función recibe z, y, x.',
    'integrate.tplquad(lambda z, y, x: x + y + z, 0, 1, 0, 1, 0, 1)[0]',
  ],
  [
    'solve_ivp(f, (t0, t1), y0)',
    'Resuelve una ecuación diferencial desde sus valores iniciales. `f(t, y)` da la derivada.',
    's = integrate.solve_ivp(lambda t, y: -2 * y, (0, 1), [5], rtol=1e-8)\ns.y[0][-1]',
  ],
  [
    'odeint(f, y0, t)',
    'Como `solve_ivp`, con los instantes dados; `f(y, t)` recibe primero la y.',
    'integrate.odeint(lambda y, t: -y, 1, [0, 1, 2])',
  ],
  ['trapezoid(y, x)', 'La integral de unos datos, por trapecios.', 'integrate.trapezoid([0, 1, 4], [0, 1, 2])'],
  ['simpson(y, x)', 'La integral de unos datos, por la regla de Simpson.', 'integrate.simpson([0, 1, 4], x=[0, 1, 2])'],
  [
    'cumulative_trapezoid(y, x)',
    'La integral acumulada de unos datos.',
    'integrate.cumulative_trapezoid([0, 1, 2], [0, 1, 2], initial=0)',
  ],
];

/**
 * Bracketing methods need opposite signs at both ends: x² - 2 is -2 at 0 and 2 at 2, so the root
 * 1.414 lies between. `newton` gets no derivative here and falls back on the secant method.
 * `linprog` only minimises, so the negative costs make it maximise x + 2y; with variables at zero
 * or above by default and x + y ≤ 4, the answer is 0 and 4. The fixed `seed` makes the random
 * search of `differential_evolution` repeatable.
 */
export const OPTIMIZE: readonly FilaPy[] = [
  [
    'root_scalar(f, bracket=[a, b])',
    'Dónde vale cero una función, entre dos valores con signos contrarios.',
    'optimize.root_scalar(lambda x: x**2 - 2, bracket=[0, 2]).root',
  ],
  [
    'brentq(f, a, b)',
    'El cero de una función entre dos valores con signos contrarios.',
    'optimize.brentq(lambda x: x**3 - 5, 0, 3)',
  ],
  ['newton(f, x0)', 'El cero de una función cerca de un valor.', 'optimize.newton(lambda x: x**2 - 2, 1)'],
  ['bisect(f, a, b)', 'El cero por bisección.', 'optimize.bisect(lambda x: x**2 - 2, 0, 2)'],
  [
    'fsolve(f, x0)',
    'La solución de un sistema de ecuaciones cerca de unos valores.',
    'optimize.fsolve(lambda v: [v[0] + v[1] - 5, v[0] * v[1] - 6], [1, 4])',
  ],
  ['root(f, x0)', 'Como `fsolve`, con más información en la respuesta.', 'optimize.root(lambda x: x**2 - 2, 1).x'],
  [
    'minimize(f, x0)',
    'Dónde es mínima una función de varias variables.',
    'optimize.minimize(lambda v: (v[0] - 1)**2 + (v[1] + 2)**2, [0, 0]).x',
  ],
  [
    'minimize_scalar(f, bounds=(a, b))',
    'Dónde es mínima una función de una variable.',
    'optimize.minimize_scalar(lambda x: (x - 2)**2).x',
  ],
  [
    'curve_fit(f, x, y)',
    'Los parámetros con que una función se ajusta mejor a unos datos.',
    'parametros, error = optimize.curve_fit(lambda x, a, b: a * x + b, [0, 1, 2], [1, 3, 5])\nparametros',
  ],
  [
    'linprog(c, A_ub, b_ub)',
    'Programación lineal: el mínimo de c·x con A·x ≤ b.',
    'optimize.linprog([-1, -2], A_ub=[[1, 1]], b_ub=[4]).x',
  ],
  [
    'least_squares(f, x0)',
    'Mínimos cuadrados: hace lo más pequeñas que puede las diferencias.',
    'optimize.least_squares(lambda p: [p[0] - 1, p[0] - 3], [0]).x',
  ],
  [
    'differential_evolution(f, límites)',
    'El mínimo de una función con muchos valles, dentro de unos límites.',
    'optimize.differential_evolution(lambda v: v[0]**2, [(-5, 5)], seed=1).fun',
  ],
];

/**
 * Two samples placed before the examples that compare groups; the last newline keeps the call on
 * its own line. Both must have the same length, because `ttest_rel` and `wilcoxon` pair them by
 * position: the differences b - a are 0.9, 1.5, 0.3 and 0.3. The means are 5.35 and 6.1.
 */
const MUESTRAS = 'a = [5.1, 4.9, 5.6, 5.8]\nb = [6.0, 6.4, 5.9, 6.1]\n';

/**
 * Distributions come first, then summaries, then correlation and tests. `uniform` takes a start
 * and a width, not two ends: `uniform(2, 4)` covers 2 to 6, so its probability up to 3 is 0.25.
 * `expon` must name `scale`, since its first positional argument is `loc`. `zscore` divides by the
 * population deviation but `sem` uses the sample one: for 2, 4, 6 they give ±1.225 at the ends and
 * 2/√3 = 1.155. In `chisquare` the statistic is 4/20 + 4/20 + 0 = 0.4.
 */
export const STATS: readonly FilaPy[] = [
  [
    'norm(loc=0, scale=1)',
    'La distribución normal: `loc` es la media y `scale` la desviación. Como todas, tiene `.pdf` (densidad), `.cdf` (probabilidad hasta x), `.ppf` (el x de una probabilidad) y `.rvs` (valores al azar).',
    'stats.norm(170, 8).cdf(180)',
  ],
  ['t(df)', 'La distribución t de Student.', 'stats.t(10).ppf(0.975)'],
  ['chi2(df)', 'La distribución ji cuadrado.', 'stats.chi2(3).ppf(0.95)'],
  ['f(dfn, dfd)', 'La distribución F de Fisher.', 'stats.f(2, 10).ppf(0.95)'],
  [
    'binom(n, p)',
    'La distribución binomial; `.pmf(k)` es la probabilidad de k aciertos.',
    'stats.binom(10, 0.5).pmf(3)',
  ],
  ['poisson(mu)', 'La distribución de Poisson.', 'stats.poisson(4).pmf(2)'],
  ['geom(p)', 'La distribución geométrica: en qué intento sale el primer acierto.', 'stats.geom(0.2).pmf(3)'],
  ['nbinom(n, p)', 'La binomial negativa: los fallos antes de n aciertos.', 'stats.nbinom(3, 0.5).pmf(2)'],
  [
    'hypergeom(M, n, N)',
    'La hipergeométrica: elegir N entre M, de los que n valen.',
    'stats.hypergeom(20, 7, 5).pmf(2)',
  ],
  ['uniform(loc=0, scale=1)', 'La distribución uniforme entre `loc` y `loc + scale`.', 'stats.uniform(2, 4).cdf(3)'],
  ['expon(scale=1)', 'La distribución exponencial; `scale` es la media.', 'stats.expon(scale=5).cdf(3)'],
  ['gamma(a, scale=1)', 'La distribución gamma.', 'stats.gamma(2, scale=3).mean()'],
  ['beta(a, b)', 'La distribución beta.', 'stats.beta(2, 5).mean()'],
  ['lognorm(s)', 'La distribución lognormal.', 'stats.lognorm(0.5).median()'],
  ['weibull_min(c)', 'La distribución de Weibull.', 'stats.weibull_min(1.5).mean()'],
  ['describe(datos)', 'Un resumen: cuántos hay, los extremos, la media y la varianza.', 'stats.describe([2, 4, 6, 8])'],
  ['mode(datos)', 'La moda y cuántas veces sale.', 'stats.mode([1, 2, 2, 3])'],
  ['gmean(datos)', 'La media geométrica.', 'stats.gmean([1, 4])'],
  ['hmean(datos)', 'La media armónica.', 'stats.hmean([40, 60])'],
  ['skew(datos)', 'La asimetría.', 'stats.skew([1, 2, 2, 9])'],
  ['kurtosis(datos)', 'La curtosis; la de la normal es 0.', 'stats.kurtosis([1, 2, 2, 9])'],
  ['iqr(datos)', 'El rango intercuartílico.', 'stats.iqr([1, 2, 3, 4, 5])'],
  ['zscore(datos)', 'A cuántas desviaciones de la media está cada dato.', 'stats.zscore([2, 4, 6])'],
  ['sem(datos)', 'El error típico de la media.', 'stats.sem([2, 4, 6])'],
  [
    'linregress(x, y)',
    'La recta de regresión: `.slope` la pendiente, `.intercept` la ordenada, `.rvalue` la correlación.',
    'r = stats.linregress([1, 2, 3, 4], [2, 4, 5, 8])\nr.slope, r.intercept',
  ],
  ['pearsonr(x, y)', 'La correlación lineal y su valor p.', 'stats.pearsonr([1, 2, 3, 4], [2, 4, 5, 8])'],
  ['spearmanr(x, y)', 'La correlación por rangos y su valor p.', 'stats.spearmanr([1, 2, 3, 4], [2, 4, 5, 8])'],
  ['ttest_1samp(datos, media)', 'Contraste: ¿es esa la media?', 'stats.ttest_1samp([5.1, 4.9, 5.6, 5.8], 5)'],
  ['ttest_ind(a, b)', 'Contraste: ¿tienen la misma media dos grupos?', `${MUESTRAS}stats.ttest_ind(a, b)`],
  [
    'ttest_rel(a, b)',
    'Contraste de medias con datos emparejados: antes y después.',
    `${MUESTRAS}stats.ttest_rel(a, b)`,
  ],
  ['f_oneway(a, b, …)', 'Análisis de la varianza de varios grupos.', `${MUESTRAS}stats.f_oneway(a, b)`],
  [
    'chisquare(observados, esperados)',
    'Contraste: ¿se reparten los datos como se esperaba?',
    'stats.chisquare([18, 22, 20], [20, 20, 20])',
  ],
  [
    'chi2_contingency(tabla)',
    'Contraste: ¿son independientes las filas y las columnas?',
    'stats.chi2_contingency([[10, 20], [20, 10]])',
  ],
  ['shapiro(datos)', 'Contraste: ¿vienen de una normal?', 'stats.shapiro([5.1, 4.9, 5.6, 5.8, 5.3])'],
  ['mannwhitneyu(a, b)', 'Compara dos grupos sin suponer que son normales.', `${MUESTRAS}stats.mannwhitneyu(a, b)`],
  ['wilcoxon(a, b)', 'Compara datos emparejados sin suponer que son normales.', `${MUESTRAS}stats.wilcoxon(a, b)`],
  [
    'kstest(datos, "norm")',
    'Contraste de Kolmogórov y Smirnov: ¿siguen los datos esa distribución?',
    'stats.kstest([0.1, -0.4, 0.9, -1.2], "norm")',
  ],
];
