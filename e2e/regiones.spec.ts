import type { TORV as Modulos } from '../src/torv';
import { abre, expect, pasan, segundos, test } from './programa';

declare const TORV: typeof Modulos;

test('each region type comes with its code, is saved and comes back the same', async ({ page, casas }) => {
  await abre(page, casas.disco);
  // a picture asks for its file first
  const tipos = (await page.evaluate(() => TORV.Document!.types())).filter((t) => t !== 'image');
  expect(tipos.length).toBeGreaterThan(15);
  for (const tipo of tipos) {
    await page.evaluate(async (t) => void (await TORV.App!.nuevaRegion(t)), tipo);
    await expect(page.locator(`.torv-region.torv-${tipo}`), tipo).toBeVisible();
  }
  const guardada = (): Promise<unknown> => page.evaluate(() => TORV.App!.doc.serialize().regions);
  // some grow when their last parts arrive, which a busy machine is late with
  let antes: unknown;
  await expect(async () => {
    antes = await guardada();
    await pasan(page, segundos(0.5));
    expect(await guardada()).toEqual(antes);
  }).toPass();
  await page.evaluate(() => TORV.App!.doc.load(TORV.App!.doc.serialize()));
  await expect(page.locator('.torv-pendiente, .torv-desconocida')).toHaveCount(0);
  await expect.poll(guardada).toEqual(antes);
});
