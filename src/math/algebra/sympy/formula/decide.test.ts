import { describe, expect, test } from 'vitest';
import { ALIAS, COMANDOS } from '../../../../core/lenguaje/funciones';
import { hojaCon } from '../hoja.prueba';
import type { Decision } from '../tipos';
import { ENCARGOS } from './comandos';
import { tareaDeSentencia } from './decide';
import { partePegadas } from './pegadas';

type Campos = Record<string, unknown>;

/** Formula → what the engine is asked, or a part of what the user reads instead. */
const TAREAS: Record<string, [formula: string, tarea: Campos | string][]> = {
  equations: [
    ['x^2 - 5x + 6 = 0 ->', { operacion: 'resolver', expresion: 'x**2 - 5*x + 6 = 0', variable: 'x', nombres: ['x'] }],
    ['v = v_0 + a*t ->', { operacion: 'resolver', variable: 't', nombres: ['v', 'v_0', 'a', 't'] }],
    ['v = v_0 + a*t -> a', { operacion: 'resolver', variable: 'a' }],
    // the letter that stands alone already is not asked for
    ['x = 3t^2 + 1 ->', { operacion: 'resolver', variable: 't' }],
    ['v = k*f', 'Hay varias letras sin valor (k, f): indica cuál es la incógnita. Escríbela detrás de la flecha: → k.'],
    ['x = 3 ->', { operacion: 'resolver', variable: 'x' }],
    ['x = 3 - x ->', { operacion: 'resolver', variable: 'x' }],
    ['despejar(V = R*i, i) =', { operacion: 'despejar', expresion: 'V = R*i_', variable: 'i_' }],
    // a line or a circle is solved for its y, and y = x² asks nothing
    ['3x + 4y = 12', { operacion: 'resolver', variable: 'y' }],
    ['y = x^2 - 4', 'Es la ecuación de una curva'],
    ['y = x^2 - 4 ->', { operacion: 'resolver', variable: 'x' }],
    // a could be the year
    ['x^2 = a', { operacion: 'resolver', expresion: 'x**2 = a', variable: 'x' }],
    [
      'p*q = 6 ->',
      'Hay varias letras sin valor (p, q): indica cuál es la incógnita. Escríbela detrás de la flecha: → p.',
    ],
    // the real and the imaginary part, each an equation
    ['x + y*i = 2 + 3i ->', { operacion: 'sistema', variables: 'x y', reales: 1 }],
    ['z + 2i = 3x', { operacion: 'resolver' }],
    ['2 + 3 = 5 ->', 'No hay ninguna incógnita'],
    ['solve(x + y = 3, x - y = 1) =', { operacion: 'sistema', ecuaciones: 'x + y = 3\nx - y = 1', variables: 'x y' }],
    ['solve(2R + Omega = 8, R - 2Omega = -1) =', { ecuaciones: '2*R + Omega = 8\nR - 2*Omega = -1' }],
    ['solve(m + n = 3, m - n = k) =', { operacion: 'sistema', variables: 'm n' }],
    ['solve(a + b = x, a - b = y) -> a, b', { operacion: 'sistema', variables: 'a b' }],
    // a space e is no number, nor is this i imaginary
    ['solve(e = 80t, e = 300 - 120t) ->', { ecuaciones: 'e_ = 80*t\ne_ = 300 - 120*t', variables: 'e_ t' }],
    ['solve(i + j = 10, i - j = 2) ->', { variables: 'i_ j' }],
    ['solve(x + y*i = 2, x - y = 1) ->', { ecuaciones: 'x + y*I = 2\nx - y = 1' }],
    ['solve(y = e*x, y = e) ->', { ecuaciones: 'y = E*x\ny = E' }],
    ['e = 80t ->', { expresion: 'e_ = 80*t', variable: 't' }],
    ['e^2 = 9 ->', { variable: 'e_' }],
    // the y needs the other letter, and a third one stays in the answer
    ['solve(x + y = 3, x - y = 1) -> y', { operacion: 'sistema', variables: 'y x' }],
    ['solve(m*x + y = 1, x + m*y = 1) -> x, y, m', { variables: 'x y', nombres: ['m', 'x', 'y'] }],
    ['x + y = 5 -> x, y', { operacion: 'resolver', variable: 'x' }],
    ['solve(x^2 < 4, x) ->', { operacion: 'desigualdad', expresion: 'x**2 < 4', variable: 'x' }],
    ['-3 < 2x + 1 < 7 ->', { operacion: 'desigualdad', expresion: '(-3 < 2*x + 1) and (2*x + 1 < 7)' }],
    ['0 < x ∧ x^2 < 4 ->', { operacion: 'desigualdad', expresion: '(0 < x) and (x**2 < 4)' }],
  ],
  'differential equations': [
    [
      "dsolve(y'' + 4y = 0, y(0) = 1, y'(0) = 0) =",
      {
        operacion: 'edo',
        expresion: 'Derivative(y(x), (x, 2)) + 4*y(x) = 0',
        dependiente: 'y',
        independiente: 'x',
        condiciones: "y(0) = 1\ny'(0) = 0",
        nombres: [],
      },
    ],
    ['dy/dx = k*x*y ->', { operacion: 'edo', expresion: 'Derivative(y(x), (x, 1)) = k*x*y(x)', nombres: ['k'] }],
    ["L*I' + R*I = V ->", { expresion: 'L*Derivative(I(x), (x, 1)) + R*I(x) = V', dependiente: 'I' }],
    ["x' = 2x ->", { operacion: 'edo', dependiente: 'x', independiente: 't' }],
    ["x'' + 4x = 0 -> x", { operacion: 'edo', dependiente: 'x', independiente: 't' }],
    ["solve(y' + 2y = 0, y) =", { operacion: 'edo', dependiente: 'y' }],
    ["y' + k*y = 0 -> k", { operacion: 'resolver', variable: 'k' }],
    ["y'' + 4y = u(t - 2) ->", { expresion: 'Derivative(y(t), (t, 2)) + 4*y(t) = Heaviside(t - 2)' }],
    ['(d^2*y)/(dx^2) + y = 0 ->', { expresion: 'Derivative(y(x), (x, 2)) + y(x) = 0' }],
    ['y^((4)) - 16y = 0 ->', { expresion: 'Derivative(y(x), (x, 4)) - 16*y(x) = 0' }],
    ['y^4 - 16y = 0 ->', { operacion: 'resolver' }],
    ["dsolve(x' = y, y' = -x) ->", { operacion: 'edo_sistema', funciones: 'x y', independiente: 't' }],
    [
      "resolver(x' = y, y' = -x, x(0) = 1, y(0) = 0) ->",
      { operacion: 'edo_sistema', expresion: expect.stringMatching(/\nx\(0\) = 1\ny\(0\) = 0$/) },
    ],
    ["resolver(y' = 2y, y(0) = 3) ->", { operacion: 'edo', condiciones: 'y(0) = 3' }],
    ["y' + z' = 0 ->", 'Aquí hay 2 funciones incógnita (y, z)'],
    ["y'(t) + y'(x) = 0 ->", 'derivadas parciales'],
    ["y'(y) = 1 ->", '«y» no puede ser a la vez'],
  ],
  calculus: [
    [
      'Derivative(x^3, x) =',
      { operacion: 'derivada', expresion: 'x**3', variable: 'x', orden: 1, punto: '', nombres: ['x'] },
    ],
    ['derivada(t^3, t, 2) =', { operacion: 'derivada', variable: 't', orden: 2 }],
    ['Derivative(x^k, x, n) =', { operacion: 'simplificar', expresion: 'Derivative(x**k, x, n)' }],
    ['integral(x^2, x, 0, 3) =', { operacion: 'integral', a: '0', b: '3' }],
    ['integral(x^2, 0, 1) =', 'le falta la letra'],
    ['integral(x^2, x, 0, 1, 5) =', 'sobra «5»'],
    ['derivada(x^2, x, 2, 7) =', 'sobra «7»'],
    ['factor(x^2 - 4, x, 7) =', 'sobra «7»'],
    ["dsolve(y' = 2y, y(0) = 1, 5 ) =", 'sobra «5»'],
    ['solve(x = 2 , 5) =', 'sobra «5»'],
    ['Integral(sen(u), u) =', { operacion: 'integral', variable: 'u', a: '', b: '' }],
    ['Integral(Integral(x*y, x, 0, 2), y, 0, 1) ->', { operacion: 'simplificar' }],
    ["f'(x) =", '«f» no está definida'],
    ['Derivative(f, y, x) =', '«f» no está definida'],
    ['Integral(2f(x), x, a, b) =', '«f» no está definida más arriba. Escribe su fórmula: f(x) := …'],
    ['Integral(x(x + 1), x) =', { operacion: 'integral' }],
    ['Integral(Integral(x*y, A)) =', 'integral en dA le faltan los límites'],
    ['Integral(f, s, C) =', 'falta uno de sus dos límites'],
    ['Limit(1/x, x, 0, -1) =', { operacion: 'limite', punto: '0', lado: 'izquierda' }],
    ['limite(sen(x)/x, x, 0) =', { operacion: 'limite', lado: 'ambos' }],
    ['Sum(1/i^2, i, 1, inf) =', { operacion: 'sumatoria', expresion: '1/i_**2', variable: 'i_', hasta: 'oo' }],
    ['grad(x^2*y + z) =', { operacion: 'simplificar', expresion: '_grad(x**2*y + z)', nombres: ['x', 'y', 'z'] }],
  ],
  'series and transforms': [
    ['series(sen(x), pi/2, 5) =', { operacion: 'serie_taylor', centro: 'pi/2', terminos: '5', variable: 'x' }],
    ['maclaurin(e^x, 6) =', { operacion: 'serie_taylor', expresion: 'E**x', centro: '0', terminos: '6' }],
    ['series(ln(u), u, 1, 4) =', { variable: 'u', centro: '1', terminos: '4' }],
    ['seriefourier(x, pi, 4) =', { operacion: 'serie_fourier', L: 'pi', terminos: '4' }],
    ['series(sen(x), x, 5) =', 'es el PUNTO'],
    ['series(sen(x)) =', 'series(f, centro, términos)'],
    ['laplace(sen(3t), t, s) =', { operacion: 'laplace', variable: 't', salida: 's', nombres: ['t', 's'] }],
    ["laplace(y'') =", { expresion: 'Derivative(y(t), (t, 2))', nombres: ['t', 's'], funciones: ['y'] }],
    ["laplace(y' + 2y(t)) =", { funciones: ['y'] }],
    ['laplace(f(t)) =', '«f» no está definida'],
    ['laplace(t u(t - 2)) =', { expresion: 't*Heaviside(t - 2)' }],
    ['laplace(3*u*(t - 2)) =', { expresion: '3*u*(t - 2)' }],
    ['laplace(u(s - 1)) =', { expresion: 'u*(s - 1)' }],
    ['ifourier(e^(-k^2), k, x) =', { operacion: 'fourier_inversa', variable: 'k', salida: 'x' }],
    ['laplace(f, t, t) =', 'tienen que ser distintas (llegó «t»'],
    ['laplace(f, 2t, s) =', 'la segunda casilla es la VARIABLE'],
    ['laplace(f, t, s, x) =', 'como mucho tres casillas'],
  ],
  'forms and matrices': [
    ['(x - 2)(x - 3) ->', { operacion: 'desarrollar' }],
    ['(x^2 - 1)/(x - 1) ->', { operacion: 'simplificar' }],
    ['x^2 - 1 -> factorizar', { operacion: 'factorizar', expresion: 'x**2 - 1' }],
    ['x^2 = 1 -> factorizar', { operacion: 'factorizar', expresion: 'x**2 - 1' }],
    ['sen(2x) -> expandir', { operacion: 'desarrollar' }],
    ['x^2 -> hazlo ya', 'No entiendo «hazlo ya»'],
    ['1/x -> asintotas', 'No entiendo «asintotas»'],
    ['apart(1/(x^2 - 1)) =', { operacion: 'fracciones_parciales' }],
    ['gaussjordan([1, 2; 3, 4]) =', { operacion: 'mat_rref', A: 'Matrix([[1, 2], [3, 4]])' }],
    ['gaussjordan(A) =', '«A» no está definida más arriba'],
    [
      'linsolve([2, 1; 1, 3], [3; 5]) =',
      { operacion: 'sistema_matricial', ecuaciones: '(2)*x + (1)*y = 3\n(1)*x + (3)*y = 5', variables: 'x y' },
    ],
    ['[2, 1; 1, 3]*[p, q] = [3, 5] ->', { ecuaciones: '(2)*p + (1)*q = 3\n(1)*p + (3)*q = 5', variables: 'p q' }],
    ['[2, 1; 1, 3]*x = [3; 5] -> x', { operacion: 'sistema_matricial', variables: 'x1 x2' }],
    ['2*laplace(t) ->', 'escríbelo solo en su fórmula'],
  ],
};

const decide = (linea: string, ...definiciones: string[]): Decision => {
  const [st, sitio] = hojaCon(...definiciones)(linea);
  try {
    return tareaDeSentencia(st, sitio);
  } catch (error) {
    return { error: (error as Error).message };
  }
};

describe.each(Object.entries(TAREAS))('%s', (_, filas) => {
  test.each(filas)('%s', (formula, esperado) => {
    const decidida = decide(formula);
    if (typeof esperado !== 'string') expect(decidida).toMatchObject({ tarea: esperado });
    else expect('error' in decidida && decidida.error).toContain(esperado);
  });
});

test('every order of the language has its work', () => {
  const nombres = [...COMANDOS].map((n) => ALIAS.get(n) ?? n);
  expect(nombres.filter((n) => !Object.hasOwn(ENCARGOS, n))).toEqual([]);
});

describe('with a sheet above', () => {
  test.each<[definiciones: string[], formula: string, esperado: Campos]>([
    [['a := 3'], 'a*x = 6 ->', { tarea: { expresion: '3*x = 6', variable: 'x' } }],
    [
      ['x := 5'],
      'x^2 = 25 ->',
      { tarea: { expresion: 'x**2 = 25', variable: 'x' }, lecturas: [expect.stringContaining('«x» ya tiene')] },
    ],
    [['a(n) := 3n - 1'], 'Limit(a_n/n, n, inf) =', { tarea: { operacion: 'limite', expresion: '(3*n - 1)/n' } }],
    [[], 'Limit(a_n/n, n, inf) =', { error: expect.stringContaining('término general: a(n) := …') }],
    [
      ['A := [1, 2; 3, 4]', 'B := [0, 1; 1, 0]'],
      'AX + B = 2A',
      {
        tarea: {
          operacion: 'ecuacion_matricial',
          expresion:
            'Matrix([[1, 2], [3, 4]])*Matrix([[X_11, X_12], [X_21, X_22]]) + Matrix([[0, 1], [1, 0]]) = 2*Matrix([[1, 2], [3, 4]])',
          celdas: 'X_11 X_12\nX_21 X_22',
        },
      },
    ],
    // the sheet has no value for such a matrix
    [['A := [1, a; 2, 3]'], 'abs(A) = 0', { tarea: { expresion: 'det(Matrix([[1, a], [2, 3]])) = 0', variable: 'a' } }],
    // and takes this one for metres, or has a value for its letter
    [['M := [m, 1; 4, m]'], 'abs(M) = 0', { tarea: { expresion: 'det(Matrix([[m, 1], [4, m]])) = 0', variable: 'm' } }],
    // what a function says does not change with a letter further down
    [
      ['f(x) := x^3 + a*x^2 + b*x'],
      "dsolve(f'(1) = 0, f(1) = 2) ->",
      { tarea: { operacion: 'sistema', variables: 'a b' } },
    ],
    [['a := 2', 'f(x) := a*x', 'a := 5'], 'f(x) =', { tarea: { expresion: '2*x' } }],
    [
      ['f(x) := a*x', 'a := 5'],
      'f(x) =',
      { tarea: { expresion: 'a*x' }, lecturas: ['«f» no ve el valor de «a»: está escrito debajo de la función.'] },
    ],
    [['f(x) := a*x', 'a := 5'], 'f(x) = 2a', { tarea: { expresion: 'a*x = 2*a', variable: 'x' } }],
    [['f(x) := e^x', 'e := 5'], 'f(x) =', { tarea: { expresion: 'E**x' } }],
    [['a := 2', 'f(x) := ax + a', 'a := 5'], 'f(x) = 8', { tarea: { expresion: '2*x + 2 = 8' } }],
    [['f(x) := x^2', 'g(x) := 2f(x)', 'f(x) := x^3'], 'g(x) =', { tarea: { variable: 'x' } }],
    // as d/dx f(x), which tells its rules
    [['f(x) := x^3'], "f''(x) =", { tarea: { operacion: 'derivada', expresion: 'x**3', variable: 'x', orden: 2 } }],
    // derived first, and then worth what it is for that x
    [['f(x) := x^3', 'x := 2'], "f'(x) ->", { tarea: { operacion: 'simplificar' } }],
    [['f(x) := x^3', 'x := 2'], "m = f'(x)", { tarea: { expresion: 'm = Subs(Derivative(x**3, (x, 1)), x, 2)' } }],
    [['F(x) := Integral(x^2, x)'], 'F(3) - F(0) =', { tarea: { expresion: expect.stringContaining('x, 3)') } }],
    // a function by its name alone
    [['f(x, y) := x^2*y'], 'grad(f) =', { tarea: { nombres: ['x', 'y'] } }],
    [['f(x) := e^x'], 'taylor(f, 0, 3) =', { tarea: { expresion: 'E**x', variable: 'x' } }],
    // the X of an older exercise
    [
      ['A := [1, 2; 3, 4]', 'X := [1, 0; 0, 1]', 'B := [2, 0; 1, -1]'],
      'A*X = B',
      { tarea: { operacion: 'ecuacion_matricial' } },
    ],
    [['A := [1, 2; 3, 4]', 'X := [1, 0; 0, 1]'], 'A*X = A -> X', { tarea: { operacion: 'ecuacion_matricial' } }],
    [['A := [1, 2; 3, 4]', 'B := [2, 0; 1, -1]'], 'A*B = B', { error: 'falso' }],
    // the a of another exercise was a vector
    [['a := [1, 2]'], 'a*x^2 + b*x + c = 0', { tarea: { variable: 'x', nombres: ['a', 'x', 'b', 'c'] } }],
    [['a := [1, 2]'], 'solve(a*x + y = 7, x + y = 3) =', { tarea: { variables: 'x y', nombres: ['a', 'x', 'y'] } }],
    [['u := [3, 4]'], 'abs(u) = k', { tarea: { variable: 'k', nombres: ['k'] } }],
    [['M := [2m, 1; 4, 3m]'], 'abs(M) = 0 ->', { tarea: { variable: 'm' } }],
    [['u := [1, t]', 'v := [2, t]', 'd := u*v'], 'd = 6 ->', { tarea: { expresion: '((1)*(2) + (t)*(t)) = 6' } }],
    [
      ['k := 3', 'M := [k, 1; 4, k]'],
      'abs(M) = 0 ->',
      { tarea: { variable: 'k' }, lecturas: [expect.stringContaining('«k» ya tiene')] },
    ],
    [['k := 3', 'M := [k, a; 4, k]', 'k := 5'], 'abs(M) ->', { tarea: { expresion: 'det(Matrix([[3, a], [4, 3]]))' } }],
    // the inverse of a function is no power of it
    [
      ['f(x) := 3x - 2', 'x := 7', 'y := 4'],
      'f^(-1)(x) ->',
      { tarea: { operacion: 'resolver', expresion: '3*y - 2 = x', variable: 'y' } },
    ],
    [['f(x) := 3x - 2'], 'y = f^(-1)(4)', { tarea: { expresion: '3*y - 2 = 4', variable: 'y' } }],
    [['f(x) := 3x - 2'], 'f(f^(-1)(5)) ->', { error: expect.stringContaining('La inversa de «f»') }],
    [['F := [3 N, 4 N]'], 'abs(F) ->', { avisos: [expect.stringContaining('en unidades del SI')] }],
    [['M := [1, 2; 3, 4]'], 'abs(M) = 0 ->', { error: expect.stringContaining('No hay ninguna incógnita') }],
    [['A := [1, 2; 3, 4]', 'B := [0, 1; 1, 0]'], 'A*B = B*A', { error: 'falso' }],
    [['A := [1, 2; 3, 4]'], 'abs(A) = -2', { error: 'verdadero' }],
    [['u := [1, 2]', 'v := [2, -1]'], 'u*v = 0', { error: 'verdadero' }],
    [['u := [1, 2, 3]', 'v := [2, 4, 6]'], 'u×v = 0', { error: 'verdadero' }],
    [['x := [1, 2, 3]'], 'media(x) = 2', { error: 'verdadero' }],
    [['x := [1, 2, 3]'], '3x + 1 = 22', { tarea: { variable: 'x' } }],
    [['x := [1, 2, 3]'], 'abs(x) = 3', { tarea: { variable: 'x' } }],
    [['x := [1, 2, 3]'], 'sen(x) = 0.5', { tarea: { variable: 'x' } }],
    [['k := 3', 'M := [k, 1; 4, k]'], 'abs(M) = 5', { tarea: { variable: 'k' } }],
    [['k := 20', 'u := [k, 2]', 'w := [3, -6]'], 'u*w = 0 ->', { tarea: { variable: 'k' } }],
    [['d := 20', 'M := [2d, 1; 6, 3]'], 'abs(M) = 0 ->', { tarea: { variable: 'd' } }],
    [['A := [1, m; m, 1]'], 'rango(A) ->', { tarea: { operacion: 'mat_rango', A: 'Matrix([[1, m], [m, 1]])' } }],
    [
      ['u := [2, m]', 'v := [1, 2]'],
      'u = k*v ->',
      { tarea: { operacion: 'sistema', ecuaciones: '2 = (k)*(1)\nm = (k)*(2)', variables: 'm k' } },
    ],
    // a form is asked for, and not its value
    [
      ['x := 4', 'a := 2'],
      'factor(x^2 - a^2) =',
      {
        tarea: { expresion: 'x**2 - a**2' },
        lecturas: [expect.stringContaining('«x» es aquí una letra'), expect.any(String)],
      },
    ],
    [['x := 4'], '(x + 1)^2 -> desarrollar', { tarea: { expresion: '(x + 1)**2' } }],
    [['x := 4'], '(x + 1)^2 ->', { tarea: { expresion: '(4 + 1)**2' } }],
    [['n := 360'], 'factor(n) =', { tarea: { expresion: '360' } }],
    // a letter that goes away is not asked for, and what is left may be a constant of physics
    [['g := 9.8 m/s^2'], 'm*g*sin(30 deg) = m*a', { tarea: { variable: 'a' } }],
    [
      ['r := 7000 km', 'v := 7 km/s'],
      'G*M*m/r^2 = m*v^2/r',
      { tarea: { variable: 'M' }, conUnidades: { nombres: ['r', 'v', 'G'] } },
    ],
    [['r := 7000 km', 'v := 7 km/s'], 'G*M*m/r^2 = m*v^2/r -> M', { conUnidades: { nombres: ['r', 'v', 'G'] } }],
    [['g := 9.8 m/s^2', 'v := 7 m/s', 'h := 3 m'], 'm*g*h = m*v^2/2', { error: expect.stringContaining('(g, h, v)') }],
    [[], 'a*x = b*x', { tarea: { variable: 'x' } }],
    // data stay data, and the unknowns are looked for anew
    [
      ['k := 3', 'x := 5'],
      'solve(2x + k*y = 10, x - y = 1) =',
      {
        tarea: { ecuaciones: '2*x + 3*y = 10\nx - y = 1', variables: 'x y' },
        lecturas: [expect.stringContaining('«x»')],
      },
    ],
    [['x := 5', 'y := 7', 'z := 1'], 'solve(x + y + z = 6, x = y, x + z = 4) =', { tarea: { variables: 'x y z' } }],
    [['x := 5'], 'solve(x + y = 10, x - y = 2, x, y) =', { tarea: { variables: 'x y' } }],
    [['F := 9 N', 'm := 2 kg'], 'solve(F = m*a, v = a*3 s) =', { tarea: { variables: 'a v' } }],
    [
      ['v := 9 m/s', 'a := 2 m/s^2', 't := 4 s', 'x := 3 m'],
      'solve(v = a*t, x = v*t) =',
      { tarea: { variables: 'v x' } },
    ],
    // the letter of a derivative is its own, whatever it is worth above
    [['t := 3'], "(3t^2)' =", { tarea: { operacion: 'derivada', expresion: '3*t**2', variable: 't' } }],
    [['x := 5'], "(a*x^2 + b)'' =", { tarea: { expresion: 'a*x**2 + b', variable: 'x', orden: 2 } }],
    [['t := 3'], "(3t^2)'(2) + 1 =", { tarea: { expresion: 'Subs(Derivative(3*t**2, t), t, 2) + 1' } }],
    [
      ['b := 5', 'x := 7'],
      'x = (b ± sqrt(b^2 - 24))/2',
      { tarea: { expresion: '(x - (5 + sqrt(5**2 - 24))/2)*(x - (5 - sqrt(5**2 - 24))/2) = 0', variable: 'x' } },
    ],
    [['x := 20 unidad_m'], 'Derivative(x^2 + 3x, x) =', { tarea: { operacion: 'derivada', expresion: 'x**2 + 3*x' } }],
    [['t := 3'], 'integral(t^2) =', { tarea: { operacion: 'integral', expresion: 't**2', variable: 't' } }],
    [['x := 5', 'k := 2'], "(k*x*t)' =", { tarea: { expresion: '2*5*t', variable: 't' } }],
    [[], "(x*y')' = 0", { tarea: { operacion: 'edo', dependiente: 'y' } }],
    [['t := 3'], 'laplace(t^2, t, s) =', { tarea: { expresion: 't**2' } }],
    [['x := 3'], 'div([x^2, y]) =', { tarea: { expresion: '_div(Matrix([[x**2], [y]]))' } }],
    [['dy := 2', 'dx := 1'], 'dy/dx + q ->', { tarea: { expresion: '2/1 + q' } }],
    [
      ['A := [1/3, 2; 3, 4]'],
      'inversapasos(A) =',
      { tarea: { A: 'Matrix([[1/3, 2], [3, 4]])' }, rotulo: { de: 'A^{-1} = ', a: 'A^{-1} = ' } },
    ],
    [
      ['M := [1, 2; 3, 4]', 'B := M*M'],
      'detpasos(B) =',
      { tarea: { A: 'Matrix([[7, 10], [15, 22]])' }, rotulo: { a: '\\det B = ' } },
    ],
    [['F := [1 unidad_m, 2 unidad_m]'], 'gaussjordan(F) =', { error: expect.stringContaining('tiene unidades') }],
    [
      ['a := 2.5 unidad_m/unidad_s^2', 'v_0 := 3 unidad_m/unidad_s'],
      'v = v_0 + a*t ->',
      {
        tarea: { expresion: 'v = v_0 + a*t' },
        conUnidades: {
          nombres: ['v_0', 'a'],
          aviso: expect.stringMatching(/«v_0» \(3 m\/s\) y «a» \(2,5 m\/s²\) están definidas.*«t := … =»/),
        },
      },
    ],
    [['R := 2 unidad_ohm', 'I := 3 unidad_A'], 'V = R*I', { error: expect.stringContaining('escribe «:=»') }],
    [['R := 2 unidad_ohm', 'I := 3 unidad_A'], 'V = R*I ->', { tarea: { variable: 'V' } }],
    // what stands alone is asked for when the other side is to be worked out
    [['f(x) := x^2'], "y = f'(3)*(x - 3) + f(3)", { tarea: { operacion: 'resolver', variable: 'y' } }],
    [['f(x) := x^2'], 'y = x + 1 ->', { tarea: { variable: 'x' } }],
    // a function without its brackets is a letter, but for a whole side
    [['x(t) := t^2 + 1'], 'x^2 - 5x + 6 = 0', { tarea: { expresion: 'x**2 - 5*x + 6 = 0', variable: 'x' } }],
    [['x(t) := t^2 + 1'], 'x - 1 < 5 ->', { tarea: { variable: 'x' } }],
    [['x(t) := 2t', 'y(t) := 3t'], 'solve(x + y = 10, x - y = 4) =', { tarea: { variables: 'x y' } }],
    [['x(t) := t^2 + 1'], 'factor(x^2 - 9) =', { tarea: { expresion: 'x**2 - 9' } }],
    [['f(x) := x^2'], 'f = 9 ->', { tarea: { expresion: 'x**2 = 9' } }],
    [['f(x) := x^2', 'g(x) := 2x'], 'f = g ->', { tarea: { expresion: 'x**2 = 2*x' } }],
    // a law of a book has none, but f = 2x asks where it is cut
    [['x(t) := 5 + 3t + 2t^2'], 'x = v*t ->', { tarea: { expresion: 'x = v*t' } }],
    [['x(t) := 5 + 3t + 2t^2', 'v(t) := 3 + 4t'], 'x = v*t ->', { tarea: { expresion: 'x = v*t' } }],
    [['x(t) := 5 + 3t + 2t^2'], 'x = 20*t ->', { tarea: { expresion: 'x = 20*t', variable: 't' } }],
    [['v(t) := 3 + 4t'], 'v = d/t ->', { tarea: { expresion: 'v = d/t' }, lecturas: [expect.any(String)] }],
    [['f(x) := 2x + 1'], 'f = 1/T ->', { tarea: { expresion: 'f = 1/T' } }],
    [['f(x) := x^2'], 'f = 2x ->', { tarea: { expresion: 'x**2 = 2*x' } }],
    [['f(x) := x^2', 'g(x) := 2x'], 'f - g = 0 ->', { tarea: { expresion: 'x**2 - 2*x = 0' } }],
    // what has a value above is not what is asked for
    [['P := 2 unidad_Pa', 'V := 3 unidad_m^3'], 'P*V = n*8 ->', { tarea: { variable: 'n' } }],
    [
      ['R := 2 unidad_ohm', 'U := 3 unidad_V'],
      'solve(R*i_1 + R*i_2 = U, i_1 = i_2) =',
      { tarea: { operacion: 'sistema', variables: 'i_1 i_2' } },
    ],
  ])('%j %s', (definiciones, formula, esperado) => expect(decide(formula, ...definiciones)).toMatchObject(esperado));
});

test('units written in the formula are not lost without a word', () => {
  expect(decide('x = 3 unidad_km + 2 unidad_m ->')).toMatchObject({
    avisos: [expect.stringMatching(/«km» y «m» se pasaron al SI/)],
  });
  expect(decide('sen(30 unidad_deg)*x ->')).not.toHaveProperty('avisos');
});

test('an unknown that is not there says which glued name may hide it', () => {
  expect(decide('despejar(q = v + atz, t) =')).toMatchObject({
    error: expect.stringContaining('«atz» es UN nombre de varias letras'),
  });
});

describe('glued letters', () => {
  const lee = (linea: string, ...definiciones: string[]): [string, string[]] => {
    const [st, sitio] = hojaCon(...definiciones)(linea);
    const { st: partida, avisos } = partePegadas(st, sitio);
    const d = tareaDeSentencia(partida, sitio);
    return ['error' in d ? d.error : String(d.tarea.expresion), avisos];
  };

  test.each<[linea: string, expresion: string, partidas: string[], definiciones?: string[]]>([
    ['v = v_0 + at + t ->', 'v = v_0 + a*t + t', ['at']],
    ['F = ma -> a', 'F = m*a', ['ma']],
    ['pH = -log(H) -> H', 'pH = -log(H, 10)', []],
    // neither letter stands alone
    ['v = v_0 + at ->', 'v = v_0 + a*t', ['at']],
    ['y = 3ft + q -> q', 'y = 3*ft + q', []],
    ['y = mas + n -> n', 'y = mas + n', []],
    ['A = Pe^(r*t) -> t', 'A = P*E**(r*t)', ['Pe']],
    ['mu_e*5 = rho_a + eps_r -> mu_e', 'mu_e*5 = rho_a + eps_r', []],
    ['factor(2ax + 2ay) =', '2*a*x + 2*a*y', ['ax', 'ay']],
    ['m = dV -> V', 'm = d*V', ['dV']],
    // what the other side measures tells a letter with its subscript from a product
    ['hf = W_0 + mv^2 -> v', 'h*f = W_0 + m*v**2', ['hf', 'mv']],
    ['hf = E_2 - E_1 -> f', 'h*f = E_2 - E_1', ['hf']],
    ['hf = h_0 - gt^2 -> t', 'hf = h_0 - g*t**2', ['gt']],
    ['vm = d/t -> t', 'vm = d/t', []],
    ['vt = v_0 + at -> a', 'vt = v_0 + a*t', ['at']],
    ['vt = d -> t', 'v*t = d', ['vt']],
    ['mv = Ft -> t', 'm*v = F*t', ['mv', 'Ft']],
    ['C1V1 = C2V2 -> V2', 'C1*V1 = C2*V2', ['C1V1', 'C2V2']],
    ["x' = x - vt ->", 'Derivative(x(t), (t, 1)) = x(t) - v*t', ['vt']],
    ['xy^2 + y ->', 'x*y**2 + y', ['xy']],
    ["ty' = 2 ->", 't*Derivative(y(t), (t, 1)) = 2', ['ty']],
    ['laplace(tu(t - 2)) =', 't*Heaviside(t - 2)', ['tu']],
    ["y''(t) + 9y(t) = 0 ->", 'Derivative(y(t), (t, 2)) + 9*y(t) = 0', []],
    ['x + at ->', 'x + 3', [], ['at := 3']],
    ['f(x) + 1 ->', '3*x**2 - 12 + 1', [], ['a := 3', 'f(x) := ax^2 - 12']],
    ['f(2) + k ->', 'm*2 + k', [], ['f(x) := mx']],
    ['x + t + unidad_min ->', 'x + t + 60', []],
    ['x + pi + dx ->', 'x + pi + dx', []],
  ])('%s', (linea, expresion, partidas, definiciones = []) => {
    const [texto, avisos] = lee(linea, ...definiciones);
    expect(texto).toBe(expresion);
    expect(avisos.map((a) => /«(.+?)»/.exec(a)![1])).toEqual(partidas);
  });

  /** Law of a class → the unknown, or the letters that the formula asks about. */
  test.each([
    ['F = ma ->', 'm, a'],
    ['PV = nRT ->', 'P, V, n, R, T'],
    ['P = VI ->', 'V, I'],
    ['Q = mcT ->', 'm, c, T'],
    ['Ep = mgh ->', 'm, g, h'],
    ['W = Fd ->', 'F, d'],
    ['C1V1 = C2V2 ->', 'C1, V1, C2, V2'],
    ['vf = vi + at ->', 't'],
    ['xf = xi + v*t ->', 't'],
    ['v = vi + at ->', 't'],
    ['vx = v*cos(α) -> v', 'v'],
    ['Em = Ec + Ep ->', 'Ec, Ep'],
    ['1/Rp = 1/10 + 1/20 ->', 'Rp'],
    ['1/Cx = 1/3 + 1/6 -> Cx', 'Cx'],
    ['ax > 1 ->', 'x'],
    ['mu_d*m = 8 -> mu_d', 'mu_d'],
  ])('%s asks for %s', (linea, letras) => {
    const [st, sitio] = hojaCon()(linea);
    const d = tareaDeSentencia(partePegadas(st, sitio).st, sitio);
    expect('error' in d ? /\((.+?)\)/.exec(d.error)![1] : d.tarea.variable).toBe(letras);
  });

  test('a unit that was taken for a product is named', () => {
    expect(lee('v = v_0 + at + t ->')[1]).toEqual([
      '«at» se leyó como a·t, no como la unidad atmósfera técnica (si es una variable llamada at, defínela más arriba en la hoja).',
    ]);
  });

  test('below a value of its letters a unit that nobody uses is a product, and hf the energy of a photon', () => {
    expect(lee('pV = n*R*T -> p', 'V := 2')).toEqual(['p*2 = n*R*T', []]);
    expect(lee('hf = W + x ->', 'f := 5', 'W := 3')).toEqual(['h*5 = 3 + x', []]);
    expect(lee('hf = h_0 + a*x ->', 'f := 5')[0]).toBe('hf = h_0 + a*x');
  });

  test('beside the name C_b of the sheet C_a is one too', () => {
    const datos = ['C := 5', 'Va := 25', 'Vb := 18', 'Cb := 2'];
    expect(lee('Ca*Va = Cb*Vb ->', ...datos)).toEqual(['Ca*25 = 2*18', []]);
    expect(lee('Ca*Va = x ->', 'C := 5')[1]).not.toEqual([]);
  });

  test('nothing to split: the same statement', () => {
    const [st, sitio] = hojaCon()('x + y ->');
    expect(partePegadas(st, sitio).st).toBe(st);
  });
});

test('a constant of physics is no unknown, and a law whose letters all have values asks for one', () => {
  const gas = ['P := 2 atm', 'n := 1 mol', 'T := 300 K'];
  const tarea = (defs: string[], linea: string): Decision => {
    const [st, sitio] = hojaCon(...defs)(linea);
    return tareaDeSentencia(st, sitio);
  };
  expect(tarea(gas, 'P*V = n*R*T')).toMatchObject({ tarea: { variable: 'V' }, conUnidades: { nombres: [...'PnRT'] } });
  expect(tarea([...gas, 'V := 5 L'], 'P*V = n*R*T')).toMatchObject({
    error: expect.stringContaining('Todas las letras ya tienen valor en la hoja (P, V, n, T)'),
  });
  const cierta = { error: 'verdadero', motivo: { clase: 'comprobada' } };
  expect(tarea([...gas, 'V := 12.3 L', 'R := P*V/(n*T)'], 'P*V = n*R*T')).toMatchObject(cierta);
  expect(tarea([...gas, 'V := 12.3 L', 'R := P*V/(n*T)'], 'P*V = n*R*T ->')).not.toMatchObject(cierta);
  expect(tarea([], '180° = pi rad')).toMatchObject(cierta);
  expect(tarea([], '10 = pi r')).toMatchObject({ tarea: { variable: 'r' } });
  expect(tarea(['V := 5 V', 'I := 2 A'], 'V = R*I')).toMatchObject({ tarea: { variable: 'R' } });
  expect(tarea(['lambda := 500 nm'], 'c = lambda*f')).toMatchObject({ tarea: { variable: 'f' }, conUnidades: {} });
  expect(tarea(['lambda := 500 nm'], 'h*c/lambda = E')).toMatchObject({ tarea: { variable: 'E_' } });
  expect(tarea(['Q := 500 J', 'm := 2 kg'], 'Q = m*c*DeltaT')).toMatchObject({
    error: expect.stringContaining('Hay varias letras sin valor'),
  });
  // a law waits for its data, whichever letters are missing; with the arrow somebody asks
  expect(tarea(['t := 60 s'], 'm = M*I*t/(z*F)')).toMatchObject({ error: expect.stringContaining('→ z') });
  expect(tarea(['t := 60 s'], 'm = M*I*t/(z*F) ->')).toMatchObject({ tarea: { variable: 'z' } });
  expect(tarea(['L := 20 m'], '2x + 2y = L')).toMatchObject({ tarea: { variable: 'y' } });
  expect(tarea(['g := 9.8 m/s^2', 't := 2 s'], 'h = v*t + g*t^2/2')).toMatchObject({ tarea: { variable: 'v' } });
  expect(tarea(['a := 3 m'], 'a^2 + b^2 = c^2')).toMatchObject({ error: expect.stringContaining('(b, c)') });
});

test.each([
  ['2m = v*t', ['m := 2 kg', 'v := 4 m/s'], ['el metro']],
  ['10 N = m*a', ['m := 2 kg', 'N := 3'], ['el newton']],
  ['10 N = m*a', ['m := 2 kg'], undefined],
  ['2*m = v*t', ['m := 2 kg', 'v := 4 m/s'], undefined],
  ['2m = v*t', ['m := 2 kg'], undefined],
  ['m*9.8 m/s^2*h = (1/2) m v^2', ['h := 5 m', 'm := 2 kg'], undefined],
])('%s below %j tells whether a variable was read as a unit', (linea, defs, unidades) => {
  const d = tareaDeSentencia(...hojaCon(...defs)(linea));
  expect('tarea' in d && d.lecturas).toEqual(
    unidades?.map((u) => expect.stringContaining(`${u}, no como tu variable`)),
  );
});

/** Values above, formula → what the engine is asked, or which letters went in with their value. */
test.each<[string[], string, Campos]>([
  [['x := 5', 'f(x) := x^2'], 'f(x + 1) ->', { entraron: ['x'] }],
  [['x := 5', 'f(x) := x^2'], '(f(x + h) - f(x))/h ->', { entraron: ['x'] }],
  [['h := 3', 'f(x) := x^2'], '(f(x + h) - f(x))/h ->', { entraron: ['h'] }],
  [['a := 2', 'b := 3'], '(3a^2*b)*(2ab^2) ->', { entraron: ['a', 'b'] }],
  [['n := 5'], 'sumatoria(k, k, 1, n) ->', { entraron: ['n'] }],
  [['m := 2'], 'rango([1, m; m, 4]) ->', { entraron: ['m'] }],
  [['m := 2'], 'rango([1, m; m, 4]) -> m', { tarea: { A: 'Matrix([[1, m], [m, 4]])' } }],
  // the number of a function's own formula is none of the letters written here
  [['a := 2', 'f(x) := a*x'], 'f(x + 1) ->', { entraron: null }],
  [['a := 2'], 'integral(a*x, x) -> simplificar', { tarea: { operacion: 'integral', expresion: 'a*x' } }],
  [['x := 5', 'P := 20', 'A(x) := x*(P/2 - x)'], 'A(x) = 24 ->', { tarea: { variable: 'x' } }],
  [['C := 1000', 'i := 4%'], '1300 = C*(1 + i)^5 ->', { motivo: { conValor: ['C', 'i'] } }],
  [['F := 12 N', 'm := 2', 'a := 3'], 'F = m*a ->', { motivo: { conValor: ['F', 'm', 'a'] } }],
  // the L of a sine is no length: it is what somebody looks for
  [['L := 2 m', 'n := 1.5'], 'n*sin(L) = sin(90 deg) ->', { motivo: { conValor: ['L'] } }],
  // a rate and a current are no imaginary unit
  [[], '(1 + i)^5 = 1.3 ->', { tarea: { variable: 'i_' } }],
  [['C := 150'], 'C = C_0*(1 + i)^3 -> C_0', { tarea: { expresion: '150 = C_0*(1 + i_)**3' } }],
  [['V := 10 V', 'R := 5 ohm'], 'V = R*i ->', { tarea: { variable: 'i_' } }],
  [[], 'P = i^2*R -> R', { tarea: { expresion: 'P = i_**2*R', variable: 'R' } }],
  [[], 'e = i*R -> R', { tarea: { expresion: 'e_ = i_*R' } }],
  [[], 'i = V/R -> R', { tarea: { expresion: 'i_ = V/R' } }],
  [[], 'V - i*r = i*R -> R', { tarea: { expresion: 'V - i_*r = i_*R' } }],
  [[], 'V - i*R = 0 -> R', { tarea: { expresion: 'V - i_*R = 0' } }],
  [[], '(2 + i)*a = 5 -> a', { tarea: { expresion: '(2 + I)*a = 5' } }],
  [[], 'R*i = V -> R', { tarea: { expresion: 'R*i_ = V' } }],
  [[], 'n*sin(i) = N*sin(r) -> r', { tarea: { expresion: 'n*sin(i_) = N*sin(r)' } }],
  [[], 'V = i*R + i*r -> R', { tarea: { expresion: 'V = i_*R + i_*r' } }],
  [[], 'c = (a + b*i)*(a - b*i) -> c', { tarea: { expresion: 'c = (a + b*I)*(a - b*I)' } }],
  [[], 'a^2 = i -> a', { tarea: { expresion: 'a**2 = I' } }],
  [[], 'r = abs(a + b*i) -> a', { tarea: { expresion: 'r = Abs(a + b*I)' } }],
  [['I := 150', 't := 3'], 'I = C*i*t -> C', { tarea: { variable: 'C', nombres: ['C', 'i_'] } }],
  [['c := 2 + 3i', 'a := 2'], 'c = a + b*i -> b', { tarea: { nombres: ['b'] } }],
  [['b := 2'], 'c = b*i -> c', { tarea: { nombres: ['c'] } }],
  [[], 'z = (1 + i)^3 ->', { tarea: { expresion: 'z = (1 + I)**3' } }],
  [[], '(1 + i)^2 = 2i ->', { error: 'No hay ninguna incógnita en la ecuación.' }],
  [['y := 5', 'x := 2'], 'dy/dx = 2x ->', { tarea: { operacion: 'edo', dependiente: 'y', independiente: 'x' } }],
])('below %j, %s', (hoja, formula, esperada) => {
  const [st, sitio] = hojaCon(...hoja)(formula);
  expect({ entraron: null, ...tareaDeSentencia(partePegadas(st, sitio).st, sitio) }).toMatchObject(esperada);
});
