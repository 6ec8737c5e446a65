import { abre, expect, test } from './programa';

test('a sheet travels in a link, from disk too, and F5 shows it to the class', async ({ page, casas }) => {
  await abre(page, casas.disco);
  await page.mouse.click(500, 320);
  await page.keyboard.type('a:=2+3=');
  // typed a moment ago, and in the link all the same
  await page.keyboard.press('Control+Shift+L');
  const enlace = await page.getByLabel('Enlace con la hoja').inputValue();
  await expect(page.getByRole('img', { name: 'Código QR' })).toBeVisible();

  const otra = await page.context().newPage();
  await abre(otra, enlace);
  await otra.getByRole('button', { name: 'Abrir la hoja compartida' }).click();
  await expect(otra.locator('.torv-region')).toContainText('5');
  expect(otra.url()).not.toContain('#');

  const mandos = otra.getByRole('toolbar', { name: 'Mandos del modo clase' });
  const marco = otra.locator('#torv-ribbon, #torv-side, #torv-status').filter({ visible: true });
  // held down a little long, the key still asks once
  await otra.keyboard.down('F5');
  await otra.keyboard.down('F5');
  await expect(mandos).toContainText('1 de 1');
  await expect(marco).toHaveCount(0);
  await otra.keyboard.up('F5');
  await otra.keyboard.down('F5');
  await otra.keyboard.down('F5');
  await expect(mandos).toHaveCount(0);
  await expect(marco).toHaveCount(3);
});
