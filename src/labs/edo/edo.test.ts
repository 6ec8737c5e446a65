/*
 * Checks the laboratory of differential equations mostly from outside: a tab is run with a few
 * fields changed, and its chips, errors and warnings are compared with values known in closed
 * form. Finding equilibria, stepping and drawing fields are also tested directly, with cases whose
 * answer follows by hand. The import without a name matters only for what loading that module
 * does. The last block puts real answers of the algebra engine through the function that adds them
 * to the steps.
 */
import { describe, expect, test, vi } from 'vitest';
import type { ResultadoLab } from '../../regions/lab';
import { resultado } from '../comun/revisa.prueba';
import '.';
import { conMotor, logra } from '../../workers/sympy/motor.prueba';
import { campoDirecciones, campoPendientes } from './campos';
import { conFormulas } from './comun';
import { equilibrios } from './equilibrios';
import { integra, METODOS } from './integra';

type Campos = Record<string, string | number>;

const da = (pestana: string, campos: Campos = {}): ResultadoLab => resultado('lab-edo', pestana, campos);
/**
 * The first chip whose label matches, or undefined, so tests can also ask that a chip is absent.
 */
const ficha = (res: ResultadoLab, rot: RegExp) => res.resultados?.find((c) => rot.test(c.rot ?? ''));
/**
 * Reads a number back from its TeX: `3{,}6788\times 10^{\text{−}11}` becomes 3.6788e-11. The minus
 * is replaced first, so that it is plain by the time the exponent is taken out. A missing chip
 * gives NaN, which fails the comparison.
 */
const numero = (res: ResultadoLab, rot: RegExp): number =>
  Number(
    String(ficha(res, rot)?.tex)
      .replace(/\\text\{−\}/g, '-')
      .replace('{,}', '.')
      .replace(/\\,/g, '')
      .replace(/\\times 10\^\{(.*)\}/, 'e$1'),
  );

// The expected values are exact solutions at the end point. For example, 1, 2, 1 with start 1, 0
// gives (1 + x)e^(−x), so 2/e at 1, and the Cauchy case gives (x + 1/x)/2, so 1.25 at 2.
test.each<[string, Campos, number]>([
  ['lineal1', { l1P: 2, l1Q: 'x', l1y0: 1, l1xf: 1 }, 0.25 + 1.25 * Math.exp(-2)],
  ['lineal1', { l1P: 1, l1Q: 0, l1y0: 1e-10, l1xf: 1 }, 1e-10 / Math.E],
  ['bernoulli', {}, 4 / (1 + 7 * Math.exp(-8))],
  ['bernoulli', { bP: 1, bQ: 0, bn: 3, bxf: 1 }, 0.5 / Math.E],
  ['superior', { uc: '1, 2, 1', ui: '1, 0', uxf: 1 }, 2 / Math.E],
  ['superior', { uc: '1, 0, 1', ui: '0, 0', ug: '1', uxf: 3 }, 1 - Math.cos(3)],
  ['superior', { utipo: 'cauchy', uc: '1, 1, -1', ui: '1, 0', ux0: 1, uxf: 2 }, 1.25],
  ['segundo', { g: '-y', xf2: 1, h2: 0.01 }, Math.cos(1)],
  ['segundo', { g: "y'' = -2y' - y", xf2: 1, h2: 0.01 }, 2 / Math.E],
])('%s with %o ends where the textbook says', (pestana, campos, y) => {
  const res = da(pestana, campos);
  // The quotient is compared with 1, so the tolerance is relative; otherwise the case near 3.7e-11
  // would pass with almost any tiny number.
  expect(numero(res, /^y\(.*≈$/) / y).toBeCloseTo(1, 6);
  // A tab without this chip, or a chip without a class, passes too.
  expect(ficha(res, /^RK4/)?.clase ?? 'ok').toBe('ok');
});

// The third entry names the property of the result that must hold the text. Among the causes,
// tan(x) has its pole at π/2 ≈ 1.571, inside an interval that ends at 3, and e^(20·40) is about
// 10³⁴⁷, beyond what a double holds.
test.each<[string, Campos, 'error' | 'aviso', string]>([
  ['lineal1', { l1P: '2xy' }, 'error', 'no sé qué vale «xy»'],
  ['lineal1', { l1P: '1/(x-1)', l1xf: 3 }, 'aviso', 'P o Q tienen un polo'],
  ['lineal1', { l1P: -20, l1Q: 0, l1xf: 40 }, 'aviso', 'pasa de 10³⁰⁸'],
  ['lineal1', { l1xf: 1e5 }, 'aviso', 'muy largo para los 400 pasos'],
  ['lineal1', { l1P: 0.001, l1xf: 1e4 }, 'aviso', 'muy largo para los 400 pasos'],
  ['lineal1', { l1P: 'tan(x)', l1Q: 1, l1xf: 3 }, 'aviso', 'CRUZA un polo'],
  ['bernoulli', { bn: 1 }, 'error', '«n»: Con n = 1'],
  ['bernoulli', { by0: 0 }, 'error', '«y(x₀)»: '],
  ['exactas', { evx1: -5 }, 'error', '«x hasta» = −5 tiene que ser mayor que «x desde» = −4'],
  ['exactas', { eM: 'y^2 + 1', eN: 'x^3 + cos(y)' }, 'aviso', 'No es exacta'],
  ['segundo', { g: "y'' = −y", xf2: 1, h2: 0.3 }, 'aviso', 'se tomó «−y». El intervalo no es múltiplo'],
  ['segundo', { xf2: 0 }, 'error', 'debe ser distinto de x₀'],
  ['segundo', { h2: 0.0009 }, 'error', 'demasiados'],
  ['sistema', { sf: 'x^2', stf: 5 }, 'aviso', 'se desbordó'],
])('%s with %o tells its %s', (pestana, campos, donde, texto) => expect(da(pestana, campos)[donde]).toContain(texto));

// The factors can be found by hand: μ = x for the second case, μ = y for the third and μ = x^(−3)
// for the last, whose solutions y = cx² all pass through the origin.
test.each<[string, Campos, string]>([
  ['exacta', {}, 'exacta'],
  ['with a factor in x', { eM: '3x*y + y^2', eN: 'x^2 + x*y', ex0: 1, ey0: 1 }, 'exacta al multiplicar por μ(x)'],
  ['with a factor in y', { eM: 'y', eN: '2x - y*exp(y)', ex0: 1, ey0: 1, evy0: 0.5 }, 'exacta al multiplicar por μ(y)'],
  ['whose solutions meet at an equilibrium', { eM: '-2y', eN: 'x', ex0: 1, ey0: 1 }, 'exacta al multiplicar por μ(x)'],
])('an equation %s is known, and its potential stays the same along the solution', (_, campos, dice) => {
  // a busy machine would end the check before it has seen anything
  const reloj = vi.spyOn(performance, 'now').mockReturnValue(0);
  const res = da('exactas', campos);
  // The clock stands still only while the result is worked out, and runs again before the
  // assertions.
  reloj.mockRestore();
  expect(ficha(res, /la ecuación es/)?.txt).toBe(dice);
  expect(ficha(res, /F en toda/)?.clase).toBe('ok');
});

describe('equilibria', () => {
  const v = { x0: -3, x1: 3, y0: -2, y1: 2 };
  // The eigenvalues decide the kind: ±i leaves centre or focus open, 1 and −1 make a saddle, −1
  // and −2 a stable node, −1 ± i a stable focus. The real part 0.001 of the last case must still
  // count as unstable.
  test.each<[string, (x: number, y: number) => [number, number], string]>([
    ['x′ = y, y′ = −x', (x, y) => [y, -x], 'centro o foco'],
    ['x′ = x, y′ = −y', (x, y) => [x, -y], 'punto de silla'],
    ['x′ = −x, y′ = −2y', (x, y) => [-x, -2 * y], 'nodo estable'],
    ['the same, a million times slower', (x, y) => [-1e-6 * x, -2e-6 * y], 'nodo estable'],
    ['x′ = −x + y, y′ = −x − y', (x, y) => [-x + y, -x - y], 'foco estable'],
    ['a spiral that hardly opens', (x, y) => [1e-3 * x + y, -x + 1e-3 * y], 'foco inestable'],
  ])('%s: %s', (_, F, tipo) => {
    // Stretching the plane by k divides the derivatives by k and moves no equilibrium away from
    // the origin. Limits for zero must therefore be relative: the slow node at k = 10⁴ has
    // eigenvalues of only −1e-10 and −2e-10.
    for (const k of [1, 1e-4, 1e4]) {
      const de = (i: 0 | 1) => (_t: number, x: number, y: number) => F(x / k, y / k)[i];
      const ventana = { x0: k * v.x0, x1: k * v.x1, y0: k * v.y0, y1: k * v.y1 };
      const eq = equilibrios(de(0), de(1), ventana);
      expect(eq.map((e) => [e.x, e.y])).toEqual([[0, 0]]);
      expect(eq[0]!.tipo).toContain(tipo);
    }
  });

  test('neighbours are told apart, and a pole is none', () => {
    const cerca = equilibrios(
      (_t, x) => (x - 0.1) * (x - 0.3),
      (_t, _x, y) => (y + 0.2) * (y + 0.35),
      v,
    );
    // Two roots in x and two in y give four points, ordered by x and then by y.
    expect(cerca.map((e) => [e.x, e.y].map((c) => Number(c.toFixed(9))))).toEqual([
      [0.1, -0.35],
      [0.1, -0.2],
      [0.3, -0.35],
      [0.3, -0.2],
    ]);
    // The sign changes at 0.01 without any zero there, so a change of sign alone must not count as
    // an equilibrium.
    const polo = (_t: number, x: number): number => 1 / (x - 0.01);
    expect(equilibrios(polo, (_t, _x, y) => y, v)).toEqual([]);
  });

  test('all of a pendulum in sight are found, in order', () => {
    const ventana = { x0: -7, x1: 7, y0: -3, y1: 3 };
    const eq = equilibrios(
      (_t, _x, y) => y,
      (_t, x) => -Math.sin(x),
      ventana,
    );
    // Equilibria lie at multiples of π; 2π ≈ 6.28 is inside the window and 3π is not, which leaves
    // five. Even multiples are centres, odd ones saddles.
    expect(eq.map((e) => Math.round(e.x / Math.PI))).toEqual([-2, -1, 0, 1, 2]);
    expect(eq.map((e) => e.tipo.slice(0, 5))).toEqual(['centr', 'punto', 'centr', 'punto', 'centr']);
  });
});

test('each method is of its order, forwards and backwards', () => {
  for (const [id, orden] of [
    ['euler', 1],
    ['heun', 2],
    ['rk4', 4],
  ] as const) {
    expect(Object.keys(METODOS)).toContain(id);
    for (const xf of [1, -1]) {
      const error = (h: number): number => {
        const { nodos } = integra(id, (_, [y]) => [y!], 0, [1], xf, h);
        return Math.abs(nodos.at(-1)!.u[0]! - Math.exp(xf));
      };
      // An error that goes as h^p falls by 2^p when the step is halved, so the logarithm gives p.
      // Euler forwards has errors of about 0.1245 and 0.0650, which gives 0.94, within the 0.5
      // allowed around 1.
      expect(Math.log2(error(0.1) / error(0.05))).toBeCloseTo(orden, 0);
    }
  }
});

test('a field has equally long segments in cell units, and none where it is not defined', () => {
  // This window makes each cell 1 wide and 10 high, hence the division by 10 below. A slope of 10
  // is then a diagonal, and a segment is 2 · 0.36 = 0.72 long.
  const v = { x0: 0, x1: 18, y0: 0, y1: 120 };
  const medida = (objetos: ReturnType<typeof campoPendientes>) =>
    objetos.map((o) => {
      const [p, q] = (o as { pts: [number, number][] }).pts;
      return [q![0] - p![0], (q![1] - p![1]) / 10].map((t) => Number(t.toFixed(6)));
    });
  const diagonal = Number((0.72 / Math.SQRT2).toFixed(6));
  const pendientes = medida(campoPendientes((x) => (x < 1 ? Number.NaN : 10), v, ''));
  // The grid has 19 · 13 = 247 points, and the column at x = 0, with 13 of them, has no slope.
  expect(pendientes).toHaveLength(247 - 13);
  expect(pendientes[0]).toEqual([diagonal, diagonal]);
  const de = (M: number, N: number) =>
    medida(
      campoDirecciones(
        () => M,
        () => N,
        v,
        '',
      ),
    );
  expect(de(0, 1)[0]!.map(Math.abs)).toEqual([0.72, 0]);
  // The absolute value is needed because this direction points downwards, and a segment has no
  // sense of its own.
  expect(de(1, 0)[0]!.map(Math.abs)).toEqual([0, 0.72]);
  expect(de(0, 0)).toEqual([]);
});

// In the third system the whole unit circle stands still as well as the origin, so both chips are
// due. The anchored patterns keep one label from matching the other.
test.each([
  ['y', '-y', true, false],
  ['x - y', '2x - 2y', true, false],
  ['x*(1 - x^2 - y^2)', 'y*(1 - x^2 - y^2)', true, true],
  ['y', '-x', false, true],
])('x′ = %s, y′ = %s: a whole line of equilibria %s, single ones %s', (sf, sg, linea, sueltos) => {
  const res = da('sistema', { sf, sg });
  expect([!!ficha(res, /^una línea de equilibrios$/), !!ficha(res, /^equilibrios$/)]).toEqual([linea, sueltos]);
});

test('Euler’s value stands beside a better one, and an equilibrium has no curve of its own', () => {
  const chip = (pestana: string, campos: Record<string, string>, rot: string) =>
    resultado('lab-edo', pestana, campos).resultados?.find((c) => c.rot?.startsWith(rot));
  expect(chip('segundo', { g: '-y', met2: 'euler' }, 'con Runge-Kutta')?.tex).toContain('0{,}4080');
  expect(chip('segundo', { g: '-y' }, 'con Runge-Kutta')).toBeUndefined();
  // At the origin M and N are both 0, so the equation gives no direction there.
  expect(chip('exactas', { eM: 'x', eN: 'y', ex0: '0', ey0: '0' }, 'por (0; 0)')?.txt).toContain('equilibrio');
});

conMotor('the way of the algebra engine', () => {
  test.each([
    ["y'+2*y=x", ['Factor integrante', 'Multiplicada por μ']],
    ["y''+3*y'+2*y=x", ['Solución de la homogénea', 'Una solución particular']],
  ])('of %s begins where the laboratory ends', async (expresion, primeros) => {
    const r = await logra({ operacion: 'edo', expresion, independiente: 'x', dependiente: 'y' });
    // The heading comes first and is split off, so that index 0 is the engine's first step after
    // its usual form.
    const [titulo, ...pasos] = conFormulas({ expresion, r, formulas: [] });
    expect(titulo!.txt).toContain('las fórmulas de este caso');
    primeros.forEach((dice, i) => void expect(pasos[i]!.nota).toContain(dice));
  });
});
