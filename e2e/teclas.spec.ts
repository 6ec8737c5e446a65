import type { Locator } from '@playwright/test';
import type { Modulos } from '../src/torv';
import { SISTEMAS, tecladoEspanol } from '../tools/muertas';
import { expect, listo, pasan, pulsaPapel, test } from './programa';

declare const TORV: Modulos;

/** Fields of regions: what is typed there stands there. */
const CAMPOS = [
  ['table', 'Desde', '10^-1'],
  ['table', 'Expresión de la columna 2', 'x^12+2^x'],
  ['matrix', 'Celda 1,1', '2^-1'],
  ['plot', 'Fórmula en x', 'x^a-e^(-x)'],
  ['slider', 'Nombre de la variable', 'ángulo'],
  ['lab-optica', 'radio R (cm; negativo: convexo)', '2^(1+3)'],
] as const;

for (const sistema of SISTEMAS) {
  test(`wherever one writes, «^» and accents arrive as a Spanish keyboard sends them on ${sistema}`, async ({
    hoja: page,
  }) => {
    const sesion = await page.context().newCDPSession(page);
    const { tecleaCon } = tecladoEspanol(() => sesion);
    const crea = (tipo: string, datos = {}): Promise<void> =>
      page.evaluate(async ([t, d]) => void (await TORV.App!.nuevaRegion(t, d)), [tipo, datos] as const);
    const escribe = async (campo: Locator, texto: string): Promise<void> => {
      await campo.click();
      await page.keyboard.press('ControlOrMeta+a');
      await tecleaCon(sistema, texto);
    };

    await pulsaPapel(page, 100, 40);
    await tecleaCon(sistema, '2', false);
    await expect(page.locator('math-field')).toBeFocused();
    await tecleaCon(sistema, '^3+10^-1=\n');
    await expect(page.locator('.torv-math .torv-result')).toContainText('8,1');

    for (const [tipo, rotulo, texto] of CAMPOS) {
      const campo = page.getByLabel(rotulo, { exact: true });
      if ((await campo.count()) === 0) await crea(tipo);
      await escribe(campo, texto);
      await expect(campo).toHaveValue(texto);
      await page.keyboard.press('Tab');
    }

    await crea('hojacalc', { libro: { hojas: [{ celdas: [] }] } });
    const celda = (fila: number): Locator => page.locator(`.torv-hc-celda[data-r="${fila}"][data-c="0"]`);
    await celda(0).click();
    await tecleaCon(sistema, '=', false);
    await tecleaCon(sistema, '2^(1+1)\n');
    await expect(celda(0)).toHaveText('4');
    await tecleaCon(sistema, 'Á', false);
    await tecleaCon(sistema, 'ngel\n');
    await expect(celda(1)).toHaveText('Ángel');

    await crea('text');
    const texto = page.getByRole('textbox', { name: 'Texto enriquecido' });
    // nobody types before he sees it
    await pasan(page, 100);
    await tecleaCon(sistema, 'Él: $x^12$ más');
    await expect(texto).toContainText(/^Él: .*más$/);
    await expect(texto.locator('.torv-tex')).toHaveAttribute('data-latex', 'x^{12}');

    await crea('code');
    await escribe(page.locator('.cm-content'), 'año = "pingüino"');
    await expect(page.locator('.cm-line').first()).toHaveText('año = "pingüino"');

    const titulo = page.getByLabel('Título del documento');
    await escribe(titulo, 'Ángulos y más\n');
    await expect(titulo).toHaveValue('Ángulos y más');
    await sesion.detach();
  });
}

test('a «^» that Linux forgets in the first formula is there from the first moment on', async ({ page, casas }) => {
  let llega = (): void => {};
  const espera = new Promise<void>((sigue) => {
    llega = sigue;
  });
  await page.route(/\/luego-.*\.js$/, (ruta) => espera.then(() => ruta.continue()));
  await page.goto(casas.servidor, { waitUntil: 'commit' });
  await listo(page);
  const sesion = await page.context().newCDPSession(page);
  const { tecleaCon, tecleaOlvidando } = tecladoEspanol(() => sesion);
  await pulsaPapel(page, 100, 40);
  await tecleaCon('linux', '2', false);
  await expect(page.locator('math-field')).toBeFocused();
  await tecleaOlvidando('^', '3', false);
  await tecleaCon('linux', '=');
  await expect(page.locator('math-field')).toHaveJSProperty('value', '2^3=');
  llega();
  await page.waitForFunction(() => TORV.Buscador);
});
