import type { Page } from '@playwright/test';
import type { RegionRecord } from '../src/core/documento/tipos';
import type { Modulos } from '../src/torv';
import { conModulo, expect, pasan, test } from './programa';

declare const TORV: Modulos;

/** A sheet with these regions alone. */
const pon = (page: Page, regions: RegionRecord[]): Promise<void> =>
  page.evaluate((r) => TORV.App.cambiaHoja({ formato: 'torv-1', title: '', meta: {}, regions: r }), regions);

test('a formula is written with the ribbon and keys alone', async ({ hoja: page }) => {
  const hoja = page.locator('#torv-canvas');
  await hoja.click({ position: { x: 200, y: 400 } });
  await page.keyboard.type('5');
  const campo = page.locator('math-field').first();
  const latex = (): Promise<string> => campo.evaluate((mf) => (mf as HTMLInputElement).value);

  // The unit comes from its gallery: its name typed, the first answer taken.
  await page.locator('#torv-rtab-unidades').focus();
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Ver todos: Longitud' }).focus();
  await page.keyboard.press('Enter');
  await page.keyboard.type('pulg');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect.poll(latex).toBe('5\\,\\mathrm{in}');

  // The caret is back in the formula.
  await page.keyboard.type('=cm');
  await expect(page.locator('.torv-region').first()).toContainText('12,7');

  await page.keyboard.press('Control+F1');
  await expect(page.locator('#torv-rpan-unidades')).toBeHidden();
  await page.keyboard.press('Control+F1');
  await expect(page.locator('#torv-rpan-unidades')).toBeVisible();
});

test('the undo button takes away what was last typed in a table', async ({ hoja: page }) => {
  await page.keyboard.press('Control+k');
  await page.keyboard.type('tabla');
  await page.keyboard.press('Enter');
  const hasta = page.getByRole('textbox', { name: 'Hasta' });
  await hasta.fill('25');
  await page.locator('#torv-undo').click();
  await expect(hasta).toHaveValue('5');
  await page.locator('#torv-redo').click();
  await expect(hasta).toHaveValue('25');
  await expect(hasta).toBeFocused();
});

test('a laboratory found by one of its topics opens on that tab', async ({ hoja: page }) => {
  const hallados = page.locator('#torv-rfind [role="option"]');
  await page.keyboard.press('Control+k');
  for (const [tema, halla] of [
    ['masa molar', 'Tabla periódica'],
    ['entregar', 'Exportar'],
    ['pdf fiel', 'Exportar: PDF fiel'],
    ['ruffini', 'Factorizar — Aritmética y álgebra'],
  ]) {
    await page.locator('[aria-controls="torv-rfind"]').fill(tema!);
    await expect(hallados.first()).toContainText(halla!);
  }
  await page.keyboard.press('Enter');
  await expect(page.locator('.torv-region').getByRole('tab', { selected: true })).toHaveText('Factorizar');
});

test('who looks for something in the middle of a word goes on there, and gets it there', async ({ hoja: page }) => {
  const enCinta = (pestana: string, boton: string) => async () => {
    await page.getByRole('tab', { name: pestana, exact: true }).first().click();
    await page.getByRole('button', { name: boton, exact: true }).click();
    await expect(page.locator('input:focus')).toBeVisible();
  };
  const busca = () => page.keyboard.press('Control+k');
  const casos: [abre: () => Promise<void>, teclas: string[], queda: string][] = [
    [busca, ['Escape'], 'me7sa'],
    [busca, [...'alfa', 'Enter'], 'meα7sa'],
    [enCinta('Constantes', 'Buscar constante'), ['Escape'], 'me7sa'],
    [enCinta('Constantes', 'Buscar constante'), [...'luz', 'Enter'], 'mec7sa'],
    [enCinta('Unidades', 'Buscar unidad'), ['Escape'], 'me7sa'],
    [enCinta('Unidades', 'Buscar unidad'), [...'km', 'Enter'], 'mekm7sa'],
  ];
  for (const [abre, teclas, queda] of casos) {
    await pon(page, [{ id: 't', type: 'text', x: 96, y: 96, html: '<p>mesa</p>' }]);
    const texto = page.locator('.torv-textbody');
    await texto.click();
    for (const tecla of ['Home', 'ArrowRight', 'ArrowRight']) await page.keyboard.press(tecla);
    await abre();
    for (const tecla of teclas) await page.keyboard.press(tecla);
    await expect(texto).toBeFocused();
    await page.keyboard.type('7');
    await expect(texto).toHaveText(queda);
  }
});

test('who looks at something in the middle of a word or a number, and leaves it, goes on there', async ({
  hoja: page,
}) => {
  const figuras = page.getByRole('button', { name: 'Figuras y emojis', exact: true });
  const emojis = async () => {
    await page.getByRole('tab', { name: 'Inicio', exact: true }).click();
    await figuras.click();
    await page.getByRole('menuitem', { name: /^Emojis/ }).click();
    await expect(page.getByLabel('Buscar un emoji')).toBeFocused();
  };
  const escapa = () => page.keyboard.press('Escape');
  const ortografia = async () => {
    await page.keyboard.press('F7');
    await expect(page.locator('.torv-orto :focus')).toBeVisible();
  };
  const buscaUnidad = async () => {
    await page.getByRole('tab', { name: 'Unidades', exact: true }).first().click();
    await page.getByRole('button', { name: 'Ver todos: Longitud' }).click();
    await expect(page.locator('.torv-popover input:focus')).toBeVisible();
  };
  const menuDeOtra = async () => {
    await page.locator('[data-id="otra"] .torv-mf-fallback').click({ button: 'right' });
    await expect(page.locator('[role="menuitem"]:focus')).toBeVisible();
  };
  const menuDeResultado = () => page.locator('[data-id="otra"] .torv-result').click({ button: 'right' });
  const casos: [abre: () => Promise<void>, deja: () => Promise<void>][] = [
    [menuDeOtra, escapa],
    [menuDeResultado, escapa],
    [() => page.locator('#torv-title').click(), () => page.keyboard.press('Enter')],
    [() => page.getByLabel('Buscar en el panel').first().click(), escapa],
    [ortografia, escapa],
    [() => page.keyboard.press('F5'), escapa],
    [buscaUnidad, () => page.keyboard.press('F5').then(escapa)],
    [() => page.mouse.click(700, 600, { button: 'right' }), async () => {}],
    [emojis, escapa],
    [emojis, () => figuras.click()],
  ];
  for (const [abre, deja] of casos) {
    await pon(page, [
      { id: 't', type: 'text', x: 96, y: 96, html: '<p>mesa</p>' },
      { id: 'n', type: 'math', x: 96, y: 196, latex: '123' },
      { id: 'otra', type: 'math', x: 96, y: 296, latex: '5' },
    ]);
    for (const id of ['t', 'n']) {
      await page.locator(`[data-id="${id}"]`).click();
      for (const tecla of ['End', 'ArrowLeft']) await page.keyboard.press(tecla);
      await abre();
      await deja();
      await page.keyboard.type('7');
    }
    await escapa();
    await expect(page.locator('.torv-textbody')).toHaveText('mes7a');
    await expect.poll(() => page.evaluate(() => TORV.App.doc.serialize().regions[1]?.latex)).toBe('1273');
  }
});

test('the menu of a region that was pressed in the middle of writing another one is for that region', async ({
  hoja: page,
}) => {
  await pon(page, [
    { id: 't', type: 'text', x: 96, y: 96, html: '<p>mesa</p>' },
    { id: 'n', type: 'math', x: 96, y: 196, latex: '123' },
  ]);
  const texto = page.locator('.torv-textbody');
  await texto.click();
  for (const tecla of ['Home', 'ArrowRight', 'ArrowRight']) await page.keyboard.press(tecla);
  for (const [entrada, tecla, queda] of [
    [/^Bloquear/, '7', 'me7sa'],
    [/^Desbloquear/, 'Delete', 'me7a'],
    [/^Eliminar/, '8', 'me78a'],
  ] as const) {
    await page.locator('[data-id="n"] .torv-mf-fallback').click({ button: 'right' });
    await page.getByRole('menuitem', { name: entrada }).click();
    await page.keyboard.press(tecla);
    await expect(texto).toHaveText(queda);
  }
  expect(await page.evaluate(() => [...TORV.App.doc.regions.keys()])).toEqual(['t']);
});

test('a first key that takes away what is chosen on the sheet closes what was opened for it, and does no more', async ({
  hoja: page,
}) => {
  const casos: [pestana: string, boton: string][] = [
    ['Texto', 'Color'],
    ['Texto', 'Listas'],
    ['Unidades', 'Ver todos: Masa'],
  ];
  const ventana = page.locator('.torv-popover:visible');
  for (const [pestana, boton] of casos) {
    for (const tecla of ['Delete', 'Tab', 'Enter']) {
      await pon(page, [{ id: 't', type: 'text', x: 96, y: 96, html: '<p>mesa roja</p>' }]);
      const texto = page.locator('.torv-textbody');
      await texto.click();
      await page.keyboard.press('Home');
      for (const _ of 'mesa') await page.keyboard.press('Shift+ArrowRight');
      await page.getByRole('tab', { name: pestana, exact: true }).first().click();
      await page.getByRole('button', { name: boton, exact: true }).first().click();
      await expect(ventana).toBeVisible();
      await page.keyboard.press(tecla);
      await expect(ventana).toBeHidden();
      await page.keyboard.type('X');
      await expect(texto).toHaveText('X roja');
    }
  }
});

test('whoever types on with a gallery open is not held up by it', async ({ hoja: page }) => {
  await pon(page, [{ id: 'n', type: 'math', x: 96, y: 96, latex: '5' }]);
  await page.getByRole('tab', { name: 'Unidades', exact: true }).first().click();
  await page.locator('[data-id="n"]').click();
  await page.keyboard.press('End');
  await page.getByRole('button', { name: 'Ver todos: Masa', exact: true }).click();
  for (const tecla of ['Backspace', '4', '+', '3', 'ArrowLeft', '2', 'Enter', '7']) await page.keyboard.press(tecla);
  const formulas = () => page.evaluate(() => TORV.App.doc.serialize().regions.map((r) => r.latex));
  await expect.poll(formulas).toEqual(['4+23', '7']);
  // what is chosen by then was not chosen for it
  for (const tecla of ['Shift+ArrowLeft', 'Backspace', '8']) await page.keyboard.press(tecla);
  await expect.poll(formulas).toEqual(['4+23', '8']);
});

test('Supr in a menu of a drawing leaves the drawing', async ({ hoja: page }) => {
  const linea = { t: 'seg', p: [20, 20, 200, 100] };
  await pon(page, [{ id: 'd', type: 'dibujo', x: 96, y: 96, w: 300, h: 200, trazos: [linea] }]);
  const dibujo = page.locator('[data-id="d"]');
  await dibujo.click({ position: { x: 1, y: 100 } });
  for (const menu of ['Figuras', 'Física', 'Instrumentos', 'Estilo']) {
    await page.getByRole('toolbar', { name: 'Herramientas del dibujo' }).getByRole('button', { name: menu }).click();
    await page.keyboard.press('Delete');
    await expect(dibujo).toHaveClass(/torv-selected/);
  }
  await page.keyboard.press('Delete');
  await expect(dibujo).toHaveCount(0);
});

test('a field goes on where it was after a search in a gallery, however one leaves it', async ({ hoja: page }) => {
  const celda = page.getByLabel('Celda 1,1');
  const longitud = page.getByRole('button', { name: 'Ver todos: Longitud', exact: true });
  const pestana = (nombre: string) => page.getByRole('tab', { name: nombre, exact: true }).first().click();
  const casos: [deja: () => Promise<void>, queda: string][] = [
    [() => page.keyboard.press('Escape'), '57'],
    [() => longitud.click(), '57'],
    [() => pestana('Inicio'), '57'],
    [() => page.keyboard.press('Enter'), '5 km7'],
    [() => page.locator('.torv-rficha', { hasText: 'km' }).click(), '5 km7'],
    [() => page.getByLabel('Celda 2,2').click(), '5'],
  ];
  for (const [deja, queda] of casos) {
    await pon(page, [{ id: 'm', type: 'matrix', x: 96, y: 96 }]);
    await pestana('Unidades');
    await celda.click();
    await page.keyboard.type('5');
    await longitud.click();
    await page.keyboard.type('kilómetro');
    await deja();
    await expect(page.locator('.torv-rpop')).toBeHidden();
    await page.keyboard.type('7');
    await expect(celda).toHaveValue(queda);
    await page.keyboard.press('Tab');
    expect(await page.evaluate(() => JSON.stringify(TORV.App.doc.serialize()))).toContain(`[["${queda}",`);
  }
});

test('whoever has found something far from where they were writing stays there', async ({ hoja: page }) => {
  await pon(page, [
    { id: 'n', type: 'math', x: 96, y: 96, latex: '123' },
    { id: 't', type: 'text', x: 96, y: 2600, html: '<p>lejos</p>' },
  ]);
  await page.locator('[data-id="n"]').click();
  // until the search has come, Ctrl+F is the browser's own
  await conModulo(page, 'BuscarUI');
  await page.keyboard.press('Control+f');
  await page.keyboard.type('lejos');
  await page.keyboard.press('Enter');
  const texto = page.locator('.torv-textbody');
  await expect(texto).toBeInViewport();
  await page.keyboard.press('Escape');
  await pasan(page, 300);
  await expect(texto).toBeInViewport();
});
