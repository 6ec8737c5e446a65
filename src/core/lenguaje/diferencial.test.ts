import { expect, test } from 'vitest';
import { edoConCondiciones, formaDiferencial } from './diferencial';
import { quitaOver } from './latex';

test.each([
  ['(2*x*y)*dx+(x**2-1)*dy=0', 'dsolve(((2*x*y))+((x**2-1))*(dy/dx)=0)'],
  ['(2*x*y)*dx+(x**2-1)*dy=0=', 'dsolve(((2*x*y))+((x**2-1))*(dy/dx)=0)='],
  ['dx + dy = 0 ->', 'dsolve((1)+(1)*(dy/dx)=0)->'],
  ['a*dt + b*dx = 0', 'dsolve((a)+(b)*(dx/dt)=0)'],
  ['y*dx - x*dy = 0, y(1) = 2', 'dsolve((y)+(- x)*(dy/dx)=0, y(1) = 2)'],
  ['y*dx - x*dy = 0; y(1) = 2', 'dsolve((y)+(- x)*(dy/dx)=0, y(1) = 2)'],
  ["y' = y, y(0) = 1 ->", "dsolve(y' = y, y(0) = 1 )->"],
  ['((dy)/(dx)) = x, y(0) = 1', 'dsolve(((dy)/(dx)) = x, y(0) = 1)'],
  // nothing to rewrite
  ["y' = y, a = 1", "y' = y, a = 1"],
  ['f(x) = x^2, g(1) = 2', 'f(x) = x^2, g(1) = 2'],
  ["dsolve(y' = y, y(0) = 1)", "dsolve(y' = y, y(0) = 1)"],
  ['v*dt = 5', 'v*dt = 5'],
  ['x*dx + dy + dz = 0', 'x*dx + dy + dz = 0'],
])('%s', (texto, esperado) => {
  expect(edoConCondiciones(formaDiferencial(texto))).toBe(esperado);
});

test.each([
  ['{1 \\over 2} C', '\\frac{1}{2} C'],
  ['a \\over b', '\\frac{a}{b}'],
  ['{a+{1\\over 2}\\over {b}}', '\\frac{a+\\frac{1}{2}}{{b}}'],
  ['\\overline{x}', '\\overline{x}'],
])('the old fraction %s', (latex, esperado) => {
  expect(quitaOver(latex)).toBe(esperado);
});
