import type { BrowserContext, Page } from '@playwright/test';
import type { Modulos } from '../src/torv';
import {
  abre,
  admite,
  conModulo,
  expect,
  guardaLoQuePide,
  listo,
  paraGuardar,
  segundos,
  sirveMal,
  test,
} from './programa';

declare const TORV: Modulos;

test.use({ serviceWorkers: 'allow' });

test('after one visit it starts and calculates with the network cut', async ({ page, context, casas }) => {
  await abre(page, casas.servidor);
  await guardaLoQuePide(page);
  await context.setOffline(true);
  await page.reload();
  await listo(page);
  await page.mouse.click(600, 300);
  await page.keyboard.type('72 km/h=m/s');
  await expect(page.locator('.torv-result').first()).toContainText('20');
  await context.setOffline(false);
});

test.describe('after a first visit during which the network failed', () => {
  /** The last of the program's files to be stored. */
  const ULTIMO = '/visor-geogebra.js';
  let noLlega: (ruta: string) => boolean;
  let cierra: () => void;

  test.beforeEach(async ({ page }) => {
    let guarda = false;
    noLlega = () => false;
    const servidor = await sirveMal((ruta, datos, pedido) =>
      (paraGuardar(pedido) && !guarda) || noLlega(ruta) ? null : datos,
    );
    cierra = servidor.cierra;
    admite(/Failed to load resource/);
    await abre(page, servidor.url);
    await guardaLoQuePide(page);
    guarda = true;
  });
  test.afterEach(() => cierra());

  async function haySinRed(page: Page, context: BrowserContext): Promise<void> {
    await context.setOffline(true);
    await page.reload();
    await listo(page);
    await page.evaluate(async () => void (await TORV.App!.nuevaRegion('circuito')));
    await expect(page.locator('.torv-region.torv-circuito')).toBeVisible();
    await context.setOffline(false);
  }

  test('the next one fetches the rest by itself', async ({ page, context }) => {
    await page.reload();
    const llega = () => page.evaluate(async (ruta) => Boolean(await caches.match(ruta)), ULTIMO);
    await expect.poll(llega, { timeout: segundos(90) }).toBe(true);
    await haySinRed(page, context);
  });

  test('it is ready for a class once all of the program is stored', async ({ page, context }) => {
    noLlega = (ruta) => ruta === ULTIMO;
    await page.reload();
    await conModulo(page, 'SinRedUI');
    await page.evaluate(() => TORV.SinRedUI.abre(TORV.App));
    const prepara = page.getByRole('button', { name: 'Descargar y comprobar' });
    const dice = page.getByRole('dialog').getByRole('status');
    await prepara.click();
    await expect(dice).toContainText('falta guardar 1 archivo del programa', { timeout: segundos(90) });
    noLlega = () => false;
    await prepara.click();
    await expect(dice).toContainText('Listo para clase sin conexión', { timeout: segundos(90) });
    await haySinRed(page, context);
  });
});
