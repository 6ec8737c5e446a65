import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import type { TextRegion } from '..';
import '..';
import { altoPosible, muelle } from './muelle';

let doc: Document;
let dock: HTMLElement;
beforeEach(() => {
  const layer = el('div', { style: { position: 'relative', width: '800px', height: '400px' } });
  dock = el('div', { id: 'torv-tx-dock', hidden: true });
  document.body.replaceChildren(dock, layer);
  doc = new Document({ layer });
  muelle.activo = true;
  muelle.cerrado = true;
});

const pon = (html: string): TextRegion => doc.add({ type: 'text', x: 0, y: 0, html }) as unknown as TextRegion;
const panel = (): Element | null => dock.querySelector('.torv-tx-panel');

test('the dock shows the panel of the chosen text, keeps it asleep beside others, and its room when it goes', () => {
  const [a, b] = [pon('a'), pon('b')];
  expect([panel(), dock.hidden]).toEqual([null, true]);
  b.togglePanel(true);
  expect([(panel() as HTMLElement).dataset.region, dock.hidden]).toEqual([b.id, false]);
  doc.select([a.id]);
  expect((panel() as HTMLElement).dataset.region).toBe(a.id);
  const c = doc.add({ type: 'text', x: 0, y: 0 }, { select: false }) as unknown as TextRegion;
  doc.select([c.id, b.id, a.id]);
  expect([(panel() as HTMLElement).dataset.region, c.ui.panel]).toEqual([a.id, undefined]);
  doc.select([]);
  expect(panel()!.classList.contains('is-inactivo')).toBe(true);
  doc.remove(a.id);
  expect([panel(), dock.hidden]).toEqual([null, false]);
  expect(doc.history.pila.map((c) => c.label)).not.toContain('Panel de formato');
});

test('floating, the panel is part of the record: opened, folded, undone', () => {
  muelle.activo = false;
  const r = pon('a');
  r.togglePanel();
  const suyo = r.el!.querySelector<HTMLElement>('.torv-tx-panel')!;
  r.commit({ panelPlegado: true });
  expect([suyo.hidden, suyo.classList.contains('is-plegado')]).toEqual([false, true]);
  doc.history.undo();
  doc.history.undo();
  expect([suyo.hidden, suyo.classList.contains('is-plegado')]).toEqual([true, false]);
});

test('the space before a paragraph has decimals, with a comma in every browser, and the arrows go on from there', async () => {
  const r = pon('<p>a</p>');
  r.togglePanel(true);
  const campo = panel()!.querySelector<HTMLInputElement>('[aria-label^="Espacio antes"]')!;
  const espacio = (): string => r.el!.querySelector<HTMLElement>('p')!.style.marginTop;
  await userEvent.click(campo);
  await userEvent.keyboard('12,5{Enter}');
  expect(espacio()).toBe('12.5px');
  await userEvent.click(campo);
  await userEvent.keyboard('{ArrowUp}');
  expect([campo.value, espacio()]).toEqual(['14,5', '14.5px']);
});

test('the gap between columns is what the panel says, at most 80 px, and follows a step back', async () => {
  const r = pon('<p>a</p>');
  r.togglePanel(true);
  r.ponColumnas(2);
  const campo = panel()!.querySelector<HTMLInputElement>('[aria-label^="Hueco"]')!;
  await userEvent.click(campo);
  await userEvent.keyboard('120{Enter}');
  expect([campo.value, r.cuerpo.style.columnGap]).toEqual(['80', '80px']);
  doc.history.undo();
  expect([campo.value, r.cuerpo.style.columnGap]).toEqual(['', '']);
});

test.each([
  [900, 542, 200],
  [900, 1200, 720],
  [10, 900, 46],
  [300, 300, 46],
])('a dock of %i px in a window of %i is %i high', (alto, ventana, queda) =>
  expect(altoPosible(alto, ventana)).toBe(queda),
);
