import { readFileSync } from 'node:fs';
import * as lib from '@e965/xlsx';
import type { Locator, Page } from '@playwright/test';
import type { TORV as Modulos } from '../src/torv';
import { abre, expect, pasan, test } from './programa';

declare const TORV: typeof Modulos;

const MUESTRA = 'src/math/hojacalc/libro/muestras/notas.xlsx';

const celda = (page: Page, lugar: string): Locator => {
  const [, c = 'A', r = '1'] = /^([A-Z])(\d+)$/.exec(lugar)!;
  return page.locator(`.torv-hc-celda[data-r="${Number(r) - 1}"][data-c="${c.charCodeAt(0) - 65}"]`);
};

async function abreArchivo(page: Page, archivo: Parameters<Locator['setInputFiles']>[0]): Promise<void> {
  const elige = page.waitForEvent('filechooser');
  await page
    .getByRole('button', { name: /^Abrir (archivo|otro archivo)/ })
    .first()
    .click();
  await (await elige).setFiles(archivo as string);
}

test('a spreadsheet file is opened, read by a formula, changed, and saved as one that others read', async ({
  page,
  casas,
}) => {
  await abre(page, casas.disco);
  await page.getByRole('button', { name: 'Hoja de cálculo' }).first().click();
  await abreArchivo(page, MUESTRA);
  await expect(celda(page, 'G3')).toHaveText('15,00');

  await celda(page, 'C3').click();
  await page.keyboard.type('8,5');
  await page.keyboard.press('Enter');
  await expect(celda(page, 'G3')).toHaveText('17,00');

  await page.locator('.torv-hc-caja').fill('C3:C4');
  await page.locator('.torv-hc-caja').press('Enter');
  await page.getByRole('button', { name: 'Enlazar el rango elegido' }).click();
  await page.getByLabel('Nombre de la variable').fill('nota');
  await page.keyboard.press('Enter');
  await expect(page.locator('.torv-hc-enlace')).toContainText('2 valores');

  const baja = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Guardar como .xlsx' }).click();
  const { Sheets } = lib.read(readFileSync(await (await baja).path()), { type: 'buffer' });
  expect(Sheets['Notas 2024']!.G3).toMatchObject({ t: 'n', v: 17, f: 'C3*2' });
});

test('a damaged file is refused in words, and the next one opens', async ({ page, casas }) => {
  await abre(page, casas.disco);
  await page.getByRole('button', { name: 'Hoja de cálculo' }).first().click();
  const buffer = Buffer.from('PK\u0003\u0004 nada que leer');
  await abreArchivo(page, { name: 'rota.xlsx', mimeType: '', buffer } as never);
  await expect(page.locator('.torv-toast.is-bad')).toContainText('«rota.xlsx» está dañado');
  await abreArchivo(page, MUESTRA);
  await expect(celda(page, 'B3')).toHaveText('Ana');
});

test.describe('with the fingers', () => {
  test.use({ viewport: { width: 390, height: 780 }, hasTouch: true, isMobile: true });

  test('a cell is pointed at for the formula, a block is chosen and a column is stretched', async ({ page, casas }) => {
    await abre(page, casas.servidor);
    await page.evaluate(async () => {
      const celdas = [1, 2, 3].map((n) => [['n', n]]);
      await TORV.App!.nuevaRegion('hojacalc', { x: 10, y: 20, w: 360, libro: { hojas: [{ nombre: 'A', celdas }] } });
    });
    const cdp = await page.context().newCDPSession(page);
    const toca = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
      cdp.send('Input.dispatchTouchEvent', { type, touchPoints });
    const centro = async (lugar: string): Promise<{ x: number; y: number }> => {
      const { x, y, width, height } = (await celda(page, lugar).boundingBox())!;
      return { x: x + width / 2, y: y + height / 2 };
    };
    const elegido = page.locator('.torv-hc-caja');

    await celda(page, 'B2').tap();
    await celda(page, 'B2').tap();
    await page.keyboard.type('=10*');
    await celda(page, 'A2').tap();
    await page.keyboard.press('Enter');
    await expect(celda(page, 'B2')).toHaveText('20');
    // the phone's «next» goes on writing
    await page.keyboard.type('7');
    await page.keyboard.press('Enter');
    await expect(celda(page, 'B3')).toHaveText('7');
    await celda(page, 'A1').tap();

    const desde = await page.locator('.torv-hojacalc').boundingBox();
    await toca('touchStart', await centro('A1'));
    await pasan(page, 500);
    for (const lugar of ['A2', 'A3', 'B3']) await toca('touchMove', await centro(lugar));
    await toca('touchEnd');
    await expect(elegido).toHaveValue('A1:B3');
    expect(await page.locator('.torv-hojacalc').boundingBox()).toEqual(desde);

    // the menu of the block opens below the finger, which chooses nothing in it as it lifts
    const menu = page.locator('.torv-menu[role="menu"]');
    await toca('touchStart', await centro('A2'));
    await pasan(page, 500);
    await toca('touchEnd');
    await expect(menu).toHaveCount(1);
    await page.keyboard.press('Escape');
    await expect(elegido).toHaveValue('A1:B3');

    const columna = page.locator('.torv-hc-col[data-c="0"]');
    const { x, y, width } = (await columna.boundingBox())!;
    await toca('touchStart', { x: x + width + 4, y: y + 9 });
    for (const dx of [10, 25, 40]) await toca('touchMove', { x: x + width + 4 + dx, y: y + 9 });
    await toca('touchEnd');
    await expect.poll(async () => (await columna.boundingBox())!.width).toBeGreaterThan(width + 30);
  });
});
