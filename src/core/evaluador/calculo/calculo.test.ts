/*
 * Checks the numeric derivative, integral and root against known results and against the refusals
 * they must give. Functions come as plain arithmetic on numbers or as parsed formulas whose x
 * carries a unit, and most results are compared as displayed text, so figures and unit are checked
 * together. Refusals are compared by their Spanish message. Nested cases matter most: derivatives
 * share one context that tells them their depth and noise, while nested integrals are also held to
 * a number of evaluations.
 */
import { describe, expect, test } from 'vitest';
import { parse } from '../../lenguaje/sentencia';
import { format } from '../../unidades/formato';
import { quantity, scalar } from '../../unidades/magnitud';
import type { Quantity } from '../../unidades/tipos';
import { Evaluator } from '..';
import { type Contexto, capa } from '../contexto';
import type { FuncionReal } from '.';
import { derivadaNum, derivadaNumN, integralNum, raizNum } from '.';

/** A function of plain numbers. */
const de =
  (f: (x: number) => number): FuncionReal =>
  (x) =>
    scalar(f(x.si));
/** An expression in x, with units. */
const en = (texto: string): FuncionReal => {
  const s = parse(texto, { isUnit: () => false });
  if (s.type !== 'eval') throw new Error(texto);
  // The scope holds x alone and nothing outside it, so another letter such as q has no value and
  // makes the evaluation fail.
  return (x) => Evaluator.evaluate(s.expr, capa(null, 'x', x));
};
const texto = (q: Quantity): string => format(q).texto;
/**
 * Where nothing is thrown it returns a text starting with "dio", so a number given in place of a
 * refusal fails the match and shows up in the report.
 */
const falla = (f: () => unknown): string => {
  try {
    return `dio ${f()}`;
  } catch (e) {
    return (e as Error).message;
  }
};

describe('derivative', () => {
  // The fresh context puts each case at depth zero, where the careful path with its checks runs.
  // For x·|x| at 0 the two steps give slopes h and h/10: no jump and no corner, but no agreement
  // either, so the answer comes from derivadaNumN.
  test.each<[string, FuncionReal, Quantity, string]>([
    ['x³', en('x^3'), scalar(2), '12'],
    ['the display unit follows', en('x^2'), quantity(3, 'm'), '6 m'],
    ['a speed', en('5 m/s^2*x^2/2'), quantity(2, 's'), '10 m/s'],
    ['a tiny point', en('1/(300 Hz*x)'), quantity(2, 'uF'), '-833.333 Ω/μF'],
    ['a tiny point in a large unit', en('1/x'), scalar(2e-4), '-25000000'],
    ['x·|x| at 0', de((x) => x * Math.abs(x)), scalar(0), '0'],
    ['the joint of two pieces', de((x) => (x < 1 ? x * x : 2 * x - 1)), scalar(1), '2'],
    ['sen 100x', de((x) => Math.sin(100 * x)), scalar(0.5), '96.4966'],
    ['the top of a curve', en('cos(x^2 - 2*x)'), scalar(2), '0'],
    ['the bottom of a sharp one', en('sqrt(1 + x^6*(x - 2)^2)'), scalar(2), '0'],
    ['a large constant beside it', de((x) => 1e6 + x * x), scalar(3), '6'],
  ])('%s', (_, f, x, esperado) => expect(texto(derivadaNum(f, x, {}))).toBe(esperado));

  // With a step ten times shorter, the jump of a step function stays at 1 and that of ∛x only
  // falls to 0.46 of itself, both above the 0.3 allowed. A missing unit or letter must keep its
  // own error instead of becoming "no derivative".
  test.each<[string, FuncionReal, RegExp]>([
    ['|x|', de(Math.abs), /acerca a -1 y por la derecha a 1, y no coinciden/],
    ['a step', de((x) => (x < 0 ? 0 : x > 0 ? 1 : 0.5)), /la función salta ahí o tiene la tangente vertical/],
    ['∛x', de(Math.cbrt), /tangente vertical/],
    ['a missing unit', en('x^2 + 3 m'), /^No se puede sumar/],
    ['a missing letter', en('q*x^2'), /^«q»/],
    ['1/x', en('1/x'), /^La derivada no existe en x = 0: ahí la función no tiene valor \(No se puede dividir/],
  ])('%s has none at 0', (_, f, mensaje) => expect(falla(() => derivadaNum(f, scalar(0), {}))).toMatch(mensaje));

  test('one inside another', () => {
    const deriva =
      (f: FuncionReal, ctx: Contexto): FuncionReal =>
      (x) =>
        derivadaNum(f, x, ctx);
    const ctx: Contexto = {};
    expect(texto(deriva(deriva(de(Math.sin), ctx), ctx)(scalar(0)) as Quantity)).toMatch(/^-?\d(\.\d+)?×10\^-1\d$|^0$/);
    expect(texto(deriva(deriva(en('x^4'), ctx), ctx)(scalar(2)) as Quantity)).toBe('48');
    // Noise climbs through the shared context: the innermost derivative leaves 1e-11, the middle
    // one 1e-8, and the outermost then takes its longest step, 3e-2 times the size. It can do so
    // because it evaluates the function at the point before choosing the step.
    expect(texto(deriva(deriva(deriva(de(Math.exp), ctx), ctx), ctx)(scalar(1)) as Quantity)).toBe('2.71828');
    expect(
      falla(() =>
        deriva(
          deriva(
            de((x) => x * Math.abs(x)),
            ctx,
          ),
          ctx,
        )(scalar(0)),
      ),
    ).toContain('no existe');
    // The depth must return to zero even after the refusal just above; otherwise the next
    // derivative with this context would take the quick path without checks.
    expect(ctx.enDerivada).toBe(0);
  });

  test('of a higher order', () => {
    expect(texto(derivadaNumN(en('x^4'), quantity(2, 'm'), 3, {}))).toBe('48 m');
    expect(
      falla(() =>
        derivadaNumN(
          de((x) => x * Math.abs(x)),
          scalar(0),
          2,
          {},
        ),
      ),
    ).toContain('no existe');
  });
});

describe('integral', () => {
  // For the narrow peak up to 1e6, the first piece alone is estimated at over 2700 because f is 1
  // at its left end, so a second pass with a tolerance fitted to the real size is needed. Equal
  // limits still evaluate f once, since the unit of the zero comes from it.
  test.each<[string, FuncionReal, Quantity, Quantity, string]>([
    ['a plain 0 takes the unit of the other limit', en('x'), scalar(0), quantity(2, 'm'), '2 m²'],
    ['backwards', en('x^2'), scalar(3), scalar(0), '-9'],
    ['equal limits', en('x'), quantity(1, 'm'), quantity(1, 'm'), '0 m²'],
    ['infinite at an end, but it converges', en('1/x^0.5'), scalar(0), scalar(1), '2'],
    ['a period of the sine', de((x) => 1 + Math.sin(x)), scalar(0), scalar(2 * Math.PI), '6.28319'],
    ['a narrow peak', en('1/(1 + x^2)'), scalar(0), scalar(1e6), '1.5708'],
    ['a jump inside', de((x) => (x < 0.3 ? 0 : 1)), scalar(0), scalar(1), '0.7'],
    ['many steps', de((x) => Math.floor(x * x)), scalar(0), scalar(10), '328.537'],
    ['infinite at both ends', en('1/sqrt(1 - x^2)'), scalar(-1), scalar(1), '3.14159'],
    ['a peak between all first places', en('e^(-x^2)'), scalar(-10000), scalar(10000), '1.77245'],
    ['one that is not in the middle', en('e^(-(x - 30)^2)'), scalar(-1e5), scalar(3e5), '1.77245'],
    ['tiny limits', en('3 m/x'), quantity(1, 'pm'), quantity(2, 'pm'), '2.07944 m'],
  ])('%s', (_, f, a, b, esperado) => expect(texto(integralNum(f, a, b, {}))).toBe(esperado));

  // The exponent is measured just inside the end: 1/x² gives 1e12 and 1e16 at 1e-6 and 1e-8, hence
  // log(1e4)/log(100) = 2. From 0.95 upwards it is refused as divergent.
  test.each<[string, FuncionReal, Quantity, Quantity, RegExp]>([
    [
      '1/x from 0',
      en('1/x'),
      scalar(0),
      scalar(1),
      /infinita en x = 0, un extremo de la integral, como 1\/x: así .* DIVERGE/,
    ],
    ['1/x² from 0', en('1/x^2'), scalar(0), scalar(1), /como 1\/x\^2:/],
    ['1/x across 0', en('1/x'), scalar(-1), scalar(1), /infinita cerca de x ≈ 0: la integral es impropia/],
    ['1/(x − 1) across 1', en('1/(x - 1)'), scalar(0), scalar(2), /infinita cerca de x ≈ 1:/],
    ['a wild oscillation', de((x) => Math.sin(1 / x)), scalar(1e-6), scalar(1), /demasiados puntos|no converge/],
    ['a plain 0 beside °C', en('x'), scalar(0), quantity(20, 'degC'), /misma clase/],
  ])('%s is refused', (_, f, a, b, mensaje) => expect(falla(() => integralNum(f, a, b, {}))).toMatch(mensaje));

  test('a pole takes no more than a look', () => {
    let puntos = 0;
    const f = de((x) => {
      puntos++;
      return Math.abs((x * x + 1) / (x - 1));
    });
    expect(falla(() => integralNum(f, scalar(-2), scalar(2), {}))).toMatch(/infinita cerca de x ≈ 1:/);
    // Far below the million evaluations allowed: the higher half is refined first, and the growth
    // is tested at each piece that cannot be halved further.
    expect(puntos).toBeLessThan(10_000);
  });

  test.each<[string, number, (x: number, y: number) => number, number]>([
    ['a peak that is narrow beside the limits', 10, (x, y) => Math.exp(-x * x - y * y), Math.PI],
    ['one that is a needle', 1000, (x, y) => Math.exp(-x * x - y * y), Math.PI],
    ['one between both', 7, (x, y) => Math.exp(-x * x - y * y), Math.PI],
    ['a crease across the square', 3, (x, y) => Math.abs(x + y), 72],
  ])('a double integral over %s leaves room in what one statement may spend', (_, r, f, esperado) => {
    // The outer integral is marked as multiple too, because it opens before the inner one and
    // could not tell by itself that another lies inside.
    const hasta = (g: FuncionReal): Quantity => integralNum(g, scalar(-r), scalar(r), {}, { multiple: true });
    let puntos = 0;
    const v = hasta((y) =>
      hasta((x) => {
        puntos++;
        return scalar(f(x.si, y.si));
      }),
    );
    // A ratio makes the tolerance relative, the same for π as for 72.
    expect(v.si / esperado).toBeCloseTo(1, 6);
    expect(puntos).toBeLessThan(1_000_000);
  });

  test('a triple integral is asked for few points', () => {
    let puntos = 0;
    const hasta = (n: number, f: FuncionReal): Quantity => integralNum(f, scalar(0), scalar(n), {}, { multiple: true });
    const r = hasta(1, (x) =>
      hasta(2, (y) =>
        hasta(3, (z) => {
          puntos++;
          return scalar(x.si * y.si * Math.exp(-z.si * z.si));
        }),
      ),
    );
    // The factors are 1/2 for x, 2 for y and 0.886207 for z.
    expect(texto(r)).toBe('0.886207');
    expect(puntos).toBeLessThan(100_000);
  });

  test('where a function is 0 everywhere, only one that may have a hidden peak is told of', () => {
    const avisos = (formula: string): number => {
      const { error, avisos: dichos = [] } = Evaluator.runStatement(parse(formula, { isUnit: () => false }), null, {});
      // A failed statement could also come back without notices, so the error is ruled out before
      // counting.
      expect(error).toBeNull();
      return dichos.length;
    };
    expect(avisos('Integral(max(0, x - 3), x, 0, 1)')).toBe(0);
    expect(avisos('Integral(Integral(0 x y, x, 0, 1), y, 0, 1)')).toBe(0);
    // The peak is about 1e-8 wide and falls between the places looked at; the exponential is what
    // makes the zero doubtful.
    expect(avisos('Integral(e^(-(x - 0.3123)^2*10^16), x, 0, 1)')).toBe(1);
  });

  test('an infinite limit is work for the algebra engine', () => {
    expect(() => integralNum(en('1/x^2'), scalar(1), scalar(Number.POSITIVE_INFINITY), {})).toThrow('motor simbólico');
  });
});

describe('root', () => {
  // In the double and triple cases the slope vanishes at the root itself, not only the function.
  test.each<[string, FuncionReal, Quantity, string]>([
    ['√2', en('x^2 - 2'), scalar(1), '1.41421'],
    ['with units', en('x^2 - 4 m^2'), quantity(1, 'm'), '2 m'],
    ['in a tiny unit', en('x^2 - 4 pF^2'), quantity(1, 'pF'), '2 pF'],
    ['of a tiny plain number', en('x^2 - 4e-24'), scalar(1e-12), '2×10^-12'],
    ['double', en('x^2 - 2*x + 1'), scalar(3), '1'],
    ['triple', en('x^3'), scalar(1), '0'],
    ['zero itself', en('x^3 + x'), scalar(1), '0'],
  ])('%s', (_, f, x, esperado) => expect(texto(raizNum(f, x))).toBe(esperado));

  // The first starts where the slope of x² − 2 is 0; the second has no real root to reach.
  test.each<[FuncionReal, Quantity, RegExp]>([
    [en('x^2 - 2'), scalar(0), /^La derivada se anula en x = 0: Newton no puede seguir/],
    [en('x^2 + 1'), scalar(0.7), /^No se encontró la raíz desde x = 0,7/],
  ])('%# is refused', (f, x, mensaje) => expect(falla(() => raizNum(f, x))).toMatch(mensaje));
});
