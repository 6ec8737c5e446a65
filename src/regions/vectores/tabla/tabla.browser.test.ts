import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { trasMedir } from '../../../../tools/fotogramas';
import '../../../core/evaluador';
import '../../../css/index.css';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import { registra } from '../../../torv';
import type { VectoresRegion } from '..';
import '..';
import '../operar';
import '.';

/** The parts of a region come one after the other, and a busy machine takes its time. */
const hasta = (fn: () => void): Promise<void> => vi.waitFor(fn, { timeout: 20_000 });

let doc: Document;
let r: VectoresRegion;
const avisos: string[] = [];
registra('App', { toast: (texto: string) => void avisos.push(texto) } as never);

const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const valores = (): string[] => r.data.vectores.map((v) => v.valor);
const celda = (clave: string): HTMLInputElement => document.querySelector(`.torv-vt [data-clave="${clave}"]`)!;
const foco = (): string | undefined => (document.activeElement as HTMLElement).dataset.clave;
const mensaje = (): string => document.querySelector('.torv-vt-mensaje:not([hidden])')?.textContent ?? '';

beforeEach(async () => {
  avisos.length = 0;
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '1200px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  const vectores = [
    { id: 'v1', nombre: 'F_1', valor: '[3; 4] N', desde: [0, 0] },
    { id: 'v2', nombre: 'F_2', valor: '5 N∠90°', desde: [0, 0] },
  ];
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [
      { type: 'vectores', id: 'v', x: 10, y: 10, w: 640, h: 430, vectores },
      { type: 'vectores', id: 'otra', x: 10, y: 450, w: 640, h: 430, vectores: [], tabla: true },
    ],
  });
  r = doc.regions.get('v') as VectoresRegion;
  await hasta(() => expect(celda('v2:mod').value).toBe('5'));
});

test('a cell is written with Enter, in the form of its vector, and the next one has the cursor', async () => {
  await userEvent.fill(celda('v1:mod'), '10');
  await userEvent.keyboard('{Enter}');
  expect([valores()[0], celda('v1:x').value, foco()]).toEqual(['[6, 8] N', '6', 'v1:theta']);
  await userEvent.fill(celda('v2:theta'), 'π/6');
  await userEvent.keyboard('{Tab}');
  expect([valores()[1], foco()]).toEqual(['5 N∠30°', 'nuevo:nombre']);
  expect(pasos()).toEqual(['Escribir el módulo de F_1', 'Escribir el ángulo θ de F_2']);
});

test('what may be negative is written with all the keys of a phone', () => {
  const cifras = [...document.querySelectorAll<HTMLInputElement>('.torv-vt [data-clave^="v1:"][inputmode]')];
  expect(cifras.map((c) => c.dataset.clave)).toEqual(['v1:mod']);
});

test('a vector that is 0 keeps its angle for the next modulus', async () => {
  for (const [clave, texto] of [
    ['v1:theta', '90'],
    ['v1:mod', '0'],
    ['v1:theta', '30'],
    ['v1:mod', '8'],
  ] as const) {
    await userEvent.fill(celda(clave), texto);
    await userEvent.keyboard('{Enter}');
  }
  expect([valores()[0], celda('v1:theta').value]).toEqual(['8 N∠30°', '30']);
});

test('what can be read in two ways is asked again, and left alone it goes back', async () => {
  await userEvent.fill(celda('v1:x'), '1.500');
  await userEvent.keyboard('{Enter}');
  expect([foco(), celda('v1:x').value, valores()[0]]).toEqual(['v1:x', '1.500', '[3; 4] N']);
  expect(mensaje()).toMatch(/^F_1 · x: «1.500» puede ser 1500/);
  await userEvent.keyboard('{Escape}');
  expect([celda('v1:x').value, mensaje()]).toEqual(['3', '']);
  await userEvent.fill(celda('v1:unidad'), 'qq');
  await userEvent.click(celda('v2:x'));
  await hasta(() => expect(celda('v1:unidad').value).toBe('N'));
  // results that come now take nothing away
  doc.recompute();
  r._tabla!.refresca();
  expect([foco(), mensaje(), pasos()]).toEqual(['v2:x', expect.stringContaining('No conozco la unidad «qq»'), []]);
});

test('a vector typed in the last row', async () => {
  await userEvent.fill(celda('nuevo:x'), '2,5');
  await userEvent.keyboard('{Enter}');
  expect([r.data.vectores.length, foco(), mensaje()]).toEqual([2, 'nuevo:y', expect.stringMatching(/y: .*vacía/)]);
  await userEvent.fill(celda('nuevo:y'), '-1');
  await userEvent.fill(celda('nuevo:unidad'), 'm');
  await userEvent.keyboard('{Enter}');
  expect(r.data.vectores[2]).toMatchObject({ nombre: 'v_1', valor: '[2,5; -1] m' });
  expect([celda('nuevo:x').value, foco()]).toEqual(['', 'nuevo:x']);
});

test('a vector typed in the last row is in the sheet when the row is left, and when the sheet is saved', async () => {
  const escribe = async (x: string, y: string): Promise<void> => {
    await userEvent.fill(celda('nuevo:x'), x);
    await userEvent.fill(celda('nuevo:y'), y);
  };
  await escribe('1', '2');
  await userEvent.click(celda('v1:x'));
  await hasta(() => expect(valores()[2]).toBe('[1, 2]'));
  await escribe('3', '');
  doc.asienta();
  expect(valores()).toHaveLength(3);
  await escribe('3', '4');
  doc.asienta();
  expect([valores()[3], celda('nuevo:x').value]).toEqual(['[3, 4]', '']);
  await escribe('5', '');
  await userEvent.click(celda('v1:x'));
  await hasta(() => expect(mensaje()).toMatch(/y: .*vacía/));
  expect(celda('nuevo:x').value).toBe('5');
});

test('two rows are chosen and operated on in that order, and the result stands in words', async () => {
  const oido = vi.fn();
  document.body.addEventListener('pointerdown', oido, { once: true });
  await userEvent.click(document.querySelector('.torv-vt .es-leida')!);
  expect([r._tabla!.elegidos!(), oido.mock.calls.length]).toEqual([['v1'], 0]);
  await userEvent.click(document.querySelector('.torv-vt .es-leida')!);
  const resta = [...document.querySelectorAll<HTMLElement>('.torv-vt-botones button')][1]!;
  resta.click();
  expect(avisos).toEqual([expect.stringMatching(/^Elija dos vectores/)]);
  await userEvent.click(celda('v2:elige'));
  await userEvent.click(celda('v1:elige'));
  await userEvent.click(resta);
  expect(r.data.operaciones[0]!.args).toEqual(['v2', 'v1']);
  expect(document.querySelector('.torv-vt-frase')!.textContent).toBe('R = F2 − F1 = (−3; 1) N · |R| = 3,1623 N');
});

test('a longer table makes room for itself, which goes with its step; an opened region stands as it was left', async () => {
  const sitios = (): unknown[] => [r.h, doc.regions.get('otra')!.y];
  await trasMedir();
  expect(sitios()).toEqual([430, 450]);
  await userEvent.click(celda('nuevo:x'));
  await userEvent.keyboard('1{Tab}2{Enter}');
  await hasta(() => expect(r._lienzo.offsetHeight).toBeGreaterThanOrEqual(259));
  expect(doc.regions.get('otra')!.y).toBeGreaterThanOrEqual(r.y + r.h!);
  doc.history.undo();
  expect([sitios(), pasos()]).toEqual([[430, 450], []]);
});

test('a table that is first looked at after a vector was typed makes room for it', async () => {
  const cola: FrameRequestCallback[] = [];
  const reloj = vi.spyOn(window, 'requestAnimationFrame').mockImplementation((fn) => cola.push(fn));
  doc.load(doc.serialize());
  r = doc.regions.get('v') as VectoresRegion;
  await hasta(() => expect(celda('v2:mod')?.value).toBe('5'));
  await userEvent.click(celda('nuevo:x'));
  await userEvent.keyboard('1{Tab}2{Enter}');
  reloj.mockRestore();
  // the bars come a moment after the press, and find the room already made
  r.el!.classList.add('en-reposo');
  for (const fn of cola) requestAnimationFrame(fn);
  await hasta(() => expect(r.h).toBeGreaterThan(430));
  r.el!.classList.remove('en-reposo');
  await hasta(() => expect(r._lienzo.offsetHeight).toBeGreaterThanOrEqual(259));
});

test('the table gets other columns with its width, and who types in it goes on', async () => {
  await userEvent.click(celda('nuevo:x'));
  await userEvent.keyboard('1');
  const antes = celda('nuevo:x');
  doc.resize('v', 330, 430);
  await hasta(() => expect(celda('nuevo:x')).not.toBe(antes));
  await userEvent.keyboard('2');
  expect(celda('nuevo:x').value).toBe('12');
});

test('in a region that is low the table scrolls, and the drawing keeps its part', async () => {
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [{ ...r.data, type: 'vectores', id: 'baja', x: 10, y: 10, w: 640, h: 300 }],
  });
  const baja = doc.regions.get('baja') as VectoresRegion;
  await hasta(() => expect(celda('v2:mod')?.value).toBe('5'));
  await hasta(() => expect(baja._lienzo.offsetHeight).toBeGreaterThan(110));
  expect([baja.h, baja.el!.offsetHeight]).toEqual([300, 300]);
});

test('a folded table takes no room', async () => {
  await userEvent.click(document.querySelector('.torv-vt > header > button')!);
  expect([r.data.tabla, pasos()]).toEqual([true, ['Plegar la tabla de vectores']]);
  doc.history.undo();
  expect(celda('v1:x').offsetHeight).toBeGreaterThan(0);
});
