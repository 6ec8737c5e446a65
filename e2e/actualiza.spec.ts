import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname } from 'node:path';
import { abre, admite, expect, segundos, test } from './programa';

const TIPOS: Record<string, string> = { '.js': 'text/javascript', '.css': 'text/css', '.html': 'text/html' };

test.use({ serviceWorkers: 'allow' });

/** The service worker stores the whole program first. */
const GUARDA = { timeout: segundos(60) };

test('an update that the network cuts off half way leaves a program that starts without it', async ({ page }) => {
  let nueva = false;
  let cortadas = 0;
  const servidor = createServer(async (pedido, responde) => {
    const { pathname } = new URL(pedido.url!, 'http://x');
    // The page of the new version arrives; what its service worker stores, past every cache, does not.
    if (nueva && pedido.headers.pragma === 'no-cache') {
      cortadas++;
      pedido.socket.destroy();
      return;
    }
    const ruta = pathname === '/' ? '/index.html' : pathname;
    try {
      const datos = await readFile(`dist${ruta}`);
      responde.setHeader('content-type', TIPOS[extname(ruta)] ?? 'application/octet-stream');
      const conVersion = nueva && /^\/(index\.html|sw\.js)$/.test(ruta);
      responde.end(
        conVersion ? datos.toString().replace(/(torv-version" content="|torv-v)[\d.]+/g, '$1999.0.0') : datos,
      );
    } catch {
      responde.writeHead(404).end();
    }
  });
  await new Promise<void>((listo) => servidor.listen(0, listo));
  const url = `http://localhost:${(servidor.address() as AddressInfo).port}/`;
  await abre(page, url);
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null, null, GUARDA);
  nueva = true;
  await abre(page, url);
  await expect.poll(() => cortadas).toBeGreaterThan(0);
  await page.waitForFunction(async () => !(await navigator.serviceWorker.getRegistration())?.installing, null, GUARDA);
  // letters that had not arrived, and the next look for an update
  admite(/Failed to load resource|when fetching the script/);
  servidor.closeAllConnections();
  servidor.close();
  await abre(page, url);
  expect(await page.evaluate(() => TORV_VERSION)).toBe('999.0.0');
});
