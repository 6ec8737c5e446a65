import { readdirSync } from 'node:fs';
import type { Modulos } from '../src/torv';
import { abre, expect, listo, provoca, test } from './programa';

declare const TORV: Partial<Modulos>;

const fallos = () => ({ bitacora: TORV_BITACORA, csp: TORV_CSP, faltan: globalThis.TORV_FALTAN ?? [] });
const NINGUNO = { bitacora: [], csp: [], faltan: [] };

test.use({ serviceWorkers: 'allow' });

for (const casa of ['servidor', 'disco'] as const) {
  test(`it starts without a complaint: ${casa}`, async ({ page, casas }) => {
    await abre(page, casas[casa]);
    await expect(page.getByRole('region', { name: 'Hoja de trabajo' })).toBeVisible();
    expect(await page.evaluate(fallos)).toEqual(NINGUNO);
  });
}

test('no piece asks for leave across origins, which Firefox refuses from disk', async ({ page, casas }) => {
  await abre(page, casas.disco);
  const permiso = await page.evaluate(() => {
    const { System } = globalThis as unknown as { System: { createScript(url: string): HTMLScriptElement } };
    // there every address seems to be of another origin
    return System.createScript('https://otra.example/pieza.js').crossOrigin;
  });
  expect(permiso).toBeNull();
});

test('letters and icons come with the program, from disk too', async ({ page, casas }) => {
  await abre(page, casas.disco);
  const cargadas = await page.evaluate(async () => {
    const caras = ['16px "IBM Plex Sans"', '900 16px "Font Awesome 7 Free"', '16px KaTeX_Main'];
    const cargas = await Promise.all(caras.map((cara) => document.fonts.load(cara)));
    return cargas.map((carga) => carga.length > 0);
  });
  expect(cargadas).toEqual([true, true, true]);
});

test('a new version empties what was stored for speed and reloads once, and the sheet of the link is kept', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  const version = await page.evaluate(async () => {
    localStorage.setItem('torv-version', '0.0.1');
    localStorage.setItem('torv-theme', 'dark');
    sessionStorage.setItem('de-antes', 'x');
    for (const caja of ['torv-cdn', 'torv-v0.0.1', `torv-v${TORV_VERSION}`]) await caches.open(caja);
    return TORV_VERSION;
  });
  const cargas: string[] = [];
  page.on('load', () => cargas.push(page.url()));
  await page.goto(`${casas.servidor}?clase=3#hoja`);
  await page.waitForURL(/torv-limpio/);
  await listo(page);
  expect(page.url()).toBe(`${casas.servidor}?clase=3&torv-limpio=${version}#hoja`);
  expect(await page.evaluate(async () => [(await caches.keys()).sort(), sessionStorage.getItem('de-antes')])).toEqual([
    ['torv-cdn', `torv-v${version}`],
    null,
  ]);
  await expect(page.locator('html')).toHaveAttribute('data-theme', 'dark');
  await page.reload();
  expect(cargas.filter((url) => url.includes('torv-limpio'))).toHaveLength(2);
});

test('the log keeps the last failures, those of the security policy too', async ({ page, casas }) => {
  provoca(/Content Security Policy|404|promesa \d|la 41/);
  await abre(page, casas.servidor);
  const [bitacora, csp, ejecutado] = await page.evaluate(async () => {
    const guion = document.createElement('script');
    guion.textContent = 'globalThis.INTRUSO = true;';
    document.body.append(guion);
    const imagen = new Image();
    imagen.dataset.falta = 'dibujo';
    const fallo = new Promise((listo) => imagen.addEventListener('error', listo));
    imagen.src = 'no-esta.png';
    document.body.append(imagen);
    await fallo;
    for (let n = 0; n < 38; n++) Promise.reject(new Error(`promesa ${n}`));
    while (TORV_BITACORA.length < 40) await new Promise((listo) => setTimeout(listo, 20));
    return [TORV_BITACORA, TORV_CSP, 'INTRUSO' in globalThis] as const;
  });
  expect(ejecutado).toBe(false);
  expect(csp).toMatchObject([{ tipo: 'csp', directiva: 'script-src-elem', uri: 'inline', soloAviso: false }]);
  expect(bitacora).toHaveLength(40);
  expect(bitacora.slice(0, 3)).toMatchObject([
    { tipo: 'csp' },
    { tipo: 'recurso', archivo: '/dist/no-esta.png' },
    { tipo: 'promesa', mensaje: 'promesa 0' },
  ]);
  expect(await page.evaluate(() => TORV_FALTAN)).toEqual(['dibujo']);
  await page.evaluate(() => void Promise.reject(new Error('la 41')));
  await expect.poll(() => page.evaluate(() => [TORV_BITACORA.length, TORV_BITACORA[0]?.tipo])).toEqual([40, 'recurso']);
});

test('a piece that did not come can be asked for again', async ({ page, casas }) => {
  provoca(/ERR_FAILED/);
  const trozo = `./assets/${readdirSync('dist/assets').find((nombre) => /^mathlive.*\.js$/.test(nombre))}`;
  const pide = () =>
    page.evaluate((ruta) => {
      const { System } = globalThis as unknown as { System: { import(ruta: string): Promise<object> } };
      return System.import(ruta).then(Object.keys, () => 'no llegó');
    }, trozo);
  await page.route('**/mathlive*.js', (ruta) => ruta.abort());
  await abre(page, casas.servidor);
  expect(await pide()).toBe('no llegó');
  await page.unroute('**/mathlive*.js');
  expect(await pide()).toContain('MathfieldElement');
});

test('lines typed before the formula field has come are lines once it is here', async ({ page, casas }) => {
  let llega = (): void => {};
  const espera = new Promise<void>((sigue) => {
    llega = sigue;
  });
  await page.route('**/mathlive*.js', async (ruta) => {
    await espera;
    await ruta.continue();
  });
  await page.goto(casas.servidor, { waitUntil: 'commit' });
  await page.waitForFunction(() => 'TORV' in globalThis && !!TORV.App?.sheet);
  await page.mouse.click(500, 320);
  for (const linea of ['a:=5', 'b:=7']) {
    await page.keyboard.type(linea);
    await page.keyboard.press('Enter');
  }
  // an accent, an input method and the keyboard of a phone send no keys of their own
  await page.keyboard.insertText('á');
  await expect(page.getByRole('textbox', { name: 'Lo que escribes' })).toHaveValue('a:=5\nb:=7\ná');
  llega();
  const formulas = () => page.evaluate(() => TORV.App!.doc.serialize().regions.map((r) => r.latex));
  await expect.poll(formulas).toEqual([String.raw`a\coloneq5`, String.raw`b\coloneq7`, 'á']);
});

test('what comes after the start may be asked for before it is there', async ({ page, casas }) => {
  let llega = (): void => {};
  const espera = new Promise<void>((sigue) => {
    llega = sigue;
  });
  await page.route(/\/luego-.*\.js$/, async (ruta) => {
    await espera;
    await ruta.continue();
  });
  await page.goto(casas.servidor, { waitUntil: 'commit' });
  await listo(page);
  await page.mouse.click(500, 320);
  await page.keyboard.type('x^2=4');
  await page.getByRole('tab', { name: 'Unidades' }).click();
  llega();
  await page.getByRole('button', { name: 'Buscar unidad' }).click();
  await expect(page.getByRole('dialog', { name: 'Insertar una unidad' }).locator('input').first()).toBeFocused();
  await page.keyboard.press('Escape');
  await page.waitForFunction(() => TORV.Buscador);
  // the field that was there first has its completions
  await page.keyboard.press('Control+a');
  await page.keyboard.type('factori', { delay: 60 });
  await expect(page.getByRole('listbox', { name: 'Completar' })).toBeVisible();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Control+k');
  await expect(page.getByRole('combobox', { name: '¿Qué quieres hacer?' })).toBeFocused();
});
