import type { Page } from '@playwright/test';
import type { TORV as Modulos } from '../src/torv';
import { abre, expect, test } from './programa';

declare const TORV: typeof Modulos;

const teclas = async (page: Page, ...nombres: string[]): Promise<void> => {
  for (const t of nombres) await page.keyboard.press(t);
};
const equis = (page: Page): Promise<number[]> =>
  page.evaluate(() => [...TORV.App!.doc.regions.values()].map((r) => r.x));

test('formulas are written, chosen, aligned and left with the keys alone, and their answers are told once', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  const voz = page.locator('#torv-voz');
  await page.keyboard.type('a:=3 m');
  await teclas(page, 'Enter');
  await expect(voz).toHaveText('3 m · longitud');
  await page.keyboard.type('b:=a/2');
  await teclas(page, 'Enter');
  await expect(voz).toHaveText('1,5 m · longitud');

  const primera = page.getByRole('group', { name: 'Fórmula: a se define como 3 m. 3 m · longitud' });
  await teclas(page, 'Escape', 'Tab');
  await expect(primera).toBeFocused();
  // the next Tab goes on, whatever unit the formula ends with
  await teclas(page, 'Tab', 'Shift+Tab', 'Shift+ArrowRight', 'Shift+Space', 'ContextMenu');
  await page.getByRole('menuitem', { name: 'Alinear' }).focus();
  await teclas(page, 'ArrowRight', 'Enter');
  await expect(page.getByRole('menu')).toHaveCount(0);
  expect(new Set(await equis(page)).size).toBe(1);
  await expect(primera).toBeFocused();

  // out to the panels and the ribbon, and back with Escape
  for (const zona of ['Símbolos', 'Inicio']) {
    await teclas(page, zona === 'Inicio' ? 'Shift+F6' : 'F6');
    await expect(page.getByRole('tab', { name: zona, exact: true })).toBeFocused();
    await teclas(page, 'Escape');
    await expect(page.locator('#torv-canvas')).toBeFocused();
  }
  await teclas(page, 'Control+o');
  await expect(page.getByRole('dialog', { name: 'Abrir' })).toBeVisible();
  await teclas(page, 'Escape');
  await expect(page.locator('#torv-canvas')).toBeFocused();
});

test('what is typed right after a text was chosen in the search is in the text', async ({ hoja: page }) => {
  await page.evaluate(() => TORV.Document!.asegura('text'));
  await teclas(page, 'Control+k');
  await page.keyboard.type('texto');
  await expect(page.locator('[role=option]:visible').first()).toContainText('Texto');
  await teclas(page, 'Enter');
  await page.keyboard.type('Tarea para el lunes');
  const hoja = () => page.evaluate(() => TORV.App!.doc.serialize().regions.map(({ type, html }) => ({ type, html })));
  await expect.poll(hoja).toEqual([{ type: 'text', html: expect.stringContaining('Tarea para el lunes') }]);
});

test('the menu key reaches the button of a formula, also where a neighbour leaves no room for it', async ({
  hoja: page,
}) => {
  await page.keyboard.type('alpha:=30');
  await teclas(page, 'Enter');
  await page.keyboard.type('sen alpha=');
  await teclas(page, 'Enter', 'Escape');
  const boton = page.getByRole('button', { name: 'Son grados' });
  await expect(boton).toBeVisible();
  await page.evaluate(() => {
    const { doc } = TORV.App!;
    const { x, y } = [...doc.regions.values()][1]!;
    doc.add({ type: 'math', latex: 'c:=3', x: x + 210, y });
    doc.select([]);
  });
  await expect(boton).toBeHidden();
  await teclas(page, 'Tab', 'Tab', 'ContextMenu');
  await expect(page.getByRole('menuitem', { name: 'Son grados' })).toBeFocused();
  await teclas(page, 'Enter');
  await expect(page.locator('.torv-math.torv-selected .torv-result')).toHaveText('0,5');
});
