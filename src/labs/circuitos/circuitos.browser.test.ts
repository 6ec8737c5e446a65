/*
 * Checks in a real browser what needs a layout: that drawing, graph and results show the same
 * instant, that the play bar comes and goes, and that the height of a card depends on its width
 * and not on its past. Each test opens its own document through abre and then drives the region by
 * its internal fields, with the animation stopped where the instant has to be exact.
 */
import { expect, test, vi } from 'vitest';
import { trasMedir } from '../../../tools/fotogramas';
import '../../core/evaluador';
import '../../css/index.css';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { CircuitosLab } from '.';
import '.';

/**
 * The drawing comes some time after the document is loaded, so the region is returned once plano
 * exists. Without w the record has no width at all.
 */
async function abre(pestana: string, w?: number): Promise<CircuitosLab> {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  const registro = { type: 'lab-circuitos', id: 'r', x: 0, y: 0, pestana, campos: {}, ...(w && { w }) };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [registro] });
  const r = doc.regions.get('r') as unknown as CircuitosLab;
  await vi.waitFor(() => expect(r.plano).not.toBeNull());
  return r;
}

test('the circuit moves with its readings and its mark; stopped, the results tell of the same instant', async () => {
  const r = await abre('rcrl');
  r.para();
  const txt = (id: string): string => (r.plano!.getObjects().find((o) => o.id === id) as { txt: string }).txt;
  const marca = (): number => {
    const o = r.planoGrafica!.getObjects().find(({ id }) => id === 'cur');
    return o?.tipo === 'linea' ? o.pts[0]![0] : Number.NaN;
  };
  // Of the 6 s that a transient lasts on the screen, 3 are half: 3,5 τ = 3,5 · 0,47 s = 1,645 s,
  // where V_C = 12 · (1 − e^−3,5) ≈ 11,6 V.
  r._tAnim = 3;
  r.redibuja();
  // half of the 7 time constants
  expect([txt('Cl'), marca()]).toEqual(['V_C = 11,6 V', expect.closeTo(1.645, 3)]);
  r._pausaUsuario = false;
  r.anima();
  // Set again after anima, so that the click stops at the same known instant.
  r._tAnim = 3;
  r.ui!.cuerpo.querySelector<HTMLButtonElement>('.torv-anim-play')!.click();
  expect(r.ui!.res.textContent).toContain('en t = 1,6');
});

test('what stands still has no bar, and three resistors have a taller drawing than one', async () => {
  const r = await abre('colores');
  const alto = (): number => r.ui!.host!.clientHeight;
  const uno = alto();
  expect(r._barras[0]!.raiz.checkVisibility()).toBe(false);
  r.cambia('modo6', 'valor', true);
  // The height follows later than the change of the field, so it is waited for.
  await vi.waitFor(() => expect(alto()).toBeGreaterThan(uno + 100));
  r.cambiaPestana('rlcdc');
  await vi.waitFor(() => expect(r._barras[0]!.raiz.checkVisibility()).toBe(true));
});

test('a card is as high however it came to its width, and whatever instant it shows', async () => {
  const r = await abre('rcrl', 740);
  r.para();
  r._pausaUsuario = true;
  const { el: caja, doc } = r as unknown as { el: HTMLElement; doc: Document };
  const alto = async (): Promise<number> => {
    // Measures until two heights in a row are equal; the −1 makes sure of a first wait.
    for (let antes = -1; antes !== caja.offsetHeight; ) {
      antes = caja.offsetHeight;
      await trasMedir(300);
    }
    return caja.offsetHeight;
  };
  const recien = await alto();
  doc.resize('r', 620, null);
  // Without a different height at 620, coming back to 740 would prove nothing.
  expect(await alto()).not.toBe(recien);
  doc.resize('r', 740, null);
  expect(await alto()).toBe(recien);
  r._tAnim = 3;
  r.recalcula();
  expect(await alto()).toBe(recien);
});
