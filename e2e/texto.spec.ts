import type { TORV as Modulos } from '../src/torv';
import { abre, expect, quejas, test } from './programa';

declare const TORV: typeof Modulos;

test('una clase se escribe en un cuadro: título, fórmulas, valor de la hoja, correcciones y deshacer', async ({
  page,
  casas,
}) => {
  const mal = quejas(page);
  await abre(page, casas.disco);
  await page.keyboard.type('m:=5 kg');
  await page.keyboard.press('Enter');

  await page.getByRole('button', { name: 'Cuadro', exact: true }).click();
  await page.getByRole('button', { name: 'Cuadro «Definición»' }).click();
  const cuerpo = page.getByRole('textbox', { name: 'Texto enriquecido' });
  await expect(cuerpo).toBeFocused();
  await page.keyboard.type('# Peso');
  await page.keyboard.press('Enter');
  await page.keyboard.type('Es $P=mg$, con m de 5 Kms y ');
  await expect(cuerpo.locator('h1')).toHaveText('Peso');
  await expect(cuerpo.locator('.torv-tex .katex')).toHaveCount(1);

  await page.getByRole('button', { name: 'Valor vivo', exact: true }).click();
  await page.getByRole('menuitem', { name: /^m/ }).click();
  await expect(cuerpo.locator('.torv-vivo')).toHaveAttribute('data-txt', '5 kg');

  const titulo = page.getByRole('textbox', { name: 'Título del cuadro' });
  await titulo.click();
  await page.keyboard.type('La fuerza $P$');
  await page.keyboard.press('Enter');
  await expect(titulo.locator('.katex')).toHaveCount(1);

  await page.keyboard.press('F7');
  await page.getByRole('button', { name: 'Cambiar', exact: true }).click();
  await expect(cuerpo).toContainText('de 5 km y');
  await page.keyboard.press('Escape');

  const pasos = await page.evaluate(() => {
    const { history } = TORV.App!.doc;
    const antes = JSON.stringify(TORV.App!.doc.serialize().regions);
    let n = 0;
    while (history.undo()) n++;
    const vacia = TORV.App!.doc.regions.size;
    while (history.redo());
    return { n, vacia, igual: JSON.stringify(TORV.App!.doc.serialize().regions) === antes };
  });
  expect(pasos).toEqual({ n: expect.any(Number), vacia: 0, igual: true });
  expect(mal).toEqual([]);
});
