import { expect, test, vi } from 'vitest';
import { Document } from '../../core/documento';
import { cargaCampo } from '../../kits/campo';
import { el } from '../../kits/dom';
import { BaseRegion } from '../../regions/base';
import { banco } from '../sheet/banco.prueba';
import { enHojas, pideHojas } from './hojas';

/** A drawing, a choice and a formula that is being written: nothing of it is in the page's markup. */
class Viva extends BaseRegion {
  override render(): void {
    const lienzo = el('canvas', { width: 4, height: 4 });
    lienzo.getContext('2d')!.fillRect(0, 0, 4, 4);
    const lista = el('select', null, el('option', null, 'uno'), el('option', null, 'dos'));
    lista.selectedIndex = 1;
    const campo = el('math-field', null, 'x^2');
    this.body!.append(lienzo, lista, campo);
  }
}

test('each page is a copy of what lies on it, as it looks, and all goes away', async () => {
  await cargaCampo();
  Document.register('viva', Viva as never);
  const { doc, hoja, els } = banco();
  const { h } = hoja.pageSize();
  doc.add({ type: 'viva', x: 50, y: 100 });
  doc.add({ type: 'viva', x: 50, y: h + 100 });
  hoja.fitPages();
  const antes = els.zoom.innerHTML;
  const quita = enHojas(hoja);
  const paginas = [...document.querySelectorAll('.torv-hojas > div')];
  expect(paginas.map((p) => p.querySelectorAll('.torv-region').length)).toEqual([1, 1]);
  const copia = paginas[1]!;
  expect(copia.querySelector('canvas')!.getContext('2d')!.getImageData(1, 1, 1, 1).data[3]).toBe(255);
  expect(copia.querySelector('select')!.value).toBe('dos');
  expect([copia.querySelector('math-field'), copia.querySelector('.torv-mf-fallback .katex')?.localName]).toEqual([
    null,
    'span',
  ]);
  quita();
  expect(els.zoom.innerHTML).toBe(antes);
});

test('Firefox prints copies as large as the pages, but not of what other pages show', () => {
  const { hoja, els } = banco();
  expect(pideHojas(hoja)).toBe(false);
  vi.stubGlobal('mozInnerScreenX', 0);
  try {
    expect(pideHojas(hoja)).toBe(true);
    els.paper.append(el('iframe'));
    expect(pideHojas(hoja)).toBe(false);
  } finally {
    vi.unstubAllGlobals();
  }
  const quita = enHojas(hoja);
  expect(els.zoom.querySelector<HTMLElement>('.torv-hojas > div')!.style.width).toBe(`${hoja.pageSize().w}px`);
  quita();
});
