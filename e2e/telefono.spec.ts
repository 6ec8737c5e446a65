// What the keyboard of a phone writes arrives: a word there is a composition until something ends it.
import type { Locator, Page } from '@playwright/test';
import type { RegionRecord } from '../src/core/documento';
import type { TORV as Modulos } from '../src/torv';
import { compone, escribeConTelefono } from '../tools/telefono';
import { abre, expect, pasan, test } from './programa';

declare const TORV: typeof Modulos;

test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });

/** A sheet with one region, at the size at which it is read, and one step that can be undone. */
async function pon(page: Page, region: RegionRecord): Promise<void> {
  await page.evaluate(async (r) => {
    await TORV.Document!.asegura([r.type]);
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: '', meta: {}, regions: [{ id: 'r', x: 20, y: 40, ...r }] });
    const { doc, sheet } = TORV.App!;
    doc.move('r', 20, 60);
    sheet.setZoom(1);
  }, region);
}

/** What the sheet holds, as it would be saved. */
const guardado = (page: Page): Promise<string> =>
  page.evaluate(() => JSON.stringify(TORV.App!.doc.serialize().regions));

/** Two taps: the first one chooses, where that is needed. */
async function entra(page: Page, campo: Locator): Promise<void> {
  await campo.tap();
  await pasan(page, 100);
  if (!(await campo.evaluate((n) => n.contains(document.activeElement)))) await campo.tap({ force: true });
  await pasan(page, 100);
  await page.keyboard.press('End');
}

const TABLA = '<table><tbody><tr><td>a</td><td>b</td></tr></tbody></table>';
const HOJA = { hojas: [{ nombre: 'A', celdas: [[['s', 'a']]] }] };

/** Where words are written. `entera`: its field tells of them when it is left, all at once. */
const CON_PALABRAS: readonly [sitio: string, region: RegionRecord, campo: string, entera?: boolean][] = [
  ['text', { type: 'text', w: 300, html: '<p>a</p>' }, '.torv-tx-body'],
  ['table of a text', { type: 'text', w: 300, html: TABLA }, 'td'],
  ['formula', { type: 'math', latex: 'a' }, '.torv-mf-sitio'],
  ['value table', { type: 'table' }, 'input[aria-label^="Expresión"]'],
  ['matrix', { type: 'matrix' }, 'input[aria-label="Celda 1,1"]'],
  ['spreadsheet', { type: 'hojacalc', w: 340, h: 300, libro: HOJA }, '.torv-hc-celda[data-r="0"][data-c="0"]', true],
  ['name', { type: 'slider', name: 'a' }, 'input[aria-label^="Nombre"]', true],
  ['Python', { type: 'code', w: 340, code: 'a' }, '.cm-content'],
];

test('Deshacer takes back the word that is being written, and it alone; Rehacer brings it back', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  const teclado = await page.context().newCDPSession(page);
  const boton = {
    undo: () => page.getByRole('button', { name: 'Deshacer' }).tap(),
    redo: () => page.evaluate(() => void TORV.App!.command('redo')),
  };
  const tecla = {
    undo: () => page.keyboard.press('Control+z'),
    redo: () => page.keyboard.press('Control+Shift+z'),
  };
  for (const [sitio, region, campo, entera] of CON_PALABRAS) {
    for (const historia of /text|formula/.test(sitio) ? [boton, tecla] : [boton]) {
      const va = async (sentido: 'undo' | 'redo', hasta: string): Promise<void> => {
        await historia[sentido]();
        await expect.poll(() => guardado(page), `${sitio}, ${sentido}`).toContain(hasta);
      };
      await pon(page, region);
      await entra(page, page.locator(`.torv-region ${campo}`).first());
      const estados = [await guardado(page)];
      await escribeConTelefono(teclado, 'uno');
      if (!entera) {
        // as a pause does
        await page.evaluate(() => TORV.App!.doc.asienta());
        estados.push(await guardado(page));
      }
      await compone(teclado, 'dos');
      await va('undo', estados.at(-1)!);
      await va('redo', 'unodos');
      estados.push(await guardado(page));
      for (const estado of estados.slice(0, -1).reverse()) await va('undo', estado);
      for (const estado of estados.slice(1)) await va('redo', estado);
    }
  }
});
