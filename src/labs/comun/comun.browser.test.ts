/*
 * Checks how curves are sampled and framed, and how questions to the algebra engine queue up. The
 * second test puts a fake engine in `TORV.SymPy` and answers it by hand, so the order of its steps
 * matters.
 */
import { expect, test, vi } from 'vitest';
import '../../core/evaluador';
import { Document } from '../../core/documento';
import type { LabRegion } from '../../regions/lab';
import '../../regions/lab/ejemplos/recta.prueba';
import { TORV } from '../../torv';
import { curva, rangoY, simbolico, vistaDe } from '.';

test('curves break where they have no value, and at poles', () => {
  expect(curva(Math.sqrt, -1, 1, 2)).toEqual([null, [0, 0], [1, 1]]);
  // The samples are −1, 0 and 1: the pole at 0.1 falls between the last two, so a null parts −10
  // from 1/0.9.
  expect(curva((x) => 1 / (x - 0.1), -1, 1, 2)).toEqual([[-1, 1 / -1.1], [0, -10], null, [1, 1 / 0.9]]);
  expect(curva((x) => x - 0.1, -1, 1, 2)).not.toContain(null);
  expect(vistaDe([[0, 0], null, [10, Number.NaN], [20, 10]])).toEqual({ x0: -3, x1: 23, y0: -3, y1: 13 });
  expect(vistaDe([[2, 3]])).toEqual({ x0: 1, x1: 3, y0: 2, y1: 4 });
  // The extra −1 counts as a height: from −1 to 3 is 4, and 12 % of it, 0.48, is added at both
  // ends.
  expect(rangoY([[0, 1], null, [1, 3]], -1)).toEqual([-1.48, 3.48]);
});

// Raising `corrida` while «vieja» is unanswered outdates «saltada», which therefore never reaches
// the engine.
test('the engine is asked only what somebody still waits for', async () => {
  const doc = new Document();
  const lab = doc.create({ type: 'lab-recta' }) as unknown as LabRegion;
  const preguntas: string[] = [];
  const respuestas: (() => void)[] = [];
  const operar = (op: string) =>
    new Promise((llega) => {
      preguntas.push(op);
      respuestas.push(() => llega(op === 'mala' ? { ok: false, error: 'No.' } : { ok: true, latex: op }));
    });
  TORV.SymPy = { operar } as unknown as typeof TORV.SymPy;
  void simbolico(lab, 'vieja', {});
  await vi.waitFor(() => expect(preguntas).toEqual(['vieja']));
  lab.corrida++;
  void simbolico(lab, 'saltada', {});
  lab.corrida++;
  const [a, b] = [simbolico(lab, 'una', {}), simbolico(lab, 'mala', {})];
  respuestas[0]!();
  await vi.waitFor(() => expect(preguntas).toEqual(['vieja', 'una']));
  respuestas[1]!();
  await expect(a).resolves.toMatchObject({ latex: 'una' });
  await vi.waitFor(() => expect(preguntas).toHaveLength(3));
  respuestas[2]!();
  await expect(b).rejects.toThrow('No.');
});
