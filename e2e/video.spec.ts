// The narrated tour over the page, and beside it.
import { yaEmpezo } from '../tools/abre';
import { abre, expect, test } from './programa';

test('the tour opens, plays, makes room for the sheet and leaves its keys alone', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await page.keyboard.press('Shift+F1');
  const tiempo = page.locator('.vt-tiempo');
  await page.getByRole('button', { name: 'Reproducir el video' }).click();
  await expect(tiempo).not.toHaveText(/^0:00/);
  await page.keyboard.press('PageDown');
  await expect(page.locator('.vt-capitulo')).toHaveText('2. Instalar y abrir');
  // a chapter chosen by hand leaves the space bar to the film; a pause leaves the picture free
  await page.locator('.vt-cap').nth(1).click();
  await page.keyboard.press(' ');
  const parado = page.getByRole('button', { name: 'Reproducir', exact: true });
  await expect(parado).toBeVisible();
  await expect(page.locator('.vt-enorme')).toBeHidden();
  await page.getByRole('button', { name: /^Minimizar/ }).click();
  // the sheet is worked with beside it: a blank is typed, not a command to the film
  await page.locator('#torv-canvas').click({ position: { x: 300, y: 300 } });
  await page.keyboard.type('2 + 3=');
  await expect(page.locator('.torv-math .torv-result')).toContainText('5');
  await expect(parado).toBeVisible();
  await page.getByRole('button', { name: 'Ampliar el video' }).click();
  await page.keyboard.press('Escape');
  await expect(page.locator('.vt-raiz')).toBeHidden();
});

test('on a phone the small film gives way to what is written', async ({ browser, casas }) => {
  const telefono = await browser.newContext({ viewport: { width: 390, height: 800 }, hasTouch: true, isMobile: true });
  await yaEmpezo(telefono);
  const page = await telefono.newPage();
  await abre(page, casas.servidor);
  await page.keyboard.press('Shift+F1');
  await page.getByRole('button', { name: /^Minimizar/ }).tap();
  await page.touchscreen.tap(120, 500);
  await page.keyboard.type('2+3=');
  const [film, formula] = await Promise.all(['.vt', '.torv-math'].map((cual) => page.locator(cual).boundingBox()));
  expect(formula!.y).toBeGreaterThan(film!.y + film!.height);
  await expect(page.locator('.vt-cc')).toBeVisible();
  await telefono.close();
});

test('a page of the manual opens its chapter over the manual, from disk too', async ({ page, casas }) => {
  await abre(page, casas.disco);
  await page.keyboard.press('F1');
  await page.getByRole('link', { name: 'el capítulo del video' }).click();
  await page.getByRole('button', { name: 'Reproducir el video' }).click();
  await expect(page.locator('.vt-capitulo')).toHaveText('4. Su primera fórmula');
  await page.keyboard.press('Escape');
  await expect(page.locator('.vt-raiz')).toBeHidden();
  await expect(page.locator('.torv-man-modal')).toBeVisible();
});
