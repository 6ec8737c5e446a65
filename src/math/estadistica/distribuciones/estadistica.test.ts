/*
 * Checks the public object of the module by integrating or summing the laws themselves, and by
 * comparison with reference values worked out elsewhere. The first test walks the whole catalogue:
 * it takes the support, the density, the moments and the quantile of a law and asks that they
 * agree with one another. The later ones go where formulas tend to lose digits or overflow: far
 * tails, huge parameters, ends of the support and the points where one method hands over to
 * another. Texts for the user are compared word by word, so rewording a message breaks them.
 */
import { expect, test } from 'vitest';
import { dobleExp } from '../../../core/numerico/cuadratura';
import { Estadistica as E } from '.';
import type { Ley } from './tipos';

const INF = Number.POSITIVE_INFINITY;
const ley = (id: string): Ley => E.DISTRIB[id]!;
/**
 * The margin is relative, so 1e-6 means about six digits at any size. An expected 0 leaves a
 * margin of almost nothing, and an infinite or NaN expectation fails, since INF − INF is NaN; such
 * values go through toEqual instead.
 */
const cerca = (x: number, esperado: number, margen: number, nota: string): void =>
  expect(Math.abs(x - esperado), `${nota}: ${x}, ${esperado}`).toBeLessThanOrEqual(
    margen * Math.max(1e-300, Math.abs(esperado)),
  );

/** Other parameters than the defaults, where a formula could hide behind a 1 or a 0. */
const OTROS: Record<string, number[]> = {
  normal: [-3, 2.5],
  t: [5.5],
  chi2: [7.3],
  chi: [350],
  F: [3, 9.5],
  exponencial: [0.2],
  erlang: [6, 3],
  uniforme: [-2, 5],
  triangular: [-1, 2, 2],
  lognormal: [1, 0.8],
  gamma: [0.7, 3],
  beta: [0.6, 3],
  weibull: [1.4, 5],
  rayleigh: [3],
  maxwell: [0.3],
  seminormal: [2],
  wald: [2, 1],
  laplace: [1, 3],
  logistica: [2, 0.4],
  gumbel: [-1, 2],
  pareto: [6, 2],
  vonmises: [1, 60],
  binomial: [300, 0.17],
  bernoulli: [0.2],
  poisson: [37.5],
  geometrica: [0.07],
  binneg: [8, 0.3],
  hipergeom: [60, 25, 40],
  unifdisc: [-3, 9],
  betabinomial: [40, 0.7, 2.2],
  zipf: [1.7, 500],
  logaritmica: [0.9],
};

test('every law adds up to 1 and has the mean, the variance and the function that it says', () => {
  // A law added to the catalogue has to be counted here too.
  expect(E.DISTRIB_ORDEN).toHaveLength(34);
  for (const id of E.DISTRIB_ORDEN) {
    const d = ley(id);
    for (const pars of [d.def, OTROS[id]]) {
      // A law without an entry in OTROS is tried with its defaults alone. Cauchy is left out
      // because its mean is NaN, which no sum can match.
      if (!pars || id === 'cauchy') continue;
      expect(E.valida(d, pars), id).toBeNull();
      const [lo, hi] = E.soporte(d, pars);
      // The expected value of f under the law: f = 1 gives the total mass, f = x the mean.
      const suma = (f: (x: number) => number): number => {
        // At an infinite end x · 0 would be NaN, and some densities have no finite value at a
        // finite end, so both ends weigh 0.
        const peso = (x: number): number => (x === lo || x === hi ? 0 : f(x) * d.d(x, ...pars));
        // Some densities have an edge in the middle.
        const corte = id === 'triangular' ? pars[2]! : id === 'laplace' ? pars[0]! : E.cuantil(d, pars, 0.5);
        // The edge becomes an end of both pieces, so neither has a corner inside. For
        // triangular(-1, 2, 2) the cut is the upper end itself and the second piece has no length.
        if (!d.disc) return dobleExp(peso, lo, corte, 200) + dobleExp(peso, corte, hi, 200);
        let s = 0;
        // The cap makes the loop end when the support is infinite. Parameters chosen for a
        // discrete law must leave next to nothing above 3000.
        for (let k = lo; k <= Math.min(hi, 3000); k++) s += f(k) * d.d(k, ...pars);
        return s;
      };
      const nota = `${id}(${pars})`;
      const media = d.media(...pars);
      cerca(
        suma(() => 1),
        1,
        1e-9,
        nota,
      );
      // One is added to both sides because a mean of 0 would leave cerca no usable margin.
      cerca(suma((x) => x) + 1, media + 1, 1e-8, `${nota} media`);
      cerca(
        suma((x) => (x - media) ** 2),
        d.varianza(...pars),
        1e-6,
        `${nota} varianza`,
      );
      for (const p of [1e-4, 0.2, 0.5, 0.83, 0.9999]) {
        const x = E.cuantil(d, pars, p);
        // A discrete quantile is the first value whose cumulative probability reaches p, so the
        // value before it must still fall short. Only the first check has slack for rounding.
        if (d.disc) {
          expect(E.acumulada(d, pars, x), nota).toBeGreaterThanOrEqual(p - 1e-11);
          expect(E.acumulada(d, pars, x - 1), nota).toBeLessThan(p);
        } else cerca(E.acumulada(d, pars, x), p, 1e-9, `${nota} cuantil`);
        // Both ends of an interval count, so for a discrete law the second stretch starts at x +
        // 1; starting at x would count P(x) twice.
        const trozos = E.probEntre(d, pars, lo, x) + E.probEntre(d, pars, d.disc ? x + 1 : x, hi);
        cerca(trozos, 1, 1e-8, `${nota} tramos`);
      }
    }
  }
});

test('published tables', () => {
  const cuantiles: [string, number[], number, number][] = [
    ['normal', [0, 1], 0.975, 1.959964],
    ['t', [10], 0.975, 2.228139],
    ['t', [1], 0.9999, 3183.0988],
    ['chi2', [4], 0.95, 9.487729],
    ['F', [5, 10], 0.95, 3.325835],
    ['F', [10, 1], 0.99, 6055.8467],
    ['binneg', [3, 0.5], 0.5, 2],
    ['poisson', [4], 0.95, 8],
    // Where one part in 10¹² of p already spans many values, or where F has lost the digits of the tail.
    ['geometrica', [1e-9], 0.999, 6907755276],
    ['vonmises', [0, 39], 1 - 1e-9, -E.cuantil(ley('vonmises'), [0, 39], 1e-9)],
  ];
  // The first is exactly 0 by symmetry. In the second the tail falls like x^(-0.0001), which puts
  // the quantile near 10^6990, beyond any double, and NaN is expected.
  expect([E.cuantil(ley('t'), [2.5], 0.5), E.cuantil(ley('t'), [1e-4], 0.9)]).toEqual([0, Number.NaN]);
  // Subtracting two numbers close to 1 leaves an error near 1e-16, which is one part in 10⁴ of
  // this variance. The margin of 1e-9 therefore holds only with the series for large k.
  cerca(ley('weibull').varianza(1e6, 1), 1.6449297637827e-12, 1e-9, 'weibull');
  cerca(ley('hipergeom').d(500, 1e9, 5e8, 1000), 0.0252250308, 1e-9, 'hipergeom');
  for (const [id, pars, p, x] of cuantiles) cerca(E.cuantil(ley(id), pars, p), x, 1e-6, `${id} ${p}`);
  // Upper tails such as 7.6e-24 cannot come from 1 − F, because F has already rounded to 1 there.
  const tramos: [string, number[], number, number, number][] = [
    ['normal', [0, 1], -INF, -5, 2.866516e-7],
    ['normal', [0, 1], 10, INF, 7.619853e-24],
    ['normal', [0, 0.01], -1000, 1000, 1],
    ['chi2', [1], 0, 3.841459, 0.95],
    ['lognormal', [0, 2], 0, 1000, 0.9997236],
    ['cauchy', [0, 1], 100, 200, 0.001591417],
    ['cauchy', [0, 1], 1e9, INF, 3.183099e-10],
    ['poisson', [9000], 0, INF, 1],
    ['poisson', [1e5], 0, 1e5, 0.500841],
    ['binomial', [20000, 0.5], 9990, 10000, 0.0618435917],
  ];
  for (const [id, pars, a, b, p] of tramos) cerca(E.probEntre(ley(id), pars, a, b), p, 1e-4, `${id} ${a} ${b}`);
  // Near 0 this F grows like x^0.2, so p = 1e-6 leads to x around (1e-6)⁵ = 1e-30: a search that
  // starts at ordinary sizes has a long way to go.
  cerca(E.cuantil(ley('F'), [0.4, 0.4], 1e-6), 2.5e-29, 0.05, 'F');
});

test('an interval tells how it was counted, and when that is not all', () => {
  // From 9990 to 10000 there are 11 terms, both ends included. Reversed ends, a NaN end and a
  // stretch with no whole number in it are all empty, with p = 0.
  const casos: [string, number[], number, number, object][] = [
    ['binomial', [20000, 0.5], 9990, 10000, { camino: 'suma', terminos: 11, completa: true }],
    ['poisson', [9000], 0, INF, { camino: 'resta', p: 1 }],
    ['normal', [0, 1], 3, 2, { camino: 'vacio', p: 0 }],
    ['normal', [0, 1], Number.NaN, 2, { camino: 'vacio', p: 0 }],
    ['poisson', [4], 2.2, 2.8, { camino: 'vacio', p: 0 }],
  ];
  // Only the fields named in the table are compared; the result may carry others.
  for (const [id, pars, a, b, r] of casos) expect(E.probEntreConAviso(ley(id), pars, a, b)).toMatchObject(r);
  // With both shape parameters at 1 the 300001 values are equally likely, so stopping after 200000
  // terms must give 200000/300001, about 0.667, with a notice that the true value is that or
  // greater.
  const cortada = E.probEntreConAviso(ley('betabinomial'), [300000, 1, 1], 0, 300000);
  expect(cortada).toMatchObject({ completa: false, terminos: 200000, camino: 'agotada' });
  expect(cortada.p).toBeCloseTo(200000 / 300001, 6);
  expect(cortada.aviso).toContain('esa o MAYOR');
  // A far tail of a law without a closed function is reached in few terms.
  expect(E.probEntreConAviso(ley('betabinomial'), [100000, 50, 50], 0, 60000)).toMatchObject({ completa: true });
  expect(E.probEntreConAviso(undefined, [], 0, 1).aviso).toContain('ninguna distribución');
});

test('borders', () => {
  // 2.5 is no whole number and has probability 0, while 2.9999999999996 counts as 3: 120/1024 =
  // 0.1171875.
  expect([2.5, 2.9999999999996, Number.NaN, INF].map((x) => ley('binomial').d(x, 10, 0.5))).toEqual([
    0, 0.1171875, 0, 0,
  ]);
  expect([E.densidad(ley('F'), [2, 3], 0), E.densidad(ley('F'), [3, 3], 0)]).toEqual([1, 0]);
  expect([0, 1].map((x) => ley('beta').d(x, 1, 1))).toEqual([1, 1]);
  // 3.9999999995 counts as 4, so the sum is 386/1024 = 0.376953125; rounding down would lose the
  // term of 4.
  expect([3.9999999995, -0.5, 10].map((x) => ley('binomial').F!(x, 10, 0.5))).toEqual([
    expect.closeTo(0.376953125, 12),
    0,
    1,
  ]);
  expect(E.cuantil(ley('normal'), [0, 1], 1)).toBe(INF);
  expect([E.cuantil(ley('binomial'), [10, 0.5], 1), E.cuantil(ley('binomial'), [10, 0.5], 0)]).toEqual([10, 0]);
  // Here 2λ/μ is 2000 and e^2000 overflows, so a plain product would leave the range 0 to 1 or
  // give NaN.
  for (const x of [1e-3, 0.5, 0.99, 1, 1.01, 2, 1e6]) {
    const F = ley('wald').F!(x, 1, 1000);
    expect(F >= 0 && F <= 1, String(x)).toBe(true);
  }
  // toBeCloseTo measures an absolute difference, which any tiny number would pass against 8.4e-16;
  // the quotient makes the check relative.
  expect(ley('wald').S!(21.483011606296813, 1, 3) / 8.404327645376991e-16).toBeCloseTo(1, 9);
  // NaN stands for a moment that does not exist and INF for one that diverges. F(3, 3) has mean
  // 3/(3 − 2) = 3 but no finite variance.
  const momentos: [string, number[], number, number][] = [
    ['cauchy', [0, 1], Number.NaN, Number.NaN],
    ['t', [1], Number.NaN, Number.NaN],
    ['t', [2], 0, INF],
    ['pareto', [1.5, 1], 3, INF],
    ['F', [3, 3], 3, INF],
    ['F', [3, 2], INF, INF],
  ];
  for (const [id, pars, media, varianza] of momentos) {
    expect([ley(id).media(...pars), ley(id).varianza(...pars)], id).toEqual([media, varianza]);
  }
});

test('says what is wrong with the parameters', () => {
  // null means that the parameters are valid: a number within rounding of a whole one is accepted
  // and a surplus parameter is ignored.
  const casos: [string, unknown[], string | null][] = [
    ['normal', [0, -2], 'Normal: σ = -2 no vale; tiene que ser un número mayor que 0.'],
    ['normal', [0], 'Normal: falta el parámetro σ. Escribe un número mayor que 0.'],
    [
      'hipergeom',
      [10, 12, 3],
      'Hipergeométrica: los K «buenos» van entre 0 y N. Aquí N = 10 y K = 12: baja K o sube N.',
    ],
    [
      'hipergeom',
      [10, 5, 15],
      'Hipergeométrica: no se pueden sacar n = 15 objetos de una caja de N = 10. Baja n o sube N.',
    ],
    [
      'triangular',
      [0, 1, 3],
      'Triangular: la moda c = 3 tiene que caer entre a = 0 y b = 1. Escribe una c de ese tramo.',
    ],
    ['binomial', [10.0000000001, 0.5, 'sobra'], null],
    ['logaritmica', [1], 'Logarítmica: p = 1 no vale; tiene que caer entre 0 y 1, sin llegar a ellos.'],
  ];
  for (const [id, pars, texto] of casos) expect(E.valida(ley(id), pars)).toBe(texto);
  expect(E.valida(E.DISTRIB.ninguna, [])).toBe('No hay ninguna distribución elegida.');
});

test('special functions', () => {
  cerca(E.binomialPmf(10000, 20000, 0.5), 0.00564182, 1e-5, 'binomial');
  // With p = 0 the only possible count is 0, so its probability is 1.
  expect([E.binomialPmf(0, 10, 0), E.comb(52, 5), E.comb(5, 7)]).toEqual([1, 2598960, 0]);
  cerca(E.comb(1000, 500), 2.702882409454366e299, 1e-11, 'comb');
  cerca(E.armonico(1, 1e6), 14.392726722865724, 1e-14, 'armonico');
  cerca(E.armonico(2.5, 300), 1.3413592774957606, 1e-14, 'armonico');
  // The pairs cover both methods: for x = 1000, order 0 takes the asymptotic series, while order
  // 400 takes the ascending one because 400² exceeds 1000.
  const bessel: [number, number, number][] = [
    [0, 1, 0.23591435850717865],
    [3, 2, -1.5476847077547038],
    [0, 1000, 995.6273088898695],
    [400, 1000, 916.6090017382606],
  ];
  for (const [n, x, ln] of bessel) cerca(E.lnBesselI(n, x), ln, 1e-13, `I${n}(${x})`);
  expect([E.lnBesselI(0, 0), E.lnBesselI(2, 0)]).toEqual([0, -INF]);
  const v = (k: number): number => ley('vonmises').varianza(0, k);
  cerca(v(1e5), 1 / 1e5 + 0.5e-10, 1e-9, 'varVonMises');
  // The method changes at a concentration of 40, and the two must meet there without a jump.
  cerca(v(39.999999), v(40.000001), 1e-6, 'varVonMises');
  // Almost without concentration the law is uniform on the circle, whose variance is π²/3.
  cerca(v(1e-9), Math.PI ** 2 / 3, 1e-8, 'varVonMises');
});

test('frequency classes', () => {
  const del1al10 = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];
  expect(E.clases(del1al10)).toMatchObject({ n: 5, frec: [2, 2, 2, 2, 2] });
  // A request for 40 classes is cut to 25; an empty text or 0 means the automatic number.
  expect([E.clases(del1al10, 40)?.n, E.clases(del1al10, '')?.n, E.clases(del1al10, 0)?.n]).toEqual([25, 5, 5]);
  const decimas = del1al10.map((x) => x / 10);
  // Each class takes its lower border, and the last one its upper border too, hence the final 2.
  // 0.3/0.1 gives 2.9999999999999996, so plain truncation would put 0.3 one class too low.
  expect(E.clases([0, ...decimas], 10)?.frec).toEqual([1, 1, 1, 1, 1, 1, 1, 1, 1, 2]);
  expect(E.clases([1e-12, 2e-12, 3e-12], 2)?.frec).toEqual([1, 2]);
  // At least two different numbers are needed, and entries that are not numbers do not count.
  for (const nada of [[5], [5, 5, 5], [Number.NaN, 'x', 3]]) expect(E.clases(nada)).toBeNull();
  const c = E.clases(del1al10, 3)!;
  expect([E.marcas(c), E.acumuladas(c)]).toEqual([
    [2.5, 5.5, 8.5],
    [3, 6, 10],
  ]);
});
