import type { Locator, Page } from '@playwright/test';
import type { Modulos } from '../src/torv';
import { abre, expect, guardaLoQuePide, listo, segundos, test } from './programa';

declare const TORV: Modulos;

const RITMO = { delay: 15 };

const salida = (page: Page): Locator => page.locator('.torv-py-salida');
const motor = (page: Page): Locator => page.locator('.torv-engine[data-engine="sympy"]');

/** Writes a program in the cell over what it has, and runs it. */
async function corre(page: Page, ...renglones: string[]): Promise<void> {
  await page.locator('.cm-content').click();
  await page.keyboard.press('Control+a');
  for (const [i, renglon] of renglones.entries()) {
    if (i > 0) await page.keyboard.press('Enter');
    await page.keyboard.type(renglon, RITMO);
  }
  await page.keyboard.press('Control+Enter');
}

async function formula(page: Page, y: number, texto: string): Promise<void> {
  await page.locator('#torv-paper').click({ position: { x: 120, y } });
  await page.keyboard.type(texto, RITMO);
  await page.keyboard.press('Enter');
}

for (const casa of ['servidor', 'disco'] as const) {
  test(`a lesson with Python: a loop, an error, a value for the sheet, and back on another day: ${casa}`, async ({
    page,
    casas,
  }) => {
    await abre(page, casas[casa]);
    await formula(page, 60, 'v:=72km/h');
    await page.getByRole('button', { name: 'Código' }).click();
    await expect(page.locator('.cm-content')).toBeFocused();

    await corre(page, 'for t in range(1, 4):', 'print(t, v*t, unidades["v"])');
    await expect(salida(page)).toHaveText('1 20 m/s\n2 40 m/s\n3 60 m/s', { timeout: segundos(60) });

    await corre(page, 'a = 2', 'print(a + b_)');
    await expect(salida(page)).toContainText('«b_» no está definido');
    await expect(salida(page)).toContainText('(línea 2)');
    await expect(page.locator('.cm-line.torv-py-mal')).toHaveText('print(a + b_)');
    await expect(page.locator('.cm-lintRange-error')).toHaveText('b_');

    await page.getByLabel('Nombre con el que se publica').fill('espacio');
    await corre(page, 'from sympy import symbols, diff', 'x = symbols("x")', 'resultado = v*3', 'diff(x**3, x)');
    await expect(salida(page)).toContainText('→ 3*x**2');
    await expect(salida(page)).toContainText('espacio = 60');
    await expect(page.locator('.cm-line.torv-py-mal')).toHaveCount(0);

    await page.getByLabel('auto').check();
    const [papel, celda] = [
      await page.locator('#torv-paper').boundingBox(),
      await page.locator('.torv-code').boundingBox(),
    ];
    await formula(page, celda!.y + celda!.height + 40 - papel!.y, 'espacio/2=');
    const respuesta = page.locator('.torv-math').last().locator('.torv-result');
    await expect(respuesta).toContainText('30');

    // a new value above runs the cell again, and the formula below follows
    await page.locator('.torv-math math-field').first().click();
    await page.keyboard.press('Control+a');
    await page.keyboard.type('v:=36km/h', RITMO);
    await expect(respuesta).toContainText('15');

    // another day the sheet shows what it had and runs nothing
    await page.evaluate(() => TORV.App._autosaveTick!());
    await page.reload();
    await listo(page);
    await page.getByRole('button', { name: /Seguir con/ }).click();
    await expect(salida(page)).toContainText('espacio = 30');
    await expect(page.locator('.torv-math').last().locator('.torv-result')).toContainText('15');
    await expect(motor(page)).toHaveAttribute('data-state', 'off');
  });
}

test.describe('with the service worker', () => {
  test.use({ serviceWorkers: 'allow' });

  test('a program without end is stopped by its button, and the next one works without a network', async ({
    page,
    casas,
  }) => {
    await abre(page, casas.servidor);
    // a program that does not let go costs the engine, which then starts from what was kept
    await guardaLoQuePide(page);
    await page.getByRole('button', { name: 'Código' }).click();
    await corre(page, 'print("listo")');
    await expect(salida(page)).toContainText('listo', { timeout: segundos(60) });
    await page.context().setOffline(true);
    await expect(async () => {
      // stopped before its first line it has nothing to show
      await corre(page, 'print("antes")', 'while True:', 'pass');
      await page.getByRole('button', { name: 'Parar' }).click();
      await expect(salida(page)).toContainText('antes', { timeout: 3000 });
    }).toPass({ timeout: segundos(60) });
    await corre(page, 'import numpy');
    await expect(salida(page)).toContainText('No se pudieron descargar los paquetes: numpy');
    await corre(page, 'print(6*7)');
    await expect(salida(page)).toHaveText('42');
  });
});
