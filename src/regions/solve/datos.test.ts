import { expect, test } from 'vitest';
import { Operaciones } from '../../math/algebra/operaciones';
import { registra } from '../../torv';
import { camposDe } from './datos';

registra('Operaciones', Operaciones);

test('an example fills only a block in which nothing has been written', () => {
  const campos = (op: string, datos?: Record<string, string>) =>
    camposDe({ given: [''], find: 'x', method: '', op, datos });
  const lados = { a: '3', b: '4', c: '5' };
  expect(campos('triangulo', lados)).toEqual({ ...lados, A: '', B: '', C: '' });
  expect(campos('triangulo', {})).toEqual(Operaciones.valoresPorDefecto('triangulo'));
  expect(campos('sistema_gj_js', { ecuaciones: 'x = 1' })).toEqual({ ecuaciones: 'x = 1', numeros: 'fracciones' });
  // Newton’s method goes on without a tolerance of its own
  expect(campos('newton_js', { expresion: 'x^2 - 2' })).toMatchObject({ variable: 'x', tol: '1e-10', iter: '20' });
});
