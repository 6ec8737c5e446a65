import type { Page } from '@playwright/test';
import type { TORV as Modulos } from '../src/torv';
import { abre, expect, pulsaPapel, segundos, test } from './programa';

declare const TORV: typeof Modulos;

/** A sheet with these formulas. */
const pon = (page: Page, formulas: [latex: string, x: number, y: number][]): Promise<void> =>
  page.evaluate((lista) => {
    const regions = lista.map(([latex, x, y]) => ({ type: 'math', latex, x, y }));
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'Clase', meta: { zoom: 1, zoomModo: 'fijo' }, regions });
  }, formulas);

const sitios = (page: Page): Promise<[x: number, y: number][]> =>
  page.evaluate(() => [...TORV.App!.doc.regions.values()].map((r) => [r.x, r.y]));
const elegidas = (page: Page): Promise<number> => page.evaluate(() => TORV.App!.doc.selection.size);
const ultimoPaso = (page: Page): Promise<string | undefined> =>
  page.evaluate(() => TORV.App!.doc.history.pila.at(-1)?.label);

/** A point of the window, from the paper's corner at 100 %. */
async function enPapel(page: Page, x: number, y: number): Promise<[number, number]> {
  const caja = (await page.locator('#torv-paper').boundingBox())!;
  return [caja.x + x, caja.y + y];
}

async function arrastra(page: Page, desde: [number, number], dx: number, dy: number): Promise<void> {
  await page.mouse.move(...desde);
  await page.mouse.down();
  await page.mouse.move(desde[0] + dx, desde[1] + dy, { steps: 8 });
}

const TRES: [string, number, number][] = [
  ['a\\coloneq3', 120, 120],
  ['b\\coloneq4', 300, 168],
  ['c\\coloneq a+b', 120, 312],
];

test('regions with mouse and keys: choose, move, duplicate, lock, delete and undo', async ({ hoja: page }) => {
  await pon(page, TRES);

  // a rectangle takes two; the frame of one takes both along, pulled to the edge of the third
  await arrastra(page, await enPapel(page, 90, 90), 330, 130);
  await page.mouse.up();
  expect(await elegidas(page)).toBe(2);
  await arrastra(page, await enPapel(page, 130, 117), 60, 84);
  await expect(page.locator('.is-dragging')).toHaveCount(2);
  await page.keyboard.press('Escape');
  await page.mouse.up();
  expect(await sitios(page)).toEqual(TRES.map(([, x, y]) => [x, y]));
  await arrastra(page, await enPapel(page, 130, 117), 4, 60);
  await expect(page.locator('.torv-guide.is-v')).toBeVisible();
  await page.mouse.up();
  expect((await sitios(page)).slice(0, 2)).toEqual([
    [120, 180],
    [300, 228],
  ]);
  await page.keyboard.press('Control+z');
  expect((await sitios(page))[1]).toEqual([300, 168]);

  await page.keyboard.press('Control+d');
  await page.keyboard.press('Shift+ArrowDown');
  await page.keyboard.press('Control+l');
  await page.keyboard.press('Delete');
  expect(await page.locator('.torv-region.torv-locked').count()).toBe(2);
  await page.keyboard.press('Control+a');
  await page.keyboard.press('Delete');
  await expect(page.locator('.torv-region')).toHaveCount(2);
  await page.keyboard.press('Control+z');
  await expect(page.locator('.torv-region')).toHaveCount(5);

  await page.mouse.dblclick(...(await enPapel(page, 500, 60)));
  await expect(page.locator('.torv-region').last().locator('math-field')).toBeFocused();
});

test('formulas written a moment ago and chosen with Shift go together', async ({ hoja: page }) => {
  await pulsaPapel(page, 120, 200);
  for (const escrita of ['1/2=', '2+5=', 'b:=34']) {
    await page.keyboard.type(escrita);
    await page.keyboard.press('Enter');
  }
  await page.keyboard.press('Escape');
  const formula = page.locator('.torv-math math-field');
  await formula.nth(0).click();
  await formula.nth(1).click({ modifiers: ['Shift'] });
  expect(await elegidas(page)).toBe(2);
  await page.keyboard.press('Control+x');
  await expect(page.locator('.torv-math')).toHaveText(/34/);
});

test('a press reaches its button while the sheet still rolls, and after a key with the mouse at rest', async ({
  hoja: page,
}) => {
  await page.evaluate(() => TORV.App!.nuevaRegion('hojacalc', { x: 20, y: 20, libro: { hojas: [{ celdas: [[4]] }] } }));
  const boton = page.getByRole('button', { name: 'Enlazar el rango elegido' });
  const dialogo = page.getByRole('dialog');
  const rueda = (): Promise<void> =>
    page.evaluate(() => void document.getElementById('torv-canvas')!.dispatchEvent(new Event('scroll')));
  const nada = async (): Promise<void> => {};
  const tecla = (): Promise<void> => page.keyboard.press('Shift');
  const casos: [antes: () => Promise<void>, durante: () => Promise<void>][] = [
    [nada, rueda],
    [rueda, nada],
    [tecla, nada],
  ];
  for (const [antes, durante] of casos) {
    await page.locator('.torv-hc-caja').click();
    await boton.hover();
    await antes();
    await page.mouse.down();
    await durante();
    await page.mouse.up();
    await expect(dialogo).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(dialogo).toBeHidden();
  }
});

test('menus and dialogs by keyboard: they do their work and give the focus back', async ({ hoja: page }) => {
  await pon(page, TRES);
  await page.locator('#torv-canvas').focus();
  await page.keyboard.press('Control+F6');
  await expect(page.locator('#torv-side :focus')).toHaveCount(1);
  await page.keyboard.press('Control+Shift+F6');
  await expect(page.locator('#torv-canvas')).toBeFocused();
  await page.keyboard.press('Control+a');
  await page.mouse.click(...(await enPapel(page, 130, 117)), { button: 'right' });
  const elige = async (rotulo: string): Promise<void> => {
    const entrada = page.getByRole('menuitem', { name: rotulo }).last();
    for (let i = 0; i < 12 && !(await entrada.evaluate((n) => n === document.activeElement)); i++) {
      await page.keyboard.press('ArrowDown');
    }
    await page.keyboard.press('Enter');
  };
  await elige('Alinear');
  await elige('Bordes izquierdos');
  expect((await sitios(page)).map(([x]) => x)).toEqual([120, 120, 120]);
  await expect(page.locator('#torv-canvas:focus, #torv-canvas :focus')).toHaveCount(1);

  await page.locator('#st-zoom').focus();
  await page.keyboard.press('Enter');
  await elige('150 %');
  await expect(page.locator('#st-zoom')).toHaveText('150 %');
  await expect(page.locator('#st-zoom')).toBeFocused();
  await page.keyboard.press('Control+0');
  await expect(page.locator('#st-zoom')).toHaveText('100 %');

  await page.evaluate(() => void TORV.Pagina!.abrirModal());
  const dialogo = page.getByRole('dialog', { name: 'Diseño de página' });
  await dialogo.getByLabel('Tamaño').selectOption('a4');
  await dialogo.getByRole('button', { name: 'Horizontal' }).click();
  await page.keyboard.press('Escape');
  await expect(dialogo).toBeHidden();
  expect(await page.evaluate(() => TORV.Pagina!.get().tamano)).toBe('carta');
  await expect(page.locator('#st-zoom')).toBeFocused();
});

test('what is typed after choosing a zoom or a paper with the mouse is written on the sheet', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  const escribe = async (linea: string, y: number): Promise<void> => {
    await page.keyboard.type(linea);
    await expect(page.locator('.torv-region')).toHaveCount(y);
  };
  await page.mouse.click(...(await enPapel(page, 130, 117)));
  await page.locator('#st-zoom').click();
  await page.getByRole('menuitem', { name: '100 %' }).last().click();
  await escribe('a:=2', 1);
  await page.keyboard.press('Enter');
  await page.getByRole('tab', { name: 'Ver' }).click();
  const papel = page.getByRole('combobox', { name: 'Tamaño de la hoja' });
  await papel.click();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  const elegido = await papel.inputValue();
  await expect(page.locator('#torv-canvas')).toBeFocused();
  await escribe('T:=3', 2);
  await page.keyboard.press('Enter');
  // opened, and nothing chosen
  await papel.click();
  await page.keyboard.press('Escape');
  await escribe('T:=4', 3);
  await expect(papel).toHaveValue(elegido);
  await page.keyboard.press('Enter');
  await page.getByRole('group', { name: 'Hoja' }).getByText('Reglas').click();
  await escribe('c:=5', 4);
});

test('from one tab to another: what was copied arrives whole, and what is foreign comes in clean', async ({
  context,
  page,
  casas,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await abre(page, casas.servidor);
  await pon(page, TRES);
  await page.locator('#torv-canvas').focus();
  await page.keyboard.press('Control+a');
  await page.keyboard.press('Control+c');
  await expect(page.locator('.torv-toast')).toHaveText('3 regiones copiadas.');

  const otra = await context.newPage();
  await abre(otra, casas.servidor);
  await pon(otra, []);
  await otra.mouse.click(...(await enPapel(otra, 240, 240)));
  await otra.keyboard.press('Control+v');
  await expect(otra.locator('.torv-region')).toHaveCount(3);
  expect((await sitios(otra))[0]).toEqual([240, 240]);
  await expect(otra.locator('.torv-region').last()).toContainText('7');
  await otra.keyboard.press('Control+z');
  await expect(otra.locator('.torv-region')).toHaveCount(0);

  const pega = async (texto: string): Promise<void> => {
    await otra.evaluate((t) => navigator.clipboard.writeText(t), texto);
    await otra.keyboard.press('Control+v');
  };
  await pega('F := 3*4');
  await expect(otra.locator('.torv-region')).toContainText('12');
  await pega(
    '{"torv":"clip-1","regiones":[{"type":"nada","x":1e99,"style":{"fondo":"url(//x)"},"__proto__":{"y":1}}]}',
  );
  await expect(otra.locator('.torv-desconocida')).toHaveCount(1);
  expect(await otra.locator('.torv-desconocida').getAttribute('style')).not.toContain('url');
});

test('thousands of copied regions come in turns with the page, and go and come again with one step', async ({
  hoja: page,
}) => {
  await page.evaluate(() => {
    const regiones = Array.from({ length: 3000 }, (_, i) => ({ type: 'math', x: 48, y: 40 * i, latex: `${i}+1=` }));
    // the algebra engine is asked for the last but one, and the last counts with its answer
    regiones.at(-2)!.latex = 'x+1=2999';
    regiones.at(-1)!.latex = 'x\\cdot2=';
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/plain', JSON.stringify({ torv: 'clip-1', regiones }));
    document.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  });
  const cuantas = () =>
    page.evaluate(() => {
      const todas = [...TORV.App!.doc.regions.values()];
      return [todas.length, todas.some((r) => r.pendiente)];
    });
  expect(await cuantas()).toEqual([3000, true]);
  // what still waits is stored like the rest
  expect(await page.evaluate(() => TORV.App!.doc.serialize().regions.length)).toBe(3000);
  await expect(page.locator('.torv-result').first()).toContainText('1');
  // thousands that nobody sees would slow down the page: they are calculated, and drawn when somebody comes
  const valores = () =>
    page.evaluate(() =>
      [...TORV.App!.doc.regions.values()].slice(-2).map((r) => r.lastResult?.display?.texto ?? r.data.latex),
    );
  await expect.poll(valores).toEqual(['x+1=2999', '5996']);
  const formulas = page.locator('.torv-region');
  expect(await formulas.count()).toBeLessThan(300);
  await page.locator('#torv-canvas').evaluate((hoja) => hoja.scrollTo(0, hoja.scrollHeight));
  await expect(formulas.last()).toBeInViewport();
  await expect(formulas.last()).toContainText('5996');
  await page.locator('#torv-canvas').evaluate((hoja) => hoja.scrollTo(0, 0));
  await page.keyboard.press('Control+z');
  await expect.poll(cuantas).toEqual([0, false]);
  await page.keyboard.press('Control+y');
  expect((await cuantas())[0]).toBe(3000);
  await expect(page.locator('.torv-result').first()).toContainText('1');
  await page.keyboard.press('Control+a');
  await page.keyboard.press('Delete');
  expect((await cuantas())[0]).toBe(0);
  await page.keyboard.press('Control+z');
  await expect.poll(valores).toEqual(['x+1=2999', '5996']);
  await expect(page.locator('.torv-result').first()).toContainText('1');
  expect(await formulas.count()).toBeLessThan(300);
});

test('on a very long sheet, what has not been seen yet is measured, and shown to a class, like the rest', async ({
  hoja: page,
}) => {
  await page.evaluate(async () => {
    const regions = Array.from({ length: 1100 }, (_, i) => ({
      id: `f${i}`,
      type: 'math',
      x: 48,
      y: 40 + 60 * i,
      latex: `${10 ** (i % 9)}+1=`,
    }));
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'Larga', meta: {}, regions });
    await TORV.App!.doc.llegan();
  });
  const formulas = page.locator('.torv-region');
  expect(await formulas.count()).toBeLessThan(300);
  await page.keyboard.press('F5');
  await expect(page.locator('.is-clase-foco')).toHaveAttribute('data-id', 'f0');
  await page.keyboard.press('End');
  await expect(page.locator('.is-clase-foco')).toHaveAttribute('data-id', 'f1099');
  await expect(page.locator('.is-clase-foco')).toBeInViewport();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Control+a');
  // what was asked for on a sheet that is gone changes nothing on the next one
  const suyos = await page.evaluate(async () => {
    const { doc, sheet } = TORV.App!;
    const hoja = doc.serialize();
    sheet.ponAspecto({ cursiva: true }, 'Cursiva');
    TORV.App!.cambiaHoja(hoja);
    await doc.llegan();
    await new Promise((sigue) => setTimeout(sigue, 500));
    return [doc.history.pila.length, [...doc.regions.values()].filter((r) => r.data.style?.cursiva).length];
  });
  expect(suyos).toEqual([0, 0]);
  await page.keyboard.press('Control+a');
  await page.evaluate(() => TORV.App!.sheet.align('right'));
  const derechas = () =>
    formulas.evaluateAll((todas) => [
      todas.length,
      new Set(todas.map((r) => (r as HTMLElement).offsetLeft + (r as HTMLElement).offsetWidth)).size,
    ]);
  await expect.poll(derechas, { timeout: segundos(30) }).toEqual([1100, 1]);
  // so many copies come in turns with the page, below the last one, and go with one step
  await page.keyboard.press('Control+d');
  const copias = () =>
    page.evaluate(() => {
      const { regions, selection } = TORV.App!.doc;
      const ultima = [...regions.values()].at(-1)!;
      return [regions.size, selection.size, ultima.y > regions.get('f1099')!.y, ultima.lastResult?.display?.texto];
    });
  await expect.poll(copias).toEqual([2200, 1100, true, '11']);
  await page.keyboard.press('Control+z');
  expect((await copias())[0]).toBe(1100);
});

test('a file dropped on the sheet opens; beside it, it does not take the page away', async ({ hoja: page }) => {
  const suelta = (donde: string): Promise<void> =>
    page.evaluate((selector) => {
      const dataTransfer = new DataTransfer();
      const hoja = '{"formato":"torv-1","title":"Soltada","regions":[{"type":"math","latex":"2+2="}]}';
      dataTransfer.items.add(new File([hoja], 'soltada.torv'));
      const drop = new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true });
      document.querySelector(selector)!.dispatchEvent(drop);
    }, donde);
  await suelta('#torv-ribbon');
  await expect(page.locator('.torv-toast').last()).toContainText('sobre la hoja');
  await suelta('#torv-paper');
  await expect(page.locator('#torv-title')).toHaveValue('Soltada');
  await expect(page.locator('.torv-region')).toContainText('4');
});

test('the ruler: a dragged margin is one step, and a tab stop is set and taken away', async ({ hoja: page }) => {
  await pon(page, TRES);
  const caja = (await page.getByRole('slider', { name: 'Margen izquierdo' }).boundingBox())!;
  await arrastra(page, [caja.x + caja.width / 2, caja.y + caja.height / 2], -48, 0);
  await page.mouse.up();
  expect([await ultimoPaso(page), await page.evaluate(() => TORV.Pagina!.margenesPx().izq)]).toEqual(['Márgenes', 48]);
  await page.locator('.torv-regla.is-h').click({ position: { x: 400, y: 12 } });
  await page.getByRole('button', { name: /^Tabulador izquierda a/ }).click();
  await expect(page.locator('.torv-toast').last()).toHaveText('Tabulador eliminado.');
});

test.describe('with the fingers, on a phone', () => {
  test.use({ viewport: { width: 390, height: 780 }, hasTouch: true, isMobile: true });

  test('a swipe opens nothing; a tap comes closer and writes; two fingers zoom; one that rests moves', async ({
    page,
    casas,
  }) => {
    await abre(page, casas.servidor);
    await expect
      .poll(() =>
        page.locator('.torv-regla-asa.es-sangria').evaluate((asa) => {
          const { left, top } = asa.getBoundingClientRect();
          return [1, 12, 24, 32].map((y) => document.elementFromPoint(left + 6, top + y) === asa);
        }),
      )
      .toEqual(Array(4).fill(true));
    await pon(page, TRES);
    await page.evaluate(() => TORV.App!.sheet.zoomA('ancho-pagina'));
    const cdp = await page.context().newCDPSession(page);
    const toca = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...dedos: [number, number][]): Promise<unknown> =>
      cdp.send('Input.dispatchTouchEvent', { type, touchPoints: dedos.map(([x, y], id) => ({ x, y, id })) });
    const formula = page.locator('.torv-region').last();
    const centro = async (): Promise<[number, number]> => {
      const c = (await formula.boundingBox())!;
      return [c.x + 12, c.y + c.height / 2];
    };
    const zoom = (): Promise<number> => page.evaluate(() => TORV.App!.sheet.zoom);

    let [x, y] = await centro();
    await toca('touchStart', [x, y]);
    for (let i = 1; i < 8; i++) await toca('touchMove', [x, y - 12 * i]);
    await toca('touchEnd');
    await expect(page.locator('math-field')).toHaveCount(0);
    expect(await elegidas(page)).toBe(0);

    await page.evaluate(() => TORV.App!.sheet.els.canvas.scrollTo(0, 0));
    [x, y] = await centro();
    await page.touchscreen.tap(x, y);
    await expect(formula.locator('math-field')).toBeFocused();
    expect(await zoom()).toBe(1);
    await expect(formula).toBeInViewport({ ratio: 0.9 });

    await page.evaluate(() => TORV.App!.sheet.zoomA('ancho-pagina'));
    const antes = await zoom();
    await toca('touchStart', [160, 250]);
    await toca('touchStart', [160, 250], [220, 250]);
    for (let i = 1; i < 8; i++) await toca('touchMove', [160 - 5 * i, 250], [220 + 5 * i, 250]);
    await toca('touchEnd');
    await expect.poll(zoom).toBeGreaterThan(1.5 * antes);

    const cerca = await zoom();
    const arriba = (): Promise<number> => page.evaluate(() => TORV.App!.sheet.els.canvas.scrollTop);
    const desde = await arriba();
    await toca('touchStart', [160, 340], [220, 340]);
    for (let i = 1; i < 8; i++) await toca('touchMove', [160, 340 - 10 * i], [220, 340 - 10 * i]);
    await toca('touchEnd');
    await expect.poll(arriba).toBeGreaterThan(desde + 40);
    expect(await zoom()).toBe(cerca);

    await page.evaluate(() => TORV.App!.sheet.scrollToRegion([...TORV.App!.doc.regions.values()].at(-1)!));
    [x, y] = await centro();
    await toca('touchStart', [x, y]);
    await expect(formula).toHaveClass(/is-dragging/);
    for (let i = 1; i < 8; i++) await toca('touchMove', [x + 8 * i, y]);
    await toca('touchEnd');
    expect((await sitios(page)).at(-1)![0]).toBeGreaterThan(140);
    expect(await ultimoPaso(page)).toBe('Mover');
  });
});

test.describe('with the fingers, on what scrolls too', () => {
  test.use({ viewport: { width: 390, height: 780 }, hasTouch: true, isMobile: true });

  const arriba = (page: Page): Promise<number> => page.evaluate(() => TORV.App!.sheet.els.canvas.scrollTop);

  /** The sheet's only region, not chosen, seen at its full size. */
  async function ponSola(page: Page, tipo: string, datos: object): Promise<void> {
    await page.evaluate(
      async ([t, d]) => {
        await TORV.App!.nuevaRegion(t, { y: 200, w: 340, h: 300, ...d });
        TORV.App!.doc.select([]);
        TORV.App!.doc.history.clear();
        TORV.App!.sheet.zoomA(1);
        TORV.App!.sheet.els.canvas.scrollTo(0, 100);
      },
      [tipo, datos] as const,
    );
  }

  /** One finger pushes upwards from this point of an element. */
  async function empuja(page: Page, selector: string, dx: number, dy: number): Promise<void> {
    const cdp = await page.context().newCDPSession(page);
    const { x, y } = (await page.locator(selector).first().boundingBox())!;
    const toca = (type: 'touchStart' | 'touchMove', sube = 0): Promise<unknown> =>
      cdp.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: x + dx, y: y + dy - sube }] });
    await toca('touchStart');
    for (let sube = 10; sube <= 70; sube += 10) await toca('touchMove', sube);
    await cdp.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }

  test('the sheet passes below a plot, and a chosen plot moves itself', async ({ page, casas }) => {
    await abre(page, casas.servidor);
    await ponSola(page, 'plot', { traces: [{ tipo: 'fx', expr: 'x^2' }] });
    const ventana = (): Promise<number> =>
      page.evaluate(() => ([...TORV.App!.doc.regions.values()][0]!.serialize().view as { y0: number }).y0);
    const [desde, y0] = [await arriba(page), await ventana()];
    await empuja(page, '.torv-region', 90, 150);
    await expect.poll(() => arriba(page)).toBeGreaterThan(desde + 20);
    expect(await ventana()).toBe(y0);

    await page
      .locator('.torv-region canvas')
      .first()
      .tap({ position: { x: 90, y: 150 } });
    const quieta = await arriba(page);
    await empuja(page, '.torv-region', 90, 150);
    await expect.poll(ventana).not.toBe(y0);
    expect(await arriba(page)).toBe(quieta);
  });

  test('the sheet passes below a spreadsheet, and no cell is filled', async ({ page, casas }) => {
    await abre(page, casas.servidor);
    await ponSola(page, 'hojacalc', { libro: { hojas: [{ nombre: 'A', celdas: [[['n', 1]], [['n', 2]]] }] } });
    const desde = await arriba(page);
    await empuja(page, '.torv-hc-asa', 4, 4);
    await expect.poll(() => arriba(page)).toBeGreaterThan(desde + 20);
    expect(await ultimoPaso(page)).toBeUndefined();
  });
});

test.describe('with the fingers, in a program', () => {
  test.use({ viewport: { width: 390, height: 780 }, hasTouch: true, isMobile: true });

  test('what is typed goes into the field that was tapped, and is seen meanwhile', async ({ page, casas }) => {
    await abre(page, casas.servidor);
    await page.evaluate(async () => {
      const cuerpo = [1, 2, 3, 4, 5].map((k) => ({ id: `b${k}`, t: 'linea', txt: `x := ${k}` }));
      await TORV.App!.nuevaRegion('programa', { x: 10, y: 20, prog: { cuerpo } }, { x: 10, y: 20 });
    });
    for (const k of [3, 0, 4]) {
      const campo = page.locator('.torv-pb-campo').nth(k);
      await campo.tap({ position: { x: 20, y: 14 } });
      await expect(campo.locator('math-field')).toBeFocused();
      await expect(async () => {
        const { y, height } = (await campo.boundingBox())!;
        const signos = (await page.locator('.torv-pr-signos').boundingBox())!;
        expect(y + height <= signos.y || y >= signos.y + signos.height).toBe(true);
      }).toPass();
    }
  });
});

test.describe('with the fingers, on a phone’s screen', () => {
  test.use({ viewport: { width: 390, height: 780 }, hasTouch: true, isMobile: true });

  const zoom = (page: Page): Promise<number> => page.evaluate(() => TORV.App!.sheet.zoom);

  test('what is new or chosen comes closer until it can be read', async ({ page, casas }) => {
    await abre(page, casas.servidor);
    for (const tipo of ['lab-vectores', 'lab-regresion', 'vectores', 'slider']) {
      await page.evaluate(async (tipo) => {
        TORV.App!.sheet.zoomA('ancho-pagina');
        await TORV.App!.nuevaRegion(tipo);
      }, tipo);
      await expect.poll(() => zoom(page)).toBeGreaterThan(0.84);
    }
    await page.evaluate(() => {
      TORV.App!.doc.select([]);
      TORV.App!.sheet.zoomA('ancho-pagina');
    });
    await page.locator('.torv-slider').tap({ position: { x: 3, y: 3 } });
    await expect.poll(() => zoom(page)).toBeGreaterThan(0.84);

    await page.evaluate(() => TORV.App!.nuevaRegion('text'));
    await page.keyboard.type('Una línea que en el papel cabría entera y en la pantalla de un teléfono no. '.repeat(2));
    const { x, width } = (await page.locator('.torv-text').boundingBox())!;
    expect([x >= 0, x + width <= 390]).toEqual([true, true]);
  });

  test('what is said of the formula being typed is on the screen, wherever it begins', async ({ page, casas }) => {
    await abre(page, casas.servidor);
    await page.touchscreen.tap(200, 260);
    await page.keyboard.type('F:=masa*altura');
    const dicho = page.getByText('todavía no tiene un valor');
    await expect(dicho).toBeVisible();
    await expect
      .poll(async () => {
        const { x, width } = (await page.locator('.torv-math').boundingBox())!;
        return [x >= 0, x + width <= 390];
      })
      .toEqual([true, true]);
  });

  test('a plot put from the formula keyboard is seen whole', async ({ page, casas }) => {
    await abre(page, casas.servidor);
    await page.touchscreen.tap(200, 400);
    await expect(page.locator('.torv-kbd')).toBeVisible();
    await page.getByRole('tab', { name: 'Inicio', exact: true }).tap();
    await page.locator('#torv-ribbon').getByRole('button', { name: 'Gráfica', exact: true }).tap();
    await expect(page.locator('.torv-plot-linea')).toBeFocused();
    await expect
      .poll(async () => {
        const { y, height } = (await page.locator('.torv-plot').boundingBox())!;
        const arriba = (await page.locator('#torv-canvas').boundingBox())!.y;
        const abajo = (await page.locator('.torv-flotante').boundingBox())!.y;
        return [y >= arriba, y + height <= abajo + 1];
      })
      .toEqual([true, true]);
  });

  test('a sheet that its author kept at 100 % opens with whole lines, and stays stored as it was', async ({
    page,
    casas,
  }) => {
    await abre(page, casas.servidor);
    await page.evaluate(() => {
      const regions = [{ type: 'text', x: 96, y: 96, w: 600, html: '<p>palabra</p>' }];
      TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'Clase', meta: { zoom: 1, zoomModo: 'fijo' }, regions });
    });
    const texto = page.locator('.torv-text', { hasText: 'palabra' });
    await texto.waitFor();
    const { x, width } = (await texto.boundingBox())!;
    expect([x > 0, x + width < 390, width > 350]).toEqual([true, true, true]);
    expect(await page.evaluate(() => TORV.App!.doc.meta.zoom)).toBe(1);
  });
});

test.describe('with the fingers, on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 }, hasTouch: true, isMobile: true });

  test('panel and keyboard take turns in one place, and what the keyboard wrote is calculated', async ({
    page,
    casas,
  }) => {
    await abre(page, casas.servidor);
    const tecla = (nombre: string) => page.locator('.torv-kbd').getByRole('button', { name: nombre, exact: true });
    const panel = page.locator('.torv-side-cuerpo').first();
    await page.touchscreen.tap(200, 560);
    for (const nombre of ['Letra m', 'Se define como', 'Cifra 5']) await tecla(nombre).tap();
    await expect(page.locator('.torv-region .torv-result')).toContainText('5');
    await expect(panel).toBeHidden();

    await page.locator('.torv-side').getByRole('tab', { name: 'Plantillas' }).tap();
    await expect(panel).toBeVisible();
    await expect(tecla('Cifra 5')).toBeHidden();

    await page.locator('.torv-kbd').getByRole('tab', { name: 'Unidades' }).tap();
    await tecla('kilogramo').first().tap();
    await expect(page.locator('.torv-region .torv-result')).toContainText('5 kg');
  });

  test('a table written with a mouse, taller here, covers nothing, and on a computer all stands as it stood', async ({
    page,
    casas,
    browser,
  }) => {
    const regions = [
      { id: 'tabla', type: 'table', x: 76, y: 100, w: 380, columns: [{ expr: 'x' }, { expr: 'x^2' }] },
      { id: 'sigue', type: 'text', x: 76, y: 460, w: 400, h: 120, html: '<p>Y entonces</p>' },
      // somebody has put it there
      { id: 'dentro', type: 'math', x: 90, y: 539, latex: 'a\\coloneq1' },
    ];
    const abierta = (en: Page, hoja: unknown) => en.evaluate((h) => TORV.App!.cambiaHoja(h as never), hoja);
    const queda = (en: Page) =>
      en.evaluate(() => {
        const { doc } = TORV.App!;
        const { y, h } = doc.regions.get('tabla')!.bounds();
        const [sigue, dentro] = ['sigue', 'dentro'].map((id) => doc.regions.get(id)!.y);
        const pasos = doc.history.pila.length;
        return { libre: sigue! >= y + h, movida: sigue! !== 460, dentro: dentro! - sigue!, pasos };
      });
    await abre(page, casas.servidor);
    await abierta(page, { formato: 'torv-1', title: '', meta: {}, regions });
    await expect.poll(() => queda(page)).toEqual({ libre: true, movida: true, dentro: 79, pasos: 0 });
    const guardada = await page.evaluate(() => TORV.App!.doc.serialize());

    const contexto = await browser.newContext({ hasTouch: false, isMobile: false });
    const mesa = await contexto.newPage();
    await abre(mesa, casas.servidor);
    await abierta(mesa, guardada);
    await expect.poll(() => queda(mesa)).toEqual({ libre: true, movida: false, dentro: 79, pasos: 0 });
    await contexto.close();
  });
});
