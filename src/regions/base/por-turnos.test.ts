import { expect, test } from 'vitest';
import { Document } from '../../core/documento';
import { porTurnos } from './por-turnos';

/** Each piece takes a turn of its own. */
function* lentas(doc: Document, hechas: number[], alLlegar: (i: number) => void = () => {}): Generator<() => void> {
  for (let i = 0; i < 5; i++) {
    yield () => {
      const fin = performance.now() + 50;
      while (performance.now() < fin);
      doc.history.push({ label: 'uno', do: () => void hechas.push(i), undo: () => void hechas.pop() });
      alLlegar(i);
    };
  }
}

test('what comes in turns is one step', async () => {
  const doc = new Document();
  const hechas: number[] = [];
  expect(await porTurnos(doc, 'Traer', lentas(doc, hechas))).toBe(true);
  expect([hechas, doc.history.pila.map((p) => p.label)]).toEqual([[0, 1, 2, 3, 4], ['Traer']]);
  doc.history.undo();
  expect(hechas).toEqual([]);
});

test.each([
  ['taken back', (doc: Document) => doc.history.undo()],
  ['left for another sheet', (doc: Document) => doc.load(null)],
])('%s meanwhile, the rest stays away', async (_caso, hace) => {
  const doc = new Document();
  const hechas: number[] = [];
  const traido = porTurnos(
    doc,
    'Traer',
    lentas(doc, hechas, (i) => i === 1 && setTimeout(() => hace(doc))),
  );
  expect(await traido).toBe(false);
  expect(hechas.length).toBeLessThan(3);
});
