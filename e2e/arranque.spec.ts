import { abre, expect, quejas, test } from './programa';

const fallos = () => ({ bitacora: TORV_BITACORA, csp: TORV_CSP, faltan: globalThis.TORV_FALTAN ?? [] });
const NINGUNO = { bitacora: [], csp: [], faltan: [] };

for (const casa of ['servidor', 'disco'] as const) {
  test(`arranca sin una queja: ${casa}`, async ({ page, casas }) => {
    const oidas = quejas(page);
    await abre(page, casas[casa]);
    await expect(page.getByRole('region', { name: 'Hoja de trabajo' })).toBeVisible();
    expect(await page.evaluate(fallos)).toEqual(NINGUNO);
    expect(oidas).toEqual([]);
  });
}

test('la letra y los iconos vienen con el programa, también desde disco', async ({ page, casas }) => {
  await abre(page, casas.disco);
  const cargadas = await page.evaluate(async () => {
    const caras = ['16px "IBM Plex Sans"', '900 16px "Font Awesome 7 Free"', '16px KaTeX_Main'];
    const cargas = await Promise.all(caras.map((cara) => document.fonts.load(cara)));
    return cargas.map((carga) => carga.length > 0);
  });
  expect(cargadas).toEqual([true, true, true]);
});
