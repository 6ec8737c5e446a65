import type { TORV as Modulos } from '../src/torv';
import { abre, expect, test } from './programa';

declare const TORV: typeof Modulos;

test('the first visit says where to type, and an example sheet is at hand', async ({ browser, casas }) => {
  const page = await browser.newPage({ locale: 'es-CO' });
  await abre(page, casas.servidor, { conTarjeta: true });
  await page.getByRole('button', { name: 'Empezar en blanco' }).click();
  await page.getByRole('button', { name: 'Ver una hoja de ejemplo' }).click();
  await expect(page.getByText('Segunda ley de Newton')).toBeVisible();
  await expect(page.getByText('Haz clic donde quieras')).toHaveCount(0);
  await page.close();
});

test('who writes while the card of the start is there writes on the sheet', async ({ browser, casas }) => {
  const page = await browser.newPage({ locale: 'es-CO' });
  await abre(page, casas.servidor, { conTarjeta: true });
  await expect(page.getByRole('button', { name: 'Empezar en blanco' })).toBeFocused();
  for (const linea of ['a:=5', 'b:=7']) {
    await page.keyboard.type(linea);
    await page.keyboard.press('Enter');
  }
  const formulas = () => page.evaluate(() => TORV.App!.doc.serialize().regions.map((r) => r.latex));
  await expect.poll(formulas).toEqual([String.raw`a\coloneq5`, String.raw`b\coloneq7`]);
  await page.close();
});

test('a press on the paper beside the card of the start is where the next line stands', async ({ browser, casas }) => {
  const page = await browser.newPage({ locale: 'es-CO' });
  await abre(page, casas.servidor, { conTarjeta: true });
  await expect(page.getByRole('button', { name: 'Empezar en blanco' })).toBeFocused();
  await page.mouse.click(150, 500);
  await page.keyboard.type('a:=5');
  const caja = await page.locator('.torv-region').boundingBox();
  expect(Math.hypot(caja!.x - 150, caja!.y - 500)).toBeLessThan(25);
  await page.close();
});

test('who writes while an example is on its way keeps the lines, and may open it then', async ({ browser, casas }) => {
  const page = await browser.newPage({ locale: 'es-CO', serviceWorkers: 'block' });
  let llega = (): void => {};
  const escrito = new Promise<void>((listo) => {
    llega = listo;
  });
  await page.route(/\/carga-[^/]*\.js/, async (ruta) => {
    await escrito;
    await ruta.continue();
  });
  await abre(page, casas.servidor, { conTarjeta: true });
  await page.getByRole('button', { name: 'Circuito por mallas' }).click();
  await page.keyboard.type('a:=5');
  await page.keyboard.press('Enter');
  llega();
  const abrelo = page.getByRole('button', { name: 'Abrirlo' });
  await expect(abrelo).toBeVisible();
  expect(await page.evaluate(() => TORV.App!.doc.serialize().regions.map((r) => r.latex))).toEqual([
    String.raw`a\coloneq5`,
  ]);
  await abrelo.click();
  await page.getByRole('button', { name: 'Continuar' }).click();
  await expect(page.getByText('El mismo camino, por mallas')).toBeVisible();
  await page.close();
});
