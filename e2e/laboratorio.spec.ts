import type { Modulos } from '../src/torv';
import { abre, expect, pasan, test } from './programa';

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
    await pasan(page, 300);
    return (await arriba()) - desde;
  };
  expect(await corrido()).toBeGreaterThan(50);
  await page.touchscreen.tap(x + width / 4, y + height * 0.9);
  expect(await corrido()).toBe(0);
});

test('the drawing that stays at a phone’s lower edge leaves the fields free: for the Tab key, after an error, under a panel', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  await page.evaluate(async () => void (await TORV.App!.nuevaRegion('lab-optica')));
  await expect(page.locator('.torv-lab-host canvas')).toBeInViewport({ ratio: 0.95 });
  const libre = (nodo: Element): boolean => {
    const { left, top, width, height } = nodo.getBoundingClientRect();
    return nodo.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  };
  await page.getByLabel('altura del objeto').focus();
  for (const cual of ['más allá de C', 'en C', 'entre C y F', 'en F', 'más cerca que F', 'los rayos siguen']) {
    await page.keyboard.press('Tab');
    const foco = page.locator(':focus');
    await expect(
      cual === 'los rayos siguen' ? page.getByLabel(cual) : page.getByRole('button', { name: cual, exact: true }),
    ).toBeFocused();
    await expect.poll(() => foco.evaluate(libre), cual).toBe(true);
  }
  await page.locator('.torv-canvas').evaluate((hoja) => hoja.scrollTo(0, 40));
  const radio = page.getByLabel('radio R');
  const altura = page.getByLabel('altura del objeto');
  await expect.poll(() => altura.evaluate(libre)).toBe(false);
  await radio.fill('');
  await radio.press('Enter');
  await expect.poll(() => altura.evaluate(libre)).toBe(true);
  await radio.fill('20');
  await radio.press('Enter');
  await expect.poll(() => altura.evaluate(libre)).toBe(false);
  await page.getByRole('button', { name: 'Desplegar la paleta' }).tap();
  await radio.evaluate((nodo) => nodo.scrollIntoView({ block: 'center' }));
  await expect.poll(() => radio.evaluate(libre)).toBe(true);
});
