/*
 * Mounts a real triangle region in the browser and follows one vertex both ways: a drag must reach
 * its text box, and a correction typed there must reach the calculation. The page updates later
 * than the calls, so each check waits for its result.
 */
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../core/evaluador';
import '../../css/index.css';
import '../../math/formulas/latex';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { TriangulosLab } from '.';
import '.';

test('a dragged vertex is shown with decimal commas, and corrected as it stands', async () => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '1400px' } });
  document.body.replaceChildren(papel);
  const doc = new Document({ layer: papel });
  const regions = [{ type: 'lab-triangulos', id: 'r', x: 10, y: 10, pestana: 'vertices' }];
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
  const r = doc.regions.get('r') as TriangulosLab;
  const caja = (): HTMLInputElement => r.el!.querySelector('[aria-label="vértice C"]')!;
  await vi.waitFor(() => expect(r.plano).not.toBeNull());
  // Index 2 is vertex C. Its box must part the coordinates with a semicolon, because the comma is
  // already the decimal sign.
  r.alArrastrar('V', 2, 2.5, 5.5);
  await vi.waitFor(() => expect(caja().value).toBe('2,5; 5,5'));
  await userEvent.fill(caja(), '2,5; 1');
  await userEvent.keyboard('{Enter}');
  // on the side AB, which lies at y = 1
  await vi.waitFor(() => expect(r.el!.textContent).toContain('están alineados: el triángulo'));
});
