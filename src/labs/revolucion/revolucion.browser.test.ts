/*
 * Drives the angle slider in a real document and follows the drawn skin, the stored field and the
 * undo history. The steps depend on each other: the undo only means something after the release
 * has stored its value.
 */
import { expect, test, vi } from 'vitest';
import '../../core/evaluador';
import '../../css/index.css';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { RevolucionLab } from '.';
import '.';

test('a slider draws at once, its release is one step, and undoing it turns the solid back', async () => {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  const registro = { type: 'lab-revolucion', id: 'r', x: 0, y: 0, campos: { th: '90' } };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [registro] });
  const r = doc.regions.get('r') as unknown as RevolucionLab;
  await vi.waitFor(() => expect(r.espacio?.getObjetos().length).toBeGreaterThan(0));
  const angulo = r.el!.querySelector<HTMLInputElement>('.torv-rev-desl')!;
  expect(angulo.value).toBe('90');
  // The skin's whole mesh is compared as text, so any moved point shows.
  const piel = () => JSON.stringify(r.espacio!.getObjetos().find((o) => o.id === 'piel'));
  const antes = piel();
  angulo.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  for (const v of ['120', '200']) {
    angulo.value = v;
    angulo.dispatchEvent(new Event('input'));
  }
  expect(piel()).not.toBe(antes);
  // Two inputs came before this release, yet the single undo below must land on 90, not on 120.
  angulo.dispatchEvent(new Event('change'));
  expect(r.data.campos.th).toBe('200');
  doc.history.undo();
  expect(r.data.campos.th).toBe('90');
  await vi.waitFor(() => expect([angulo.value, piel()]).toEqual(['90', antes]));
  // by keyboard, while a late part of the answer arrives
  angulo.value = '89';
  angulo.dispatchEvent(new Event('input'));
  // Painting the same result again must not overwrite a value that is still being entered.
  r.pinta(r._res);
  expect(angulo.value).toBe('89');
});
