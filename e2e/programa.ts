// What every test of the built program shares: `import { abre, expect, test } from './programa'`.
import { pathToFileURL } from 'node:url';
import { test as base, type Page } from '@playwright/test';
import { yaEmpezo } from '../tools/abre';
import { sirve } from '../tools/servidor.mjs';

export { expect } from '@playwright/test';
export { abre, listo } from '../tools/abre';

/** Where the same built program is opened from: a folder of a web server of the worker's own, and disk. */
export interface Casas {
  servidor: string;
  disco: string;
}

export const test = base.extend<object, { casas: Casas }>({
  context: async ({ context }, usa) => {
    await yaEmpezo(context);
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

/** From now on the service worker keeps what the page loads, and the network may go. */
export async function guardaLoQuePide(page: Page): Promise<void> {
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null, null, { timeout: 60_000 });
}
