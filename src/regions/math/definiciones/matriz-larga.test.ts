import { expect, test } from 'vitest';
import { abreviaMatrices } from './matriz-larga';

const matriz = (filas: number, columnas: number): string => {
  const fila = (i: number): string => Array.from({ length: columnas }, (_, j) => `${i}.${j}`).join(' & ');
  return `\\begin{bmatrix}${Array.from({ length: filas }, (_, i) => fila(i)).join(' \\\\ ')}\\end{bmatrix}`;
};

test('only long matrices are shown by their ends, with their size', () => {
  expect(abreviaMatrices(`2 ${matriz(40, 40)}`)).toBe(`2 ${matriz(40, 40)}`);
  expect(abreviaMatrices(matriz(500, 2))).toMatch(
    /^\\begin\{bmatrix\}0\.0 & 0\.1 .* 7\.1 \\\\ \\vdots & \\vdots \\\\ 498\.0 & 498\.1 \\\\ 499\.0 & 499\.1\\end\{bmatrix\}_\{500\\times2\}$/,
  );
  expect(abreviaMatrices(matriz(1, 50))).toContain('0.7 & \\cdots & 0.48 & 0.49\\end{bmatrix}_{1\\times50}');
});
