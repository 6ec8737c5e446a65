import { afterEach, beforeEach, expect, test } from 'vitest';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { TextRegion } from '.';
import '.';

let doc: Document;

beforeEach(() => {
  const capa = el('div', { style: { position: 'relative', width: '800px', '--letra-noto-math': 'fantasy' } });
  document.body.append(capa);
  doc = new Document({ layer: capa });
});
afterEach(() => document.body.replaceChildren());

const pon = (html: string): TextRegion => doc.add({ type: 'text', x: 0, y: 0, html }) as unknown as TextRegion;
const FORMULA = '<span class="torv-tex" data-latex="a">a</span>';

function copiado(r: TextRegion): Record<'text/plain' | 'text/html', string> {
  const clipboardData = new DataTransfer();
  r.cuerpo.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true, cancelable: true }));
  return { 'text/plain': clipboardData.getData('text/plain'), 'text/html': clipboardData.getData('text/html') };
}

test('the chosen letters become what the Symbol font draws, formulas stay, and one step takes it back', () => {
  const r = pon(`<p>añ <b>b</b>${FORMULA} c</p><p>p</p>`);
  r.cuerpo.focus();
  getSelection()!.selectAllChildren(r.cuerpo.firstElementChild!);
  r.convierteSymbol();
  r.commitNow();
  expect(r.cuerpo.querySelector<HTMLElement>('.torv-tex')!.dataset.latex).toBe('a');
  expect(r.data.html.replace(/<\/?(?:span|b)[^>]*>/g, '')).toBe('<p>αñ βa χ</p><p>p</p>');
  expect(r.data.html).toContain('var(--letra-noto-math)');
  doc.history.undo();
  expect(r.data.html).toContain('añ <b>b</b>');
});

test('what was written in the Symbol font is copied as it is seen', () => {
  const r = pon(`<p>a <span style="font-family:var(--letra-symbol);">ab${FORMULA}</span></p>`);
  r.cuerpo.focus();
  getSelection()!.selectAllChildren(r.cuerpo);
  expect(copiado(r)['text/plain']).toBe('a αβ$a$');
  expect(copiado(r)['text/html']).toMatch(/font-family:var\(--letra-noto-math\);">αβ/);
  const griegas = r.cuerpo.querySelector('span')!.firstChild!;
  getSelection()!.setBaseAndExtent(griegas, 1, griegas, 2);
  expect(copiado(r)['text/plain']).toBe('β');
  expect(r.data.html).toContain('>ab<');
});
