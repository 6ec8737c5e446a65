/*
 * Drives the periodic table region in a real browser through focus, keys and clicks. Each test
 * gets a fresh document with one region and waits until its table is there. The tests follow the
 * focus across the grid, into a card and back, also when the table is replaced meanwhile, and
 * check that undo and removal of the region leave a consistent state.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../../core/evaluador';
import '../../../css/index.css';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import '..';
import type { PeriodicaLab } from '..';

let doc: Document;
let r: PeriodicaLab;

const celda = (z: number): HTMLElement => r.el!.querySelector<HTMLElement>(`td[data-z="${z}"]`)!;
const enfocada = (): string | undefined => (document.activeElement as HTMLElement).dataset.z;
/**
 * Undefined when no card is open, which the tests use as the sign that it closed.
 */
const titulo = (): string | null | undefined => document.querySelector('.torv-ficha h2')?.textContent;

beforeEach(async () => {
  // Emptying the body would take the card away but leave its key listener on window. On the first
  // run there is no region yet, hence the question mark.
  r?.cierraFicha();
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '3000px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-periodica', id: 'r', x: 0, y: 0 }] });
  r = doc.regions.get('r') as unknown as PeriodicaLab;
  // The cell of hydrogen stands for the whole table having been painted.
  await vi.waitFor(() => expect(celda(1)).toBeTruthy());
});

// The first entry only completes the title of the test; then come the starting Z, the key and the
// Z expected.
test.each([
  ['over a gap to helium', 1, 'ArrowRight', 2],
  ['past the labels and the empty row to lanthanum', 39, 'ArrowDown', 57],
  ['nowhere below francium', 87, 'ArrowDown', 87],
  ['nowhere past the end of a row', 2, 'ArrowRight', 2],
])('the arrows lead %s', async (_, de, tecla, a) => {
  celda(de).focus();
  await userEvent.keyboard(`{${tecla}}`);
  expect(enfocada()).toBe(String(a));
});

test('a card is opened, turned and closed with the keys, also after its table was painted again', async () => {
  celda(1).focus();
  await userEvent.keyboard('{Enter}');
  expect(titulo()).toBe('Hidrógeno');
  await userEvent.keyboard('{ArrowLeft}');
  // Left from 1 wraps to 118; the two steps right that follow go through 1 to 2.
  expect(titulo()).toBe('Oganesón');
  await userEvent.keyboard('{ArrowRight}{ArrowRight}');
  expect(titulo()).toBe('Helio');
  // Replaces the table under the open card, so the cell that opened it is gone and Escape has to
  // find its successor.
  r.recalcula();
  await userEvent.keyboard('{Escape}');
  expect([titulo(), enfocada()]).toEqual([undefined, '1']);
  // Painted while a cell has the focus: the new table must take it over, or the next arrow would
  // go nowhere.
  r.pinta(r._res);
  await userEvent.keyboard('{ArrowDown}');
  expect(enfocada()).toBe('3');
});

test('its foot goes to the element’s tab in one step, and a card goes with its region', async () => {
  celda(79).click();
  document.querySelector<HTMLElement>('.torv-ficha footer button')!.click();
  expect([r.pestana, r.val('el'), titulo()]).toEqual(['elemento', 'Au', undefined]);
  // A single undo has to restore both the tab and the field.
  doc.history.undo();
  expect([r.pestana, r.val('el')]).toEqual(['tabla', 'Fe']);
  r.abreFicha(8);
  doc.remove('r');
  expect(titulo()).toBeUndefined();
});
