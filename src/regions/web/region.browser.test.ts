import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import type { WebRegion } from '.';
import '.';

let doc: Document;
let avisos: string[];

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  avisos = [];
  TORV.App = { toast: (texto: string) => avisos.push(texto) } as unknown as typeof TORV.App;
});

const pon = (url?: string): WebRegion => doc.add({ type: 'web', x: 0, y: 0, url }) as WebRegion;
const marco = (): HTMLIFrameElement => document.querySelector('iframe')!;
const pasos = (): string[] => doc.history.pila.map((c) => c.label).slice(1);
const FUERA = 'http://127.0.0.1:9/pagina';

test('an address is typed, taken back and emptied', async () => {
  const r = pon();
  expect(r.data).toMatchObject({ url: '', titulo: '', w: 560, h: 380 });
  r.focus();
  await vi.waitFor(() => expect(document.activeElement).toBe(document.querySelector('input')));
  await userEvent.keyboard(`${FUERA}{Enter}`);
  expect([marco().getAttribute('src'), marco().hidden, pasos()]).toEqual([FUERA, false, ['Dirección de la página']]);
  r.ponUrl(FUERA);
  expect(pasos().length).toBe(1);
  r.ponUrl('nada');
  expect([avisos.length, r.data.url]).toEqual([1, FUERA]);
  r.ponUrl('1drv.ms/w/abc');
  expect(r.data.url).toBe('https://1drv.ms/w/abc');
  doc.history.undo();
  r.ponUrl('');
  expect([marco().getAttribute('src'), marco().hidden]).toEqual([null, true]);
  doc.history.undo();
  expect(marco().getAttribute('src')).toBe(FUERA);
});

test('a page of somebody else gets nothing of ours, and the sheet never itself', () => {
  pon(FUERA);
  expect(marco().hasAttribute('credentialless')).toBe(true);
  expect(marco().getAttribute('sandbox')).not.toMatch(/top-navigation|modals/);
  document.body.replaceChildren(doc.layer!);
  const propia = pon(`${location.origin}/index.html`);
  expect(propia.el!.querySelector('iframe')!.getAttribute('src')).toBeNull();
  expect(propia.el!.textContent).toContain('Ábrelo aparte');
});

test('only a chosen page answers the pointer', () => {
  const r = pon(FUERA);
  const capa = r.el!.querySelector<HTMLElement>('.torv-inc-capa')!;
  expect(capa.hidden).toBe(true);
  doc.select([]);
  expect(capa.hidden).toBe(false);
});

test('an address without its scheme leads to the page from an exported sheet too', () => {
  expect(pon('www.example.org/a').exportHTML()).toContain('"https://www.example.org/a"');
});
