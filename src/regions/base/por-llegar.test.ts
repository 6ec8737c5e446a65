import '../../core/evaluador';
import { expect, test, vi } from 'vitest';
import { Document } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import { BaseRegion } from '.';

test('what an opened sheet holds far below comes in turns, whole, and in reading order', async () => {
  const llegan: number[] = [];
  class Nota extends BaseRegion<{ t: string }> {
    static validateData = ({ t }: RegionRecord) => ({ t: String(t) });
    override graphSpec(): null {
      llegan.push(this.y);
      return null;
    }
  }
  Document.register('nota', Nota);
  const regions = Array.from({ length: 40 }, (_, i) => ({
    type: 'nota',
    id: `n${i}`,
    x: 0,
    y: 100 * (39 - i),
    t: `${i}`,
  }));
  const doc = new Document();
  // those in sight come at once, while there is time
  const reloj = vi.spyOn(performance, 'now').mockReturnValue(0);
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions }, { alto: 500 });
  reloj.mockRestore();
  const guardado = JSON.stringify(doc.serialize().regions);
  expect([...doc.regions.values()].filter((r) => !r.pendiente).map((r) => r.y)).toEqual([500, 400, 300, 200, 100, 0]);
  llegan.length = 0;
  await vi.waitFor(() => expect([...doc.regions.values()].some((r) => r.pendiente)).toBe(false));
  expect(llegan).toEqual(Array.from({ length: 34 }, (_, i) => 600 + 100 * i));
  expect([JSON.stringify(doc.serialize().regions), doc.history.pila]).toEqual([guardado, []]);
});
