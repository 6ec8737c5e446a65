import { expect, test } from 'vitest';
import { calcula, conMotor, logra } from '../motor.prueba';

const salta = 'si(x < 1, x, x + 1)';

conMotor('functions that jump or have a corner', () => {
  test.each([
    [salta, '1', '1', '2', 'no existe'],
    ['si(x < 1, x + 1, k*x)', '1', '2', 'k', 'solo existe si k = 2'],
    ['si(x < a, x, x + 1)', 'a', 'a', 'a + 1', 'no existe'],
    ['si(x < 2, x**2, x > 2, 4)', '2', '4', '4', '4'],
    ['si(abs(x) < 1, floor(x), 5)', '0', '-1', '0', 'no existe'],
    ['abs(x**2 - 4)/(x - 2)', '2', '-4', '4', 'no existe'],
    ['floor(-x**2)', '0', '-1', '-1', '-1'],
    ['abs(abs(x) - 1)/(x - 1)', '1', '-1', '1', 'no existe'],
    ['cbrt(x - 8)', '0', '-2', '-2', '-2'],
  ])('%s at %s goes to %s and %s: %s', async (expresion, punto, ...esperados) => {
    const tarea = { operacion: 'limite', expresion, variable: 'x', punto, nombres: ['x', 'k', 'a'] };
    const hallados = ['izquierda', 'derecha', 'ambos'].map(async (lado) => (await logra({ ...tarea, lado })).texto);
    expect(await Promise.all(hallados)).toEqual(esperados);
  });

  test('where a function ends there is a limit from one side only', async () => {
    const tarea = { operacion: 'limite', expresion: 'si(x < 1, x)', variable: 'x', punto: '1' };
    expect((await logra({ ...tarea, lado: 'ambos' })).nota).toContain(
      'A la derecha de x = 1 la función no tiene valores',
    );
    expect(await calcula({ ...tarea, lado: 'derecha' })).toMatchObject({ ok: false });
  });

  test.each([
    ['2**x', '-oo', { texto: '0' }],
    ['(1/2)**x', '-oo', { texto: 'oo' }],
    ['sqrt(x)', '-oo', { ok: false }],
    ['sqrt(x)', '0', { texto: '0', nota: expect.stringContaining('A la izquierda de x = 0') }],
    ['max(sin(x), 0)', 'oo', { texto: 'no existe' }],
  ])('%s at %s', async (expresion, punto, esperado) => {
    const r = await calcula({ operacion: 'limite', expresion, variable: 'x', punto, lado: 'ambos' });
    expect(r).toMatchObject(esperado);
  });

  test.each([
    ['Limit(si(x < 1, x + 1, k*x), x, 1, -1) = Limit(si(x < 1, x + 1, k*x), x, 1, 1)', 'k', 'k = 2'],
    ['Limit(si(x < 1, x + 1, k*x), x, 1) = si(1 < 1, 1 + 1, k*1)', 'k', 'k = 2'],
    ['Limit(si(x <= 1, x + 1, k*x), x, 1) = si(1 <= 1, 1 + 1, k*1)', 'k', 'k = 2'],
    ['Limit(si(x < 1, x + 1, k*x), x, 1) = 3', 'k', 'sin solución'],
    // only a numerator that is 0 there leaves a limit
    ['Limit((x**2 + k*x - 6)/(x - 2), x, 2) = 5', 'k', 'k = 1'],
    ['Limit((x**2 + k*x - 6)/(x - 2), x, 2) = 4', 'k', 'sin solución'],
    ['Derivative(abs(x**2 - 4), x) = 0', 'x', 'x = 0'],
    ['Derivative(abs(x), x) = 0', 'x', 'sin solución'],
    ['Limit(si(x < 0, sin(x)/x, x + 1), x, 0) = si(0 < 0, sin(0)/0, k)', 'k', 'k = 1'],
    ['Derivative(si(x < 1, x**2, 3), x) = 0', 'x', 'x = 0 o x > 1'],
    // e⁻ˣ is soon too small to be told from 0
    ['Derivative(si(x < 3, x**2 - 1, exp(-abs(x))), x) = 0', 'x', 'x = 0'],
    ['Derivative(si(x < 1, x**2 - 2, floor(x/3)), x) = 0', 'x', 'x = 0 o x > 1'],
    ['Derivative(floor(x), x) = 0', 'x', 'n < x < 1 + n'],
    ['Derivative(sign(x), x) = 0', 'x', 'x < 0 o x > 0'],
    ['Derivative(abs(sin(x)), x) = 0', 'x', 'x = pi/2 + pi*n'],
    ['Derivative(Max(sin(x), 0), x) = 0', 'x', 'x = pi/2 + 2*pi*n o pi + 2*pi*n < x < 2*pi + 2*pi*n'],
    // where the function itself has no value
    ['Derivative(log(x**2 - 1), x) = 0', 'x', 'sin solución'],
    ['Derivative(log(sin(x)), x) = 0', 'x', 'x = pi/2 + 2*pi*n'],
    ['si(x < 0, 1/x, x <= 3, 2, sqrt(x - 3)) = -1/2', 'x', 'x = -2'],
    ['si(x < -2, sin(x), Max(x, 0)) = 0', 'x', 'x = -2*pi o x = -pi o -2 <= x <= 0'],
    ['(x - 5)*Max(x, 0) = 0', 'x', 'x <= 0 o x = 5'],
    ['abs(sin(x)) = sin(x)', 'x', '2*pi*n <= x <= pi + 2*pi*n'],
    ['floor(x**2) = 2', 'x', '-sqrt(3) < x <= -sqrt(2) o sqrt(2) <= x < sqrt(3)'],
    // nothing leads to these
    ['ceiling(x) = floor(x)', 'x', 'x = n'],
    ['Mod(x, 3) = 1', 'x', 'x = 1 + 3*n'],
  ])('%s for %s: %s', async (expresion, variable, texto) => {
    const r = await logra({ operacion: 'resolver', expresion, variable, nombres: ['x', 'k'] });
    expect(r.texto).toBe(texto);
  });

  test.each([
    ['x, 1) = 2', 'x, 3) = 10', 'a = 1, b = 1'],
    ['x, 1, -1) = Limit(F, x, 1, 1)', 'x, 3, -1) = Limit(F, x, 3, 1)', 'a = 1, b = 1'],
  ])('a and b for a function without jumps: Limit(F, %s, Limit(F, %s', async (una, otra, texto) => {
    const F = 'si(x < 1, a*x + 1, x < 3, x**2 + b, 2*x + 4)';
    const ecuaciones = `Limit(F, ${una}\nLimit(F, ${otra}`.replaceAll('F', F);
    const r = await logra({ operacion: 'sistema', ecuaciones, variables: 'a b', nombres: ['x', 'a', 'b'] });
    expect(r.texto).toBe(texto);
  });

  test('a derivative tells where there is none, and has no value there', async () => {
    const deriva = (expresion: string, punto = '', orden = 1) =>
      calcula({ operacion: 'derivada', expresion, variable: 'x', orden, punto });
    expect(await deriva(salta)).toMatchObject({ texto: '1', nota: 'En x = 1 no tiene derivada.' });
    expect(await deriva(salta, '1')).toMatchObject({ ok: false });
    expect(await deriva('atan(1/x)', '0')).toMatchObject({ ok: false });
    expect(await deriva('si(x < 1, x**2, 2*x - 1)', '1')).toMatchObject({ texto: '2' });
    expect(await deriva('abs(x)', '', 2)).toMatchObject({ texto: '0' });
  });

  test.each([
    ['cbrt(x)', '0', 'no tiene derivada'],
    ['x**(2/3)', '0', 'no tiene derivada'],
    ['x*abs(x)', '0', '0'],
    ['log(x)', '-2', 'no tiene valor'],
  ])('(%s)′ at %s', async (f, p, esperado) => {
    const formas = [
      { operacion: 'derivada', expresion: f, variable: 'x', punto: p },
      { operacion: 'simplificar', expresion: `Subs(Derivative(${f}, x), x, ${p})` },
    ];
    for (const tarea of formas) {
      const r = await calcula(tarea);
      expect(r.ok ? r.texto : r.error).toContain(esperado);
    }
  });

  test.each([
    [salta, '0', '2', 3],
    ['abs(x**2 - 4)', '3', '0', -23 / 3],
    ['floor(x**2)', '0', '2', 5 - Math.SQRT2 - Math.sqrt(3)],
    ['exp(-abs(x))', '-oo', 'oo', 2],
    // its antiderivative jumps at 0
    ['x*sin(1/x)', '-3', '3', 4.540109349244875],
  ])('∫ %s from %s to %s', async (expresion, a, b, valor) => {
    const r = await logra({ operacion: 'integral', expresion, variable: 'x', a, b });
    expect(r.numero).toBeCloseTo(valor, 12);
    expect(r.texto).not.toContain('.');
  });

  test.each([
    ['1/x**2', '3', '-2', 'diverge'],
    ['exp(1/x)', '-1', '2', 'diverge'],
    ['si(x < 2, 1/(x - 2), x - 2)', '0', '2', 'diverge'],
    ['sqrt(x**2 - 4)', '-3', '3', 'no tiene valores reales en todo el intervalo'],
  ])('∫ %s from %s to %s is no number', async (expresion, a, b, dice) => {
    const r = await calcula({ operacion: 'integral', expresion, variable: 'x', a, b });
    expect(r.ok ? r.texto : r.error).toContain(dice);
  });

  test('beside a jump there may be no greatest value', async () => {
    const entre = { operacion: 'extremos', variable: 'x', a: '0', b: '2' };
    expect((await logra({ ...entre, expresion: 'si(x < 1, x, 0)' })).latex).toContain('sin máximo');
    expect((await logra({ ...entre, expresion: 'si(x < 1, x, 2 - x)' })).latex).toContain('f\\left(1\\right) = 1');
  });

  test.each([
    ['Derivative(log(x**2 - 1), x) > 0', 'x > 1'],
    ['Derivative(Max(x, x**2), x) > 0', '0 < x < 1 o x > 1'],
    ['Derivative(floor(x), x) > 0', 'sin solución'],
    ['x**x <= 1', '0 < x <= 1'],
  ])('%s: %s', async (expresion, texto) => {
    expect((await logra({ operacion: 'desigualdad', expresion, variable: 'x' })).texto).toBe(texto);
  });
});
