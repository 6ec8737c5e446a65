import { abre, expect, test } from './programa';

test.use({ hasTouch: true, isMobile: true, viewport: { width: 390, height: 780 } });

test('a formula is written with the fingers alone', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  const teclado = page.locator('.torv-kbd');
  const pulsa = async (...nombres: string[]) => {
    for (const name of nombres) await teclado.getByRole('button', { name, exact: true }).first().tap();
  };
  await page.locator('.torv-canvas').tap({ position: { x: 120, y: 150 } });
  await pulsa('Letra v', 'Se define como', 'Cifra 3');
  await teclado.getByRole('tab', { name: 'Unidades' }).tap();
  await pulsa('Unidad m/s', 'Terminar la fórmula');
  await teclado.getByRole('tab', { name: 'Básico' }).tap();
  await pulsa('Cifra 2', 'Letra v', 'Igual');
  await expect(page.locator('.torv-region').last()).toContainText('6');
  await pulsa('Terminar la fórmula');
  await teclado.getByRole('tab', { name: 'Funciones' }).tap();
  await pulsa('Seno');
  await teclado.getByRole('tab', { name: 'Básico' }).tap();
  await pulsa('Cifra 3', 'Cifra 0', 'Grados', 'Salir de la fracción, la raíz o el exponente', 'Igual');
  await expect(page.locator('.torv-region').last()).toContainText('0,5');
  await page.locator('.torv-title').tap();
  await expect(teclado).not.toBeInViewport();
});
