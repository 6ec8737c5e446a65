/*
 * Checks the sampling functions through the object the index exports, mostly against numbers
 * reached by another road: closed formulas, the catalogue's own moments and quantiles, or cases
 * small enough to do by hand. A law is given as a name and a list of parameters. Random draws
 * start from fixed seeds, so a run repeats exactly. Refusals are compared with pieces of their
 * Spanish sentences, so rewording a message can break a test.
 */
import { expect, test } from 'vitest';
import { Estadistica } from '../distribuciones';
import { Muestreo as M } from '.';

test('skewness, against closed formulas, at any scale and with infinite densities', () => {
  const F = (a: number, b: number) =>
    ((2 * a + b - 2) * Math.sqrt(8 * (b - 4))) / ((b - 6) * Math.sqrt(a * (a + b - 2)));
  // The formula holds only for a > 3, so the case at 3 expects NaN. The one at 3.01 expects it
  // too: its tail fades too slowly for the moment to be summed.
  const pareto = (a: number) => ((2 * (1 + a)) / (a - 3)) * Math.sqrt((a - 2) / a);
  const casos: [string, number[], number][] = [
    ['exponencial', [1], 2],
    ['exponencial', [1e-12], 2],
    ['normal', [1e6, 1e-3], 0],
    ['weibull', [0.5, 1], 6.618761213399],
    ['gamma', [0.01, 5], 20],
    ['lognormal', [0, 2], (Math.exp(4) + 2) * Math.sqrt(Math.exp(4) - 1)],
    ['pareto', [3.1, 1], pareto(3.1)],
    ['F', [5, 7], F(5, 7)],
    ['triangular', [0, 10, 0], (2 * Math.SQRT2) / 5],
    ['poisson', [4], 0.5],
    ['binomial', [1e7, 1e-3], (1 - 2e-3) / Math.sqrt(1e4 * 0.999)],
    ['geometrica', [1e-6], 2],
    ['geometrica', [0.999], 1.001 / Math.sqrt(0.001)],
    ['zipf', [4.5, 1e5], 17.636068956679],
    ['pareto', [3, 1], Number.NaN],
    ['pareto', [3.01, 1], Number.NaN],
    ['t', [2.5], Number.NaN],
    ['cauchy', [0, 1], Number.NaN],
  ];
  for (const [clave, pars, g1] of casos) {
    const medida = M.asimetria(clave, pars);
    // NaN is asked for apart, since no comparison with it holds. Above 1 the margin is relative:
    // 2e-6 for a skewness of 20.
    if (Number.isNaN(g1)) expect(medida, clave).toBeNaN();
    else expect(Math.abs(medida - g1), `${clave} ${pars}`).toBeLessThan(1e-7 * Math.max(1, g1));
  }
});

test('when the theorem holds, from which size on, and why not', () => {
  // The suggested size is (g1 / 0.2)², never under 30: the exponential has skewness 2, so 10² =
  // 100. For t and the Pareto no skewness is measured, and the symmetry of the tails decides
  // between buena and aceptable.
  const casos: [string, number[], number, string, number | null][] = [
    ['normal', [5, 2], 1, 'exacta', 30],
    ['exponencial', [3], 10, 'dudosa', 100],
    ['exponencial', [3], 30, 'aceptable', 100],
    ['exponencial', [3], 100, 'buena', 100],
    ['weibull', [0.5, 1], 30, 'aceptable', 1096],
    ['uniforme', [0, 1], 30, 'buena', 30],
    ['t', [2.5], 30, 'buena', null],
    ['pareto', [2.5, 1], 1000, 'aceptable', null],
    ['cauchy', [0, 1], 100, 'no', null],
  ];
  for (const [clave, pars, n, calidad, sugerido] of casos) {
    const r = M.tcl(clave, pars, n);
    expect([clave, r.calidad, r.nSugerido]).toEqual([clave, calidad, sugerido]);
  }
  const motivos: [string, number[], number, string][] = [
    ['cauchy', [0, 1], 9, 'NO tiene media'],
    ['pareto', [1, 1], 9, 'media INFINITA'],
    ['t', [1.5], 9, 'tiene media μ = 0 pero la varianza es INFINITA'],
    ['normal', [0, 1], 0, 'tiene que ser un entero mayor o igual que 1'],
    ['normal', [0, -1], 9, 'σ = -1 no vale'],
    ['nada', [], 9, 'No hay ninguna distribución elegida.'],
  ];
  for (const [clave, pars, n, motivo] of motivos) expect(M.tcl(clave, pars, n).motivo).toContain(motivo);
  expect(M.tcl('normal', [0, 1], 2.6).n).toBe(3);
});

test('the law of the sum agrees with adding the values up', () => {
  const { DISTRIB, valida } = Estadistica;
  for (const [clave, pars] of Object.entries({
    normal: [2, 3],
    exponencial: [2],
    erlang: [3, 2],
    gamma: [1.5, 2],
    chi2: [3],
    wald: [2, 5],
    poisson: [1.5],
    binomial: [4, 0.3],
    bernoulli: [0.3],
    binneg: [2, 0.4],
    geometrica: [0.4],
  })) {
    // Mean and variance of seven independent values are seven times those of one. The shift desp
    // enters the mean alone: for the geometric, 10.5 + 7 = 17.5 = 7 / 0.4.
    const [d, s] = [DISTRIB[clave]!, M.sumaDe(clave, pars, 7)!];
    expect(valida(s.d, s.pars)).toBeNull();
    expect(s.d.media(...s.pars) + s.desp, clave).toBeCloseTo(7 * d.media(...pars), 9);
    expect(s.d.varianza(...s.pars), clave).toBeCloseTo(7 * d.varianza(...pars), 9);
  }
  // The mean of n Cauchy values follows the law of a single one, so n must make no difference.
  expect(M.probMediaExacta('cauchy', [0, 1], 1, -1, 1)).toBeCloseTo(
    M.probMediaExacta('cauchy', [0, 1], 10_000, -1, 1),
    9,
  );
  expect(M.sumaDe('uniforme', [0, 1], 3)).toBeNull();
});

test('probabilities of the mean: by the bell, with its correction, exact', () => {
  const moneda = M.tcl('bernoulli', [0.4], 25);
  // The sums run from 7.5 to 12.5, which leaves the whole numbers 8 to 12; their bands of width 1
  // reach from 7.5 to 12.5 again.
  expect(M.probMediaCorregida(moneda, 0.3, 0.5)).toBeCloseTo(0.6926, 4);
  expect(M.probMediaExacta('bernoulli', [0.4], 25, 0.3, 0.5)).toBeCloseTo(0.6927, 4);
  // No whole sum lies between 4.1 and 4.9.
  expect(M.probMediaCorregida(M.tcl('bernoulli', [0.4], 10), 0.41, 0.49)).toBe(0);
  expect(M.probMediaCorregida(moneda, Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY)).toBe(1);
  const normal = M.tcl('normal', [10, 2], 16);
  expect(M.probMedia(normal, 9.5, 10.5)).toBeCloseTo(0.682689492, 9);
  // Ten standard errors out the probability is so small that toBeCloseTo would accept 0, so the
  // ratio is compared.
  expect(M.probMedia(normal, 15, Number.POSITIVE_INFINITY) / 7.619853024160525e-24).toBeCloseTo(1, 9);
  expect(M.probMedia(M.tcl('cauchy', [0, 1], 9), -1, 1)).toBeNaN();
  // A mean of 1.5 is a sum of 3, reached as 1 + 2 or 2 + 1 with probability 0.25; the density is
  // twice that. A mean of 1.6 would need the sum 3.2, which has no mass.
  expect(M.densidadMedia('geometrica', [0.5], 2, 1.5)).toBeCloseTo(2 * 0.25, 12);
  expect(M.densidadMedia('geometrica', [0.5], 2, 1.6)).toBe(0);
});

test('the seeded stream', () => {
  const primeras = (s: number) => [M.aleatorio(s)()];
  expect(primeras(1)).toEqual([0.6270739405881613]);
  // Both 2³² and NaN turn into 0 under >>> 0, so they share the state that replaces it.
  expect(primeras(0)).toEqual(primeras(2 ** 32));
  expect(primeras(0)).toEqual(primeras(Number.NaN));
  expect(primeras(2.4)).toEqual(primeras(2));
});

test('every law of the catalogue is sampled as it is: its quantiles come back', () => {
  for (const clave of Estadistica.DISTRIB_ORDEN) {
    const d = Estadistica.DISTRIB[clave]!;
    const genera = M.generador(clave, d.def)!;
    for (const p of [0.01, 0.25, 0.5, 0.9, 0.999]) {
      const [x, q] = [genera(p), Estadistica.cuantil(d, d.def, p)];
      expect(Math.abs(x - q), `${clave} ${p}`).toBeLessThanOrEqual(1e-3 * Math.abs(q) + 1e-3);
    }
  }
  expect(M.generador('F', [5, 3])!(0.5)).toBeCloseTo(1.1024, 3);
});

test('simulated means repeat with their seed and spread as the standard error says', () => {
  const [a, b] = [M.simulaMedias('exponencial', [2], 25, 4000, 7), M.simulaMedias('exponencial', [2], 25, 4000, 7)];
  expect(a).toEqual(b);
  expect(a.medias).not.toEqual(M.simulaMedias('exponencial', [2], 25, 4000, 8).medias);
  expect([a.exacto, M.simulaMedias('gamma', [2, 2], 5, 10, 1).exacto]).toEqual([true, false]);
  // One mean has standard error 0.5 / √25 = 0.1; the average of 4000 is allowed four of its own,
  // about 0.0063.
  expect(Math.abs(a.media - 0.5)).toBeLessThan((4 * 0.1) / Math.sqrt(4000));
  expect(a.desv).toBeCloseTo(0.1, 2);
  const h = M.histograma(a.medias)!;
  expect(h.dens.reduce((s, y) => s + y * h.w, 0)).toBeCloseTo(1, 12);
  expect(M.histograma([3, 3, 3])).toBeNull();
});

test.each<[string, number[], number, number, string]>([
  ['nada', [], 1, 2, 'No hay ninguna distribución elegida.'],
  ['normal', [0, 1], 5, 1, 'Para simular hacen falta n ≥ 1 y al menos 2 muestras.'],
  ['normal', [0, 1], 10, 400_001, 'n × m = 4000010 sorteos son demasiados'],
  ['poisson', [1e6], 10, 10, 'la Poisson no se puede muestrear'],
  ['binomial', [400_000, 0.5], 10, 10, 'no se puede muestrear'],
])('%s %j n = %d m = %d is refused in words', (clave, pars, n, m, mensaje) => {
  expect(() => M.simulaMedias(clave, pars, n, m, 1)).toThrow(mensaje);
});
