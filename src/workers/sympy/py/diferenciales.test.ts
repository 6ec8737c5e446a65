import { expect, test } from 'vitest';
import { calcula, conMotor, logra } from '../motor.prueba';
import { vale } from '../vale.prueba';

const y = (texto: string): string => /^Eq\(\w+\(\w\), (.+)\)$/.exec(texto)![1]!;

conMotor('differential equations and transforms', () => {
  // The formula against the numbers of the integrator, which goes from the same start by its own road.
  test.each([
    ["y' = -2*y + 4", 'y(0) = 0', '-2*y + 4', '0', '2 - 2*exp(-2*x)'],
    ["y' = 49/5 - y**2/10", 'y(0) = 0', '49/5 - y**2/10', '0', '7*sqrt(2)*tanh(7*sqrt(2)*x/10)'],
    ["y' = y*(1 - y)", 'y(0) = 1/2', 'y*(1 - y)', '0.5', '1/(1 + exp(-x))'],
    ["y' = sqrt(y)", 'y(0) = 1', 'sqrt(y)', '1', '(x + 2)**2/4'],
    ["y'*y = x", 'y(0) = 2', 'x/y', '2', 'sqrt(x**2 + 4)'],
  ])('%s with %s', async (expresion, condiciones, derivada, y0, texto) => {
    const exacta = await logra({ operacion: 'edo', expresion, dependiente: 'y', independiente: 'x', condiciones });
    expect(y(exacta.texto)).toBe(texto);
    const intervalo = { y0, t0: '0', t1: '1.5', puntos: '7', metodo: 'RK45' };
    const numerica = await logra({
      operacion: 'edo_scipy',
      expresion: derivada,
      funciones: 'y',
      independiente: 'x',
      ...intervalo,
    });
    for (const [x, valor] of numerica.vivo!.curvas[0]!.pts) expect(vale(texto, { x })).toBeCloseTo(valor, 6);
  });

  test.each([
    ["y'' - 3*y' + 2*y = 0", '', 'C1*exp(x) + C2*exp(2*x)'],
    ["y'' + y = tan(x)", '', null],
    ["y'' + 4*y = 0", "y(0) = 1, y'(0) = 0", 'cos(2*x)'],
    ["m*y'' + k*y = 0", '', 'C1*sin(x*sqrt(k/m)) + C2*cos(x*sqrt(k/m))'],
    // C, C1 and C_1 are the user's own letters here
    ["R*C*y' + y = 0", '', 'C1*exp(-x/(C*R))'],
    ["y' = C1*y", '', 'K1*exp(C1*x)'],
    ["y' = C_1*y", '', 'K1*exp(C_1*x)'],
    ["y'' + 4*y = Heaviside(x - 1)", "y(0) = 0, y'(0) = 0", '(1/4 - cos(2*x - 2)/4)*Heaviside(x - 1)'],
  ])('%s', async (expresion, condiciones, texto) => {
    const r = await logra({ operacion: 'edo', expresion, dependiente: 'y', independiente: 'x', condiciones });
    expect(r.pasos.length).toBeGreaterThan(2);
    if (!expresion.includes('Heaviside')) expect(r.pasos.at(-1)).toMatchObject({ nombre: '¿Cumple la ecuación?' });
    if (texto) expect(y(r.texto)).toBe(texto);
  });

  test.each([
    ["x' = y\ny' = -x\nx(0) = 1\ny(0) = 0", 'Eq(x(t), cos(t)), Eq(y(t), -sin(t))'],
    ["x' = x + y\ny' = 4*x + y\nx(0) = 2\nx'(0) = 6", 'Eq(x(t), 2*exp(3*t)), Eq(y(t), 4*exp(3*t))'],
  ])('a system with its conditions: %s', async (expresion, texto) => {
    const tarea = { operacion: 'edo_sistema', expresion, funciones: 'x y', independiente: 't' };
    expect((await logra(tarea)).texto).toBe(texto);
    expect(await calcula({ ...tarea, expresion: `${expresion}\nx(0) = 7` })).toMatchObject({ ok: false });
  });

  test('an exact equation keeps its function inside; one without a formula says so', async () => {
    const pide = (expresion: string) => calcula({ operacion: 'edo', expresion, dependiente: 'y', independiente: 'x' });
    expect(await pide("(2*x*y + 1) + (x**2 + 3*y**2)*y' = 0")).toMatchObject({ latex: 'x^{2} y + x + y^{3} = C_{1}' });
    // the i of a current, which is no imaginary unit
    const corriente = { operacion: 'edo', expresion: "i_' = -2*i_", dependiente: 'i_', independiente: 't' };
    expect(await calcula(corriente)).toMatchObject({ latex: expect.stringMatching(/^i\s*=/) });
    expect(await pide("y' = x**2 + y**2")).toMatchObject({ ok: false, error: expect.stringContaining('con números') });
  });

  test('stiff equations and several functions by numbers', async () => {
    const rigida = { expresion: '-1000*(y - cos(t))', funciones: 'y', y0: '0', t0: '0', t1: '1', puntos: '5' };
    const r = await logra({ operacion: 'edo_scipy', independiente: 't', metodo: 'Radau', ...rigida });
    expect(r.numero).toBeCloseTo((1000 * 1000 * Math.cos(1) + 1000 * Math.sin(1)) / (1000 * 1000 + 1), 6);
    const giro = { expresion: 'y\n-x', funciones: 'x y', y0: '1, 0', t0: '0', t1: '3', puntos: '4' };
    const { vivo } = await logra({ operacion: 'edo_scipy', independiente: 't', metodo: 'RK45', ...giro });
    expect(vivo!.curvas.map((c) => c.nombre)).toEqual(['x', 'y']);
    expect(vivo!.curvas[1]!.pts.at(-1)![1]).toBeCloseTo(-Math.sin(3), 6);
  });

  test.each([
    ['laplace', 't', 's', 't*sin(t)', '2*s/(s**2 + 1)**2'],
    ['laplace', 't', 's', '4*(heaviside(t - 1, 1) - heaviside(t - (5), 1))', '4*exp(-s)/s - 4*exp(-5*s)/s'],
    ['laplace', 't', 's', "y'' + 3*y'", "(s**2 + 3*s)*Y(s) - s*y(0) - 3*y(0) - y'(0)"],
    ['laplace_inversa', 's', 't', '(s + 3)/(s**2 + 2*s + 5)', '(sin(2*t) + cos(2*t))*exp(-t)'],
    ['laplace_inversa', 's', 't', 'exp(-2*s)/s', 'Heaviside(t - 2)'],
    ['fourier_transformada', 'x', 'k', 'cos(6*pi*x)', 'DiracDelta(k - 3)/2 + DiracDelta(k + 3)/2'],
    ['fourier_transformada', 'x', 'k', 'exp(-abs(x))', '2/(4*pi**2*k**2 + 1)'],
    ['fourier_inversa', 'k', 'x', '1', 'DiracDelta(x)'],
  ])('%s (%s → %s) of %s', async (operacion, variable, salida, expresion, texto) => {
    const r = await logra({ operacion, variable, salida, expresion, funciones: expresion.startsWith('y') ? 'y' : '' });
    expect(r.texto).toBe(texto);
  });
});
