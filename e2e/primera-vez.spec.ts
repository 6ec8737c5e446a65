import { abre, expect, test } from './programa';

test('the first visit says where to type, and an example sheet is at hand', async ({ browser, casas }) => {
  const page = await browser.newPage({ locale: 'es-CO' });
  await abre(page, casas.servidor, { conTarjeta: true });
  await page.getByRole('button', { name: 'Empezar en blanco' }).click();
  await page.getByRole('button', { name: 'Ver una hoja de ejemplo' }).click();
  await expect(page.getByText('Segunda ley de Newton')).toBeVisible();
  await expect(page.getByText('Haz clic donde quieras')).toHaveCount(0);
  await page.close();
});
