import type { Modulos } from '../src/torv';
import { abre, expect, test } from './programa';

declare const TORV: Modulos;

test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });

test('on a phone a laboratory’s drawing is in sight while its fields are changed, and a finger scrolls past it', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  await page.evaluate(async () => void (await TORV.App!.nuevaRegion('lab-optica')));
  const dibujo = page.locator('.torv-lab-host canvas');
  await expect(dibujo).toBeInViewport({ ratio: 0.95 });
  const campo = page.getByLabel('radio R');
  const como = (): Promise<string> => dibujo.evaluate((lienzo: HTMLCanvasElement) => lienzo.toDataURL());
  const antes = await como();
  await campo.tap();
  await campo.fill('14');
  await campo.press('Enter');
  await expect(dibujo).toBeInViewport({ ratio: 0.95 });
  await expect.poll(async () => (await como()) === antes).toBe(false);

  const dedos = await page.context().newCDPSession(page);
  const { x, y, width, height } = (await dibujo.boundingBox())!;
  const toca = (type: 'touchStart' | 'touchMove' | 'touchEnd', dy = 0): Promise<unknown> =>
    dedos.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x: x + width / 4, y: y + height * 0.9 + dy }],
    });
  const arriba = (): Promise<number> => page.locator('.torv-canvas').evaluate((hoja) => hoja.scrollTop);
  const corrido = async (): Promise<number> => {
    const desde = await arriba();
    await toca('touchStart');
    for (let dy = -10; dy >= -120; dy -= 10) await toca('touchMove', dy);
    await toca('touchEnd');
    await page.waitForTimeout(300);
    return (await arriba()) - desde;
  };
  expect(await corrido()).toBeGreaterThan(50);
  await page.touchscreen.tap(x + width / 4, y + height * 0.9);
  expect(await corrido()).toBe(0);
});
