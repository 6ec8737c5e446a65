import type { TORV as Modulos } from '../src/torv';
import { abre, expect, test } from './programa';

declare const TORV: typeof Modulos;

test('a lesson is written in one box: title, formulas, a value of the sheet, corrections and undo', async ({
  page,
  casas,
}) => {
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
});

test('a key pressed among many formulas styles what it touches, and not the page', async ({ browser, hoja: page }) => {
  const formula = '<span class="torv-tex" data-latex="\\frac{x_1^2}{a+b}">x</span> ';
  await page.evaluate(
    (html) => {
      TORV.App!.doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'text', x: 40, y: 40, html }] });
    },
    `<p>uno</p><p>${formula.repeat(100)}</p>`,
  );
  await expect(page.locator('.torv-tx-body .katex')).toHaveCount(100);
  await page.getByText('uno', { exact: true }).click();
  await page.keyboard.type('a');
  await browser.startTracing(page, { categories: ['devtools.timeline'] });
  await page.keyboard.type('bcd');
  await expect(page.locator('.torv-tx-body')).toContainText('abcd');
  await page.evaluate(() => new Promise((pintado) => requestAnimationFrame(() => requestAnimationFrame(pintado))));
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString()) as {
    traceEvents: { args: { elementCount?: number } }[];
  };
  const contados = traceEvents.flatMap(({ args }) => args.elementCount ?? []);
  expect(contados.length).toBeGreaterThan(0);
  expect(Math.max(...contados)).toBeLessThan(1000);
});

test('a formula wider than its text goes on in the next line; any other stays whole, in cells too', async ({
  hoja: page,
}) => {
  const formula = (latex: string, mas = ''): string => `<span class="torv-tex" data-latex="${latex}"${mas}>x</span>`;
  const larga = Array.from({ length: 25 }, (_, i) => `x_{${i}}`).join('+');
  const corta = formula('a+b+c+d=e+f+g+h');
  const frase = 'Una frase que llena casi todo el renglón ';
  const html = `<p>${formula(larga)}</p><p>${formula(larga, ' data-display="block"')}</p><p>${frase}${corta}</p><table class="torv-tt"><tbody><tr><td>${frase.repeat(3)}</td><td>${corta}</td></tr></tbody></table>`;
  await page.evaluate((r) => void TORV.App!.doc.add(r as never), { type: 'text', x: 40, y: 40, w: 420, html });
  await expect(page.locator('.torv-tex .katex')).toHaveCount(4);
  const vistas = await page.locator('.torv-tex').evaluateAll((formulas) =>
    formulas.map((f) => {
      const { right } = f.closest('.torv-tx-body')!.getBoundingClientRect();
      const trozos = Array.from(f.querySelectorAll('.katex-base'), (t) => t.getBoundingClientRect());
      const sigue = trozos.some((t, i) => i > 0 && t.left < trozos[i - 1]!.left);
      return `${sigue ? 'sigue debajo' : 'entera'}${trozos.some((t) => t.right > right + 1) ? ', cortada' : ''}`;
    }),
  );
  expect(vistas).toEqual(['sigue debajo', 'sigue debajo', 'entera', 'entera']);
});

test('words that a stored text keeps together stay on one line', async ({ hoja: page }) => {
  const html = '<p>Va a <span class="torv-nowrap">noventa kilómetros por hora</span></p>';
  await page.evaluate((r) => void TORV.App!.doc.add(r as never), { type: 'text', x: 40, y: 40, w: 120, html });
  const renglones = page.locator('.torv-nowrap').evaluate((e) => e.getClientRects().length);
  expect(await renglones).toBe(1);
});

test.describe('with the fingers, on a phone', () => {
  test.use({ viewport: { width: 390, height: 780 }, hasTouch: true, isMobile: true });

  test('the tools of a table stand on the screen, and leave the cell to the finger', async ({ page, casas }) => {
    await abre(page, casas.disco);
    await page.evaluate((html) => {
      TORV.App!.doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'text', x: 40, y: 90, html }] });
    }, '<table><tr><td>a</td><td>b</td></tr><tr><td>c</td><td>d</td></tr></table>');
    const celda = page.locator('.torv-tt td').first();
    await celda.tap();
    const botones = page.locator('.torv-tt-tira > button');
    await expect(botones).toHaveCount(7);
    for (const boton of await botones.all()) await expect(boton).toBeInViewport({ ratio: 0.99 });
    // the cell below is free for the next tap
    await page.getByRole('cell', { name: 'c', exact: true }).tap({ trial: true });
    await celda.tap();
    await page.keyboard.type('x');
    await expect(celda).toHaveText(/x/);
    await page.getByTitle('Añadir una fila debajo').tap();
    await page.getByTitle('Añadir una fila debajo').tap();
    await expect(page.locator('.torv-tt tr')).toHaveCount(4);
  });

  test('over a phone’s keyboard a table is filled in row by row', async ({ page, casas }) => {
    await page.setViewportSize({ width: 390, height: 500 });
    await abre(page, casas.servidor);
    await page.evaluate(
      (html) => {
        TORV.App!.doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'text', x: 20, y: 20, html }] });
      },
      `<table>${'<tr><td>a</td><td>b</td></tr>'.repeat(8)}</table>`,
    );
    const celdas = page.locator('.torv-tt td');
    for (const i of [0, 2, 4, 6]) {
      await celdas.nth(i).tap();
      await expect(page.locator('.torv-tt-tira')).toBeVisible();
      await celdas.nth(i + 2).tap({ trial: true });
    }
  });
});
