import type { TORV as Modulos } from '../src/torv';
import { expect, test } from './programa';

declare const TORV: typeof Modulos;

test('the ribbon draws the formula that is chosen, near it, and the formula offers to bring an old plot up to date', async ({
  hoja: page,
}) => {
  await page.evaluate(async () => {
    await TORV.Document!.asegura(['plot', 'lab-triangulos']);
    const regions = [
      { id: 'f', type: 'math', x: 96, y: 60, latex: 'y=x^2-4' },
      { id: 'l', type: 'lab-triangulos', x: 96, y: 110 },
    ];
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'x', meta: {}, regions } as never);
    TORV.App!.doc.select(['f']);
  });
  const hoja = () =>
    page.evaluate(() => TORV.App!.doc.serialize().regions.map(({ type, y, traces }) => ({ type, y, traces })));
  await page.getByRole('button', { name: 'Gráfica', exact: true }).first().click();
  await expect.poll(hoja).toMatchObject([{ type: 'math' }, { type: 'plot', traces: [{ expr: 'x^2 - 4' }] }, {}]);
  const [, grafica, laboratorio] = await hoja();
  expect(grafica!.y!).toBeLessThan(130);
  expect(laboratorio!.y!).toBeGreaterThan(grafica!.y! + 320);

  await page.evaluate(() => TORV.App!.doc.update('f', { latex: 'y=x^3' }));
  await page.getByRole('button', { name: 'Actualizar la gráfica' }).click();
  await expect.poll(hoja).toMatchObject([{}, { traces: [{ expr: 'x^3' }] }, {}]);
  await expect(page.getByRole('button', { name: 'Actualizar la gráfica' })).toHaveCount(0);
  await page.keyboard.press('Control+z');
  await expect(page.getByRole('button', { name: 'Actualizar la gráfica' })).toBeVisible();
});
