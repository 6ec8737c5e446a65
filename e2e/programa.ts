// What every test of the built program shares: `import { abre, expect, test } from './programa'`.
import { readFile } from 'node:fs/promises';
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname } from 'node:path';
import { pathToFileURL } from 'node:url';
import { type BrowserContext, test as base, type Frame, type Page } from '@playwright/test';
import type { Modulos } from '../src/torv';
import { abre, yaEmpezo } from '../tools/abre';
import { segundos } from '../tools/calma.mjs';
import { anota, salda } from '../tools/fallos';
import { sirve } from '../tools/servidor.mjs';

export { expect } from '@playwright/test';
export { abre, conModulo, listo } from '../tools/abre';
export { segundos } from '../tools/calma.mjs';
export { admite, provoca } from '../tools/fallos';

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

/** What is embedded comes from other places, which may be out of reach, or complain themselves. */
const esNuestro = (de: { location(): { url: string } }): boolean => !de.location().url.startsWith('https:');

/** How many times as slow the browser works; see `tools/lento.ts`. */
const LENTO = Number(process.env.LENTO);

async function frena(page: Page): Promise<void> {
  const herramientas = await page.context().newCDPSession(page);
  await herramientas.send('Emulation.setCPUThrottlingRate', { rate: LENTO });
}

/** Whatever one of its pages complains of. */
function escucha(contexto: BrowserContext): void {
  if (LENTO > 1) contexto.on('page', (page) => frena(page).catch(() => {}));
  contexto.on('weberror', (fallo) => {
    const error = fallo.error();
    if (esNuestro(fallo)) anota(`Sin capturar: ${error.message}`, error, escucha);
  });
  contexto.on('console', (dicho) => {
    // a warning is a fault when it tells of an error, which brings its stack
    const esFallo = dicho.type() === 'error' || (dicho.type() === 'warning' && /\n +at /.test(dicho.text()));
    if (esFallo && esNuestro(dicho)) anota(`En la consola: ${dicho.text()}`, undefined, escucha);
  });
}

export const test = base.extend<{ hoja: Page; salda: null }, { casas: Casas; prestada: Page; oye: null }>({
  oye: [
    async ({ browser }, usa) => {
      browser.on('context', escucha);
      await usa(null);
    },
    { scope: 'worker', auto: true },
  ],
  /** An error that nobody catches fails the test in which it comes, and so does one that the program only logs. */
  salda: [
    // biome-ignore lint/correctness/noEmptyPattern: the test tool reads the pattern to know what this needs
    async ({}, usa) => {
      await usa(null);
      const fallos = salda();
      if (fallos.length > 0) throw new AggregateError(fallos, 'El programa se quejó');
    },
    { auto: true },
  ],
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
    // what it complained of has come by then
    await pasan(prestada, 0);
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

/** From now on the service worker keeps what the page loads, and the network may go. */
export async function guardaLoQuePide(page: Page): Promise<void> {
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null, null, { timeout: segundos(60) });
}

const TIPOS: Record<string, string> = {
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.html': 'text/html',
  '.wasm': 'application/wasm',
};

/**
 * The built program on a bad server, or a bad line. `envia` says what arrives of each file: as it is, changed, or null when
 * the connection breaks off.
 */
export async function sirveMal(
  envia: (ruta: string, datos: Buffer, pedido: IncomingMessage) => Buffer | string | null,
): Promise<{ url: string; cierra(): void }> {
  const servidor = createServer(async (pedido, responde) => {
    const { pathname } = new URL(pedido.url!, 'http://x');
    const ruta = pathname === '/' ? '/index.html' : pathname;
    try {
      const datos = envia(ruta, await readFile(`dist${ruta}`), pedido);
      responde.setHeader('content-type', TIPOS[extname(ruta)] ?? 'application/octet-stream');
      if (datos === null) pedido.socket.destroy();
      else responde.end(datos);
    } catch {
      responde.writeHead(404).end();
    }
  });
  await new Promise<void>((listo) => servidor.listen(0, listo));
  const cierra = (): void => {
    servidor.closeAllConnections();
    servidor.close();
  };
  return { url: `http://localhost:${(servidor.address() as AddressInfo).port}/`, cierra };
}

/** Whether a service worker asks for it to store it: past every cache. */
export const paraGuardar = ({ headers }: IncomingMessage): boolean => headers.pragma === 'no-cache';
