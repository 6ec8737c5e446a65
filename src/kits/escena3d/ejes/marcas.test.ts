/*
 * Checks the labels written at marks of a common step, and how many marks a range yields,
 * including the limit on their number.
 */
import { expect, it } from 'vitest';
import { marcasConPaso, rotuloPaso } from './marcas';

it.each([
  [-0.5, 0.5, '−0,5'],
  [1e-12, 1, '0'],
  [3, 1, '3'],
  [0.25, 0.05, '0,25'],
  [0.1 + 0.2, 0.1, '0,3'],
  [-2e-13, 1e-13, '−2e−13'],
])('%d with a common step of %d reads %s', (v, paso, texto) => expect(rotuloPaso(v, paso)).toBe(texto));

it('a common step is divided into five, one of 2 into four, and in light frames not at all', () => {
  const mayores = (min: number, max: number, paso: number, rapido = false) => {
    const todas = marcasConPaso(min, max, paso, rapido);
    return [todas.length, ...todas.filter((m) => m.tipo === 'mayor').map((m) => m.rotulo)];
  };
  // Four gaps of five parts each, plus the closing mark, make 21.
  expect(mayores(-1, 1, 0.5)).toEqual([21, '−1', '−0,5', '0', '0,5', '1']);
  expect(mayores(0, 4, 2)).toEqual([9, '0', '2', '4']);
  // Five major marks and the count in front of them.
  expect(mayores(-1, 1, 0.5, true)).toHaveLength(6);
  expect(marcasConPaso(1e15, 1e15 + 1e9, 1)).toHaveLength(900);
});
