import { expect, test } from 'vitest';
import { ALIAS, BUILTIN_FUNCTIONS, COMANDOS, INVERSA, TAPABLES } from './funciones';

test('every written name leads to one function', () => {
  const escritos = [...BUILTIN_FUNCTIONS, ...ALIAS.keys(), ...TAPABLES.keys()];
  expect(escritos.filter((n, i) => escritos.indexOf(n) !== i)).toEqual([]);
  expect([...INVERSA.values()].filter((n) => !BUILTIN_FUNCTIONS.has(n))).toEqual([]);
});

test.each([
  ['sen', 'sin'],
  ['raíz', 'sqrt'],
  ['promedio', 'mean'],
  ['desv', 'std'],
  ['mcd', 'gcd'],
  ['techo', 'ceil'],
  ['solve', 'resolver'],
])('%s is %s', (escrito, canonico) => expect(ALIAS.get(escrito)).toBe(canonico));

test('what the sheet computes at once is not sent to the algebra engine', () => {
  const alInstante = ['cofactores', 'adjunta', 'det', 'inv', 'traza', 'resolver', 'rref', 'Integral', 'Sum'];
  expect(alInstante.filter((n) => COMANDOS.has(n))).toEqual([]);
  expect(COMANDOS.has('derivada') && COMANDOS.has('factorizar')).toBe(true);
});
