import { expect, test } from 'vitest';
import { conMotor, logra } from '../motor.prueba';

conMotor('systems with more letters than were asked for', () => {
  test.each([
    ['2*x + 3*y = 12; x - y = 1', 'x', 'x = 3'],
    ['F = m*a; F = 20; m = 4', 'a', 'a = 5'],
    ['v = v_0 + a*t; v = 20; v_0 = 0; a = 5', 't', 't = 4'],
    ['a*x + y = 1; x + y = 2', 'x y', 'x = 1/(1 - a), y = (2*a - 1)/(a - 1)'],
    ['F = m*a; F = 20; m = 4', 'a F m', 'a = 5, F = 20, m = 4'],
    // what falls and what it had above
    ['E_ = m*g*h; E_ = m*v**2/2; h = 5; g = 10', 'v', 'v = -10, v = 10'],
    ['p = m*v; k = m*v**2/2; p = 10; k = 25', 'v', 'v = 5'],
    ['p = m*v; k = m*v**2/2; p = 10; k = 25', 'v m', 'v = 5, m = 2'],
    ['h = L*sin(u); h = 1; L = 2', 'u', 'u = pi/6 + 2*pi*n, u = 5*pi/6 + 2*pi*n'],
    ['x + y + z = 6; x - y + z = 2; 2*x + y - z = 1', 'z', 'z = 3'],
    ['x**2 + y**2 = 25; x + y = 7', 'x', 'x = 3, x = 4'],
    ['x**2 + y**2 = 25; x*y = 12', 'y', 'y = -4, y = -3, y = 3, y = 4'],
    // a line that only a letter of its own fits leaves the others alone
    ['F = m*a; v = a*t; v = 6; t = 3', 'a', 'a = 2'],
    ['x + y = 1; x + y = 2', 'x', 'sin solución'],
    ['x + y = 1; x + y = 2', 'x y', 'sin solución'],
    ['x + y = 3; x - y = 1; x*y = 5', 'x', 'sin solución'],
    ['x + y = a; x + y = b', 'x y', 'solo hay soluciones si b - a = 0'],
    // a parameter: every value of it counts, also those at which an unknown is 0
    ['x - y = 0; m*x + y = 0; x + m*y = 0', 'x y', 'x = 0, y = 0'],
    ['x + y = 1; x + y = m; m*x + y = 1', 'x y', 'x = 1 - y, y libre, m = 1'],
    ['x + y = 3; m*x + y = 5; x + m*y = 4', 'x y', 'x = 2, y = 1, m = 2'],
    ['x + y = 1; m*x + y = 2; x + m*y = m', 'x y', 'sin solución'],
    ['T*cos(u) = 20; T*sin(u) = F; F = 15', 'T F', 'T = -25, F = 15; T = 25, F = 15'],
    // E is no base of logarithms here
    ['E_ = m*c**2; m = 2', 'E_', 'E = 2*c**2'],
    ['E_*t = m; m = 6; v = E_', 't', 't = 6/v'],
    // a tower seen from two places
    ['h = x*tan(7*pi/30); h = (x + 30)*tan(7*pi/45)', 'h x', 'h ≈ 38.9553, x ≈ 43.2642'],
    ['h = x*tan(7*pi/30); h = (x + 30)*tan(7*pi/45)', 'h', 'h ≈ 38.9553'],
    // rounded on their way: 0.1 + 0.2
    ['x = 0.30000000000000004; y = 0.3; x = y', 'x', 'x = 0.3'],
  ])('%s for %s', async (ecuaciones, variables, texto) => {
    const r = await logra({ operacion: 'sistema', ecuaciones, variables });
    expect(r.texto.replaceAll('−', '-')).toBe(texto);
  });

  test('two real numbers from one complex equation', async () => {
    const tarea = { operacion: 'sistema', variables: 'x y', reales: 1 };
    expect((await logra({ ...tarea, ecuaciones: 'x + y*I = 2 + 3*I' })).texto).toBe('x = 2, y = 3');
    expect((await logra({ ...tarea, ecuaciones: '(2 + x*I)*(3 - I) = y + 4*I' })).texto).toBe('x = 2, y = 8');
  });
});
