import '../../math/formulas/latex';
import { beforeAll, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { scalar } from '../../core/unidades/magnitud';
import { cargaCampo } from '../../kits/campo';
import '../table';
import '.';
import './lecturas/remedios';

beforeAll(cargaCampo);

test('a table below a² = 9 asks for one of both, and a press gives it for good', async () => {
  const layer = document.createElement('div');
  document.body.replaceChildren(layer);
  const doc = new Document({ layer });
  for (const [i, latex] of ['a\\coloneq7', 'a^2=9'].entries()) doc.add({ type: 'math', x: 20, y: 40 + 40 * i, latex });
  const tabla = doc.add({ type: 'table', x: 20, y: 200, to: 1, columns: [{ expr: 'a*x' }] });
  doc.recompute();
  doc.graph.halla([...doc.regions.keys()][1]!, { nombres: ['a'], soluciones: [-3, 3].map((x) => ({ a: scalar(x) })) });
  const botones = (): HTMLElement[] => [...tabla.el!.querySelectorAll<HTMLElement>('.is-pendiente button')];
  await vi.waitFor(() => expect(botones().map((b) => b.textContent)).toEqual(['Con a = -3', 'Con a = 3']));
  await userEvent.click(botones()[1]!);
  await vi.waitFor(() => expect([...tabla.el!.querySelectorAll('td')].map((c) => c.textContent)).toContain('3'));
  expect(botones()).toEqual([]);
  doc.history.undo();
  await vi.waitFor(() => expect(botones()).toHaveLength(2));
});
