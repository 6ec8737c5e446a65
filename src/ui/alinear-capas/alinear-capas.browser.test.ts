/*
 * Drives the two panels with real clicks and drags on a test sheet, then checks the regions, the
 * layer order and the recorded steps. Two shorter tests cover the names in the list and the
 * reading of stored options. The sheet and the host element are shared, and the three regions are
 * made anew before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { Document } from '../../core/documento';
import type { Region } from '../../core/documento/tipos';
import type { ApiPanel } from '../../core/paneles';
import { el } from '../../kits/dom';
import { tarjeta as formula } from '../../regions/math/tarjeta';
import { tarjeta as resolver } from '../../regions/solve/tarjeta';
import '../pagina';
import { banco } from '../sheet/banco.prueba';
import { pintaAlinear, pintaCapas } from '.';
import { lee } from './estado';
import { rotulo } from './rotulo';

await page.viewport(1400, 700);
const { doc, hoja, app, pon, pasos, dicho } = banco();
// The panels reach the sheet through `api.app.sheet`.
Object.assign(app, { sheet: hoja });
const host = el('div', { style: { position: 'fixed', left: '1050px', top: '0', width: '300px' } });
const api = { app, doc } as Partial<ApiPanel> as ApiPanel;
let [a, b, c]: Region[] = [];

beforeEach(() => {
  doc.load(null);
  [a, b, c] = [pon({ x: 40, y: 100, texto: 'a' }), pon({ x: 200, y: 200 }), pon({ x: 300, y: 330 })];
  document.body.append(host);
});
/**
 * The layer order from back to front, as indexes into a, b, c: [1, 2, 0] means that a is in front.
 */
const orden = () => hoja.ordenCapas().map((r) => [a, b, c].indexOf(r));

test('align with the page moves a single region; a typed corner places it', async () => {
  doc.select([b!.id]);
  pintaAlinear(host, api);
  await page.getByRole('button', { name: 'Bordes izquierdos', exact: true }).click();
  expect(dicho.at(-1)).toContain('al menos dos');
  // Both groups of references have a button with this name; the first is the one for aligning.
  await page.getByRole('button', { name: 'La página' }).first().click();
  await page.getByRole('button', { name: 'Bordes derechos', exact: true }).click();
  expect([b!.x, pasos().at(-1)]).toEqual([816 - 120, 'Alinear']);
  await page.getByLabelText('X, en centímetros').fill('2,54');
  // Clicking the other field takes the focus away, which commits X: 2.54 cm are 96 px. Y stays at
  // 200, as its text did not change.
  await page.getByLabelText('Y, en centímetros').click();
  expect([b!.x, b!.y]).toEqual([96, 200]);
});

test('a row dropped on another stands just in front of it', async () => {
  pintaCapas(host, api);
  const filas = page.getByRole('listitem');
  // Rows run from front to back, so row 2 is a and row 0 is c.
  await filas.nth(2).getByRole('button').first().dropTo(filas.nth(0));
  expect([orden(), pasos().at(-1)]).toEqual([[1, 2, 0], 'Reordenar capas']);
  pintaCapas(host, api);
  const antes = pasos().length;
  // The rows are now a, c, b. Dropping a on c leaves it where it was, so no step is recorded.
  await filas.nth(0).getByRole('button').first().dropTo(filas.nth(1));
  expect([orden(), pasos().length]).toEqual([[1, 2, 0], antes]);
  // The click that ends each drag has selected nothing.
  expect(doc.selection.size).toBe(0);
  await filas.nth(1).getByRole('button', { name: 'Bloquear' }).click();
  expect([c!.locked, doc.selection.size]).toEqual([true, 0]);
});

test('names of the list', () => {
  const region = (type: string, data: object) => ({ type, data, body: null }) as unknown as Region;
  Document.anuncia('math', formula);
  Document.anuncia('solve', resolver);
  Document.anuncia('text', { nombre: 'texto' });
  expect(rotulo(region('math', { latex: '\\frac{a}{b}' }))).toBe('Fórmula · ab');
  expect(rotulo(region('solve', { find: 'x' }))).toBe('Resolver · busca x');
  expect(rotulo(region('optica', { name: 'Lente' }))).toBe('optica · Lente');
  expect(rotulo(region('text', {}))).toBe('Texto');
});

test('stored options keep the defaults of what is missing or damaged', () => {
  // `a` is missing and `hueco` is not a number, so both take their defaults.
  expect(lee({ ref: 'pagina', hueco: 'x' })).toEqual({ ref: 'pagina', a: 'seleccion', hueco: 0.5 });
});
