import { expect, test } from 'vitest';
import { calcula, conMotor } from '../motor.prueba';

conMotor('what cannot be answered', () => {
  test.each([
    [{ operacion: 'no_existe' }, 'El motor no conoce la operación «no_existe».'],
    [{ operacion: 'simplificar', expresion: '' }, 'Falta la expresión.'],
    [{ operacion: 'simplificar', expresion: 'x +* 2' }, 'El motor no entiende «x +* 2».'],
    [{ operacion: 'simplificar', expresion: 'x != 120' }, 'no una comparación'],
    [{ operacion: 'resolver', expresion: 'x != 120', variable: 'x' }, 'no una comparación'],
    [{ operacion: 'simplificar', expresion: '1/0' }, 'Hay una división entre cero en la expresión.'],
    [{ operacion: 'simplificar', expresion: '9**9**9' }, 'Esa potencia es demasiado grande para calcularla exacta.'],
    [{ operacion: 'simplificar', expresion: 'factorial(10**9)' }, 'demasiadas cifras para calcularlo exacto'],
    [{ operacion: 'simplificar', expresion: '().__class__' }, 'El motor no entiende'],
    [{ operacion: 'resolver', expresion: 'y = 2', variable: 'x' }, '«x» no aparece en la ecuación'],
    [{ operacion: 'integral', expresion: 'x', variable: 'x', a: '0', b: '' }, 'hacen falta los dos límites'],
    [{ operacion: 'integral', expresion: 'sqrt(x)', variable: 'x', a: '-1', b: '1' }, 'no tiene valores reales'],
    // a pole between the ends, one where the function changes its sign and one where it doesn't
    [{ operacion: 'extremos', expresion: '1/x', variable: 'x', a: '-1', b: '2' }, 'no está definida en todo'],
    [{ operacion: 'extremos', expresion: '1/x**2', variable: 'x', a: '-1', b: '2' }, 'no está definida en todo'],
    [{ operacion: 'extremos', expresion: 'x**(-1/3)', variable: 'x', a: '-1', b: '8' }, 'no está definida en todo'],
    [{ operacion: 'mat_determinante', A: '1, 2, 3; 4, 5, 6' }, 'Hace falta una matriz cuadrada'],
    [{ operacion: 'mat_inversa', A: '1, 2; 2, 4' }, 'La matriz no tiene inversa: su determinante es 0.'],
    [{ operacion: 'edo', expresion: 'y = x' }, 'La ecuación no tiene derivadas de y'],
    [{ operacion: 'distribucion', dist: 'binomial', x: '3', n: '10', p: '1.5' }, 'va entre 0 y 1'],
    [{ operacion: 'optimo_numerico', expresion: 'x**2', variables: 'x', sentido: 'max' }, 'no tener ese óptimo'],
    [{ operacion: 'lineal_scipy', problema: 'max x\nx <= 1\nx >= 2' }, 'Ningún punto cumple'],
  ])('%o ends in one sentence', async (tarea, frase) => {
    const r = await calcula(tarea);
    expect(r).toMatchObject({ ok: false, error: expect.stringContaining(frase) });
    expect(!r.ok && r.error).not.toMatch(/\n|Error/);
  });

  test('what would never end is stopped, and the next request works', async () => {
    // Two primes of thirty digits.
    const eterna = {
      operacion: 'factorizar',
      expresion: '30000000000000000000000003787000000000000000000000010163227',
    };
    expect(await calcula(eterna)).toMatchObject({ ok: false, error: expect.stringContaining('demasiado largo') });
    expect(await calcula({ operacion: 'factorizar', expresion: '360' })).toMatchObject({ texto: '2**3*3**2*5' });
  });
});
