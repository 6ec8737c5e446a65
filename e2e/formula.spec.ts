import { abre, expect, test } from './programa';

// As fast as a good typist.
const RITMO = { delay: 30 };

for (const casa of ['servidor', 'disco'] as const) {
  test(`una fórmula usa la de arriba y contesta con su unidad: ${casa}`, async ({ page, casas }) => {
    await abre(page, casas[casa]);
    await page.locator('#torv-paper').click({ position: { x: 200, y: 120 } });
    await page.keyboard.type('v:=72km/h', RITMO);
    await page.keyboard.press('Enter');
    await page.keyboard.type('v*10s=', RITMO);
    const respuesta = page.locator('.torv-region').nth(1);
    await expect(respuesta).toContainText('200');
    await expect(respuesta.locator('math-field')).toBeFocused();
  });
}
