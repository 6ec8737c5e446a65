import { abre, expect, guardaLoQuePide, listo, test } from './programa';

test.use({ serviceWorkers: 'allow' });

test('after one visit it starts and calculates with the network cut', async ({ page, context, casas }) => {
  await abre(page, casas.servidor);
  await guardaLoQuePide(page);
  await context.setOffline(true);
  await page.reload();
  await listo(page);
  await page.mouse.click(600, 300);
  await page.keyboard.type('72 km/h=m/s');
  await expect(page.locator('.torv-result').first()).toContainText('20');
  await context.setOffline(false);
});
