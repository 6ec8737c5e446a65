// How to add a measurement. `npm run bench` runs every file here and prints one table; a word after it picks the
// files whose name holds that word (`npm run bench -- unidades`).
//
// - Calculation, in Node: `NAME.bench.ts` with `export default [{ nombre, corre }] satisfies Medida[]`. `corre` is run
//   many times and the median counts. Other libraries doing the same work go into `contra`, by name.
// - The built program, in Chromium: `NAME.pagina.ts` with `export default` a function of a page and the program's
//   addresses that gives `Tiempo[]`: what it measured itself, in ms.
//
// `limite`, in ms, is what must hold on an ordinary laptop: a slower result is marked and the run fails.
import type { Page } from 'playwright';
import { abre as abrePrograma } from '../tools/abre';

/** How much a page is given: `cuanto`, or `poco` when `npm test` only looks whether the measurement still runs. */
export const carga = (cuanto: number, poco: number): number => (process.env.TORV_MIDE_POCO ? poco : cuanto);

/**
 * Opens the program as it is on every day but the first, when the browser stores all its files and is slow for seconds. For
 * the address of the server.
 */
export async function abre(page: Page, servidor: string): Promise<void> {
  await abrePrograma(page, servidor);
  // with little to do there is no service worker
  if (carga(1, 0)) await page.evaluate(async () => void (await navigator.serviceWorker.ready));
}

export interface Medida {
  nombre: string;
  corre(): unknown;
  contra?: Record<string, () => unknown>;
  limite?: number;
}

export interface Tiempo {
  nombre: string;
  ms: number;
  limite?: number;
}

export type MedidaDePagina = (page: Page, casas: { servidor: string; disco: string }) => Promise<Tiempo[]>;
