import { expect, test } from 'vitest';
import { conMotor, logra } from '../motor.prueba';
import { pendiente, vale } from '../vale.prueba';

const PUNTOS = [0.3, 0.8];

conMotor('derivatives, integrals, limits and sums', () => {
  test.each([
    ['x**2*exp(x)', 'x*(x + 2)*exp(x)'],
    ['sin(x)/x', '(x*cos(x) - sin(x))/x**2'],
    ['sin(x)**2', '2*sin(x)*cos(x)'],
    ['cbrt(x)', '1/(3*cbrt(x**2))'],
    ['x**x', 'x**x*(ln(x) + 1)'],
    ['x*ln(abs(x))', 'ln(abs(x)) + 1'],
    ['ln(abs(2*x)/5)', '1/x'],
    ['sqrt(1 - x**2)', '-x/sqrt(1 - x**2)'],
  ])('the derivative of %s', async (expresion, texto) => {
    const r = await logra({ operacion: 'derivada', expresion, variable: 'x', orden: 1, punto: '' });
    expect(r.texto).toBe(texto);
    for (const x of PUNTOS) expect(vale(r.texto, { x })).toBeCloseTo(pendiente(expresion, 'x', x), 5);
  });

  test('tiny values are values, an open end diverges, and each step by parts is about what the last one left', async () => {
    const carga = await logra({ operacion: 'resolver', expresion: 'x = 1.6e-19*500', variable: 'x', nombres: ['x'] });
    expect(carga.texto).toBe('x = 8e-17');
    const abierta = { operacion: 'integral', expresion: 'cos(x)/(x - 1)**4', variable: 'x', a: '1', b: '2' };
    expect((await logra(abierta)).texto).toBe('diverge');
    const { pasos } = await logra({ ...abierta, expresion: 'x**2*sin(x)', a: '', b: '' });
    expect(
      pasos.filter((p) => p.nombre === 'Queda').map((p) => p.latex.replace(/\\[a-z]+\{|[{}]|\\left|\\right/g, '')),
    ).toEqual([expect.stringContaining('+ \\int 2 x'), expect.stringContaining('- \\int 2')]);
    expect(pasos[2]!.latex).toContain('u_{2} = 2 x');
  });

  test.each([
    ['x*exp(-x)', 'Por partes', 4],
    ['sqrt(x)*ln(x)', 'Por partes', 4],
    ['x/cos(x)**2', 'Se reescribe', 8],
    ['x*sqrt(x**2 + 1)', 'Cambio de variable', 4],
    ['(x + 1)*(x - 3)', 'Se hacen las multiplicaciones', 6],
  ])('the integral of %s begins as in class: %s', async (expresion, nombre, cuantos) => {
    const { pasos } = await logra({ operacion: 'integral', expresion, variable: 'x', a: '', b: '' });
    expect([pasos[0]!.nombre, pasos.length]).toEqual([expect.stringContaining(nombre), cuantos]);
  });

  test('of higher order, at a point, partial and implicit', async () => {
    const pide = async (tarea: Record<string, string | number>) => (await logra({ operacion: '', ...tarea })).texto;
    expect(await pide({ operacion: 'derivada', expresion: 'x**4', variable: 'x', orden: 2 })).toBe('12*x**2');
    expect(await pide({ operacion: 'derivada', expresion: 'sin(x)', variable: 'x', punto: 'pi/3' })).toBe('1/2');
    expect(await pide({ operacion: 'derivada_parcial', expresion: 'x**2*y**3', variables: 'x y' })).toBe('6*x*y**2');
    const circulo = { expresion: 'x**2 + y**2 = 25', dependiente: 'y', independiente: 'x' };
    expect(await pide({ operacion: 'derivada_implicita', ...circulo })).toBe('-x/y');
  });

  // Whatever its form, an antiderivative has the integrand as its slope.
  test.each([
    ['1/x', 'ln(abs(x)) + C'],
    ['x*sin(x)', 'sin(x) - x*cos(x) + C'],
    ['x*ln(x)', 'x**2*ln(x)/2 - x**2/4 + C'],
    ['1/(x**2 - 4)', 'ln(abs(x - 2))/4 - ln(abs(x + 2))/4 + C'],
    ['(x**3 + 2)/(x**2 + x + 1)', null],
    ['1/(1 + exp(x))', 'x - ln(exp(x) + 1) + C'],
    ['sin(x)**3', 'cos(x)**3/3 - cos(x) + C'],
    ['exp(x)*sin(x)', null],
    ['sqrt(1 - x**2)', '(x*sqrt(1 - x**2) + asin(x))/2 + C'],
    ['cos(x)/(1 + sin(x)**2)', 'atan(sin(x)) + C'],
    ['x*sqrt(x + 1)', null],
    ['1/cos(x)', null],
    ['(2*x + 1)**5', '(2*x + 1)**6/12 + C'],
  ])('the integral of %s', async (expresion, texto) => {
    const r = await logra({ operacion: 'integral', expresion, variable: 'x', a: '', b: '' });
    if (texto) expect(r.texto).toBe(texto);
    expect(r.pasos.length).toBeGreaterThan(1);
    for (const x of PUNTOS) expect(pendiente(r.texto, 'x', x, { C: 0 })).toBeCloseTo(vale(expresion, { x }), 5);
  });

  test.each([
    ['x*exp(-x)', '0', '2', '1 - 3*exp(-2)'],
    ['1/x', '-1', '1', 'diverge'],
    ['1/x**2', '1', 'oo', '1'],
    ['exp(-x**2)', '-oo', 'oo', 'sqrt(pi)'],
    ['sqrt(a**2 - x**2)', '0', 'a', 'pi*a**2/4'],
    ['1/(2 + cos(x))', '0', '2*pi', '2*sqrt(3)*pi/3'],
    ['cos(x)', '0', 'oo', 'diverge'],
    ['10 - x', '0', 'oo', 'diverge'],
    // The pole is at 1 + π/2, and the antiderivative has the same value on both sides of it.
    ['tan(x - 1)', '0', '3', 'diverge'],
    ['x**x', '0', '1', '0.783431'],
  ])('the integral of %s from %s to %s', async (expresion, a, b, texto) => {
    expect((await logra({ operacion: 'integral', expresion, variable: 'x', a, b })).texto).toBe(texto);
  });

  test.each([
    ['(x**3 - 1)/(x - 1)', '1', 'ambos', '3'],
    ['1/x', '0', 'ambos', 'no existe'],
    ['1/x', '0', 'derecha', 'oo'],
    ['abs(x)/x', '0', 'ambos', 'no existe'],
    ['(1 + 2/x)**(3*x)', 'oo', 'ambos', 'exp(6)'],
    ['sqrt(x**2 + x) - x', 'oo', 'ambos', '1/2'],
    ['sqrt(4*x**2 + 1)/(x - 1)', '-oo', 'ambos', '-2'],
    ['sin(x)', 'oo', 'ambos', 'no existe'],
  ])('the limit of %s at %s (%s)', async (expresion, punto, lado, texto) => {
    expect((await logra({ operacion: 'limite', expresion, variable: 'x', punto, lado })).texto).toBe(texto);
  });

  test.each([
    ['sumatoria', 'k**2', '1', 'n', 'n*(n + 1)*(2*n + 1)/6'],
    ['sumatoria', '1/k**2', '1', 'oo', 'pi**2/6'],
    ['sumatoria', '1/k', '1', 'oo', 'diverge'],
    ['sumatoria', 'x**k', '0', 'oo', '1/(1 - x)'],
    ['producto_serie', 'k', '1', 'n', 'factorial(n)'],
  ])('%s of %s from %s to %s', async (operacion, expresion, desde, hasta, texto) => {
    expect((await logra({ operacion, expresion, variable: 'k', desde, hasta })).texto).toBe(texto);
  });

  test('series: Taylor up to its order, Fourier near the function that it copies', async () => {
    const taylor = { operacion: 'serie_taylor', expresion: 'ln(x)', variable: 'x', centro: '1', terminos: 4 };
    expect((await logra(taylor)).texto).toBe('x - 1 - (x - 1)**2/2 + (x - 1)**3/3 + O((x - 1)**4)');
    const fourier = await logra({
      operacion: 'serie_fourier',
      expresion: 'x**2',
      variable: 'x',
      L: 'pi',
      terminos: 20,
    });
    for (const x of PUNTOS) expect(Math.abs(vale(fourier.texto, { x }) - x * x)).toBeLessThan(0.05);
  });

  test('recurrences and progressions', async () => {
    const fibonacci = { operacion: 'recurrencia', expresion: 'f(n+2) = f(n+1) + f(n)', condiciones: 'f(0)=0, f(1)=1' };
    expect(vale((await logra(fibonacci)).texto, { n: 12 })).toBeCloseTo(144, 6);
    const progresion = { operacion: 'sucesion', tipo: 'geometrica', a1: '2', paso: '1/2', n: '6' };
    expect((await logra(progresion)).texto).toBe('1/16');
  });
});
