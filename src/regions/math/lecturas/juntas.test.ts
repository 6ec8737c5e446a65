import { expect, test } from 'vitest';
import { alFinal } from '../hoja.prueba';
import { notasDe } from '../vista';

const ofrece = (hoja: string[]): string | undefined => {
  const { otra } = notasDe(alFinal(hoja, true));
  return otra?.boton === 'Resolverlas juntas' ? otra.latex : undefined;
};

test('two equations one below the other can be a system', () => {
  expect(ofrece(['x+y=5', 'x-y=1'])).toBe('\\begin{cases}x+y=5\\\\x-y=1\\end{cases}');
  // lines have names
  expect(ofrece(['r:2x+y=5', 's:x-y=1'])).toBe('\\begin{cases}2x+y=5\\\\x-y=1\\end{cases}');
  expect(ofrece(['x+y+z=6', 'x-y+z=2', '2x+y-z=1'])).toContain('x-y+z=2');
});

test.each([
  [['x+y=5', 'x+z=1']],
  [['x\\coloneq2', 'x+y=5', 'x-y=1']],
  [['x+y=5', '2+3=', 'x-y=1']],
  [['y=2x+1', 'y=3-x']],
  [['x+y=5', 'x-y=1', 'x+2y=7']],
  [['3x=5', '2x=1']],
])('%s: nobody is told so', (hoja) => {
  expect(ofrece(hoja)).toBeUndefined();
});
