/*
 * Holds the beta and incomplete gamma functions, the recogniser of Euler integrals and the numeric
 * integrator to values known in closed form. A case is one tuple of integrand, variable and
 * limits, spread into `reconoce` and, for recognised integrals, into `verifica` too, so the
 * formula and the quadrature have to agree on the same input. `reconoce` has three outcomes that
 * are kept apart here: a solved integral, a refusal with its `motivo`, and null. The Spanish
 * sentences and the LaTeX are compared as text, so rewording a message or a step breaks a row.
 */
import katex from 'katex';
import { describe, expect, test } from 'vitest';
import { Eulerianas as E } from '.';
import type { Euleriana, NoEuleriana } from './tipos';

/**
 * The floor of 1e-300 keeps the quotient from dividing by zero when b is 0.
 */
const relativa = (a: number, b: number): number => Math.abs(a - b) / Math.max(Math.abs(b), 1e-300);

test.each([
  [E.beta(5, 4), 1 / 280],
  [E.beta(0.5, -0.5), 0],
  [E.beta(0, 2), Number.POSITIVE_INFINITY],
  [E.beta(-1, 1), Number.NaN],
  // a product of factorials that overflows, and logarithms whose difference keeps no digit
  [E.beta(1e10, 2), 1 / (1e10 * (1e10 + 1))],
  [E.betaI(2, 3, 0.5), 11 / 16],
  [E.gammaQ(1, 700), Math.exp(-700)],
])('a value of the beta and incomplete functions: %#', (valor, esperado) => {
  // A relative error means nothing against 0, an infinity or NaN, so those rows go to toBe, which
  // compares with Object.is: NaN matches NaN, and −0 would not pass for 0.
  if (Number.isFinite(esperado) && esperado !== 0) expect(relativa(valor, esperado)).toBeLessThan(1e-13);
  else expect(valor).toBe(esperado);
});

// The numbers inside the messages are written the Spanish way, with a decimal comma and the
// typographic minus (−1), not the ASCII hyphen.
test('their domain, in words', () => {
  expect(() => E.betaI(0, 1, 0.5)).toThrow('a y b tienen que ser positivos (aquí a = 0, b = 1)');
  expect(() => E.betaI(2, 3, 1.5)).toThrow('x = 1,5');
  expect(() => E.gammaP(-1, 2)).toThrow('s tiene que ser positivo (aquí s = −1)');
});

// Γ(2.5) goes through n = 2: 4!/(4²·2!) = 24/32 = 3/4, times one √π. 21 and 9.5 lie just past the
// last whole and half-whole arguments held exactly, 20 and 8.5, and −1 is not positive.
test('exact values, while every number in them is exact', () => {
  expect([0.5, 4, 2.5, 21, 9.5, -1].map(E.gammaExacta)).toEqual([
    { r: { n: 1, d: 1 }, e: 1 },
    { r: { n: 6, d: 1 }, e: 0 },
    { r: { n: 3, d: 4 }, e: 1 },
    null,
    null,
    null,
  ]);
  expect(E.confirma({ n: 1, d: 2 }, 1, Math.sqrt(Math.PI) / 2).tex).toBe('\\frac{\\sqrt{\\pi}}{2}');
  // 1/3 and 0.34 differ by far more than the 1e-9 relative tolerance, so neither the fraction nor
  // its LaTeX is given.
  expect(E.confirma({ n: 1, d: 3 }, 0, 0.34)).toEqual({ fr: null, tex: null });
});

/**
 * Limits may be numbers or text in the formula language, such as 'oo', 'pi/2' or '0,5'. An empty
 * variable leaves it to be found in the integrand, which fails when two letters could be it.
 */
type Caso = [integrando: string, variable: string, abajo: number | string, arriba: number | string];

// A null in the last column means that no exact form is offered, even where one could be written
// by hand: the second row is Γ(3/2)/0.25^(3/2) = (√π/2)·8 = 4√π.
describe('recognised integrals', () => {
  test.each<[Caso, string, number, string | null]>([
    [['x^2*exp(-x)', '', 0, 'oo'], 'gamma', 2, '2'],
    [['x^0,5*exp(-0,25x)', 'x', 0, 'oo'], 'gamma', 4 * Math.sqrt(Math.PI), null],
    [['x*(0,5-x)', 'x', 0, '0,5'], 'beta', 1 / 48, '\\frac{1}{48}'],
    [['exp(-x^2)', 'x', 0, 'oo'], 'gauss', Math.sqrt(Math.PI) / 2, '\\frac{\\sqrt{\\pi}}{2}'],
    [['3^(-4*z^2)', 'z', 0, 'oo'], 'gauss', Math.sqrt(Math.PI / (4 * Math.log(3))) / 2, null],
    [['2^(-x)*e^(-x)', 'x', 0, 'oo'], 'gamma', 1 / (1 + Math.LN2), null],
    [['x^2*ln(x)', 'x', 0, 1], 'log', -1 / 9, '-\\frac{1}{9}'],
    // the decimal logarithm of the formula language, recognised and checked alike
    [['(-log(x))^2', 'x', 0, 1], 'log', 2 / Math.LN10 ** 2, null],
    [['x^(-1/2)*ln(1/x)^(1/2)', 'x', 0, 1], 'log', Math.sqrt(2 * Math.PI), null],
    [['sen(t)^3*cos(t)^2', 't', 0, 'pi/2'], 'trig', 2 / 15, '\\frac{2}{15}'],
    [['sin(x)^2', 'x', 0, 'pi'], 'trig', Math.PI / 2, '\\frac{\\pi}{2}'],
    [['sen^6(t)', '', 0, 'pi'], 'trig', (5 * Math.PI) / 16, '\\frac{5\\,\\pi}{16}'],
    // what cancels in a sum leaves a number
    [['(x+1-x)*exp(-x)', 'x', 0, 'oo'], 'gamma', 1, '1'],
    [['sin(x)*cos(x)', 'x', 0, 'pi'], 'trig', 0, '0'],
    [['x^2*(1-x)^3', 'x', 0, 1], 'beta', 1 / 60, '\\frac{1}{60}'],
    [['(6-2*x)^2*x', 'x', 0, 3], 'beta', 27, '27'],
    [['sqrt(4-x^2)', 'x', 0, 2], 'beta', Math.PI, '\\pi'],
    // Γ(201) and 100^201 are both out of range; their quotient is not
    [['x^200*e^(-100*x)', 'x', 0, 'oo'], 'gamma', 7.886578673647e-28, null],
  ])('%j', (caso, tipo, valor, exactoTex) => {
    // The cast tests nothing at run time; a null result fails at the match on the next line.
    const r = E.reconoce(...caso) as Euleriana;
    expect(r).toMatchObject({ tipo, exactoTex });
    // The tolerance scales with the expected value, so the row worth 0 has to come out as exactly
    // 0.
    expect(Math.abs(r.valor - valor)).toBeLessThanOrEqual(1e-12 * Math.abs(valor));
    // two roads that share no formula
    const cotejo = E.verifica(r.valor, ...caso);
    // Where the expected value is 0 the bound becomes an absolute 1e-11, since quadrature of two
    // cancelling halves leaves rounding noise.
    expect(cotejo.dif).toBeLessThanOrEqual(1e-11 * Math.max(Math.abs(valor), valor === 0 ? 1 : 0));
    for (const { tex } of r.pasos) expect(() => katex.renderToString(tex, { strict: 'error' })).not.toThrow();
  });

  // In the third row A = 2 and p = q = 2, so A^(p+q−1) = 2³ stands beside the 3 of the integrand.
  test.each<[Caso, string]>([
    [['x^2*ln(x)', 'x', 0, 1], '= -\\int_0^{\\infty} ue^{-3u}\\,du'],
    [['5*x^3*exp(-2*x)', 'x', 0, 'oo'], '= 5 \\cdot \\frac{1}{2^{4}}\\,\\int_0^{\\infty} u^{3}e^{-u}\\,du'],
    [['(2-x)*3*x', 'x', 0, 2], '= 3 \\cdot 2^{3}\\,\\int_0^1 u(1-u)\\,du'],
    [['7*sqrt(1-x^2)', 'x', 0, 1], '= 7 \\cdot \\frac{1}{2}\\int_0^1 u^{-\\frac{1}{2}}(1-u)^{\\frac{1}{2}}\\,du'],
  ])('%j keeps its constant in the changed integral', (caso, tex) => {
    // On an array toContain wants an equal element, so the whole step has to match, not a fragment
    // of it.
    expect((E.reconoce(...caso) as Euleriana).pasos.map((p) => p.tex)).toContain(tex);
  });

  test('the variable is never drawn as a unit', () => {
    const { pasos } = E.reconoce('t^2*exp(-3t)', 't', 0, 'oo') as Euleriana;
    expect(pasos[0]!.tex).not.toContain('mathrm');
  });

  // The step shows the rate of the converted power alone, ln 2, while the next note carries the
  // total, 1 + ln 2 = 1,69315.
  test('a change of base has a step of its own, with its own rate', () => {
    const { pasos } = E.reconoce('2^(-x)*e^(-x)', 'x', 0, 'oo') as Euleriana;
    expect(pasos[1]?.tex).toBe('2^{-x} = e^{-x\\,\\ln 2} = e^{-0{,}69314718x}');
    expect(pasos[2]?.nota).toContain('a = 1,69315');
  });
});

test.each<[Caso, string]>([
  [['x^(-3)*exp(-1/x)', 'x', 0, 'oo'], 'la integral SÍ converge, pero no por esta fórmula'],
  [['exp(x)', 'x', 0, 'oo'], 'DIVERGE'],
  [['exp(-x)/x', 'x', 0, 'oo'], 'DIVERGE en 0 porque m = −1'],
  [['x^2*exp(-x)', 'x', 0, 5], 'Escribe «oo» como límite superior.'],
  [['exp(x)', 'x', 0, 1], 'no es de las que decaen'],
  [['exp(-x)/x', 'x', 0, 1], 'DIVERGE en 0'],
  [['x^2*exp(-x)', 'x', 1, 'oo'], 'esta empieza en 1.'],
  [['ln(x)^2', 'x', 0, 'oo'], 'va de 0 a 1'],
  [['cos(x)^(1/2)', 'x', 0, 'pi'], 'tiene que ser entero'],
  [['sin(x)', 'x', 0, 'oo'], 'el límite de arriba es ∞'],
  [['(x-1)^2', 'x', 0, 1], 'escríbelo al revés y ya encaja'],
  [['1/(1-x)', 'x', 0, 1], 'q = 0 ≤ 0'],
  [['sqrt(4-x^2)', 'x', 0, 3], 'se anula en x = 2'],
  [['sen^6*t', 't', 0, 'pi'], 'sen(t)^6, no sen^6(t)'],
  [['a*x*exp(-x)', '', 0, 'oo'], 'aquí veo «a», «x»'],
  [['exp(-x)*exp(-x^2)', 'x', 0, 'oo'], 'tiene 2 potencias distintas'],
  [['sqrt(x*(1-x))', 'x', 0, 1], 'sepáralo en factores'],
  [['(a-x)*x', 'x', 0, 1], 'No sé cuánto vale «a»'],
  [['x^a*exp(-x)', 'x', 0, 'oo'], 'No sé cuánto vale «a»'],
  [['sen(a*t)', 't', 0, 'pi'], 'No sé cuánto vale «a»'],
  [['x^2*exp(-x)', 'x', 1, 0], 'aquí van de 1 a 0'],
  [['x^2*exp(-x)', 'x', 0, 'x'], 'no sé cuánto vale «x», ponle un número'],
  [['', '', 0, 1], 'No hay integrando que leer.'],
  [['x+'.repeat(30_000), 'x', 0, 1], 'demasiado largo'],
])('is refused in words: %#', (caso, texto) => {
  // A null result would throw here on reading `motivo`, so the row also proves that the integral
  // was refused and not passed over.
  expect((E.reconoce(...caso) as NoEuleriana).motivo).toContain(texto);
});

test('a bare power is none of the forms', () => {
  expect([E.reconoce('3*x^2', '', 0, 2), E.reconoce('3*x^2', '', 1, 2)]).toEqual([null, null]);
});

// 'x' gives null although the environment holds x = 3: a limit that depended on the variable would
// have no fixed value.
test('a limit is read with the constants of its environment, never with the variable', () => {
  const ent = { v: 'x', x: 3, consts: { a: 2 } };
  expect(['a', 'x', 'pi/2', '−oo', ''].map((t) => E.limite(t, ent).v)).toEqual([2, null, Math.PI / 2, -Infinity, null]);
});

describe('numeric check', () => {
  // The optional fourth entry is the expected number of nodes. The row 1/sqrt(-ln(x)) becomes
  // Γ(1/2) = √π with x = e^(−t).
  test.each<[Caso, number, string, number?]>([
    [['x^2', '', 0, 1], 1 / 3, 'Gauss-Legendre', 200],
    [['x^2*exp(-x)', 'x', 0, 'oo'], 2, 'sustitución', 300],
    [['x^2*(2-x)^(-1/2)', 'x', 0, 2], (64 * Math.SQRT2) / 15, 'sustitución', 200],
    [['exp(-x^2)', 'x', '-oo', 'oo'], Math.sqrt(Math.PI), 'sustitución', 400],
    [['(-ln(x))^3', 'x', 0, 1], 6, 'sustitución'],
    // scales and singular ends at which a single rule contradicts itself
    [['x*exp(-x/100)', 'x', 0, 'oo'], 1e4, 'sustitución'],
    [['exp(-1e10*x^2)', 'x', 0, 'oo'], Math.sqrt(Math.PI / 1e10) / 2, 'sustitución'],
    [['(1-x)^(-2/3)', 'x', 0, 1], 3, 'sustitución'],
    [['x^(-0.9)', 'x', 0, 1], 10, 'sustitución'],
    [['1/sqrt(-ln(x))', 'x', 0, 1], Math.sqrt(Math.PI), 'sustitución'],
    [['abs(x)^(-1/2)', 'x', -1, 1], 4, 'sustitución'],
  ])('%j', (caso, valor, metodo, nodos) => {
    const r = E.verifica(valor, ...caso);
    expect(r.difRel).toBeLessThan(1e-12);
    // Spreading an undefined `nodos` adds no key, so rows without a count leave it unchecked.
    expect(r).toMatchObject({ metodo, aviso: null, ...(nodos && { nodos }) });
  });

  test.each<[Caso, string]>([
    [['1/x', 'x', 0, 1], 'diverge'],
    [['exp(x)', 'x', 0, 'oo'], 'diverge'],
    // both sides of the pole cancel in any symmetric rule
    [['1/x', 'x', -1, 1], 'diverge'],
    [['a*x', 'x', 0, 1], 'no es finito en ningún punto'],
    [['x', 'x', 1, 0], 'Los límites no son un intervalo válido.'],
    [['x+', 'x', 0, 1], 'No pude leer el integrando'],
  ])('%j has no value', (caso, aviso) => {
    // The 1 is a placeholder value to compare with; the outcome expected is that no number comes
    // back.
    const r = E.verifica(1, ...caso);
    expect(r).toMatchObject({ numerico: null, metodo: 'no se pudo' });
    expect(r.aviso).toContain(aviso);
  });
});
