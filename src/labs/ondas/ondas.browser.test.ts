/*
 * Runs the lab in a real browser, since it reads painted pixels back from the canvas and watches
 * the frame loop through `_raf`. One card goes from the moving water to its mean and back, and the
 * brightness of one row tells the views apart.
 */
import { expect, test, vi } from 'vitest';
import '../../core/evaluador';
import '../../css/index.css';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { OndasLab } from '.';
import '.';

/** The brightness of the water's middle row, left to right. */
function brillo({ _agua }: OndasLab): number[] {
  const { width, height } = _agua.cuadro.lienzo!;
  const { data } = _agua.cuadro.lienzo!.getContext('2d')!.getImageData(0, height / 2, width, 1);
  return Array.from({ length: width }, (_, i) => data[4 * i]! + data[4 * i + 1]! + data[4 * i + 2]!);
}

/**
 * Counts turns of the slope, flat steps apart: 0, 2, 1, 3 turns twice.
 */
const vaivenes = (v: number[]): number =>
  v.filter((b, i) => i > 1 && (b - v[i - 1]!) * (v[i - 1]! - v[i - 2]!) < 0).length;

test('the water moves by itself; its mean is painted at once, has no crests and stands still', async () => {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  const registro = { type: 'lab-ondas', id: 'r', x: 0, y: 0, pestana: 'cubeta', campos: { sy: 0 } };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [registro] });
  const r = doc.regions.get('r') as unknown as OndasLab;
  await vi.waitFor(() => expect(r._raf).not.toBeNull());
  const antes = brillo(r);
  await vi.waitFor(() => expect(brillo(r)).not.toEqual(antes));
  r.cambia('vista', 'int', true);
  // The loop must have stopped before the row is read, or a moving frame could pass for the mean.
  await vi.waitFor(() => expect(r._raf).toBeNull());
  const media = brillo(r);
  expect(vaivenes(media)).toBeLessThan(vaivenes(antes) / 3);
  r.cambia('vista', 'inst', true);
  await vi.waitFor(() => expect(brillo(r)).not.toEqual(media));
});
