import '../../core/evaluador';
import '../../css/tokens.css';
import '../../css/base.css';
import '../base/marco.css';
import '../plot/estilo.css';
import './estilo.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { Plot3DRegion } from '.';
import '.';

let doc: Document;
let r: Plot3DRegion;

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  r = doc.add({ type: 'plot3d', x: 0, y: 0 }) as Plot3DRegion;
  doc.recompute();
});

/** The engine is there and has drawn: while it starts, the page answers nobody, for seconds on a busy machine. */
const dibujada = (): Promise<unknown> =>
  vi.waitFor(() => expect(r.el!.querySelector('.torv-p3-host canvas')).not.toBeNull(), 20_000);

const campo = (nombre: string): HTMLInputElement => document.querySelector(`[aria-label="${nombre}"]`)!;
const pasos = (): string[] => doc.history.pila.map((c) => c.label).slice(1);
const clases = (): string[] => r.data.traces.map((t) => t.tipo);

test('a cut brings a surface to cut, in the same step; what was written stays', async () => {
  await dibujada();
  r.focus();
  // written at once: a pause between two letters is a step of its own
  await userEvent.fill(campo('z ='), 'x*y');
  await userEvent.keyboard('{Enter}');
  r.cambiaTipo(0, 'corte');
  expect([clases(), r.data.traces[1]!.expr, pasos()]).toEqual([
    ['sup', 'corte'],
    'x*y',
    ['Editar la gráfica 3D', 'Clase de trazo 3D'],
  ]);
  doc.history.undo();
  expect([clases(), campo('z =').value]).toEqual([['sup'], 'x*y']);
});

test('what was written stays with another kind, also where it reads like an example', async () => {
  r.focus();
  await userEvent.fill(campo('z ='), 'x');
  await userEvent.keyboard('{Enter}');
  r.cambiaTipo(0, 'campo');
  const { expr, expr2, expr3 } = r.data.traces[0]!;
  expect([expr, expr2, expr3]).toEqual(['x', 'x', '0.5']);
  r.cambiaTipo(0, 'curva');
  expect([r.data.traces[0]!.expr, r.data.traces[0]!.expr2]).toEqual(['x', 'sin(t)']);
});

test('a chart without anything to draw asks for a function', async () => {
  await dibujada();
  const pide = r.el!.querySelector<HTMLElement>('.torv-p3-vacio')!;
  expect(pide.hidden).toBe(true);
  r.quitarTrazo(0);
  await vi.waitFor(() => expect(pide.hidden).toBe(false));
  doc.history.undo();
  await vi.waitFor(() => expect(pide.hidden).toBe(true));
  // of points it says below what they lack
  doc.update(r.id, { traces: [{ ...r.data.traces[0]!, tipo: 'puntos', datos: 'a' }] });
  doc.recompute();
  await vi.waitFor(() => expect(pide.hidden).toBe(false));
  expect(pide.querySelector('span')!.checkVisibility()).toBe(false);
});

test('the buttons of the view fold to their header', async () => {
  const seVen = [1, 2, 3].map(() => {
    const ancho = r.el!.querySelector<HTMLElement>('[aria-label^="Planta"]')!.offsetWidth;
    r.el!.querySelector<HTMLElement>('[aria-label="Plegar la barra de vista"]')!.click();
    return ancho > 0;
  });
  expect(seVen).toEqual([true, false, true]);
});

test('a chosen view is a step; the last trace is emptied instead of removed', async () => {
  r.ponVista('xy');
  expect(r.data.camara?.up.y).toBe(1);
  doc.history.undo();
  expect(r.data.camara).toBeNull();
  r.agregarTrazo();
  r.quitarTrazo(0);
  r.quitarTrazo(0);
  expect([clases(), r.data.traces[0]!.expr, pasos()]).toEqual([
    ['sup'],
    '',
    ['Añadir trazo 3D', 'Quitar trazo 3D', 'Vaciar trazo'],
  ]);
  await vi.waitFor(() => expect(r.el!.querySelector('.torv-p3-lienzo')).not.toBeNull(), 20_000);
});

test('paper and documents get the chart on white, whatever the theme', async () => {
  document.documentElement.dataset.theme = 'dark';
  try {
    await dibujada();
    await r.preparaPapel();
    const foto = new Image();
    foto.src = /src="([^"]+)"/.exec(r.exportHTML())![1]!;
    await foto.decode();
    const lienzo = el('canvas', { width: foto.width, height: foto.height });
    const c = lienzo.getContext('2d')!;
    c.drawImage(foto, 0, 0);
    expect([...c.getImageData(3, 3, 1, 1).data]).toEqual([255, 255, 255, 255]);
    // what is printed follows the next change
    r.ponVista('xy');
    await vi.waitFor(() => expect(r.el!.querySelector<HTMLElement>('.torv-p3-papel')!.hidden).toBe(true), 20_000);
  } finally {
    delete document.documentElement.dataset.theme;
  }
});
