import { expect, test } from 'vitest';
import { conMotor, logra } from '../motor.prueba';
import { vale } from '../vale.prueba';

type Filas = number[][];

const leida = (texto: string, letras = {}): Filas =>
  texto
    .slice(1, -1)
    .split(';')
    .map((fila) => fila.split(',').map((c) => vale(c, letras)));
const por = (a: Filas, b: Filas): Filas =>
  a.map((fila) => b[0]!.map((_, j) => fila.reduce((suma, v, k) => suma + v * b[k]![j]!, 0)));
const iguales = (a: Filas, b: Filas): void =>
  a.forEach((fila, i) => {
    fila.forEach((v, j) => {
      expect(v).toBeCloseTo(b[i]![j]!, 9);
    });
  });

const A = '2, 1, 0; 1, 3, 1; 0, 1, 2';

conMotor('matrices', () => {
  test.each([
    ['mat_determinante', A, '8'],
    ['mat_determinante', '1, a, a**2; 1, b, b**2; 1, c, c**2', '-(a - b)*(a - c)*(b - c)'],
    ['mat_laplace', '1, 0, 2; 3, 1, 0; 0, 2, 5', '17'],
    ['mat_traza', A, '7'],
    ['mat_transpuesta', '1, 2; 3, 4', '[1, 3; 2, 4]'],
    ['mat_rango', 'Matrix([[0.1, 0.3], [0.7, 2.1]])', '1'],
    ['mat_rref', '[[1, 2, 3], [2, 4, 6], [1, 1, 1]]', '[1, 0, -1; 0, 1, 2; 0, 0, 0]'],
    ['mat_menores', '1, 2; 3, 4', '[4, 3; 2, 1]'],
    ['mat_cofactores', '1, 2; 3, 4', '[4, -3; -2, 1]'],
    ['mat_adjunta', '1, 2; 3, 4', '[4, -2; -3, 1]'],
    ['mat_nucleo', '1, 2, 3; 2, 4, 6', '[-2; 1; 0], [-3; 0; 1]'],
    ['propios', A, '1, 2, 4'],
    ['caracteristico', '1, 2; 3, 4', 'lambda**2 - 5*lambda - 2'],
    ['exp_matriz', '0, 1; -1, 0', '[cos(1), sin(1); -sin(1), cos(1)]'],
  ])('%s of %s', async (operacion, matriz, texto) => {
    expect((await logra({ operacion, A: matriz })).texto).toBe(texto);
  });

  test('what a matrix is made of gives it back', async () => {
    const original = leida(`[${A}]`);
    const inversa = leida((await logra({ operacion: 'mat_inversa', A })).texto);
    iguales(por(original, inversa), leida('[1, 0, 0; 0, 1, 0; 0, 0, 1]'));
    const [P, D] = [...(await logra({ operacion: 'diagonalizar', A })).texto.matchAll(/\[[^\]]+\]/g)].map((m) =>
      leida(m[0]),
    );
    iguales(por(original, P!), por(P!, D!));
    const [L, U] = [...(await logra({ operacion: 'lu', A })).texto.matchAll(/\[[^\]]+\]/g)].map((m) => leida(m[0]));
    iguales(por(L!, U!), original);
    const potencia = (await logra({ operacion: 'mat_potencia', A: '2, 1; 1, 2', n: 'n' })).texto;
    iguales(leida(potencia, { n: 3 }), leida('[14, 13; 13, 14]'));
  });

  test('a parameter says where the rank falls', async () => {
    const r = await logra({ operacion: 'mat_rango', A: '1, 1, m; 1, m, 1; m, 1, 1' });
    expect(r).toMatchObject({ texto: '3', nota: 'Salvo con m = −2, que es 2; con m = 1, que es 1.' });
    expect(await logra({ operacion: 'mat_rango', A: 'a, 1; b, 2' })).toMatchObject({
      texto: '2',
      nota: 'Salvo donde 2a − b = 0: ahí es menor.',
    });
  });

  test.each([
    ['gradiente', 'x**2*y', 'x y', '[2*x*y; x**2]'],
    ['laplaciano', 'x**2*y', 'x y', '2*y'],
    ['hessiana', 'x**2*y', 'x y', '[2*y, 2*x; 2*x, 0]'],
    ['divergencia', 'y, x', '', '0'],
    ['rotacional', 'x*y, y*z, z*x', 'x y z', '[-y; -z; -x]'],
    ['jacobiana', 'x*y, x + y', 'x y', '[y, x; 1, 1]'],
  ])('%s of %s', async (operacion, expresion, variables, texto) => {
    expect((await logra({ operacion, expresion, variables })).texto).toBe(texto);
  });

  test('products of vectors', async () => {
    const vectores = { u: '1, 2, 3', v: '4, 5, 6' };
    expect(await logra({ operacion: 'producto_escalar', ...vectores })).toMatchObject({ numero: 32 });
    expect((await logra({ operacion: 'producto_cruz', ...vectores })).texto).toBe('[-3; 6; -3]');
  });

  test.each([
    ['A*X = B', '[1, -2; -1/2, 3/2]'],
    ['X*A + B = A', '[-1/2, 1/2; 2, 0]'],
  ])('%s gives the matrix X', async (ecuacion, X) => {
    const expresion = ecuacion
      .replaceAll('A', 'Matrix([[1, 2], [3, 4]])')
      .replaceAll('B', 'Matrix([[0, 1], [1, 0]])')
      .replace('X', 'Matrix([[p, q], [r, s]])');
    const r = await logra({ operacion: 'ecuacion_matricial', expresion, variable: 'X', celdas: 'p q\nr s' });
    expect(r.texto).toBe(`X = ${X}`);
  });
});
