import { describe, expect, test } from 'vitest';
import '../../../math/formulas/latex';
import { AST } from '../../../core/lenguaje';
import { isUnit } from '../../../core/unidades/lee';
import { sympyAHoja } from '../../../math/algebra/sympy/texto/aHoja';
import { pendienteDe, puntoInicial } from './ecuacion-diferencial';
import { graficaDeResultado } from './grafica';
import { vistaDeParticular } from './ventana-particular';

const lee = (texto: string) => AST.parse(texto, { isUnit, isFunction: () => false });
const grafica = (pregunta: string, texto: string) => graficaDeResultado(lee(pregunta), { texto });

test('the engine writes powers, logarithms and numbers otherwise than the sheet', () => {
  expect(sympyAHoja('x**2*log(x) + E - Abs(x)')).toBe('x^2*ln(x) + e - abs(x)');
});

describe('answers that can be drawn', () => {
  test('the general solution of an equation, over its slope field', () => {
    const g = grafica("y' = y", 'Eq(y(x), C1*exp(x))')!;
    expect(g.view).toMatchObject({ x0: -3, x1: 3, y0: -6, y1: 6 });
    const [campo, ...curvas] = g.traces;
    expect(campo).toMatchObject({ tipo: 'campo', expr: 'y', variable: 'x', variable2: 'y' });
    expect(curvas[0]).toMatchObject({ expr: '(-2)*exp(x)', label: 'C₁ = −2' });
  });

  test.each([
    // second order: no slopes
    ["y'' + y = 0", 'Eq(y(x), C1*sin(x) + C2*cos(x))', 4, 'Familia de soluciones'],
    ["y''' = 0", 'Eq(y(x), C1 + C2*x + C3*x**2)', 4, 'Familia de soluciones'],
    ["dsolve(y' = x, y(0) = 1)", 'Eq(y(x), x**2/2 + 1)', 2, 'Solución particular'],
    ['derivada(x^2, x)', '2*x', 1, ''],
    ['integral(x, x)', 'x**2/2 + C', 1, ''],
  ])('%s', (pregunta, texto, curvas, titulo) => {
    const g = grafica(pregunta, texto)!;
    expect([g.traces.length, g.titulo]).toEqual([curvas, titulo]);
  });

  test.each(['x*y', 'x = 2', '[1, 2]', 'Matrix([[1]])', '3', 'sqrt(-x)*I', 'oo', 'LambertW(x)', 'Eq(y(x), f(x))', ''])(
    'no plot for %s',
    (texto) => expect(grafica('f(x)', texto)).toBeNull(),
  );
});

test('the slope and the initial point of an equation', () => {
  expect(pendienteDe(lee("y' = x*y + 1"), 'y', 'x')).toBe('x*y + 1');
  expect(pendienteDe(lee("dsolve(y'(x) = x, y(2) = 0)"), 'y', 'x')).toBe('x');
  expect(pendienteDe(lee("dsolve(y'(0) = 0)"), 'y', 'x')).toBeNull();
  expect(pendienteDe(lee("y'' = y'"), 'y', 'x')).toBeNull();
  expect(pendienteDe(lee("y' = a*y"), 'y', 'x')).toBeNull();
  expect(puntoInicial(lee("dsolve(y' = y, y(-2) = 1)"), 'y')).toBe(-2);
  expect(puntoInicial(lee("y' = y"), 'y')).toBe(0);
});

test('the window of a particular solution keeps a blow-up out and an oscillation in', () => {
  const explota = vistaDeParticular('1/(1-x)', 'x', 0)!;
  expect(explota).toMatchObject({ x0: -2, auto: false });
  expect(explota.x1).toBeLessThan(1);
  const onda = vistaDeParticular('3*sin(x)', 'x', 0)!;
  expect([onda.x0, onda.x1]).toEqual([-2, 3]);
  expect(vistaDeParticular('ln(x - 10)', 'x', 0)).toBeNull();
  expect(vistaDeParticular('2', 'x', 1)).toEqual({ x0: -1, x1: 4, y0: 1, y1: 3, auto: false });
});
