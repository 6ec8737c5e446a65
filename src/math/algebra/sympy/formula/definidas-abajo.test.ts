import { expect, test } from 'vitest';
import { hojaCon } from '../hoja.prueba';
import { tareaDeSentencia } from './decide';

test.each([
  ['f(3) ->', /está definido más abajo/],
  ['Limit(f(x), x, 1) =', /está definido más abajo/],
  // the unknown function of an equation has nothing to do with it
  ["dsolve(f'(x) = 2x, f(0) = 3) =", { operacion: 'edo', condiciones: 'f(0) = 3' }],
])('%s above f(x) := x²', (formula, esperado) => {
  const pide = () => tareaDeSentencia(...hojaCon()(formula, 'f(x) := x^2'));
  if (esperado instanceof RegExp) expect(pide).toThrow(esperado);
  else expect(pide()).toMatchObject({ tarea: esperado });
});

test('2x(3 + 1) above x(t) := t² is a product', () => {
  const [st, lugar] = hojaCon()('2x(3 + 1) = 16', 'x(t) := t^2');
  expect(tareaDeSentencia(st, lugar)).toMatchObject({ tarea: { operacion: 'resolver', variable: 'x' } });
});
