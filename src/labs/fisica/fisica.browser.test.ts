/*
 * Mounts the physics lab in a real page and checks what needs a live region: views, dragging and
 * the clock. Each test opens a fresh document on one tab, acts through the region's own methods,
 * and reads the state back.
 */
import { expect, test, vi } from 'vitest';
import '../../core/evaluador';
import '../../css/index.css';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { FisicaLab } from '.';
import '.';
import type { AnimResorte } from './masaresorte/tipos';

/**
 * The graph is not there as soon as the document loads, so the region is handed over once it
 * exists.
 */
async function abre(pestana: string): Promise<FisicaLab> {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  const registro = { type: 'lab-fisica', id: 'r', x: 0, y: 0, pestana, campos: {} };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [registro] });
  const r = doc.regions.get('r') as unknown as FisicaLab;
  await vi.waitFor(() => expect(r.planoGrafica).not.toBeNull());
  return r;
}

test('the graph keeps the zoom of its user until it shows something else; its mark follows the instant', async () => {
  const r = await abre('parabolico');
  const graf = r.planoGrafica!;
  const marca = (): number | undefined => {
    const o = graf.getObjects().find(({ id }) => id === 'gcur');
    return o?.tipo === 'puntos' ? o.pts[0]?.[0] : undefined;
  };
  graf.setView({ x0: 5, x1: 10, y0: 0, y1: 5 });
  r.ponT(1);
  // After 1 s at 20 m/s and 45° the body is at x = 14.14.
  expect(marca()).toBeCloseTo(20 * Math.SQRT1_2);
  r.pon('pbM', 3);
  r.recalcula();
  // The mass does not change the path, so the zoom stays; the speed does, and brings a new window.
  expect(graf.getView().x0).toBeCloseTo(5);
  r.pon('pbV0', 40);
  r.recalcula();
  expect(graf.getView().x0).toBeLessThan(0);
  expect(r._t).toBe(1);
});

test('a mass is drawn at one scale while a hand has it, and leaves when it is let go', async () => {
  const r = await abre('masaresorte');
  const U = (): number => (r._anim as AnimResorte).geo!.U;
  vi.useFakeTimers();
  try {
    r.mano.arrastra('masa', 0, 0.35, 0);
    r.recalcula();
    expect([r.val('mrX0'), U(), r._reloj]).toEqual(['0.35', 0.1, null]);
    vi.advanceTimersByTime(3000);
    // Three seconds in the hand start no clock.
    expect(r._reloj).toBeNull();
    r.mano.suelta();
    vi.advanceTimersByTime(1500);
    expect([U(), r._reloj !== null]).toEqual([0.5, true]);
    r.mano.arrastra('masa', 0, 0.2, 0);
    r.mano.suelta();
    // The tab changes before the delayed start is due, which must then not happen.
    r.cambiaPestana('inclinado');
    vi.advanceTimersByTime(3000);
    expect(r._reloj).toBeNull();
  } finally {
    // Restored even on failure, or later tests would wait on a frozen time.
    vi.useRealTimers();
  }
});

test('the whole motion is framed, not only what stands still', async () => {
  const r = await abre('oscilador');
  const antes = r.plano!.getView();
  r.plano!.setView({ x0: 5, x1: 6, y0: 5, y1: 6 });
  r.encuadraTarjeta();
  expect(r.plano!.getView()).toEqual(antes);
});
