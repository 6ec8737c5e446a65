/*
 * Runs the page design functions against a sheet view from `banco` and checks sizes, undo steps
 * and the SVG that is drawn. All tests share one document and one view, so their order counts: the
 * second expects the step count that the first restores by undoing. The last two load a document
 * of their own and look at how the pattern is cut into pieces.
 */
import { expect, test } from 'vitest';
import { banco } from '../sheet/banco.prueba';
import { Pagina } from '.';

const { hoja, doc, els, pasos } = banco();
const pasosAntes = pasos().length;

test('page design follows the sheet view: size, margins, pattern, each one step to undo', () => {
  expect(Pagina.doc).toBe(doc);
  Pagina.set({ tamano: 'a4', orientacion: 'apaisada', margenes: { izq: 0 } });
  Pagina.setFondo('puntos', { color: '#ff0000', paso: 30 });
  // A4 on its side: 29.7 cm round to 1123 px and 21 cm to 794.
  expect([hoja._W, hoja._H, hoja.pageMode, hoja.gridMode]).toEqual([1123, 794, 'a4', 'puntos']);
  expect(els.paper.style.width).toBe('1123px');
  // The left margin is 0 and draws no line, so only the right one is left.
  expect(els.paper.querySelectorAll('.torv-margenes > .is-v')).toHaveLength(1);
  const trama = getComputedStyle(els.paper.querySelector('.torv-trama > path')!);
  // Dashes of no length, 30 px apart, show as dots through their round caps.
  expect([trama.strokeDasharray, trama.stroke]).toEqual(['0px, 30px', 'rgb(255, 0, 0)']);
  expect(pasos().slice(pasosAntes)).toEqual(['Diseño de página', 'Fondo de la hoja']);

  // Neither call may add a step: the size is the same, and -4 is clamped to the 0 already there.
  Pagina.set({ tamano: 'a4' });
  Pagina.set({ margenes: { izq: -4 } });
  expect(pasos()).toHaveLength(pasosAntes + 2);
  doc.history.undo();
  doc.history.undo();
  expect([hoja._W, hoja.gridMode, Pagina.get().margenes.izq]).toEqual([816, 'cuadricula', 25.4]);
});

test('a silent change leaves no step; a sheet brings its own settings', () => {
  const cambios: unknown[] = [];
  const calla = doc.on('update', (r) => cambios.push(r));
  Pagina.setAnchoCm(30, { silencioso: true });
  // 30 cm are 1133.86 px, rounded to 1134; the listener must have heard nothing.
  expect([hoja._W, pasos().length, cambios]).toEqual([1134, pasosAntes, []]);
  doc.load({ formato: 'torv-1', title: 'x', meta: { page: 'libre', fondo: { id: 'polar' } }, regions: [] });
  expect([hoja.pageMode, hoja.pages, els.paper.dataset.fondo]).toEqual(['libre', 1, 'polar']);
  // One page of the polar pattern has three paths: circles, diameters and axes.
  expect(els.paper.querySelectorAll('.torv-trama path')).toHaveLength(3);
  calla();
});

test('the printer gets the pattern in pieces that fit their pages', () => {
  // An A4 page is about 1122.5 px high, so a box at 2600 needs a third one.
  doc.load({ formato: 'torv-1', title: 'x', meta: { page: 'a4' }, regions: [{ type: 'caja', x: 50, y: 2600 }] });
  hoja.fitPages();
  const piezas = () => [...els.paper.querySelectorAll<SVGElement>('.torv-trama')];
  const junta = Pagina.parteFondo();
  const A4 = 297 / (25.4 / 96);
  const paginas = piezas().map(({ style }) => {
    const arriba = Number.parseFloat(style.top);
    // Top and bottom of a piece, counted in pages and rounded down: both must fall in the same
    // page.
    return [arriba / A4, (arriba + Number.parseFloat(style.height)) / A4].map(Math.floor);
  });
  expect(paginas).toEqual([0, 1, 2].map((k) => [k, k]));
  // Two pages are 2245.04 px, and the free pixel at the top makes 2246.04.
  expect(piezas()[2]!.getAttribute('viewBox')).toMatch(/^0 2246\.0/);
  junta();
  expect(piezas()).toHaveLength(1);
});

test('the pattern of a very long paper has pieces, and no seam between them', () => {
  doc.load({ formato: 'torv-1', title: 'x', meta: { page: 'a4' }, regions: [{ type: 'caja', x: 50, y: 30_000 }] });
  hoja.fitPages();
  const lineas = [...els.paper.querySelectorAll<SVGPathElement>('.torv-trama path')];
  const alturas = lineas.flatMap((linea) => {
    const baja = Number(/translate\(0 ([\d.]+)/.exec(linea.parentElement!.getAttribute('transform') ?? '')?.[1] ?? 0);
    // Only level lines match; each height is moved down by the translation of its piece.
    return [...linea.getAttribute('d')!.matchAll(/M0 ([\d.]+)H/g)].map((m) => baja + Number(m[1]));
  });
  alturas.sort((a, b) => a - b);
  const { paso } = Pagina.get().fondo;
  expect(alturas.at(-1)).toBeGreaterThan(30_000);
  // Fine and strong lines together fill every step once, half a stroke above it: 23.5, 47.5 and so
  // on for a step of 24. A gap or a doubled line at an edge would shift all that follow.
  expect(alturas).toEqual(alturas.map((_, i) => (i + 1) * paso - 0.5));
  // each is seen, and painted, by itself
  expect(Math.max(...lineas.map((linea) => linea.getBBox().height))).toBeLessThan(10_000);
});
