import { readFileSync } from 'node:fs';
import * as lib from '@e965/xlsx';
import type { Locator, Page } from '@playwright/test';
import { abre, expect, test } from './programa';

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
