/*
 * Pins down, character by character, the engine text that formulas are turned into. The first
 * table runs text through aPython with no sheet behind it. The other tests go through the local
 * prepara, which puts definitions above an expression and hands that place to preparaExpresion, so
 * they also cover how values, functions and units of the sheet enter. The last test holds the
 * refusals. Since strings are compared whole, a change in parentheses or spacing fails here even
 * when the mathematics is the same.
 */
import { expect, test } from 'vitest';
import { hojaCon } from '../hoja.prueba';
import { aPython, nodoDe } from './aPython';
import { type ConUnidad, type OpcionesPrepara, preparaExpresion } from './prepara';

test.each([
  ['x^2 - 5x + 6 = 0', 'x**2 - 5*x + 6 = 0'],
  // a could be the year: it is the other side all the same
  ['x^2 = a', 'x**2 = a'],
  ['1/2x + a/(b*c) - (d - f)', '1/(2*x) + a/(b*c) - (d - f)'],
  ['-x^2*(-3)^(n+1)', '(-x**2)*(-3)**(n + 1)'],
  ['2^3^x', '2**(3**x)'],
  ['sen(3t)^2 + ln(x) + log(x) + log2(x)', 'sin(3*t)**2 + ln(x) + log(x, 10) + log(x, 2)'],
  ['|x-1| + e^(i*pi) + α*λ_0', 'Abs(x - 1) + E**(I*pi) + alpha*lamda_0'],
  ['|[1, x; 3, 4]| + |[a, max(b, 2)]|', 'det(Matrix([[1, x], [3, 4]])) + sqrt(Abs(a)**2 + Abs(Max(b, 2))**2)'],
  ['raizn(-8, 3) + raizn(x, 3) + raizn(5, 4)', 'real_root(-8, 3) + root(x, 3) + root(5, 4)'],
  ['raizn(x, n)', '((x)**(1/(n)))'],
  ['round(x) + round(x, 2)', 'floor((x) + 1/2) + (floor((x)*10**(2) + 1/2)/10**(2))'],
  ['trozos(x<0, -x, x)', 'Piecewise((-x, x < 0), (x, True))'],
  ['Integral(x^i, i, 0, 1)', 'Integral(x**i_, (i_, 0, 1))'],
  ['E + I*in', 'E_ + I_*in_'],
  ['[1, x; 3, 4]*[y, 2] + [1, x]*[x, y]', 'Matrix([[1, x], [3, 4]])*Matrix([[y], [2]]) + ((1)*(x) + (x)*(y))'],
  ['[1, x; 3, 4]', 'Matrix([[1, x], [3, 4]])'],
  [
    '|[1, x; 3, 4] - k*[1, 0; 0, 1]|',
    'det(Matrix([[(1) - ((k)*(1)), (x) - ((k)*(0))], [(3) - ((k)*(0)), (4) - ((k)*(1))]]))',
  ],
  ['sin(30 unidad_deg) + 5 unidad_km', 'sin(30*(pi/180)) + 5*1000'],
  // not a formula: only its signs change
  ['x^2 + sen(|x|) = = inf', 'x**2 + sin(Abs(x)) = = oo'],
])('%s', (texto, esperado) => expect(aPython(texto)).toBe(esperado));

/** An expression below the definitions of a sheet. */
function prepara(definiciones: string[], expresion: string, opciones?: OpcionesPrepara, conUnidades?: ConUnidad[]) {
  // Every sheet starts with q := 7, so a q in an expression is 7, as in the row q*x^2 + c.
  const [st, lugar] = hojaCon('q := 7', ...definiciones)(expresion);
  // Without a conUnidades list, a value loses its unit and goes in as its SI number: 2 m/s^2
  // becomes 2.
  return preparaExpresion(nodoDe(st)!, { ...lugar, conUnidades }, opciones);
}

// The order of libres counts. An excluded letter is among them, a bound one is not, though both
// stay in the text. In the row with r := 1/20, (1 + r)^2 alone would keep the fraction, as 20^2 =
// 400 is below the limit of 1e6; the base 241/240 to the 60th is far above it, and a name enters
// in one form throughout, so r is 0.05 in both powers.
test.each<[definiciones: string[], expresion: string, python: string, libres: string[], opciones?: OpcionesPrepara]>([
  [['a := 3', 'g := 9.8', 'm := 1/3'], 'a*x + g*y + m', '3*x + 9.8*y + (1/3)', ['x', 'y']],
  [['a := 2 m/s^2'], 'a*x', '2*x', ['x']],
  [['a := 3'], 'a*x', 'a*x', ['a', 'x'], { excluir: ['a'] }],
  [['a := 3'], 'a*x', 'a*x', ['x'], { bound: ['a'] }],
  // the speed of light is no coefficient
  [[], 'q*x^2 + c', '7*x**2 + c', ['x', 'c']],
  [['f(x) := x^2 + k'], 'f(t+1)', '(t + 1)**2 + k', ['t', 'k']],
  [['k := 2', 'f(x) := k*x', 'g(x) := f(x)^2'], 'g(3) + g(y)', '(2*3)**2 + (2*y)**2', ['y']],
  [['f(x) := Integral(t*x, t, 0, 1)'], 'f(t)', 'Integral(t_0*t, (t_0, 0, 1))', ['t']],
  [['f(x) := x^2'], 'Derivative(f, x) + f', 'Derivative(x**2, x) + x**2', ['x']],
  [['z := 3 + 4i'], 'z*x', '(3 + (4)*I)*x', ['x']],
  [['v := [2, 4, 9]'], 'mean(v)*x + desv([2, 4])*x', '((2 + 4 + 9)/3)*x + 1.4142135623730951*x', ['x']],
  [['f(x) := mediana([x, 2, 9])', 'g(n) := si(n<2, 1, n*g(n-1))'], 'f(4)*x + g(5)', '4*x + 120', ['x']],
  [['v := [7, 2]'], 'v[1]*x', '7*x', ['x']],
  [['v := [1, 2]'], 'dot(v, [x, y]) + norm([x, y])', '((1)*(x) + (2)*(y)) + sqrt(Abs(x)**2 + Abs(y)**2)', ['x', 'y']],
  [['u := [1, 2]', 'v := [3, 4]'], 'u*(v/(2*x))', '((1)*(3) + (2)*(4))/(2*x)', ['x']],
  // with × they are a vector, in the plane its third component
  [
    ['u := [1, 2, 3]', 'v := [4, 5, 6]'],
    'u×[x, 0, 0]',
    'Matrix([[(2)*(0) - (3)*(0)], [(3)*(x) - (1)*(0)], [(1)*(0) - (2)*(x)]])',
    ['x'],
  ],
  [['u := [1, 2]', 'v := [3, 4]'], '(u×(2v))*x + 3×x', '((1)*((2)*(4)) - (2)*((2)*(3)))*x + 3*x', ['x']],
  [['A := [1, 2; 3, 4]'], 'A*x', 'Matrix([[1, 2], [3, 4]])*x', ['x']],
  // all digits of a whole number count
  [
    ['b := 7^20', 'n := b + 25!', 'f(x) := x + b', 'b := 3'],
    'n mod 10 + f(x)',
    'Mod(((7**20) + factorial(25)), 10) + (x + (7**20))',
    ['x'],
  ],
  // a fraction is one, and what was typed as a decimal stays one
  [['a := 1/2', 'b := -(3/4)'], 'a + b*x', '(1/2) + (-3/4)*x', ['x']],
  [
    ['a := 1/2', 'c := a + 1', 'd := 0.5', 'k := 1/10^5', 'h := 1.5/2'],
    'c*x + d + k + h',
    '((1/2) + 1)*x + 0.5 + 0.00001 + 0.75',
    ['x'],
  ],
  // nor one of fifty digits
  [['r := 1/20', 'n := 12'], 'x*(1 + r)^2 + (1 + r/n)^(5n)', 'x*(1 + 0.05)**2 + (1 + 0.05/12)**(5*12)', ['x']],
  [['r := 1/20', 'f(t) := (1 + r)^t'], 'f(x)', '(1 + 0.05)**x', ['x']],
  [['r := 1/4', 'i := 5/100'], '(1 - r)^5*x + i', '(1 - (1/4))**5*x + 0.05', ['x']],
  [['θ := 30 unidad_deg'], 'sin(θ)*x', 'sin((pi/6))*x', ['x']],
])('%s above %s', (definiciones, expresion, python, libres, opciones) =>
  expect(prepara(definiciones, expresion, opciones)).toMatchObject({ python, libres }),
);

test('values with units stay letters when the caller wants to tell of them', () => {
  // The call fills this list: a is used twice but received once, while n has no unit and goes in
  // as 4.
  const conUnidades: ConUnidad[] = [];
  const { python, libres } = prepara(['a := 2 m/s^2', 'n := 4'], 'a*t + a*n', {}, conUnidades);
  expect([python, libres, conUnidades.map((c) => c.nombre)]).toEqual(['a*t + a*4', ['a', 't'], ['a']]);
});

// As where the sheet calculates it with numbers.
test.each([
  [['a := 2', 'f(x) := a*x', 'a := 5'], 'f(x) + a', '2*x + 5'],
  [['f(x) := x^2', 'g(x) := f(x) + 1', 'f(x) := x^3'], 'g(x) + f(x)', 'x**2 + 1 + x**3'],
  [['f(x) := x^2', 'f(x) := f(x) + 1'], 'f(x)', 'x**2 + 1'],
  [['a := 2', 'f(x) := a*x', 'g(a) := f(a)'], 'g(t)', '2*t'],
  [['k := 3', 'f(t) := k*t'], 'f(k)', '3*k', 'k'],
  // f(3) = 12 may ask for the a of f
  [['a := 2', 'f(x) := a*x', 'a := 5'], 'f(3)', 'a*3', 'a'],
  // first the derivative, then its letter's value
  [['f(x) := x^3', 'x := 2'], "f'(x)*x", 'Subs(Derivative(x**3, (x, 1)), x, 2)*2'],
  [['F(x) := integral(x^2, x)'], 'F(3) - F(t)', 'Subs(Integral(x**2, x), x, 3) - Subs(Integral(x**2, x), x, t)'],
  [['F(x) := integral(t^2, t, 0, x)'], 'F(3)', 'Integral(t**2, (t, 0, 3))'],
])('below %j, %s is written %s', (definiciones, expresion, python, letra = '') => {
  // A letter asked for stays one inside f only if the expression itself doesn't contain it: f(3)
  // gives a*3, but in f(k) the k outside is the letter and the k of f keeps its 3.
  expect(prepara(definiciones, expresion, { excluir: [letra] }).python).toBe(python);
});

// Each text is a fragment of the message, so rewording an error can break these.
test('what cannot be written says why', () => {
  // The empty list matters: with it v stays a letter, and one letter can't be both 2 m and 5 m.
  expect(() => prepara(['v := 2 m', 'f(x) := v*x', 'v := 5 m'], 'f(x) + v', {}, [])).toThrow('otro valor de «v»');
  expect(() => prepara(['f(n) := n*f(n-1)'], 'f(x)')).toThrow('se llama a sí misma');
  // Each function uses the one before twice, so f_30 written out would hold 2^30 copies of f_0,
  // over a thousand million.
  const dobles = Array.from({ length: 30 }, (_, k) => `f_${k + 1}(x) := f_${k}(x)*f_${k}(x + 1)`);
  expect(() => prepara(['f_0(x) := x', ...dobles], 'f_30(x)')).toThrow('demasiado larga');
  expect(() => prepara([], '[a, x][1]*x')).toThrow('ponle nombre');
  expect(() => prepara([], 'int(2.5x^2, x, 0, 2)')).toThrow('espera 1 argumento');
  // With plain numbers the same function simply goes in as its result, as desv([2, 4]) does above.
  expect(() => prepara([], 'desv([1 unidad_m, 2 unidad_m])*x')).toThrow('termina la fórmula en «=»');
});
