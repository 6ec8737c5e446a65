import { readFile } from 'node:fs/promises';
import type { BrowserContext, Download, Page } from '@playwright/test';
import type { Modulos } from '../src/torv';
import { abre, expect, listo, test } from './programa';

/** The page's own modules. */
declare const TORV: Modulos;

const formulas = (page: Page) =>
  page.evaluate(() => TORV.App.doc.serialize().regions.map((r) => String(r.latex).replace(/\s/g, '')));

/** Clicks the empty paper and writes formulas, one under the other. */
async function escribe(page: Page, ...lineas: string[]): Promise<void> {
  await page.mouse.click(500, 320);
  for (const [i, linea] of lineas.entries()) {
    if (i > 0) await page.keyboard.press('Enter');
    await page.keyboard.type(linea);
  }
}

/** A page whose file dialogs answer with a real file of the browser's own disk. */
async function abreConArchivos(context: BrowserContext, url: string): Promise<Page> {
  const page = await context.newPage();
  await page.addInitScript(() => {
    const elige = async () => (await navigator.storage.getDirectory()).getFileHandle('parcial.torv', { create: true });
    Object.assign(globalThis, { showSaveFilePicker: elige, showOpenFilePicker: async () => [await elige()] });
  });
  await abre(page, url);
  return page;
}

const archivo = (page: Page) =>
  page.evaluate(async () => {
    const handle = await (await navigator.storage.getDirectory()).getFileHandle('parcial.torv');
    return (await handle.getFile()).text();
  });

/** The text without the moment of writing, which is all that two saves of one sheet may differ in. */
const sinFecha = (texto: string): string => texto.replace(/^ "saved": .*\n/m, '');

/** Asks for a file without touching the mouse. The card of the start, which offers saved sheets, goes or does not come. */
async function abrePorTeclado(page: Page): Promise<void> {
  await page.keyboard.press('Escape');
  await page.keyboard.press('Control+o');
  await expect(page.getByRole('button', { name: 'Abrir un archivo .torv…' })).toBeFocused();
  await page.keyboard.press('Enter');
}

/** Opens what the start offers: the newest autosaved sheet. */
async function sigue(page: Page): Promise<void> {
  await page
    .getByRole('button', { name: /^Seguir con «/ })
    .first()
    .click();
  await expect.poll(() => formulas(page)).not.toEqual([]);
}

/** The tab dies at once, and nobody is told before. */
async function mata(context: BrowserContext, page: Page): Promise<void> {
  const muerte = page.waitForEvent('crash');
  const cdp = await context.newCDPSession(page);
  cdp.send('Page.crash').catch(() => {});
  await muerte;
}

test('the tab dies while somebody types: the sheet is offered afterwards, and is whole', async ({ context, casas }) => {
  const page = await context.newPage();
  await abre(page, casas.servidor);
  await escribe(page, 'm:=5 kg', 'a:=3+');
  const guardada = () =>
    page.evaluate(async () => (await TORV.Storage.autoguardados()).some(({ regiones }) => regiones > 1));
  // without the pause that ends a step, and for longer than the sheet waits to be stored
  for (const fin = Date.now() + 7000; Date.now() < fin || !(await guardada()); )
    await page.keyboard.type('1+', { delay: 90 });
  const escrito = await formulas(page);
  await mata(context, page);

  const otra = await context.newPage();
  await abre(otra, casas.servidor, { conTarjeta: true });
  await sigue(otra);
  const vuelve = await formulas(otra);
  expect(vuelve[0]).toBe(escrito[0]);
  expect(escrito[1]!.startsWith(vuelve[1]!)).toBe(true);
  // five seconds of typing at most
  expect(escrito[1]!.length - vuelve[1]!.length).toBeLessThan(5000 / 90);
});

test('the tab dies while thousands of pasted formulas are coming: all of them are offered afterwards', async ({
  context,
  casas,
}) => {
  const page = await context.newPage();
  await abre(page, casas.servidor);
  const copiadas = Array.from({ length: 6000 }, (_, i) => `a_{${i}}\\coloneq${i}`);
  const esperaban = await page.evaluate(async (lineas) => {
    const regiones = lineas.map((latex, i) => ({ type: 'math', x: 48, y: 40 * i, latex }));
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/plain', JSON.stringify({ torv: 'clip-1', regiones }));
    document.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
    const guarda = TORV.App._autosaveTick!();
    const esperan = [...TORV.App.doc.regions.values()].filter((r) => r.pendiente).length;
    await guarda;
    return esperan;
  }, copiadas);
  expect(esperaban).toBeGreaterThan(5000);
  await mata(context, page);

  const otra = await context.newPage();
  await abre(otra, casas.servidor, { conTarjeta: true });
  await sigue(otra);
  expect(await formulas(otra)).toEqual(copiadas);
});

test('the sheet stores itself whatever the hand is doing: correcting, dragging, composing, naming', async ({
  page,
  casas,
}) => {
  await page.clock.install();
  await abre(page, casas.servidor);
  await escribe(page, 'a:=1', 'b:=2');
  const guardado = () =>
    page.evaluate(async () => {
      const [copia] = await TORV.Storage.autoguardados();
      const hoja = copia && (await TORV.Storage.cargaAutoguardado(copia));
      return hoja ? [hoja.title, ...hoja.regions.map((r) => r.latex)].join(' ') : '';
    });
  const campo = page.locator('.torv-mf-sitio');
  await page.mouse.click(900, 700);

  // one formula after the other, and a digit in each
  for (let i = 0; i < 16; i++) {
    await campo.nth(i % 2).click();
    await page.keyboard.type('7');
    await page.clock.runFor(400);
  }
  await expect.poll(guardado).toMatch(/a.*7.* b.*7/);

  // a drag that takes longer than a turn is stored as soon as it ends; one that goes on is not waited for
  for (const [y, valor, ms] of [
    [480, 'c:=5', 6000],
    [560, 'd:=6', 11_000],
  ] as const) {
    await page.mouse.click(500, y);
    await page.keyboard.type(valor);
    await page.mouse.move(900, 600);
    await page.mouse.down();
    await page.mouse.move(950, 650, { steps: 4 });
    await page.clock.runFor(ms);
    if (ms < 10_000) await page.mouse.up();
    await page.clock.runFor(20);
    await expect.poll(guardado).toContain(`${valor[0]}\\coloneq`);
    await page.mouse.up();
  }

  // nor for a composition, nor for who writes in a short field
  const cdp = await page.context().newCDPSession(page);
  await page.mouse.click(500, 640);
  await page.keyboard.type('f:=8');
  await cdp.send('Input.imeSetComposition', { text: '´', selectionStart: 1, selectionEnd: 1 });
  await page.clock.runFor(5100);
  await expect.poll(guardado).toContain('f\\coloneq8');
  await cdp.send('Input.insertText', { text: 'é' });
  await page.mouse.click(500, 710);
  await page.keyboard.type('g:=9');
  await page.getByLabel('Título del documento').fill('Ond');
  await page.clock.runFor(5100);
  await expect.poll(guardado).toContain('g\\coloneq9');
});

test('an accidental reload in the middle of a formula loses nothing, not even the last key', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  await escribe(page, 'x:=2', 'y:=35');
  await page.reload();
  await listo(page);
  await sigue(page);
  expect(await formulas(page)).toEqual(['x\\coloneq2', 'y\\coloneq35']);

  // who touches the paper at once gets no card, and would take the sheet for lost
  await page.addInitScript(() =>
    new MutationObserver(() => document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))).observe(
      document,
      { subtree: true, attributeFilter: ['data-listo'] },
    ),
  );
  await page.reload();
  await page.getByRole('button', { name: 'Seguir con ella' }).click();
  await expect.poll(() => formulas(page)).toEqual(['x\\coloneq2', 'y\\coloneq35']);
});

test('save to a file, reload and open it: the same sheet, byte for byte', async ({ context, casas }) => {
  const page = await abreConArchivos(context, casas.servidor);
  await page.getByLabel('Título del documento').fill('Parcial 1');
  await page.keyboard.press('Enter');
  await escribe(page, 'v:=72', 'v/3=');
  // what was typed a moment ago goes along
  await page.keyboard.press('Control+s');
  await expect(page.locator('#st-saved')).toHaveText('Guardado en parcial.torv');
  const primera = await archivo(page);
  expect(JSON.parse(primera)).toMatchObject({ title: 'Parcial 1', regions: [{ type: 'math' }, { type: 'math' }] });

  await page.reload();
  await listo(page);
  await page.keyboard.press('Escape');
  await page.keyboard.press('Control+o');
  await page.getByRole('button', { name: /^Parcial 1 parcial\.torv/ }).press('Enter');
  await expect(page.locator('.torv-result').last()).toContainText('24');
  await expect(page.locator('#st-saved')).toHaveText('Guardado en parcial.torv');
  await page.keyboard.press('Control+s');
  await expect(page.getByText('Guardado «parcial.torv» en tu equipo.')).toBeVisible();
  expect(sinFecha(await archivo(page))).toBe(sinFecha(primera));
});

test('without leave to write files the sheet is downloaded, and opens again as it was', async ({ page, casas }) => {
  await page.addInitScript(() =>
    Object.assign(globalThis, { showSaveFilePicker: undefined, showOpenFilePicker: undefined }),
  );
  await abre(page, casas.servidor);
  const guarda = async (): Promise<[string, string]> => {
    const llega: Promise<Download> = page.waitForEvent('download');
    await page.keyboard.press('Control+s');
    const bajada = await llega;
    return [bajada.suggestedFilename(), await readFile(await bajada.path(), 'utf8')];
  };
  await escribe(page, 'x:=2', 'x+1=');
  const [nombre, texto] = await guarda();
  expect(nombre).toBe('hoja-de-trabajo.torv');
  await page.reload();
  await listo(page);
  const pide = page.waitForEvent('filechooser');
  await abrePorTeclado(page);
  await (await pide).setFiles({ name: nombre, mimeType: 'application/json', buffer: Buffer.from(texto) });
  await expect(page.locator('.torv-result').last()).toContainText('3');
  expect(sinFecha((await guarda())[1])).toBe(sinFecha(texto));
});

test('a damaged text file gives back the whole regions of its sheet, which goes on apart from it', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  await escribe(page, 'x:=2', 'y:=35');
  await page.evaluate(() => {
    // what was just typed too, as whoever saves does
    TORV.App.doc.asienta();
    const texto = TORV.Storage.textoDeHoja(TORV.App.doc);
    const dataTransfer = new DataTransfer();
    dataTransfer.items.add(new File([texto.slice(0, texto.indexOf('coloneq35') + 7)], 'parcial.torv.txt'));
    const drop = new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true });
    document.querySelector('#torv-canvas')!.dispatchEvent(drop);
  });
  await page.getByRole('button', { name: 'Continuar' }).click();
  await expect(page.getByText(/El archivo está dañado: se abre la hoja con 1 región/)).toBeVisible();
  expect(await formulas(page)).toEqual(['x\\coloneq2']);
  await expect(page.locator('#st-saved')).toContainText('Sin archivo');
});

test('a sheet is stored again when the browser’s data are cleared under it, and is no more changed than before', async ({
  context,
  casas,
}) => {
  const page = await abreConArchivos(context, casas.servidor);
  await escribe(page, 'x:=2');
  await page.keyboard.press('Control+s');
  await expect(page.locator('#st-saved')).toHaveText('Guardado en parcial.torv');
  const copias = () => page.evaluate(async () => (await TORV.Storage.autoguardados()).length);
  await expect.poll(copias).toBe(1);
  const cdp = await context.newCDPSession(page);
  const storageTypes = 'indexeddb,local_storage';
  await cdp.send('Storage.clearDataForOrigin', { origin: new URL(casas.servidor).origin, storageTypes });
  await expect.poll(copias).toBe(1);
  await expect(page.locator('#st-saved')).toHaveText('Guardado en parcial.torv');
});

test('two tabs with the same sheet: neither silently erases the other’s work', async ({ context, casas }) => {
  const una = await abreConArchivos(context, casas.servidor);
  await escribe(una, 'p:=1');
  await una.keyboard.press('Control+s');
  await expect(una.locator('#st-saved')).toHaveText('Guardado en parcial.torv');

  const otra = await abreConArchivos(context, casas.servidor);
  await abrePorTeclado(otra);
  await expect(otra.locator('#st-saved')).toHaveText('Guardado en parcial.torv');
  await escribe(otra, 'q:=2');
  await expect(otra.locator('#st-saved')).toContainText('SIN guardar en el archivo');
  await otra.keyboard.press('Control+s');
  await expect(otra.locator('#st-saved')).toHaveText('Guardado en parcial.torv');

  await una.bringToFront();
  await escribe(una, 'r:=3');
  await una.keyboard.press('Control+s');
  await expect(una.getByRole('dialog', { name: 'El archivo cambió' })).toBeVisible();
  await una.keyboard.press('Escape');
  await expect(una.locator('#st-saved')).toContainText('SIN guardar en el archivo');
  expect(await archivo(una)).toContain('q\\\\coloneq');
});

test('an autosaved sheet that goes on in two tabs becomes two', async ({ context, casas }) => {
  const una = await context.newPage();
  await abre(una, casas.servidor);
  await escribe(una, 'p:=1');
  await una.evaluate(() => TORV.App._autosaveTick!());
  const otra = await context.newPage();
  await abre(otra, casas.servidor, { conTarjeta: true });
  await sigue(otra);
  // the notice of it goes after some seconds: what stays is that each has a place of its own
  const sesion = (page: Page) => page.evaluate(() => (TORV.App as unknown as { _sesion: string })._sesion);
  await expect.poll(() => sesion(otra)).not.toBe(await sesion(una));
  await escribe(otra, 'q:=2');
  const copias = () =>
    otra.evaluate(async () => {
      await TORV.App._autosaveTick!();
      return (await TORV.Storage.autoguardados()).length;
    });
  await expect.poll(copias).toBe(2);
});

test('without room for the autosave the browser asks before it leaves', async ({ page, casas }) => {
  await page.addInitScript(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('no cabe', 'QuotaExceededError');
    };
  });
  await abre(page, casas.servidor);
  await escribe(page, 'x:=2');
  await expect(page.locator('#st-saved')).toHaveText('Sin archivo · SIN autoguardar');
  const pregunta = page.waitForEvent('dialog');
  const seQueda = page.close({ runBeforeUnload: true });
  const dialogo = await pregunta;
  expect(dialogo.type()).toBe('beforeunload');
  await dialogo.dismiss();
  await seQueda;
  expect(await formulas(page)).toEqual(['x\\coloneq2']);
});

test('what is exported is chosen inside its window', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await page.getByRole('button', { name: /^Exportar/ }).click();
  const caja = async (clase: string) => (await page.locator(clase).first().boundingBox())!;
  const [ventana, tarjeta] = [await caja('.torv-modal'), await caja('.torv-modal .torv-tarjeta')];
  expect(tarjeta.y).toBeGreaterThan(ventana.y);
  expect(tarjeta.y + tarjeta.height).toBeLessThan(ventana.y + ventana.height);
});

/** Somebody opens the link of a sheet with one formula, in a page that has a sheet of its own. */
async function sigueEnlace(page: Page): Promise<void> {
  const hoja = {
    formato: 'torv-1',
    title: 'De la clase',
    meta: {},
    regions: [{ type: 'math', x: 96, y: 96, latex: 'c=7' }],
  };
  const texto = Buffer.from(JSON.stringify(hoja)).toString('base64url');
  await page.evaluate((h) => {
    location.hash = h;
  }, `h=p${texto}`);
  await page.getByRole('button', { name: 'Abrir la hoja compartida' }).click();
}

test('a shared link replaces the sheet when there is a copy of it, and asks first when there is none', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  await escribe(page, 'mia:=1');
  await sigueEnlace(page);
  await expect.poll(() => formulas(page)).toEqual(['c=7']);
  // the sheet of the link may have been saved since
  const copias = await page.evaluate(async () => {
    const todas = await TORV.Storage.autoguardados();
    return Promise.all(todas.map(async (a) => JSON.stringify(await TORV.Storage.cargaAutoguardado(a))));
  });
  expect(copias.filter((copia) => copia.includes('mia'))).toHaveLength(1);

  await page.evaluate(() => {
    const nada = (): never => {
      throw new DOMException('lleno', 'QuotaExceededError');
    };
    IDBFactory.prototype.open = nada;
    IDBDatabase.prototype.transaction = nada;
    Storage.prototype.setItem = nada;
  });
  await escribe(page, 'otra:=2');
  await sigueEnlace(page);
  const pregunta = page.getByRole('dialog', { name: 'Hoja sin guardar en archivo' });
  await expect(pregunta).toContainText('se perderían');
  await pregunta.getByRole('button', { name: 'Cancelar' }).click();
  expect(await formulas(page)).toHaveLength(2);
  await sigueEnlace(page);
  await pregunta.getByRole('button', { name: 'Perder los cambios' }).click();
  await expect.poll(() => formulas(page)).toEqual(['c=7']);
});
