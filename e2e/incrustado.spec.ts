import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { BrowserContext, Page } from '@playwright/test';
import type { TORV as Modulos } from '../src/torv';
import { abre, expect, pasan, test } from './programa';

declare const TORV: typeof Modulos;

/** Stands for the script of GeoGebra: it tells what a construction's own code could reach. */
const GUION = `
  window.GGBApplet = class {
    inject(id) {
      const intenta = (fn) => { try { return fn(); } catch { return 'nada'; } };
      document.getElementById(id).textContent =
        'hoja: ' + intenta(() => parent.document.title) + ' · guardado: ' + intenta(() => localStorage.length);
    }
  };`;

const conGuion = (context: BrowserContext): Promise<unknown> =>
  context.route(/geogebra\.org/, (ruta) => ruta.fulfill({ contentType: 'text/javascript', body: GUION }));

const pon = (page: Page, regions: object[]): Promise<void> =>
  page.evaluate((r) => {
    localStorage.setItem('torv-prueba', 'secreto');
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'x', meta: {}, regions: r as never });
  }, regions);

for (const casa of ['servidor', 'disco'] as const) {
  test(`a construction that came with a sheet reaches neither it nor what is stored (${casa})`, async ({
    page,
    context,
    casas,
  }) => {
    await conGuion(context);
    await abre(page, casas[casa]);
    await pon(page, [{ type: 'geogebra', x: 40, y: 40, fuente: 'app' }]);
    const applet = page.frameLocator('.torv-ggb-marco').locator('#ggb-applet');
    await expect(applet).toHaveText('hoja: nada · guardado: 0');
  });
}

test("an embedded page cannot have the viewer run code at the sheet's address", async ({ page, context, casas }) => {
  await conGuion(context);
  const hostil = createServer((_, respuesta) => {
    respuesta.setHeader('content-type', 'text/html');
    respuesta.end(`<iframe src="${casas.servidor}visor-geogebra.html"></iframe><script>
      const abre = { torv: 'ggb', tipo: 'abre', app: 'classic', ggb: 'UEsDB' };
      onmessage = ({ source }) => { source.postMessage(abre, '*'); document.title = 'enviado'; };
    </script>`);
  }).listen(0, '127.0.0.1');
  await once(hostil, 'listening');
  await page.goto(`http://127.0.0.1:${(hostil.address() as AddressInfo).port}/`);
  await expect(page).toHaveTitle('enviado');
  await pasan(page.frames()[1]!, 300);
  await expect(page.frameLocator('iframe').getByText('Esperando la construcción…')).toBeVisible();
  hostil.close();
});

test('where it could reach the sheet it waits for a press', async ({ page, context, casas }) => {
  await conGuion(context);
  await abre(page, casas.servidor.replace('localhost', 'hoja.localhost'));
  for (const trae of [
    { fuente: 'enlace', material: 'abcd1234' },
    { fuente: 'archivo', ggb: `UEsDB${'A'.repeat(20)}` },
  ]) {
    await pon(page, [{ type: 'geogebra', x: 40, y: 40, ...trae }]);
    await expect(page.getByText('Esta construcción llegó con la hoja.')).toBeVisible();
    expect(await page.locator('.torv-ggb-marco').getAttribute('src')).toBeNull();
  }
  await page.getByText('Abrir la construcción').click();
  await expect(page.frameLocator('.torv-ggb-marco').locator('#ggb-applet')).toBeVisible();
});

test('what somebody types stays in the sheet, also when an embedded page takes the focus', async ({
  page,
  context,
  casas,
}) => {
  const html = '<input id="i"><script>setTimeout(() => i.focus(), 500)</script>';
  await context.route('https://ejemplo.test/', (ruta) => ruta.fulfill({ contentType: 'text/html', body: html }));
  await abre(page, casas.disco);
  await pon(page, [
    { id: 'f', type: 'math', x: 40, y: 40, latex: '5+' },
    { type: 'web', x: 40, y: 120, url: 'https://ejemplo.test/' },
  ]);
  await page.evaluate(() => {
    const campo = document.documentElement;
    document.addEventListener('focusin', ({ target }) => {
      if ((target as Element).matches('math-field')) campo.dataset.veces = String(Number(campo.dataset.veces ?? 0) + 1);
    });
    TORV.App!.doc.regions.get('f')!.focus();
  });
  const ajena = page.frameLocator('.torv-web iframe').locator('#i');
  // that page has taken the focus once, and it came back
  await expect(page.locator('html')).toHaveAttribute('data-veces', '2');
  await page.keyboard.type('37=');
  await expect(page.locator('.torv-result').first()).toContainText('42');
  await expect(ajena).toHaveValue('');
});
