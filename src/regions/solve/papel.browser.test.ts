import { expect, test } from 'vitest';
import { Operaciones } from '../../math/algebra/operaciones';
import { registra } from '../../torv';
import { planteo } from './papel';
import type { SolveRegion } from './region';

registra('Operaciones', Operaciones as never);

test.each([
  ['edo', { expresion: "y' + 2*x*y = x", condiciones: "y(0) = 1\ny'(0) = 0" }, 3],
  ['despejar', { expresion: 'v = v_0 + a*t' }, 1],
])('what an operation was asked is typeset on paper: %s', (op, datos, formulas) => {
  const papel = planteo({ ahora: { modo: 'operacion', op, datos, given: [] } } as unknown as SolveRegion)!;
  expect(papel.querySelectorAll('.katex')).toHaveLength(formulas);
  for (const n of papel.querySelectorAll('.katex')) n.remove();
  expect(papel.textContent).not.toMatch(/[*=_]/);
});
