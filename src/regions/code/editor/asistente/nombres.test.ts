import { expect, test } from 'vitest';
import { marcaDe } from '../revision';
import { nombresDelTexto, variablesDeHoja } from './nombres';

test('the names that a program writes', () => {
  const texto = `import numpy as np
from math import sqrt, pi
x, y = f(a, b)
if x == 3: pass
def area(r):
    for k in range(3):
        total = k`;
  expect(Object.fromEntries(nombresDelTexto(texto))).toEqual({
    np: 'modulo',
    sqrt: 'modulo',
    x: 'variable',
    y: 'variable',
    a: 'variable',
    area: 'funcion',
    k: 'variable',
    total: 'variable',
  });
});

test('the values of the sheet as the assistant tells them', () => {
  const variables = () => ({
    vars: { v: 1 / 3, q: 3e-9, si: true, M: [[1, 2]] },
    unidades: { v: 'm/s', q: 'C', M: '' },
    preludio: '',
    funciones: [],
  });
  const valores = variablesDeHoja({ variables } as never).map(({ n, valor }) => `${n} = ${valor}`);
  expect(valores).toEqual(['v = 0.333333 m/s', 'q = 3e-9 C', 'si = true', 'M = [[1,2]]']);
});

test('a syntax error without an end covers the word that begins there, or the rest of the line', () => {
  const error = { linea: 1, lineaFin: 0, colFin: 0, msg: 'x' };
  const cubre = (renglon: string, col: number): string => {
    const m = marcaDe({ ...error, col }, renglon);
    return renglon.slice(m.col - 1, m.colFin - 1);
  };
  expect(cubre('y = 2x + 1', 5)).toBe('2x');
  expect(cubre('y = (3 +', 5)).toBe('(3 +');
  expect(cubre('a b', 99)).toBe('');
});
