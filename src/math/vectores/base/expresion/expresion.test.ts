/*
 * Runs evalua from the written text to the shown number: each row gives an operation, its vectors,
 * and the value and unit label expected. A second table checks the sentence of each refusal, and a
 * last test calls nombreUnidad directly. The bare import is there for what loading the evaluator
 * does; nothing is taken from it by name.
 */
import { expect, test } from 'vitest';
import '../../../../core/evaluador';
import { parseUnit } from '../../../../core/unidades/registro';
import { evalua, type VectorDeLista } from '.';
import { esVector } from './cuenta';
import { nombreUnidad } from './unidad';

/**
 * Stores the values in SI next to the unit they came in: en('cm', 3, 4) holds 0.03 and 0.04 with
 * the unit cm.
 */
const en = (unidad: string, ...v: number[]): VectorDeLista => {
  const unit = parseUnit(unidad);
  return { v: v.map((x) => x * unit.factor), d: unit.dim, unit };
};
const fuerza = { A: en('N', 3, 4), B: en('m', 2, 0) };
const largos = { A: en('cm', 3, 4), B: en('cm', 1, 2), C: [1, 0, 0] };

test.each<[texto: string, vecs: Record<string, VectorDeLista>, valor: number | number[], unidad: string]>([
  ['A·B', fuerza, 6, 'J'],
  ['A×B', fuerza, [0, 0, -8], 'N·m'],
  ['AxB', fuerza, [0, 0, -8], 'N·m'],
  ['A x B', fuerza, [0, 0, -8], 'N·m'],
  ['2A + 3B − B/2', largos, [8.5, 13, 0], 'cm'],
  ['3(A + B) - 2|A|C', { ...largos, A: [3, 4], B: [0, 0] }, [-1, 12, 0], ''],
  ['|A|', largos, 5, 'cm'],
  ['A B', { A: [1, 2], B: [3, 4] }, 11, ''],
  ['A·B×C', { A: [1, 0, 0], B: [0, 1, 0], C: [0, 0, 1] }, 1, ''],
  ['-2^2 + 2^-1', {}, -3.5, ''],
  ['A + 0·C', largos, [3, 4, 0], 'cm'],
  ['k·A', { A: [3, 4] }, [6, 8, 0], 's'],
])('«%s»', (texto, vecs, valor, unidad) => {
  // Only k is known, as 2 s, so k·A with A = [3, 4] gives 6 s and 8 s; for other names the null
  // makes evalua throw.
  const r = evalua(texto, vecs, (n) => (n === 'k' ? { si: 2, dim: parseUnit('s').dim } : null));
  // Back from SI to the shown unit, as a caller has to do: |A| is 0.05 m, and 0.05 ÷ 0.01 gives 5
  // cm.
  const hay = (esVector(r) ? r.v : [r.s]).map((x) => x / r.factor);
  expect(r.unidad).toBe(unidad);
  for (const [i, x] of [valor].flat().entries()) expect(hay[i]).toBeCloseTo(x, 12);
});

test.each([
  ['', /^Escriba una operación/],
  ['A + B', /^No se puede sumar longitud · masa · tiempo⁻² \(fuerza\) con longitud/],
  ['A + 0', /un vector con un número/],
  ['A + 0·B', /No se puede sumar/],
  ['A^2', /use A·A o/],
  ['A×2B', /necesita dos vectores/],
  ['A/0', /entre cero/],
  ['2/A', /entre un vector/],
  ['(A + B', /No se puede sumar|paréntesis/],
  ['(A', /Falta un paréntesis/],
  ['|A', /Falta la barra/],
  ['A + ', /incompleta/],
  ['A ) ', /^Sobra «\)» al final\.$/],
  ['Z', /«Z» no es un vector/],
  ['A + $', /No entiendo «\$»/],
])('«%s» is refused', (texto, porque) => expect(() => evalua(texto, fuerza)).toThrow(porque));

test('work is in joules, a moment is not', () => {
  const [Nm, kJ] = [parseUnit('N*m'), parseUnit('kJ')];
  expect([nombreUnidad(1, Nm.dim, Nm, 'punto'), nombreUnidad(1, kJ.dim, kJ, 'momento')]).toEqual(['J', 'kN·m']);
  expect(nombreUnidad(1, null, parseUnit('rad'))).toBe('rad');
});
