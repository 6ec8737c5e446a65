import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '../../../math/formulas/latex';
import '../lecturas/remedios';
import '..';
import { Document } from '../../../core/documento';
import { otraVezAlLado } from './columnas';

beforeEach(() => vi.stubGlobal('requestAnimationFrame', () => 0));
afterEach(() => vi.unstubAllGlobals());

const EJERCICIO = ['m:=2', 'v:=3', 't:=4', 'a:=v/t', 'F:=m a', 'F='];

test('a tall region beside the data of an exercise takes its letter from the one above, and one beside its results does not', () => {
  const lineas = [...EJERCICIO, ...EJERCICIO, ...EJERCICIO];
  const dicen = lineas.flatMap((_, i) => {
    const doc = new Document();
    for (const [k, latex] of lineas.entries()) doc.add({ type: 'math', x: 48, y: 46 * k, latex });
    doc.graph.set('g', { reads: ['a'], evalFn: () => ({}), order: [46 * i + 8, 432] });
    doc.recompute();
    return otraVezAlLado({ id: 'g', h: 320, doc }, ['a']) ? i : [];
  });
  // beside m, v and t of the second and of the third one
  expect(dicen).toEqual([6, 7, 8, 12, 13, 14]);
});
