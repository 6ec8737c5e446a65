/*
 * Tests the volumes, areas and integrals through the public object. Expected values are mostly
 * closed forms, or the same solid measured by a second method, so that a fault in one path shows
 * against another. Exact results are compared as text, and the remaining cases check refusals,
 * warnings and the null answers.
 */
import { describe, expect, it } from 'vitest';
import { mulberry32 } from '../../../core/numerico/azar';
import { Revolucion } from '.';
import type { Eje, Exacta, Funcion } from './tipos';

const {
  arandelas,
  areaSuperficie,
  areaUnaVez,
  capas,
  discos,
  discosPorInversa,
  fraccion,
  integra,
  integraTramos,
  pappus,
  revisa,
} = Revolucion;
const { PI } = Math;
const h = (k: number): Eje => ({ tipo: 'h', k });
const v = (k: number): Eje => ({ tipo: 'v', k });
/**
 * The fraction leaves out the factor given beside it: a volume of 8π reads 8/1.
 */
const escrita = (e: Exacta | null | undefined): string | null => (e ? `${e.fraccion.n}/${e.fraccion.d}` : null);

describe('the integral', () => {
  it('is right for polynomials, both ways, and without a value at one point', () => {
    // Degree 22 is beyond the 7 Gauss points, exact up to degree 13, but within reach of the
    // 15-point rule.
    expect(integra((x) => x ** 22, -1, 1).valor).toBeCloseTo(2 / 23, 14);
    expect(integra(Math.exp, 1, 0).valor).toBeCloseTo(1 - Math.E, 13);
    // The centre node of the first piece is exactly 0, where 0/0 counts as 0 and is noted. After
    // the halving 0 is an end, and ends are not evaluated.
    expect(integra((x) => Math.sin(x) / x, -1, 1)).toMatchObject({ indefinida: 0, convergio: true });
    expect(integra(Math.exp, 2, 2)).toMatchObject({ valor: 0, vacio: true });
    expect(() => integra(Math.exp, 0, Number.NaN)).toThrow('tienen que ser números');
  });

  // Towards 0, each piece of x^−0.98 holds 0.01^0.02 ≈ 0.912 of the one before, so the tail can be
  // summed. For 1/x that ratio is 1 and for −1/x² it is 100, and both diverge.
  it.each<[string, Funcion, number, number]>([
    ['1/√x', (x) => x ** -0.5, 2, 0],
    ['x^−0.98', (x) => x ** -0.98, 50, 0],
    ['ln x', Math.log, -1, 0],
    ['1/x', (x) => 1 / x, Number.POSITIVE_INFINITY, 1],
    ['−1/x²', (x) => -1 / (x * x), Number.NEGATIVE_INFINITY, -1],
  ])('%s up to its infinite end', (_, f, valor, diverge) => {
    const r = integraTramos(f, 0, 1);
    expect(r.diverge).toBe(diverge);
    expect(Number.isNaN(r.error)).toBe(diverge !== 0);
    if (diverge) expect(r.valor).toBe(valor);
    else expect(r.valor / valor).toBeCloseTo(1, 9);
  });

  it('has the same digits for a solid of micrometres, and no end beside a pole inside', () => {
    // The volume is about 2.5e-18, which a plain absolute tolerance would take for 0; divided by
    // e³ its digits can be compared.
    const e = 1e-6;
    expect(capas((x) => Math.sqrt(x * e), null, 0, e, v(0)).V / e ** 3).toBeCloseTo(0.8 * PI, 10);
    expect(discos(Math.tan, 0, 2, h(0)).V).toBe(Number.POSITIVE_INFINITY);
  });

  // With a width of 4, nodes closer than 4e-9 merge: 1e-12 goes with 0, −1 is already an end, 5
  // lies outside and NaN is dropped.
  it('is cut at nodes that stand apart', () =>
    expect(integraTramos(Math.abs, -1, 3, [2, 0, 1e-12, Number.NaN, -1, 5]).tramos).toEqual([-1, 0, 2, 3]));
});

describe('exact values', () => {
  // 1e-15 is under a tenth of the tolerance 1e-13 and becomes 0. 99991 fits under the largest
  // denominator, 100000, and 100003 does not; 2e12 is over the limit of 1e12.
  it.each([
    [1e-15, '0/1'],
    [-0.75, '-3/4'],
    [1 / 99991, '1/99991'],
    [1 / 100003, null],
    [24 * Math.sqrt(3), null],
    [2e12, null],
  ])('%d is %s', (x, texto) => {
    const f = fraccion(x);
    expect(f && `${f.n}/${f.d}`).toBe(texto);
  });

  // With t = x − a + 1 both run from 1 to 2 over t⁴ + 4t² + 4: 31/5 + 28/3 + 4 = 293/15.
  it('of a polynomial far from the origin', () =>
    expect([1, 100].map((a) => escrita(Revolucion.exacta((x) => ((x - a + 1) ** 2 + 2) ** 2, a, a + 1, PI)))).toEqual([
      '293/15',
      '293/15',
    ]));

  // The integral of x up to √2 is 1 and must still give null: landing on a fraction is not enough.
  it.each<[string, Funcion, number, string | null]>([
    ['x', (x) => x, 4, '8/1'],
    ['(x/3 − 1)⁴', (x) => (x / 3 - 1) ** 4, 3, '3/5'],
    ['sin x', Math.sin, 4, null],
    ['10⁻⁸·sin x, which is not 0', (x) => 1e-8 * Math.sin(x) ** 2, 1, null],
    ['x up to √2', (x) => x, Math.SQRT2, null],
  ])('of %s', (_, f, b, texto) => expect(escrita(Revolucion.exacta(f, 0, b, PI))).toBe(texto));
});

describe('volumes', () => {
  it('of √x, x − 1 and a band that straddles the axis', () => {
    const raiz = discos(Math.sqrt, 0, 4, h(0));
    expect([escrita(raiz.exacta), raiz.cruza]).toEqual(['8/1', false]);
    expect(raiz.V).toBeCloseTo(8 * PI, 10);
    const recta = discos((x) => x - 1, 0, 2, h(0));
    expect([escrita(recta.exacta), recta.cruza, recta.cortes]).toEqual(['2/3', true, [1]]);
    // Both edges are at distance 1 from the axis, so R² − r² would give 0, yet the band sweeps a
    // full disc.
    const banda = arandelas(
      () => 1,
      () => -1,
      0,
      1,
      h(0),
    );
    expect(banda.V).toBeCloseTo(PI, 12);
    expect(banda.hueco).toBe(false);
  });

  it('are the same by every way that leads to them', () => {
    // A fixed seed, so that each run meets the same 60 solids.
    const azar = mulberry32(30);
    for (let i = 0; i < 60; i++) {
      const [p, q, w] = [1 + 3 * azar(), 0.3 + azar(), azar() * 6];
      const b = 0.5 + 3 * azar();
      const f: Funcion = (x) => p + q * Math.sin(x + w);
      const g: Funcion = (x) => (p - 1) * Math.cos(x * q) ** 2 - 1;
      // g never goes below −1 and x starts at 0, so these axes leave the region on one side, as
      // Pappus needs.
      const [abajo, izquierda] = [h(-2 - azar()), v(-azar())];
      expect(arandelas(f, g, 0, b, abajo).V / pappus(f, g, 0, b, abajo).V).toBeCloseTo(1, 8);
      expect(capas(f, g, 0, b, izquierda).V / pappus(f, g, 0, b, izquierda).V).toBeCloseTo(1, 8);
      const sube: Funcion = (x) => p + q * x * x;
      // To the right of b or to the left of 0, since discs by the inverse need the axis outside
      // the interval.
      const k = azar() < 0.5 ? b + azar() : -azar();
      const porInversa = discosPorInversa(sube, 0, b, k);
      expect(porInversa.V / capas(sube, null, 0, b, v(k)).V).toBeCloseTo(1, 8);
    }
  });

  it('the inverse finds the exact value that shells do not', () => {
    const c = capas(Math.sqrt, null, 0, 4, v(0));
    // Shells integrate x·√x, which is no polynomial; discs integrate 16 − y⁴ from 0 to 2, and 32 −
    // 32/5 = 128/5.
    const i = discosPorInversa(Math.sqrt, 0, 4, 0);
    expect(c.exacta).toBeNull();
    expect(i.vale && escrita(i.exacta)).toBe('128/5');
    expect(i.V).toBeCloseTo(c.V, 9);
  });

  it.each<[Funcion, number, string]>([
    [Math.sin, 3, 'f NO es monótona en [0, 3]'],
    [(x) => x - 1, 2, 'se hace negativa'],
    [(x) => 1 / Math.sqrt(x), 1, 'no está definida'],
  ])('the inverse refuses %s', (f, b, porque) => {
    const r = discosPorInversa(f, 0, b, 0);
    expect([r.vale, r.V]).toEqual([false, Number.NaN]);
    expect(r.porque).toContain(porque);
  });

  it('Pappus: an oblique axis, a region on both sides, and none', () => {
    const eje: Eje = { tipo: 'o', m: 1, b: 0 };
    const entre = pappus(
      (x) => x,
      (x) => x * x,
      0,
      1,
      eje,
    );
    // The area is 1/6 and the centroid (1/2, 2/5), at 0.1/√2 from y = x; 2π times both gives
    // π√2/60. The axis is an edge of the region, which is no crossing.
    expect(entre.V).toBeCloseTo((PI * Math.SQRT2) / 60, 12);
    expect(entre.vale).toBe(true);
    expect(pappus((x) => x - 1, null, 0, 2, h(0))).toMatchObject({ vale: false, porque: /^la región cruza/ });
    expect(pappus(Math.sin, Math.sin, 0, 2, h(0)).porque).toContain('no tiene área');
  });
});

describe('surfaces', () => {
  // The numbers come from integrals over the height, done with 25 digits.
  it.each<[string, Funcion, number, number, number, string | null]>([
    ['√x', Math.sqrt, 0, 4, (PI / 6) * (17 ** 1.5 - 1), 'un extremo'],
    ['a sphere', (x) => Math.sqrt(Math.max(0, 4 - x * x)), -2, 2, 16 * PI, 'los dos extremos'],
    ['∛x', Math.cbrt, 0, 8, 77.3245018943261, 'un extremo'],
    ['∛x through the axis', Math.cbrt, -8, 8, 2 * 77.3245018943261, 'un punto en el que corta'],
    ['x^(1/5)', (x) => x ** 0.2, 0, 1, 6.65905409354973, 'un extremo'],
    ['2 + ∛x', (x) => 2 + Math.cbrt(x), 0, 1, 25.370483950435, 'un extremo'],
    ['sin x', Math.sin, 0, PI, 14.4235994484141, null],
  ])('of %s', (_, f, a, b, S, donde) => {
    // As a ratio, nine places ask the same of an area of 6.66 as of one of 154.6.
    const r = areaSuperficie(f, a, b, h(0));
    expect(r.S / S).toBeCloseTo(1, 9);
    expect(r.singular).toBe(donde !== null);
    expect(r.aviso).toContain(donde ?? '');
  });

  it('only a cone has an exact one', () => {
    // The slant is √(1 + 0.75²) = 1.25, and 0.75·1.25·x integrates to 7.5 up to 4, with 2π left
    // out.
    expect(escrita(areaSuperficie((x) => 0.75 * x, 0, 4, h(0)).exacta)).toBe('15/2');
    expect(areaSuperficie((x) => x * x, 0, 1, h(0)).exacta).toBeNull();
  });
});

// The pole at 1 falls between samples near 0.9938 and 1.00005, and their middle, 0.9969, is what
// is told. Samples start slightly inside the interval, so √ from −1 fails first at −0.9995.
it.each<[Funcion, number, number, string | null]>([
  [Math.sqrt, 0, 4, null],
  [(y) => 1 / (y - 1), 0.5, 2, 'asíntota vertical cerca de y = 0,99'],
  [(y) => 1e9 * y, 0, 2, 'pasa de 10⁸'],
  [Math.sqrt, -1, 4, 'x = f(y) no está definida en todo el intervalo: en y = −0,99'],
  [Math.sqrt, 1, 1, 'al revés'],
])('%s on [%d, %d] is told: %s', (f, a, b, dicho) => {
  const r = revisa(f, a, b, { nombre: 'x = f(y)', variable: 'y' });
  if (dicho) expect(r.error ?? r.aviso).toContain(dicho);
  else expect(r).toEqual({});
});

it('an axis along the strips inside the interval is told', () => {
  const corta = Revolucion.ejeCortaElIntervalo;
  // An axis at the very end of the interval does not cut it, and a horizontal one matters only
  // when the variable is y.
  expect([corta(-2, 2, v(0), 'x'), corta(0, 2, v(0), 'x'), corta(-2, 2, h(0), 'x'), corta(-2, 2, h(1), 'y')]).toEqual([
    0,
    null,
    null,
    1,
  ]);
});

it('a point turns round an oblique axis and comes back', () => {
  const eje: Eje = { tipo: 'o', m: 1, b: 0 };
  const medio = Revolucion.giraPunto(1, 0, eje, PI);
  // Half a turn takes (1, 0) to its mirror image (0, 1), so height comes last and depth in the
  // middle. Adding 0 turns −0 into 0, which toEqual tells apart.
  expect(medio.map((x) => Math.round(x * 1e9) / 1e9 + 0)).toEqual([0, 0, 1]);
  expect(Revolucion.giraPunto(3, 2, h(1), PI / 2)[1]).toBeCloseTo(1, 12);
});

it('a curve that goes on beyond the axis may sweep the same surface again', () => {
  const deY = v(0);
  /** x² round the y axis, from the axis to x. */
  const paraboloide = (x: number): number => (Math.PI / 6) * ((1 + 4 * x * x) ** 1.5 - 1);
  expect(areaUnaVez((x) => x * x, -1, 1, deY)).toBeCloseTo(paraboloide(1), 7);
  // The stretch from −1 to 0 sweeps again what 0 to 1 sweeps, so only the longer side counts.
  expect(areaUnaVez((x) => x * x, -1, 3, deY)).toBeCloseTo(paraboloide(3), 6);
  expect(areaUnaVez((x) => (x - 2) ** 2, 1, 3, v(2))).toBeCloseTo(paraboloide(1), 7);
  // 1/x is its own mirror image in y = x
  const hiperbola = areaSuperficie((x) => 1 / x, 1, 2, { tipo: 'o', m: 1, b: 0 }).S;
  expect(areaUnaVez((x) => 1 / x, 0.5, 2, { tipo: 'o', m: 1, b: 0 })).toBeCloseTo(hiperbola, 6);
  // The two halves sweep different surfaces: x³ ends at heights −1 and 1, x² + x at 0 and 2.
  for (const f of [(x: number) => x ** 3, (x: number) => x * x + x]) expect(areaUnaVez(f, -1, 1, deY)).toBeNull();
  // This curve stops at the axis, so there is no second side to compare.
  expect(areaUnaVez((x) => x * x, 0, 1, deY)).toBeNull();
  expect(areaUnaVez((x) => x, -1, 1, h(0))).toBeNull();
});
