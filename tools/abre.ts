// How tests and measurements open the built program.
import type { BrowserContext, Page } from 'playwright';
import type { Modulos } from '../src/torv';
import { segundos } from './calma.mjs';

declare const TORV: Modulos;

/**
 * The hint of a first visit stands where tests press, and the panel is one that was opened before. The browser saves data:
 * no algebra engine starts that a test doesn't ask for.
 */
export const yaEmpezo = (context: BrowserContext): Promise<unknown> =>
  context.addInitScript(() => {
    Object.defineProperty(navigator, 'connection', { configurable: true, value: { saveData: true } });
    // a new window has no storage before it has a page
    if (self !== top || location.protocol === 'about:') return;
    localStorage.setItem('torv-empezo', '1');
    // a phone's page is 980 wide until it has said otherwise
    if (Math.min(innerWidth, screen.width) >= 900 && !localStorage.getItem('torv-side'))
      localStorage.setItem('torv-side', '1');
  });

/** Waits until a formula can be typed. */
export const listo = (page: Page): Promise<void> =>
  page.locator('html[data-listo]').waitFor({ state: 'attached', timeout: segundos(60) });

/** Waits for a module that comes after the start. */
export const conModulo = (page: Page, nombre: keyof Modulos): Promise<unknown> =>
  page.waitForFunction((n) => n in TORV, nombre, { timeout: segundos(60) });

/** Opens the program, and has begun: the card of templates and saved sheets would lie over what a test presses. */
export async function abre(page: Page, url: string, { conTarjeta = false } = {}): Promise<void> {
  // the program says itself when it is ready; on a busy machine the page's last picture may never come
  await page.goto(url, { waitUntil: 'domcontentloaded', timeout: segundos(60) });
  await listo(page);
  if (conTarjeta) return;
  await page.evaluate(() => {
    const app = TORV.App as unknown as { _tocada: boolean; modalOpen(): boolean; _cierraModal(valor: null): void };
    app._tocada = true;
    if (app.modalOpen()) app._cierraModal(null);
  });
}
