import { expect, test } from 'vitest';
import { hojaCon } from '../hoja.prueba';
import { tareaDeSentencia } from './decide';
import { partePegadas } from './pegadas';

test.each([
  ['ydy = xdx ->', 'y(x)*Derivative(y(x), (x, 1)) = x*1'],
  ['(x + y)dx + xdy = 0 ->', '(x + y(x))*1 + x*Derivative(y(x), (x, 1)) = 0'],
  ['dN/N = -k dt ->', 'Derivative(N(t), (t, 1))/N(t) = (-k)*1'],
])('%s is a differential equation, also below numbers', (formula, expresion) => {
  const [st, sitio] = hojaCon('x := 5', 'y := 3', 't := 2')(formula);
  expect(tareaDeSentencia(partePegadas(st, sitio).st, sitio)).toMatchObject({ tarea: { operacion: 'edo', expresion } });
});

test.each(['m = dV ->', 'dU = TdS - PdV ->', 'x = ady ->'])('%s is none', (formula) => {
  const [st, sitio] = hojaCon()(formula);
  expect(tareaDeSentencia(partePegadas(st, sitio).st, sitio)).not.toMatchObject({ tarea: { operacion: 'edo' } });
});
