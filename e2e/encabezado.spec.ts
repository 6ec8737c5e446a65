import type { TORV as Modulos } from '../src/torv';
import { abre, expect, test } from './programa';

declare const TORV: typeof Modulos;

test('a school’s letterhead: typed on the sheet, given a design, saved and printed', async ({ page, casas }) => {
  // what writes in the bands comes late
  let llega = (): void => {};
  const espera = new Promise<void>((sigue) => {
    llega = sigue;
  });
  await page.route(/\/motor-.*\.js$/, async (ruta) => {
    await espera;
    await ruta.continue();
  });
  await abre(page, casas.servidor);
  await page.evaluate(() => TORV.Encabezados?.editar('enc', 0, 'izq'));
  await page.keyboard.type('Colegio');
  llega();
  const izquierda = page.getByRole('textbox', { name: 'Encabezado, izquierda' });
  await expect(izquierda).toHaveText('Colegio');
  await page.keyboard.press('Escape');

  await page.getByRole('tab', { name: 'Diseño' }).click();
  await page.getByRole('button', { name: 'Encabezado', exact: true }).click();
  await page.getByRole('menuitem', { name: 'Escribir en el encabezado' }).click();
  await expect(izquierda).toBeFocused();
  await page.keyboard.type(' San José');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await page.getByRole('button', { name: /^Poner el título/ }).click();

  // the toolbar leads to the designs, with what was typed
  await page.getByRole('button', { name: 'Diseños, color' }).click();
  await page.getByLabel('Buscar un diseño').fill('ondas');
  await page.getByLabel('Buscar un diseño').fill('tablero verde');
  await page.getByRole('radio', { name: 'Tablero verde' }).click();
  await page.getByRole('button', { name: 'Aplicar' }).click();
  const banda = page.locator('.torv-hf.is-enc');
  await expect(banda).toHaveText('Colegio San JoséHoja de trabajo');
  await expect(banda.locator('svg')).toBeVisible();

  // a sheet with nothing but its letterhead is kept too
  await page.evaluate(() => TORV.App?._autosaveTick?.());
  const guardadas = await page.evaluate(async () => (await TORV.Storage?.autoguardados())?.length);
  expect(guardadas).toBe(1);

  await page.evaluate(() => {
    window.print = () => document.documentElement.setAttribute('data-impreso', '');
    void TORV.Archivo?.imprimir();
  });
  await page.locator('html[data-impreso]').waitFor({ state: 'attached' });
  await page.emulateMedia({ media: 'print' });
  await expect(banda).toBeVisible();
  await expect(page.locator('.torv-hf-barra')).toBeHidden();
});
