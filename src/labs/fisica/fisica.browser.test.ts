import { expect, test, vi } from 'vitest';
import '../../core/evaluador';
import '../../css/index.css';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { FisicaLab } from '.';
import '.';

test('the graph keeps the zoom of its user until it shows something else; its mark follows the instant', async () => {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  const registro = { type: 'lab-fisica', id: 'r', x: 0, y: 0, pestana: 'parabolico', campos: {} };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [registro] });
  const r = doc.regions.get('r') as unknown as FisicaLab;
  await vi.waitFor(() => expect(r.planoGrafica).not.toBeNull());
  const graf = r.planoGrafica!;
  const marca = (): number | undefined => {
    const o = graf.getObjects().find(({ id }) => id === 'gcur');
    return o?.tipo === 'puntos' ? o.pts[0]?.[0] : undefined;
  };
  graf.setView({ x0: 5, x1: 10, y0: 0, y1: 5 });
  r.ponT(1);
  expect(marca()).toBeCloseTo(20 * Math.SQRT1_2);
  r.pon('pbM', 3);
  r.recalcula();
  expect(graf.getView().x0).toBeCloseTo(5);
  r.pon('pbV0', 40);
  r.recalcula();
  expect(graf.getView().x0).toBeLessThan(0);
  expect(r._t).toBe(1);
});
