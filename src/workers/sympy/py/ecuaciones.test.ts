import { expect, test } from 'vitest';
import { calcula, conMotor, logra } from '../motor.prueba';
import { vale } from '../vale.prueba';

const resto = (ecuacion: string): string => {
  const [izquierda, derecha] = ecuacion.split('=') as [string, string];
  return `(${izquierda}) - (${derecha})`;
};

conMotor('equations', () => {
  test.each([
    ['3*(x - 2) = 5 - (x + 1)', 'x = 5/2'],
    ['x**2 + x - 1 = 0', 'x = (-1 - sqrt(5))/2, x = (sqrt(5) - 1)/2'],
    ['x**3 - 3*x + 1 = 0', 'x ≈ -1.87939, x ≈ 0.347296, x ≈ 1.53209'],
    ['sqrt(x + 3) = x - 3', 'x = 6'],
    // At −1 the left side begins.
    ['sqrt(2*x + 3) - sqrt(x + 1) = 1', 'x = -1, x = 3'],
    ['x - sqrt(x) = 1', 'x = (3 + sqrt(5))/2'],
    ['1/x + 1/(x + 1) = 3/2', 'x = -2/3, x = 1'],
    ['abs(2*x + 3) = abs(x - 1)', 'x = -4, x = -2/3'],
    ['exp(x) = x + 2', 'x ≈ -1.84141, x ≈ 1.14619'],
    ['4**x - 5*2**x + 4 = 0', 'x = 0, x = 2'],
    ['x**2 = 2**x', 'x ≈ -0.766665, x = 2, x = 4'],
    // six days in seconds, and a condenser that empties: as powers of e**x they would be of degree 518400
    ['20 = 80*exp(-518400*x)', 'x = ln(4)/518400'],
    ['10*exp(-500*x) = 5*exp(-250*x)', 'x = ln(2)/250'],
    ['log10(x) + log10(x + 3) = 1', 'x = 2'],
    ['sin(x) = 1/2', 'x = pi/6 + 2*pi*n, x = 5*pi/6 + 2*pi*n'],
    ['cos(2*x) = cos(x)', 'x = 2*pi*n/3'],
    ['sin(2*x) = cos(x)', 'x = pi/6 + 2*pi*n, x = pi/2 + pi*n, x = 5*pi/6 + 2*pi*n'],
  ])('%s: every solution, and each solves it', async (expresion, texto) => {
    const r = await logra({ operacion: 'resolver', expresion, variable: 'x' });
    expect(r.texto).toBe(texto);
    for (const { x } of r.soluciones!) expect(vale(resto(expresion), { x: x! })).toBeCloseTo(0, 9);
  });

  test('a letter is no exponent within a logarithm, where it could have no unit', async () => {
    const tarea = { operacion: 'resolver', expresion: 'log(16/3) = x/R*(1/T1 - 1/T2)', variable: 'x' };
    expect((await logra(tarea)).texto).toBe('x = R*T1*T2*ln(3/16)/(T1 - T2)');
  });

  // On a slow computer as with time to spare: there every limit is a sixth of it.
  test.each([
    ['3.2 = -log10(x)', 'x = 0.000630957'],
    ['ln(x) + x = -12', 'x ≈ 6.14417e-6'],
    ['x*ln(x) = -0.001', 'x = 0.000109673, x = 0.998999'],
    ['exp(x) = 1 + 1e-13', 'x = 1e-13'],
    ['x*exp(-x/1e9) = 1', 'x = 1, x = 2.3897e10'],
    ['ln(x) = 500', 'x = exp(500)'],
    ['ln(x) = -800', 'x = exp(-800)'],
    ['sin(x) = 0.5', 'x = 0.523599 + 6.28319*n, x = 2.61799 + 6.28319*n'],
    ['abs(x + 1) - abs(x) = 1', 'x >= 0'],
    ['exp(x) = -1', 'sin solución'],
    ['sin(x) = 2', 'sin solución'],
    ['sqrt(x) = -3', 'sin solución'],
    ['x*exp(x) = -1', 'sin solución'],
    ['ln(x) = x', 'sin solución'],
    ['ln(x + 2) = ln(x)', 'sin solución'],
    ['sin(x) + cos(x) = 2', 'sin solución'],
    // it comes as near as one likes
    ['sin(x) + sin(pi*x) = 2', 'no se ha encontrado solución'],
  ])('%s: found however small, and «sin solución» only where that is sure', async (expresion, texto) => {
    for (const paciencia of [1, 1 / 6]) {
      const r = await logra({ operacion: 'resolver', expresion, variable: 'x', paciencia });
      expect([r.texto, !!r.aMedias]).toEqual([texto, texto.startsWith('no se ha')]);
    }
  });

  test.each([
    { operacion: 'resolver', expresion: 'a*x**3 + x**2*b - x = 5', variable: 'x' },
    { operacion: 'sistema', ecuaciones: 'x*exp(y) = 2; y + sin(x*y) = 1', variables: 'x y' },
    { operacion: 'sistema', ecuaciones: 'a*x + y = 1; x + a*y = 1', variables: 'x y' },
    { operacion: 'integral', expresion: 'x*sin(x)*exp(a*x)', variable: 'x' },
    { operacion: 'limite', expresion: '(exp(x) - 1 - x)/sin(x)**2', variable: 'x', punto: '0', lado: 'ambos' },
  ])('no time at all for $operacion: the answer says that something may be missing', async (tarea) => {
    expect(await calcula({ ...tarea, paciencia: 1e-7 })).toMatchObject({ aMedias: true });
    expect(await calcula(tarea)).not.toHaveProperty('aMedias');
  });

  test.each([
    // only whole numbers count something
    ['binomial(x, 2) = 45', 'x = 10'],
    ['binomial(x, 2) = 7', 'sin solución'],
    ['ff(x, 3) = 20*x', 'x = 0, x = 6'],
    ['x = x', 'todo número es solución'],
    ['x = x + 1', 'sin solución'],
    ['(x**2 - 1)/(x - 1) = 2', 'sin solución'],
    // At −1/8 both logarithms are complex, and only their difference is real.
    ['log10(2*x - 1) - log10(x) = 1', 'sin solución'],
    ['abs(x - 1) + abs(x + 1) = 2', '-1 <= x <= 1'],
    ['x**2 + 1 = 0', 'x = -i, x = i'],
  ])('%s has no real number to show', async (expresion, texto) => {
    expect((await logra({ operacion: 'resolver', expresion, variable: 'x' })).texto).toBe(texto);
  });

  test.each([
    ['im((3 - k*I)/(1 + 2*I)) = 0', 'k', 'k = -6'],
    ['arg(1 + k*I) = pi/4', 'k', 'k = 1'],
    ['conjugate(z) + 2*z = 3 - I', 'z', 'z = 1 - i'],
    ['z + abs(z) = 8 + 4*I', 'z', 'z = 3 + 4*i'],
    ['abs(z + 2 - 3*I) = 0', 'z', 'z = -2 + 3*i'],
    ['abs(z - I) = -2', 'z', 'sin solución'],
    // a circle, and the points that are as far from 1 as from -i
    ['abs(z - I) = 2', 'z', 'z = 2*exp(i*t) + i'],
    ['abs(z - 1) = abs(z + I)', 'z', 'z = -b + i*b'],
    ['re(z) = 3', 'z', 'z = 3 + i*b'],
  ])('%s: beside an i that is written %s is a part, and z a whole number', async (expresion, variable, texto) => {
    expect((await logra({ operacion: 'resolver', expresion, variable })).texto).toBe(texto);
  });

  test.each([
    ['z**3 = 8*I', 'z = -sqrt(3) + i, z = -2*i, z = sqrt(3) + i'],
    ['z**3 = -8', 'z = -2, z = 1 - sqrt(3)*i, z = 1 + sqrt(3)*i'],
    ['z**2 = -5 + 12*I', 'z = -2 - 3*i, z = 2 + 3*i'],
    ['(1 + I)*z = 3 - I', 'z = 1 - 2*i'],
    ['z**2 - 5*z + 6 = 0', 'z = 2, z = 3'],
  ])('%s: every complex solution', async (expresion, texto) => {
    for (const operacion of ['resolver', 'despejar_super'])
      expect((await logra({ operacion, expresion, variable: 'z' })).texto).toBe(texto);
  });

  test('where no real number solves it, the note begins with that, and the steps say why', async () => {
    const { nota, pasos } = await logra({ operacion: 'resolver', expresion: 'x**2 + x + 1 = 0', variable: 'x' });
    expect(nota).toMatch(/^No tiene soluciones reales/);
    expect(pasos.map((p) => p.nombre)).toContain('El discriminante es negativo: no hay soluciones reales');
  });

  test.each([
    ['(x - 2)*(x + 3) = 0', 2],
    ['x*(2*x - 1)*(x + 1) = 0', 3],
  ])('%s is solved as the product that it is', async (expresion, cuantas) => {
    const { pasos, soluciones } = await logra({ operacion: 'resolver', expresion, variable: 'x' });
    expect(pasos.map((p) => p.nombre)).toEqual(['Ecuación', 'Un producto es 0 si lo es un factor', 'Soluciones']);
    expect(soluciones).toHaveLength(cuantas);
  });

  test.each(['sin(1/x) = 0', 'cos(x**2) = 0'])('%s: the solutions shown are not all', async (expresion) => {
    const r = await logra({ operacion: 'resolver', expresion, variable: 'x' });
    expect([r.latex.endsWith('\\ldots'), r.avisos?.[0]]).toEqual([true, expect.stringContaining('Hay más soluciones')]);
  });

  const EN = { v: 5, u: 3, a: 2, s: 4, V: 7, T: 2, g: 9.8, P: 3, k: 0.4, R: 2, Q: 5 };
  test.each([
    ['v**2 = u**2 + 2*a*s', 'a', '(v**2 - u**2)/(2*s)'],
    ['V = 4/3*pi*r**3', 'r', 'cbrt(3*V/(4*pi))'],
    ['T = 2*pi*sqrt(l/g)', 'l', 'T**2*g/(4*pi**2)'],
    ['P = Q*exp(-k*t)', 't', 'ln(Q/P)/k'],
    ['1/R = 1/Q + 1/w', 'w', 'Q*R/(Q - R)'],
  ])('%s for %s, one step after the other', async (expresion, variable, formula) => {
    const r = await logra({ operacion: 'despejar_super', expresion, variable });
    expect(r.exactas).toEqual([{ [variable]: formula }]);
    expect(r.pasos.length).toBeGreaterThan(2);
    expect(vale(resto(expresion), { ...EN, [variable]: vale(formula, EN) })).toBeCloseTo(0, 9);
  });

  test('an odd power has one real root, whatever its letters are worth', async () => {
    const tarea = { operacion: 'resolver', expresion: 'V = 4/3*pi*r**3', variable: 'r' };
    expect((await logra(tarea)).texto).toBe('r = cbrt(3*V/(4*pi))');
  });

  test.each([
    ['k*1.02**t = 50000', 't = 50.4983*ln(50000/k)'],
    ['k*(51/50)**t = m', 't = ln(m/k)/ln(51/50)'],
    ['m*0.5**(t/5.27) = k', 't = 7.603*ln(m/k)'],
    ['k*2**t = m*3**t', 't = ln(k/m)/ln(3/2)'],
  ])('%s: one logarithm, however small the base', async (expresion, texto) => {
    expect((await logra({ operacion: 'resolver', expresion, variable: 't' })).texto).toBe(texto);
  });

  test('with the known values it answers a number; every letter of a formula in turn', async () => {
    const valores = 'v = 3, u = 1, s = 2';
    const r = await logra({ operacion: 'despejar_super', expresion: 'v**2 = u**2 + 2*a*s', variable: 'a', valores });
    expect(r).toMatchObject({ numero: 2, raices: [2], ladoI: 'v**2' });
    const todas = await logra({ operacion: 'despejar_todas', expresion: 'F = m*a' });
    expect(todas.texto).toBe('a = F/m; F = a*m; m = F/a');
    expect(await calcula({ operacion: 'despejar_super', expresion: 'cos(x) = x', variable: 'x' })).toMatchObject({
      error: expect.stringContaining('no se pudo despejar'),
    });
  });

  test.each([
    ['x**2 - 3*x + 2 > 0', 'x < 1 o x > 2'],
    ['(x - 1)/(x + 2) >= 0', 'x < -2 o x >= 1'],
    ['abs(x - 1) < 3', '-2 < x < 4'],
    ['x**3 - 3*x + 1 > 0', '-1.87939 < x < 0.347296 o x > 1.53209'],
    ['sqrt(x - 1) < 2', '1 <= x < 5'],
    ['x**2 + 1 < 0', 'sin solución'],
    ['log10(x) <= -12', '0 < x <= 1/1000000000000'],
    ['sin(x) <= 1', 'todo número es solución'],
    ['tan(x)**2 >= 0', 'pi/2 + pi*n < x < 3*pi/2 + pi*n'],
    ['sin(x - 1) - x >= -1', 'x <= 1'],
    ['Derivative(x**3 - 3*x, (x, 1)) > 0', 'x < -1 o x > 1'],
    ['sin(x) > 1/2', 'pi/6 + 2*pi*n < x < 5*pi/6 + 2*pi*n'],
  ])('the inequality %s', async (expresion, texto) => {
    expect((await logra({ operacion: 'desigualdad', expresion, variable: 'x' })).texto).toBe(texto);
  });

  test.each([
    ['sistema', 'x + y + z = 6\nx - y + z = 2\n2*x + y - z = 1', 'x y z', 'x = 1, y = 2, z = 3'],
    ['sistema', 'x**2 + y**2 = 25; x + y = 7', 'x y', 'x = 3, y = 4; x = 4, y = 3'],
    ['sistema', '2*x + 3*y = 7; 4*x + 6*y = 14', 'x y', 'x = (7 - 3*y)/2, y libre'],
    ['sistema', 'x + y = 1; x + y = 2', 'x y', 'sin solución'],
    ['sistema_gauss', 'x + y = 3; x - y = 1', 'x y', 'x = 2, y = 1'],
    ['sistema_cramer', 'x + y = 3; x - y = 1', 'x y', 'x = 2, y = 1'],
    ['sistema_matricial', 'x + y = 3; x - y = 1', 'x y', 'x = 2, y = 1'],
  ])('%s: %s', async (operacion, ecuaciones, variables, texto) => {
    const r = await logra({ operacion, ecuaciones, variables });
    expect(r.texto).toBe(texto);
    for (const solucion of r.soluciones ?? []) {
      if (Object.values(solucion).includes(null)) continue;
      const letras = solucion as Record<string, number>;
      for (const e of ecuaciones.split(/[\n;]/)) expect(vale(resto(e), letras)).toBeCloseTo(0, 9);
    }
  });

  test('a parameter: where the system stops having one solution', async () => {
    const r = await logra({ operacion: 'sistema', ecuaciones: 'a*x + y = 1; x + a*y = 1', variables: 'x y' });
    expect(r.texto).toBe('x = 1/(a + 1), y = 1/(a + 1)');
    expect(r.nota).toContain('Con a = −1 es incompatible; con a = 1 es compatible indeterminado.');
    // With b = 9 there are solutions for a = 5 too: the answer must not rule them out.
    const dos = await logra({ operacion: 'sistema', ecuaciones: 'x+y+z=3; x+2y+3z=6; x+3y+a*z=b', variables: 'x y z' });
    expect(dos.nota).toContain('Con a = 5 solo tiene solución si b − 9 = 0.');
  });

  test.each([
    ['sin(x)/x = 0', 'x = pi*n', 'Salvo x = 0'],
    ['sin(2*x)/sin(x) = 0', 'x = pi/2 + pi*n', ''],
    ['sin(x)**2/(1 + cos(x)) = 0', 'x = 2*pi*n', ''],
    ['sin(x)/sqrt(x) = 0', 'x = pi, x = 2*pi, x = 3*pi, x = 4*pi, x = 5*pi, x = 6*pi, x = 7*pi', 'Hay más'],
    ['floor(x) = -1/2', 'sin solución', ''],
  ])('%s: all that the equation lets in, and no more', async (expresion, texto, nota) => {
    const r = await logra({ operacion: 'resolver', expresion, variable: 'x' });
    expect(r).toMatchObject({ texto, nota: expect.stringContaining(nota) });
  });
});
