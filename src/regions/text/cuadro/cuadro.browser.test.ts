import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { paraElReloj } from '../../../../tools/reloj';
import { Document } from '../../../core/documento';
import type { RegionRecord } from '../../../core/documento/tipos';
import { el, ponComoPapel } from '../../../kits/dom';
import type { TextRegion } from '..';
import '..';

let doc: Document;

beforeEach(() => {
  const capa = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.append(capa);
  doc = new Document({ layer: capa });
});
afterEach(() => document.body.replaceChildren());

const pon = (registro: Partial<RegionRecord> = {}): TextRegion =>
  doc.add({ type: 'text', x: 10, y: 100, html: '<p>hola mundo</p>', ...registro }) as unknown as TextRegion;
const titulo = (r: TextRegion): HTMLElement => r.el!.querySelector('.torv-cq-txt')!;
const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const aspecto = (r: TextRegion): string =>
  [
    [...r.el!.classList].sort().join(' '),
    r.el!.getAttribute('style'),
    r.ui.env.getAttribute('style'),
    r.ui.env.parentElement!.className,
  ].join();

test('a box comes and goes as one step, with the caret in its place and the text as it was', () => {
  const r = pon({ style: { borde: '#ff0000', tam: 20 } });
  r.cuerpo.focus();
  getSelection()!.collapse(r.cuerpo.querySelector('p')!.firstChild!, 4);
  const antes = aspecto(r);
  r.ponCuadro({ estilo: 'teorema' });
  expect([r.el!.querySelector('.torv-cq-caja .torv-tx-body'), r.style]).toEqual([r.cuerpo, { tam: 20 }]);
  expect([document.activeElement, r.offsetCaret(), r.el!.style.borderWidth]).toEqual([r.cuerpo, 4, '']);
  expect(pasos()).toEqual(['Insertar texto', 'Convertir en cuadro']);
  doc.history.undo();
  expect([aspecto(r), r.style, r.cuadro]).toEqual([antes, { borde: '#ff0000', tam: 20 }, null]);
  expect(r.el!.querySelector('[class*="torv-cq"]')).toBeNull();
});

test('whoever writes in an empty line goes on there in the new box', () => {
  const r = pon({ html: '<p>uno</p><p><br></p>' });
  r.focus();
  r.ponCuadro({ estilo: 'teorema' });
  expect(getSelection()!.anchorNode).toBe(r.cuerpo.lastElementChild);
});

test('a saved box carries a plain frame for older versions, which never shows under it', () => {
  const r = pon({ cuadro: { estilo: 'teorema' }, style: { tam: 20, borde: '#00ff00', aire: 10 } });
  expect(r.data.style).toEqual({ tam: 20 });
  const guardado = doc.serialize().regions[0]!;
  expect(guardado.style).toMatchObject({ tam: 20, borde: '#73419f', bordeAncho: 1, aire: 10 });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [guardado] } as never);
  expect(doc.serialize().regions[0]).toEqual(guardado);
  doc.update(guardado.id as string, { style: { tam: 24 } });
  doc.history.undo();
  expect([...doc.regions.values()][0]!.el!.style.borderWidth).toBe('');
});

test('on dark paper the ground is dark, and white paper has its own', async () => {
  const fondo = (): string => r.el!.style.getPropertyValue('--cq-fondo');
  const r = pon({ cuadro: { estilo: 'teorema' } });
  const claro = fondo();
  document.documentElement.dataset.theme = 'dark';
  try {
    await expect.poll(fondo).not.toBe(claro);
    expect(r.ui.env.dataset.theme).toBe('dark');
    ponComoPapel(true);
    expect(fondo()).toBe(claro);
  } finally {
    ponComoPapel(false);
    delete document.documentElement.dataset.theme;
  }
});

test('the title is written in its place, saved while it is typed, and shows its formulas afterwards', async () => {
  paraElReloj();
  const r = pon({ cuadro: { tipo: 'teorema', titulo: 'De $a$' } });
  expect(titulo(r).querySelector('.torv-cq-tex .katex')).not.toBeNull();
  titulo(r).focus();
  expect(titulo(r).textContent).toBe('De $a$');
  await userEvent.keyboard(' y $b$');
  expect(doc.serialize().regions[0]!.cuadro).toMatchObject({ titulo: 'De $a$ y $b$' });
  await userEvent.keyboard('{Enter}X');
  r.commitNow();
  expect([pasos().slice(1), r.cuerpo.textContent]).toEqual([['Título del cuadro', 'Editar texto'], 'Xhola mundo']);
  expect(titulo(r).querySelectorAll('.torv-cq-tex')).toHaveLength(2);
  titulo(r).focus();
  await userEvent.keyboard(' no{Escape}');
  expect([r.cuadro!.titulo, pasos()]).toEqual(['De $a$ y $b$', expect.objectContaining({ length: 3 })]);
});

test('keys for formats do nothing in a title, nor does the browser open something with them', () => {
  const r = pon({ cuadro: { tipo: 'teorema', titulo: 'T' } });
  const anulada = (key: string): boolean =>
    !titulo(r).dispatchEvent(new KeyboardEvent('keydown', { key, ctrlKey: true, bubbles: true, cancelable: true }));
  expect([...'biunkUacvz'].filter(anulada).join('')).toBe('biunkU');
});

test('boxes count for each type in reading order', async () => {
  const cuadro = (tipo: string, x: number, y: number): TextRegion =>
    pon({ x, y, w: 150, cuadro: { tipo, titulo: '' } });
  const todos = [cuadro('teorema', 300, 100), cuadro('teorema', 20, 105), cuadro('ejemplo', 20, 200)];
  const rotulos = (): (string | null)[] => todos.map((r) => r.el!.querySelector('.torv-cq-rot')!.textContent);
  await vi.waitFor(() => expect(rotulos()).toEqual(['Teorema 2', 'Teorema 1', 'Ejemplo 1']));
  todos[1]!.cambiaCuadro({ numerar: false });
  expect(rotulos()).toEqual(['Teorema 1', 'Teorema', 'Ejemplo 1']);
});

test('boxes of a long sheet that is opened have their numbers, although they come one after the other', async () => {
  const regions = Array.from({ length: 320 }, (_, i) => ({
    ...{ id: `t${i}`, type: 'text', x: 10, y: 40 * i, html: '<p>a</p>' },
    ...(i % 150 === 10 && { cuadro: { tipo: 'ejercicio', titulo: '' } }),
  }));
  // the sheet is watched already
  pon();
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions } as never, { alto: 300 });
  expect([...doc.regions.values()].some((r) => r.pendiente)).toBe(true);
  await doc.llegan();
  const rotulos = () =>
    [10, 160, 310].map((i) => doc.regions.get(`t${i}`)?.el?.querySelector('.torv-cq-rot')?.textContent);
  await expect.poll(rotulos).toEqual(['Ejercicio 1', 'Ejercicio 2', 'Ejercicio 3']);
});

test('changes of a box keep the rest, and none is no step', () => {
  const r = pon({ cuadro: { tipo: 'teorema', aspecto: 'banda', titulo: 'T', forma: { radio: 4, grosor: 2 } } });
  r.cambiaCuadro({ forma: { radio: null, grosor: 3 }, colores: { marco: '#123456' } });
  expect(r.cuadro).toMatchObject({ titulo: 'T', forma: { grosor: 3 }, colores: { marco: '#123456' } });
  expect(r.cuadro!.forma).toEqual({ grosor: 3 });
  r.cambiaCuadro({ forma: null, colores: null });
  expect(Object.keys(r.cuadro!)).toEqual(['tipo', 'aspecto', 'titulo', 'numerar']);
  const n = pasos().length;
  r.cambiaCuadro({ titulo: 'T' });
  expect(pasos()).toHaveLength(n);
  r.quitaCuadro();
  expect([r.cuadro, 'cuadro' in doc.serialize().regions[0]!]).toEqual([null, false]);
});

test('other programs get the title of a box and its formulas in writing', () => {
  const r = pon({
    html: '<p>Es <span class="torv-tex" data-latex="\\frac{a}{b}">x</span>.</p>',
    cuadro: { estilo: 'teorema', titulo: 'De $f$' },
  });
  r.ponNumero(2);
  expect(r.enClaro()).toBe('Teorema 2. De $f$\nEs $\\frac{a}{b}$.');
});
