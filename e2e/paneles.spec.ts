import { abre, expect, test } from './programa';

test('what is pressed in a panel is written where the cursor stands', async ({ page, casas }) => {
  await abre(page, casas.disco);
  await page.locator('#torv-paper').click({ position: { x: 120, y: 80 } });
  await page.keyboard.type('a:=2');
  await page.keyboard.press('Enter');
  await page.keyboard.type('3+');
  await page.getByRole('tab', { name: 'Plantillas' }).click();
  await page.getByRole('button', { name: 'Insertar Fracción', exact: true }).click();
  await page.keyboard.type('10');
  await page.keyboard.press('Tab');
  await page.getByRole('button', { name: 'Ver todos los paneles' }).first().click();
  await page.getByRole('menuitem', { name: /^Variables/ }).click();
  await page.getByRole('button', { name: 'Insertar la variable a' }).click();
  await page.keyboard.press('ArrowRight');
  await page.keyboard.type('=');
  await expect(page.locator('.torv-region .torv-result').nth(1)).toContainText('8');
});

test('panels come back as they were left', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await page.getByRole('tab', { name: 'Plantillas' }).click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Acoplar abajo' }).click();
  await page.getByRole('button', { name: 'Desacoplar el panel activo' }).first().click();
  const ventana = page.getByRole('dialog', { name: 'Símbolos' });
  const cabeza = (await ventana.locator('header').boundingBox())!;
  await page.mouse.move(cabeza.x + 90, cabeza.y + 12);
  await page.mouse.down();
  await page.mouse.move(290, 312, { steps: 5 });
  await page.mouse.up();
  const caja = await ventana.boundingBox();
  expect(caja).toMatchObject({ x: 200, y: 300 });
  await abre(page, casas.servidor);
  expect(await ventana.boundingBox()).toEqual(caja);
  const abajo = page.getByRole('tablist', { name: 'Paneles de abajo' });
  await expect(abajo.getByRole('tab')).toHaveText(['Plantillas']);
});
