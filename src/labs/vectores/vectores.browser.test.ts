/*
 * Runs the vector lab in a real page, since what is checked depends on layout: where a scene's
 * points are projected, how wide a formula comes out, how much room a select leaves for its text.
 * Each test appends a fresh layer to the body, loads a document with a single region and waits up
 * to five seconds for it to be drawn before measuring.
 */
import { expect, test, vi } from 'vitest';
import '../../core/evaluador';
import '../../css/index.css';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { VectoresLab } from '.';
import '.';

test('a scene fills its canvas, and stays as its user left it', async () => {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  const registro = { type: 'lab-vectores', id: 'r', x: 0, y: 0, pestana: 'mixto', campos: {} };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [registro] });
  const r = doc.regions.get('r') as unknown as VectoresLab;
  await vi.waitFor(() => expect(r.espacio?.getVista().panX).toBeTruthy(), 5000);
  const escena = r.espacio!;
  const { ancho, alto } = escena.getVista();
  // Null entries among the points of a line are dropped here, because the projection below needs
  // coordinates.
  const pts = escena.getObjetos().flatMap((o) => (o.tipo === 'linea' ? o.pts.filter((p) => p !== null) : []));
  const vistos = pts.map((p) => escena.camara().proyecta(p));
  const lado = (ps: number[], hasta: number): void => {
    expect(Math.min(...ps)).toBeGreaterThan(0);
    expect(Math.max(...ps)).toBeLessThan(hasta);
  };
  lado(
    vistos.map((p) => p.x),
    ancho,
  );
  lado(
    vistos.map((p) => p.y),
    alto,
  );
  const acciones = (): string[] => r.contextActions().flatMap((a) => ('label' in a ? [a.label] : []));
  // The view is changed before the vector is, so that the recalculation has a user's zoom and pan
  // to preserve. A scene that fitted itself again would lose them.
  escena.zoom(1.5);
  const antes = escena.getVista();
  r.pon('a3', '(1, 2, 4.02)');
  r.recalcula();
  expect(escena.getVista()).toMatchObject({ zoom: antes.zoom, panX: antes.panX });
  expect(acciones()).toContain('Vista isométrica');
  // another tab has no scene
  r.cambiaPestana('uno');
  expect(acciones()).not.toContain('Vista isométrica');
});

test('a vector is written small enough to be seen whole beside a drawing', async () => {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  const registro = {
    type: 'lab-vectores',
    id: 'r',
    x: 0,
    y: 0,
    w: 620,
    pestana: 'uno3',
    campos: { a3: '(-1, -2, -4)' },
  };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [registro] });
  // Looked up anew at each call, so that a retry of waitFor measures the chip now in the page and
  // not one left from an earlier drawing.
  const ficha = (): HTMLElement =>
    [...doc.regions.get('r')!.el!.querySelectorAll<HTMLElement>('.torv-lab-chip')].find((c) =>
      c.textContent.startsWith('unitario'),
    )!;
  await vi.waitFor(() => {
    const [caja, valor] = [ficha(), ficha().querySelector('.katex')!].map((e) => e.getBoundingClientRect());
    // A width over 100 pixels shows that the formula has been laid out. Without this an empty box
    // would satisfy the next check.
    expect(valor!.width).toBeGreaterThan(100);
    expect(valor!.right).toBeLessThanOrEqual(caja!.right);
  }, 5000);
});

test('the colour of each vector of the list can be read', async () => {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-vectores', id: 'r', x: 0, y: 0 }] });
  const color = await vi.waitFor(() => {
    const hallado = doc.regions.get('r')!.el!.querySelector<HTMLSelectElement>('[aria-label="Color del vector"]');
    expect(hallado).not.toBeNull();
    return hallado!;
  }, 5000);
  const { font, paddingLeft, paddingRight } = getComputedStyle(color);
  // The canvas measures the options in the select's own font. clientWidth includes the padding, so
  // both sides are taken off before comparing it with the widest option.
  const letras = document.createElement('canvas').getContext('2d')!;
  letras.font = font;
  const largo = Math.max(...[...color.options].map(({ text }) => letras.measureText(text).width));
  expect(largo).toBeLessThanOrEqual(
    color.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight),
  );
});
