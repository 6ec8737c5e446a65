import { abre, expect, test } from './programa';

test('after one visit it starts and calculates with the network cut', async ({ page, context, casas }) => {
  await abre(page, casas.servidor);
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null);
  await context.setOffline(true);
  await page.reload();
  await page.locator('html[data-listo]').waitFor({ state: 'attached' });
  await page.mouse.click(600, 300);
  await page.keyboard.type('72 km/h=m/s');
  await expect(page.locator('.torv-result').first()).toContainText('20');
  await context.setOffline(false);
});
