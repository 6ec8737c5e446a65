// What hands do inside regions, of whatever type: no key takes a region away by mistake, what is typed is saved, and
// taking all back gives the sheet of the start.
import { existsSync, readdirSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type { RegionRecord } from '../src/core/documento';
import type { TORV as Modulos } from '../src/torv';
import { abre, expect, pasan, segundos, test } from './programa';

declare const TORV: typeof Modulos;

const TIPOS = readdirSync('src/regions').filter((t) => existsSync(`src/regions/${t}/tarjeta.ts`));
const MANDOS = 'button, select, input';
/** They ask for a file, or leave the page. */
const SALEN = /abrir|archivo|descarg|guardar|\.xlsx|\.csv/i;

const cambia = (page: Page, regions: RegionRecord[]): Promise<void> =>
  page.evaluate((r) => void TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'x', meta: {}, regions: r }), regions);

/** An empty sheet with a new region, as its ribbon button makes it. */
async function nueva(page: Page, tipo: string): Promise<void> {
  await cambia(page, []);
  await page.evaluate(async (t) => {
    const boton = TORV.Document!.tarjetaDe(t)?.cinta?.[0];
    const nace = boton?.nace ?? boton?.variantes?.[0]?.nace;
    await TORV.App!.nuevaRegion(t, typeof nace === 'function' ? nace(TORV.App!.doc) : nace);
  }, tipo);
  await pasan(page, 100);
}

/** The place of the `i`th control inside the region, and its name; null after the last. */
const mando = (page: Page, i: number) =>
  page.evaluate(
    async ([i, selector]) => {
      const todos = [...document.querySelectorAll<HTMLElement>(`.torv-region :is(${selector})`)];
      const nodo = todos.filter((n) => n.checkVisibility() && n.offsetWidth > 0)[i as number];
      nodo?.scrollIntoView({ block: 'center' });
      if (!nodo) return null;
      // while the sheet rolls nothing on it can be pressed
      const rueda = () => document.querySelector('.torv-velo')?.checkVisibility();
      for (const fin = Date.now() + 3000; rueda() && Date.now() < fin; ) await new Promise((ok) => setTimeout(ok, 20));
      const caja = nodo.getBoundingClientRect();
      const [x, y] = [caja.x + caja.width / 2, caja.y + caja.height / 2];
      const nombre = nodo.ariaLabel || nodo.title || nodo.textContent || nodo.className;
      return { nombre, x, y, campo: nodo.matches('input'), tapado: !nodo.contains(document.elementFromPoint(x, y)) };
    },
    [i, MANDOS] as const,
  );

for (const tipo of TIPOS) {
  test(`${tipo}: after any of its buttons and fields, Supr and Backspace leave the region where it is`, async ({
    hoja: page,
  }) => {
    const faltan: string[] = [];
    await nueva(page, tipo);
    // of many alike a few are enough
    for (let i = 0; i < 24; i++) {
      let m = await mando(page, i);
      if (m?.tapado) {
        // what the one before opened
        await page.keyboard.press('Escape');
        m = await mando(page, i);
      }
      if (!m) break;
      if (m.tapado || SALEN.test(m.nombre)) continue;
      await page.mouse.click(m.x, m.y);
      if (m.campo) await page.keyboard.press('Enter');
      if (await page.evaluate(() => TORV.App!.modalOpen())) await page.keyboard.press('Escape');
      await page.keyboard.press('Backspace');
      await page.keyboard.press('Delete');
      if (await page.evaluate(() => TORV.App!.doc.regions.size === 0)) faltan.push(m.nombre);
      if (faltan.length > 0 || i % 5 === 4) await nueva(page, tipo);
    }
    expect(faltan).toEqual([]);
  });
}

/** What can be pressed in the regions, where it stands, and whether it can be seen. */
const alcance = (page: Page) =>
  page.evaluate((selector) => {
    const claro = (n: Element | null): number => (n ? Number(getComputedStyle(n).opacity) * claro(n.parentElement) : 1);
    return [...document.querySelectorAll<HTMLElement>(`.torv-region :is(${selector})`)].map((nodo) => {
      const { x, y, width, height } = nodo.getBoundingClientRect();
      const [cx, cy] = [x + width / 2, y + height / 2];
      const ahi = width > 3 && nodo.contains(document.elementFromPoint(cx, cy));
      const nombre = nodo.ariaLabel || nodo.title || nodo.textContent || nodo.className;
      return { nombre, ahi, seVe: claro(nodo) > 0.05, x: Math.round(cx), y: Math.round(cy) };
    });
  }, MANDOS);

/** The region as it lies there when nobody is at it. */
async function enReposo(page: Page, tipo: string): Promise<Awaited<ReturnType<typeof alcance>>> {
  await nueva(page, tipo);
  await page.evaluate(() => {
    (document.activeElement as HTMLElement).blur();
    TORV.App!.doc.select([]);
  });
  await pasan(page, 500);
  return alcance(page);
}

test('what can be pressed stays where it is when somebody points at its region', async ({ hoja: page }) => {
  for (const tipo of TIPOS) {
    await page.mouse.move(2, 2);
    const antes = await enReposo(page, tipo);
    const caja = await page.evaluate(() => document.querySelector('.torv-region')?.getBoundingClientRect().toJSON());
    if (!caja) continue;
    await page.mouse.move(caja.x + 12, caja.y + 12, { steps: 4 });
    await pasan(page, 300);
    const luego = await alcance(page);
    const corridos = antes.filter((m, i) => m.ahi && (!luego[i]?.ahi || luego[i].x !== m.x || luego[i].y !== m.y));
    expect(corridos, tipo).toEqual([]);
  }
});

test.describe('by finger', () => {
  test.use({ hasTouch: true });

  test('a tap beside a datum writes there, or on the paper farther on', async ({ page, casas }) => {
    await abre(page, casas.servidor);
    const latex = String.raw`m\coloneq2`;
    for (const [detras, quedan] of [
      [12, [`${latex}5`]],
      [50, [latex, '5']],
    ] as const) {
      await cambia(page, [{ type: 'math', x: 96, y: 96, latex }]);
      const caja = (await page.locator('.torv-mf-fallback').boundingBox())!;
      await page.touchscreen.tap(caja.x + caja.width + detras, caja.y + caja.height / 2);
      await page.keyboard.type('5');
      await expect.poll(() => formulas(page)).toEqual(quedan);
    }
  });

  test('what is out of sight takes no tap', async ({ page, casas }) => {
    await abre(page, casas.servidor);
    for (const tipo of TIPOS) {
      const ocultos = (await enReposo(page, tipo)).filter((m) => m.ahi && !m.seVe);
      expect(ocultos, tipo).toEqual([]);
    }
  });

  test('the tap that chooses a line shows what can be done with it, and the next one does it', async ({
    page,
    casas,
  }) => {
    await abre(page, casas.servidor);
    const formula = (latex: string, i: number) => ({ id: `r${i}`, type: 'math', x: 76, y: 76 + 60 * i, latex });
    const regions = ['L\\coloneq 5\\,m', 'A=L\\cdot L='].map(formula);
    await page.evaluate((hoja) => TORV.App!.cambiaHoja(hoja as never), {
      formato: 'torv-1',
      title: '',
      meta: {},
      regions,
    });
    const define = page.getByRole('button', { name: 'Definir «A»', includeHidden: true });
    await expect(define).toBeAttached();
    await expect(define).toBeHidden();
    // the sheet may still be painting it
    let caja: Awaited<ReturnType<typeof define.boundingBox>> = null;
    await expect.poll(async () => (caja = await define.boundingBox())).not.toBeNull();
    const { x, y, width, height } = caja!;
    const pulsa = () => page.touchscreen.tap(x + width / 2, y + height / 2);
    await pulsa();
    await expect(define).toBeVisible();
    await pulsa();
    await expect(define).toHaveCount(0);
    expect(await page.evaluate(() => TORV.App!.doc.serialize().regions[1]!.latex)).toContain('\\coloneq');
  });
});

test('Supr removes a plot whose drawing was clicked, and nothing when the key was meant for what is inside', async ({
  hoja: page,
}) => {
  const quedan = () => page.evaluate(() => TORV.App!.doc.regions.size);
  for (const tipo of ['plot', 'plot3d', 'grafico']) {
    await nueva(page, tipo);
    const dibujo = page.locator('.torv-region').first();
    await page.evaluate(() => (document.activeElement as HTMLElement).blur());
    await dibujo.click();
    await page.keyboard.press('Delete');
    expect(await quedan(), tipo).toBe(0);
    await page.keyboard.press('Control+z');
    expect(await quedan(), tipo).toBe(1);
  }
});

/** Where one types in each type, and what: nobody presses Enter nor leaves the field. */
const ESCRITOS: readonly [tipo: string, campo: string | null, texto: string, datos?: Partial<RegionRecord>][] = [
  ['math', null, '7351'],
  ['text', null, '7351'],
  ['plot', null, 'x+7351'],
  ['code', null, '7351'],
  ['table', 'td input, td math-field, td .torv-mf-sitio', '7351'],
  ['matrix', 'td input, .torv-mx-celda input, input[aria-label*="1"]', '7351'],
  ['programa', null, 'a:=7351'],
  ['slider', '.torv-desl-numero', '7351'],
  ['geogebra', 'input[type=url]', 'https://www.geogebra.org/m/abcd7351'],
  [
    'vectores',
    '[data-clave="v1:x"]',
    '7351',
    { w: 640, h: 560, vectores: [{ id: 'v1', nombre: 'A', valor: '[3; 4]', desde: [0, 0] }] },
  ],
];

for (const [tipo, campo, texto, datos] of ESCRITOS) {
  test(`${tipo}: what is being typed is in the file soon`, async ({ hoja: page }) => {
    if (datos) await cambia(page, [{ type: tipo, x: 96, y: 96, ...datos }]);
    else await nueva(page, tipo);
    if (campo) {
      const nodo = page.locator(`.torv-region :is(${campo})`).first();
      // each try of a click that has to roll the sheet rolls it again, and presses nothing while it rolls
      await nodo.scrollIntoViewIfNeeded();
      await expect(page.locator('.torv-velo')).toBeHidden();
      await nodo.click();
      await page.keyboard.press('Control+a');
    }
    await page.keyboard.type(texto);
    const guardado = () => page.evaluate(() => JSON.stringify(TORV.App!.doc.serialize().regions));
    await expect.poll(guardado).toContain('7351');
  });
}

test('Backspace after a press beside the last sign of a formula takes that sign, not the formula', async ({
  hoja: page,
}) => {
  await cambia(page, [{ type: 'math', x: 96, y: 96, latex: String.raw`a\coloneq 12` }]);
  const caja = (await page.locator('.torv-mf-fallback').boundingBox())!;
  // what shows there when somebody points at it comes under the pointer
  await page.mouse.click(caja.x + caja.width + 12, caja.y + caja.height / 2);
  await page.keyboard.press('Backspace');
  await page.keyboard.type('7');
  const formulas = () => page.evaluate(() => TORV.App!.doc.serialize().regions.map((r) => r.latex));
  await expect.poll(formulas).toEqual([String.raw`a\coloneq17`]);
});

/** What the formulas of the sheet say, in reading order. */
const formulas = (page: Page) =>
  page.evaluate(() =>
    TORV.App!.doc.serialize()
      .regions.sort((a, b) => a.y! - b.y! || a.x! - b.x!)
      .map((r) => r.latex),
  );

test('a datum typed on the paper beside another is one of its own', async ({ hoja: page }) => {
  const dato = String.raw`m\coloneq 2\,\mathrm{kg}`;
  await cambia(page, [{ type: 'math', x: 96, y: 96, latex: dato }]);
  const caja = (await page.locator('.torv-mf-fallback').boundingBox())!;
  await page.mouse.click(caja.x + caja.width + 38, caja.y + caja.height / 2);
  await page.keyboard.type('v:=5');
  await expect.poll(() => formulas(page)).toEqual([dato, String.raw`v\coloneq5`]);
});

test('a sign that no formula begins with goes on with the one that stands just before it', async ({ hoja: page }) => {
  const [v, pide] = [String.raw`v\coloneq 12\,\mathrm{m}`, '3+4='];
  await cambia(page, [
    { type: 'math', x: 96, y: 96, latex: v },
    { type: 'math', x: 96, y: 144, latex: pide },
  ]);
  const caja = (await page.locator('.torv-mf-fallback').first().boundingBox())!;
  await page.mouse.click(caja.x + caja.width + 60, caja.y + caja.height / 2);
  await page.keyboard.type('/s');
  await expect.poll(() => formulas(page)).toEqual([String.raw`v\coloneq\frac{12\,\mathrm{m}}{s}`, pide]);
});

test('after a press on an answer Enter leads to the next line; after Tab it opens the formula', async ({
  hoja: page,
}) => {
  await cambia(page, [{ type: 'math', x: 96, y: 96, latex: '3+4=' }]);
  await page.locator('.torv-result').click();
  await page.keyboard.press('Enter');
  await page.keyboard.type('t:=3');
  await page.keyboard.press('Enter');
  await expect.poll(() => formulas(page)).toEqual(['3+4=', String.raw`t\coloneq3`]);
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page.keyboard.press('Backspace');
  await expect.poll(() => formulas(page)).toEqual(['3+4', String.raw`t\coloneq3`]);
});

test('the next formula is written below a slider that was just put there or moved', async ({ hoja: page }) => {
  await nueva(page, 'slider');
  for (const [i, linea] of ['b:=7', 'c:=8'].entries()) {
    await page.locator('.torv-region input[type=range]').click();
    await page.keyboard.type(linea);
    await expect(page.locator('.torv-math')).toHaveCount(i + 1);
  }
  await expect.poll(() => formulas(page)).toContain(String.raw`c\coloneq8`);
});

test('who presses «escribe aquí el valor» writes it there', async ({ hoja: page }) => {
  await cambia(page, [{ type: 'math', x: 96, y: 96, latex: String.raw`x\coloneq` }]);
  await page.getByText('escribe aquí el valor').click();
  await page.keyboard.type('5');
  await expect.poll(() => formulas(page)).toEqual([String.raw`x\coloneq5`]);
});

test('numbers typed one after another with Tab each arrive in their field', async ({ hoja: page }) => {
  await page.evaluate(() => TORV.Document!.asegura(['plot']));
  await cambia(page, [{ type: 'plot', x: 96, y: 96, w: 460, h: 320, traces: [{ tipo: 'fx', expr: 'x^2' }] }]);
  await page.evaluate(() => {
    const r = [...TORV.App!.doc.regions.values()][0]!;
    r.doc.select([r.id]);
    r.focus();
  });
  await page.getByRole('button', { name: 'Ajustes', exact: true }).click();
  await page.getByRole('textbox', { name: 'x de', exact: true }).selectText();
  for (const numero of ['-3', '8', '-2,5', '40']) {
    await page.keyboard.type(numero);
    await page.keyboard.press('Tab');
  }
  const ventana = () => page.evaluate(() => TORV.App!.doc.serialize().regions[0]!.view);
  await expect.poll(ventana).toMatchObject({ x0: -3, x1: 8, y0: -2.5, y1: 40 });
});

test('steps that are closed again give the sheet below its place back, and nobody has to undo it', async ({
  hoja: page,
}) => {
  await page.evaluate(() => TORV.Document!.asegura(['solve']));
  await cambia(page, [
    { id: 's', type: 'solve', x: 96, y: 96, given: ['x^2-5x+6=0'] },
    { id: 'a', type: 'math', x: 96, y: 620, latex: 'a\\coloneq 5' },
  ]);
  const y = () => page.evaluate(() => TORV.App!.doc.regions.get('a')!.y);
  const pasos = page.getByText('Ver los pasos, uno a uno');
  await pasos.click({ timeout: segundos(120) });
  await expect.poll(y).toBeGreaterThan(700);
  await pasos.click();
  await expect.poll(y).toBe(620);
  expect(await page.evaluate(() => TORV.App!.doc.history.pila.length)).toBe(0);
  // saved while they are open, they are closed when the sheet is opened again
  await pasos.click();
  await expect.poll(y).toBeGreaterThan(700);
  await page.evaluate(() => {
    TORV.App!.cambiaHoja(JSON.parse(JSON.stringify(TORV.App!.doc.serialize())));
  });
  await expect.poll(y).toBe(620);
});

const INICIO: RegionRecord[] = [
  { id: 'a', type: 'math', x: 96, y: 60, latex: 'a\\coloneq 5' },
  { id: 't', type: 'text', x: 96, y: 120, w: 400, html: '<p>Una línea</p>' },
  { id: 'b', type: 'math', x: 96, y: 190, latex: 'b\\coloneq a+2' },
  {
    id: 'v',
    type: 'vectores',
    x: 96,
    y: 260,
    w: 560,
    h: 520,
    vectores: [{ id: 'v1', nombre: 'A', valor: '[3; 4]', desde: [0, 0] }],
  },
  { id: 's', type: 'slider', x: 96, y: 900, name: 'k', value: 2 },
  { id: 'm', type: 'matrix', x: 96, y: 1000 },
  { id: 'p', type: 'programa', x: 96, y: 1200 },
  { id: 'h', type: 'hojacalc', x: 96, y: 1500, w: 600, h: 300 },
  { id: 'c', type: 'math', x: 96, y: 1900, latex: 'a\\cdot b=' },
];

/** All that undoing brings back: what one looks at, such as the window of a plane, is no step. */
const foto = (page: Page): Promise<Record<string, unknown>> =>
  page.evaluate(() => {
    TORV.App!.doc.asienta();
    return Object.fromEntries(TORV.App!.doc.serialize().regions.map(({ vista: _, ...r }) => [r.id, r]));
  });

for (const semilla of [1, 2, 3, 4]) {
  test(`whatever is done, taking all back gives the sheet of the start, and making it again that of the end (seed ${semilla})`, async ({
    hoja: page,
  }) => {
    let s = semilla * 7919;
    const de = (n: number): number => {
      s = (s * 48271) % 2147483647;
      return s % n;
    };
    await page.evaluate((tipos) => TORV.Document!.asegura(tipos), [...new Set(INICIO.map((r) => r.type))]);
    await cambia(page, INICIO);
    await pasan(page, 1000);
    const antes = await foto(page);
    for (let paso = 0; paso < 12; paso++) {
      const { id } = INICIO[de(INICIO.length)]!;
      const caja = await page.evaluate((id) => {
        const { doc, sheet } = TORV.App!;
        const r = doc.regions.get(id!);
        if (!r) return null;
        doc.select([r.id]);
        sheet.scrollToRegion(r);
        const { x, y, height } = r.el!.getBoundingClientRect();
        return { x, y: y + Math.min(height, 300) / 2 };
      }, id);
      if (!caja) continue;
      const que = de(6);
      if (que < 3) {
        await page.evaluate((id) => TORV.App!.doc.regions.get(id!)!.focus(), id);
        await pasan(page, 100);
        for (let k = 0; k <= de(4); k++) {
          await page.keyboard.type(String(1 + de(90)));
          await page.keyboard.press('Enter');
        }
      } else if (que === 3) {
        await page.mouse.move(caja.x + 2, caja.y);
        await page.mouse.down();
        await page.mouse.move(caja.x + 20, caja.y + 30 + de(90), { steps: 3 });
        await page.mouse.up();
      } else if (que === 4) {
        await page.evaluate(() => TORV.App!.sheet.enfoca());
        await page.keyboard.press(de(2) ? 'Control+d' : 'Delete');
      } else await page.keyboard.press(de(3) ? 'Control+z' : 'Control+y');
      // a hand is quick or slow: whatever has come of a step by then, the next one is right
      await page.waitForTimeout([20, 300, 900][de(3)]!);
    }
    // the last answers may still make room
    await pasan(page, 1000);
    const despues = await foto(page);
    const pasos = await page.evaluate(() => {
      const { history } = TORV.App!.doc;
      const { length } = history.pila;
      while (history.undo());
      return length;
    });
    expect(await foto(page)).toEqual(antes);
    await page.evaluate((n) => {
      for (; n > 0; n--) TORV.App!.doc.history.redo();
    }, pasos);
    expect(await foto(page)).toEqual(despues);
  });
}
