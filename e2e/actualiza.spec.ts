import type { Modulos } from '../src/torv';
import { abre, admite, expect, paraGuardar, segundos, sirveMal, test } from './programa';

declare const TORV: Modulos;

test.use({ serviceWorkers: 'allow' });

/** The service worker stores the whole program first. */
const GUARDA = { timeout: segundos(60) };

test('an update that the network cuts off half way leaves a program that starts without it', async ({ page }) => {
  let nueva = false;
  let cortadas = 0;
  const { url, cierra } = await sirveMal((ruta, datos, pedido) => {
    // The page of the new version arrives; what its service worker stores does not.
    if (nueva && paraGuardar(pedido)) {
      cortadas++;
      return null;
    }
    const conVersion = nueva && /^\/(index\.html|sw\.js)$/.test(ruta);
    return conVersion ? datos.toString().replace(/(torv-version" content="|torv-v)[\d.]+/g, '$1999.0.0') : datos;
  });
  await abre(page, url);
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null, null, GUARDA);
  nueva = true;
  await abre(page, url);
  await expect.poll(() => cortadas).toBeGreaterThan(0);
  await page.waitForFunction(async () => !(await navigator.serviceWorker.getRegistration())?.installing, null, GUARDA);
  // letters that had not arrived, and the next look for an update
  admite(/Failed to load resource|when fetching the script/);
  // no page is open then: a piece that arrives by halves is another matter
  await page.goto('about:blank');
  cierra();
  await abre(page, url);
  expect(await page.evaluate(() => TORV_VERSION)).toBe('999.0.0');
});

test.describe('without a service worker', () => {
  test.use({ serviceWorkers: 'block' });

  test('a page that is open since before an update says so when it asks for what is gone, and its sheet survives the reload', async ({
    page,
    casas,
  }) => {
    let nueva = false;
    await page.route('**/dist/**', async (ruta) => {
      const { pathname } = new URL(ruta.request().url());
      if (!nueva) return ruta.continue();
      if (/slider[^/]*\.js$/.test(pathname)) return ruta.fulfill({ status: 404 });
      if (!pathname.endsWith('/')) return ruta.continue();
      const pagina = await (await ruta.fetch()).text();
      return ruta.fulfill({
        contentType: 'text/html',
        body: pagina.replace(/(torv-version" content=")[\d.]+/, '$1999.0.0'),
      });
    });
    await abre(page, casas.servidor);
    admite(/Failed to load resource|no se pudo|versión nueva/i);
    await page.evaluate(() => {
      TORV.App.insertRegion('math', { latex: 'x\\coloneq3' });
    });
    nueva = true;
    await page.evaluate(() => TORV.App.insertRegion('slider'));
    await expect(page.getByText('No se pudo abrir «deslizador»: hay una versión nueva')).toBeVisible();
    await page.getByRole('button', { name: 'Guardar y recargar' }).click();
    await expect(page.getByRole('button', { name: /Seguir con «Hoja de trabajo»/ })).toBeVisible({
      timeout: segundos(60),
    });
  });
});
