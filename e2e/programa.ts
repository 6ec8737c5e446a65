// What every test of the built program shares: `import { abre, expect, test } from './programa'`.
import { pathToFileURL } from 'node:url';
import { test as base, type Page } from '@playwright/test';
import type { Modulos } from '../src/torv';
import { sirve } from '../tools/servidor.mjs';

declare const TORV: Modulos;

export { expect } from '@playwright/test';

/** Where the same built program is opened from: a folder of a web server of the worker's own, and disk. */
export interface Casas {
  servidor: string;
  disco: string;
}

export const test = base.extend<object, { casas: Casas }>({
  // the hint of a first visit stands where tests press, and the panel is one that was opened before
  context: async ({ context }, usa) => {
    await context.addInitScript(() => {
      if (self !== top) return;
      localStorage.setItem('torv-empezo', '1');
      // a phone's page is 980 wide until it has said otherwise
      if (Math.min(innerWidth, screen.width) >= 900 && !localStorage.getItem('torv-side'))
        localStorage.setItem('torv-side', '1');
    });
    await usa(context);
  },
  casas: [
    // biome-ignore lint/correctness/noEmptyPattern: the test tool reads the pattern to know what this needs
    async ({}, usa) => {
      const { url, cierra } = await sirve(process.cwd());
      await usa({ servidor: `${url}dist/`, disco: pathToFileURL('dist/index.html').href });
      cierra();
    },
    { scope: 'worker' },
  ],
});

/** Whatever the page complains about from now on. */
export function quejas(page: Page): string[] {
  const lista: string[] = [];
  page.on('pageerror', (error) => lista.push(error.message));
  page.on('console', (mensaje) => {
    if (mensaje.type() === 'error') lista.push(mensaje.text());
  });
  return lista;
}

/** Waits until a formula can be typed, which takes a busy machine its time. */
export const listo = (page: Page): Promise<void> =>
  page.locator('html[data-listo]').waitFor({ state: 'attached', timeout: 60_000 });

/** Opens the program, and has begun: the card of templates and saved sheets would lie over what a test presses. */
export async function abre(page: Page, url: string, { conTarjeta = false } = {}): Promise<void> {
  await page.goto(url);
  await listo(page);
  if (conTarjeta) return;
  await page.evaluate(() => {
    const app = TORV.App as unknown as { _tocada: boolean; modalOpen(): boolean; _cierraModal(valor: null): void };
    app._tocada = true;
    if (app.modalOpen()) app._cierraModal(null);
  });
}

/** From now on the service worker keeps what the page loads, and the network may go. */
export async function guardaLoQuePide(page: Page): Promise<void> {
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null, null, { timeout: 60_000 });
}
