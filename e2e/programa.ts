// What every test of the built program shares: `import { abre, expect, test } from './programa'`.
import { pathToFileURL } from 'node:url';
import { test as base, type Frame, type Page } from '@playwright/test';
import type { Modulos } from '../src/torv';
import { abre, yaEmpezo } from '../tools/abre';
import { segundos } from '../tools/calma.mjs';
import { sirve } from '../tools/servidor.mjs';

export { expect } from '@playwright/test';
export { abre, conModulo, listo } from '../tools/abre';
export { segundos } from '../tools/calma.mjs';

declare const TORV: Modulos;

/** Where the same built program is opened from: a folder of a web server of the worker's own, and disk. */
export interface Casas {
  servidor: string;
  disco: string;
}

/** An empty sheet, with nothing over it and nothing to undo, on a page that has had others. */
async function vacia(page: Page): Promise<void> {
  await page.mouse.move(0, 0);
  await page.evaluate(() => {
    const app = TORV.App as unknown as { modalOpen(): boolean; _cierraModal(valor: null): void };
    while (app.modalOpen()) app._cierraModal(null);
    TORV.App.cambiaHoja({ formato: 'torv-1', title: 'Hoja de trabajo', meta: {}, regions: [] });
  });
  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Inicio', exact: true }).click();
}

/** A click that cannot land is a fault, and says so soon; the machine may be busier now than when the tests began. */
const accion = (): number => segundos(15);

export const test = base.extend<{ hoja: Page }, { casas: Casas; prestada: Page }>({
  // Starting the program takes longer than most tests. One that fails ends its worker, and this page with it.
  prestada: [
    async ({ browser, casas }, usa) => {
      const contexto = await browser.newContext({ locale: 'es-CO', serviceWorkers: 'block' });
      await yaEmpezo(contexto);
      const page = await contexto.newPage();
      await abre(page, casas.servidor);
      await usa(page);
      await contexto.close();
    },
    { scope: 'worker', timeout: segundos(120) },
  ],
  /** An empty sheet, for tests that need no page of their own. */
  hoja: async ({ prestada }, usa) => {
    prestada.setDefaultTimeout(accion());
    await vacia(prestada);
    await usa(prestada);
  },
  context: async ({ context }, usa) => {
    context.setDefaultTimeout(accion());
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

/**
 * Presses this point of the paper as a hand does. A locator's click rolls the sheet when something lies over the point for
 * a moment, and then looks for it where it is out of sight.
 */
export async function pulsaPapel(page: Page, x: number, y: number): Promise<void> {
  await page.locator('.torv-velo').waitFor({ state: 'hidden' });
  const caja = (await page.locator('#torv-paper').boundingBox())!;
  await page.mouse.click(caja.x + x, caja.y + y);
}

/**
 * So many ms go by for the page itself, and it shows what came of them. A busy one is late with both: a pause of the test's
 * own could end before.
 */
export const pasan = (page: Page | Frame, ms: number): Promise<void> =>
  page.evaluate(async (pausa) => {
    await new Promise((listo) => setTimeout(listo, pausa));
    for (let i = 0; i < 3; i++) await new Promise((listo) => requestAnimationFrame(listo));
  }, ms);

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
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null, null, { timeout: segundos(60) });
}
