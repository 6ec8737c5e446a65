import { expect, test } from 'vitest';
import { conMotor, logra } from '../motor.prueba';

conMotor('distributions, data and best values', () => {
  // Values of printed tables.
  test.each([
    ['normal', 'acumulada', '1.96', { mu: '0', sigma: '1' }, 0.9750021],
    ['normal', 'entre', '85', { mu: '100', sigma: '15', x2: '115' }, 0.6826895],
    ['t', 'inversa', '0.975', { gl: '10' }, 2.228139],
    ['chi2', 'inversa', '0.95', { gl: '5' }, 11.0705],
    ['f', 'inversa', '0.95', { gl: '3', gl2: '10' }, 3.708265],
    ['binomial', 'acumulada', '3', { n: '10', p: '0.5' }, 0.171875],
    ['binomial', 'entre', '3', { parametros: '10, 0.5', x2: '6' }, 0.7734375],
    ['binomial', 'inversa', '0.5', { n: '10', p: '0.5' }, 5],
    ['poisson', 'derecha', '2', { lam: '3' }, 0.5768099],
    ['geometrica', 'puntual', '3', { p: '0.2' }, 0.128],
    ['hipergeometrica', 'puntual', '2', { N_h: '50', K_h: '10', n: '5' }, 0.2098397],
    ['exponencial', 'acumulada', '2', { lam: '0.5' }, 0.6321206],
    ['uniforme', 'acumulada', '0.3', { ua: '0', ub: '2' }, 0.15],
  ])('%s, %s of %s', async (dist, cola, x, parametros, numero) => {
    const r = await logra({ operacion: 'distribucion', dist, cola, x, ...parametros });
    expect(r.numero).toBeCloseTo(numero, 5);
    expect(r.svg).toMatch(/^<svg .*<\/svg>$/);
  });

  test('a tail far out is small, not 0', async () => {
    const r = await logra({ operacion: 'distribucion', dist: 'normal', cola: 'derecha', x: '10' });
    expect(r.numero! / 7.6198530241605e-24).toBeCloseTo(1, 9);
  });

  test.each([
    ['lineal', '1, 2; 2, 3.9; 3, 6.1', '2.05*x - 0.1'],
    ['cuadratica', '1, 1; 2, 4; 3, 9; 4, 16', 'x**2'],
    ['potencial', '1, 2; 2, 8; 3, 18', '2*x**2'],
    ['lineal', '1 2 3 4\n2 4 5 8', '1.9*x'],
  ])('a %s curve for %s', async (tipo, datos, texto) => {
    expect((await logra({ operacion: 'regresion', tipo, datos })).texto).toBe(texto);
  });

  test('measures of a list', async () => {
    const r = await logra({ operacion: 'estadistica', datos: '1, 2, 3, 4, 10' });
    expect(r.texto).toBe('n=5 media=4 s=3.53553');
  });

  test.each([
    ['x**3 - 2*x - 5', 'x', '', '', '-0.8164965809, 0.8164965809'],
    ['x**3 - 3*x', 'x', '0', '3', '1'],
    ['abs(x - 1)', 'x', '', '', '1'],
    ['x**3 + y**3 - 3*x*y', 'x y', '', '', '(0, 0); (1, 1)'],
  ])('the extremes of %s', async (expresion, variable, a, b, texto) => {
    expect((await logra({ operacion: 'extremos', expresion, variable, a, b })).texto).toBe(texto);
  });

  test.each([
    [
      { operacion: 'lagrange', expresion: 'x*y', restricciones: 'x + y = 10', variables: 'x y' },
      { x: 5, y: 5 },
    ],
    [
      { operacion: 'optimo_numerico', expresion: '(1-x)**2 + 100*(y-x**2)**2', inicial: '-1, 1' },
      { x: 1, y: 1 },
    ],
    [
      { operacion: 'optimo_numerico', expresion: 'x*y', sentido: 'max', restricciones: 'x + y ≤ 10' },
      { x: 5, y: 5 },
    ],
    [
      { operacion: 'lineal_scipy', problema: 'max 5x + 4y\n6x + 4y <= 24\nx + 2y <= 6' },
      { x: 3, y: 1.5 },
    ],
    [
      { operacion: 'lineal_entera', problema: 'max 5x + 4y\n6x + 4y <= 24\nx + 2y <= 6' },
      { x: 4, y: 0 },
    ],
  ])('the best point of %o', async (tarea, punto) => {
    const { soluciones } = await logra({ variables: 'x y', ...tarea });
    for (const [letra, valor] of Object.entries(punto)) expect(soluciones![0]![letra]).toBeCloseTo(valor, 6);
  });

  test('Newton and the two methods of the blackboard', async () => {
    expect((await logra({ operacion: 'newton', expresion: 'cos(x) - x', variable: 'x', x0: '1' })).numero).toBeCloseTo(
      0.7390851,
      7,
    );
    const rk = await logra({ operacion: 'euler_rk', expresion: 'x + y', x0: '0', y0: '1', h: '0.1', n: '10' });
    expect(rk.numero).toBeCloseTo(2 * Math.E - 2, 5);
  });
});
