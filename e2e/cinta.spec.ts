import { expect, test } from './programa';

test('a formula is written with the ribbon and keys alone', async ({ hoja: page }) => {
  const hoja = page.locator('#torv-canvas');
  await hoja.click({ position: { x: 200, y: 400 } });
  await page.keyboard.type('5');
  const campo = page.locator('math-field').first();
  const latex = (): Promise<string> => campo.evaluate((mf) => (mf as HTMLInputElement).value);

  // The unit comes from its gallery: its name typed, the first answer taken.
  await page.locator('#torv-rtab-unidades').focus();
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Ver todos: Longitud' }).focus();
  await page.keyboard.press('Enter');
  await page.keyboard.type('pulg');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect.poll(latex).toBe('5\\,\\mathrm{in}');

  // The caret is back in the formula.
  await page.keyboard.type('=cm');
  await expect(page.locator('.torv-region').first()).toContainText('12,7');

  await page.keyboard.press('Control+F1');
  await expect(page.locator('#torv-rpan-unidades')).toBeHidden();
  await page.keyboard.press('Control+F1');
  await expect(page.locator('#torv-rpan-unidades')).toBeVisible();
});

test('the undo button takes away what was last typed in a table', async ({ hoja: page }) => {
  await page.keyboard.press('Control+k');
  await page.keyboard.type('tabla');
  await page.keyboard.press('Enter');
  const hasta = page.getByRole('textbox', { name: 'Hasta' });
  await hasta.fill('25');
  await page.locator('#torv-undo').click();
  await expect(hasta).toHaveValue('5');
  await page.locator('#torv-redo').click();
  await expect(hasta).toHaveValue('25');
  await expect(hasta).toBeFocused();
});

test('a laboratory found by one of its topics opens on that tab', async ({ hoja: page }) => {
  const hallados = page.locator('#torv-rfind [role="option"]');
  await page.keyboard.press('Control+k');
  for (const [tema, halla] of [
    ['masa molar', 'Tabla periódica'],
    ['entregar', 'Exportar'],
    ['pdf fiel', 'Exportar: PDF fiel'],
    ['ruffini', 'Factorizar — Aritmética y álgebra'],
  ]) {
    await page.locator('[aria-controls="torv-rfind"]').fill(tema!);
    await expect(hallados.first()).toContainText(halla!);
  }
  await page.keyboard.press('Enter');
  await expect(page.locator('.torv-region').getByRole('tab', { selected: true })).toHaveText('Factorizar');
});
