import type { Modulos } from '../src/torv';
import { abre, expect, test } from './programa';

declare const TORV: Modulos;

test.use({ hasTouch: true, isMobile: true, viewport: { width: 390, height: 780 } });

test('a formula is written with the fingers alone', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  const teclado = page.locator('.torv-kbd');
  const pulsa = async (...nombres: string[]) => {
    for (const name of nombres) await teclado.getByRole('button', { name, exact: true }).first().tap();
  };
  await page.locator('.torv-canvas').tap({ position: { x: 120, y: 150 } });
  await pulsa('Letra v', 'Se define como', 'Cifra 3');
  await teclado.getByRole('tab', { name: 'Unidades' }).tap();
  await pulsa('Unidad m/s', 'Terminar la fórmula');
  await teclado.getByRole('tab', { name: 'Básico' }).tap();
  await pulsa('Cifra 2', 'Letra v', 'Igual');
  await expect(page.locator('.torv-region').last()).toContainText('6');
  await pulsa('Terminar la fórmula');
  await teclado.getByRole('tab', { name: 'Funciones' }).tap();
  await pulsa('Seno');
  await teclado.getByRole('tab', { name: 'Básico' }).tap();
  await pulsa('Cifra 3', 'Cifra 0', 'Grados', 'Salir de la fracción, la raíz o el exponente', 'Igual');
  await expect(page.locator('.torv-region').last()).toContainText('0,5');
  await page.locator('.torv-title').tap();
  await expect(teclado).not.toBeInViewport();
});

test('a tap on a filled cell of a matrix lets one correct it, and opens no menu', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await page.evaluate(() => TORV.Document.asegura(['matrix']));
  await page.evaluate(() => {
    const regions = [
      {
        type: 'matrix',
        x: 20,
        y: 40,
        name: 'A',
        rows: 2,
        cols: 2,
        cells: [
          ['1', '2'],
          ['3', '4'],
        ],
      },
    ];
    TORV.App.cambiaHoja({ formato: 'torv-1', title: 'x', meta: {}, regions });
  });
  const celda = page.getByLabel('Celda 1,1');
  await celda.tap();
  // what some browsers tell of a finger that chooses what is written
  await celda.dispatchEvent('contextmenu', { pointerType: 'mouse', button: 0 });
  await expect(page.getByRole('menu')).toHaveCount(0);
  await page.keyboard.type('75');
  await expect(celda).toHaveValue('75');
});

test('a tap with a pen opens the keyboard, and its keys write', async ({ page, casas }) => {
  await page.setViewportSize({ width: 820, height: 1180 });
  await abre(page, casas.servidor);
  const raton = await page.context().newCDPSession(page);
  const toca = async (x: number, y: number) => {
    const comun = { x, y, button: 'left', clickCount: 1, pointerType: 'pen' } as const;
    await raton.send('Input.dispatchMouseEvent', { type: 'mousePressed', ...comun });
    await raton.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...comun });
  };
  const teclado = page.locator('.torv-kbd');
  await expect(teclado).not.toBeInViewport();
  const papel = (await page.locator('#torv-paper').boundingBox())!;
  await toca(papel.x + 150, papel.y + 150);
  await expect(teclado).toBeInViewport();
  for (const name of ['Cifra 2', 'Más', 'Cifra 3', 'Igual']) {
    const boton = teclado.getByRole('button', { name, exact: true }).first();
    // the keyboard slides in: the key is pressed where it comes to rest
    await boton.click({ trial: true });
    const tecla = (await boton.boundingBox())!;
    await toca(tecla.x + tecla.width / 2, tecla.y + tecla.height / 2);
  }
  await expect(page.locator('.torv-region')).toContainText('5');
});
