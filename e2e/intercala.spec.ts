import type { Page } from '@playwright/test';
import type { Modulos } from '../src/torv';
import { expect, pasan, segundos, test } from './programa';

declare const TORV: Modulos;

/** Numbers from 0 to 1, always the same ones for a seed. */
function azar(semilla: number): () => number {
  let x = semilla * 7919;
  return () => (x = (x * 48_271) % 2_147_483_647) / 2_147_483_647;
}

const FRASE = 'Un cuerpo baja por un plano inclinado. ';

/** Lines, exercises and plots one below the other, as they are written on so many pages. */
async function abreHoja(page: Page, al: () => number): Promise<void> {
  const hasta = 2 + Math.floor(al() * 3);
  const regions = Array.from({ length: 24 * hasta }, (_, i) => {
    const que = al();
    const sitio = { id: `r${i}`, x: 76, y: 76 + 400 * i };
    if (que < 0.8) return { ...sitio, type: 'math', latex: `a_{${i}}\\coloneq ${i}` };
    if (que < 0.93) return { ...sitio, type: 'text', w: 560, html: `<p>${FRASE.repeat(1 + Math.floor(al() * 9))}</p>` };
    return { ...sitio, type: 'plot', w: 420, h: 220, traces: [{ tipo: 'fx', expr: 'x^2', variable: 'x' }] };
  });
  await page.evaluate(
    (hoja) => {
      TORV.App.cambiaHoja(hoja as never);
      return TORV.Archivo.preparaExporta(TORV.App.doc);
    },
    { formato: 'torv-1', title: '', meta: {}, regions },
  );
  await pasan(page, 100);
  await page.evaluate((paginas) => {
    const { App, Pagina } = TORV;
    const { doc, sheet } = App;
    const { h: alto } = sheet.pageSize();
    const { arriba, abajo } = Pagina!.margenesPx();
    let y = arriba;
    for (const r of [...doc.regions.values()]) {
      const { h } = r.bounds();
      const fin = Math.ceil((y + 1) / alto) * alto;
      if (y + h > fin - abajo) y = fin + arriba;
      if (y > paginas * alto) doc.remove(r.id);
      else doc.move(r.id, r.x, y, true);
      y += h + 12;
    }
    App.cambiaHoja(doc.serialize());
    return TORV.Archivo.preparaExporta(App.doc);
  }, hasta);
  await pasan(page, 100);
}

/** What is read, from the top; and what lies on something else, stands in a margin or is cut once it is on paper. */
const revisa = (page: Page): Promise<{ orden: string[]; mal: string[] }> =>
  page.evaluate(() => {
    const { App, Corta, Pagina } = TORV;
    const { doc, sheet } = App;
    const caja = (el: Element): { x: number; y: number; d: number; f: number } => {
      const [r, p] = [el.getBoundingClientRect(), sheet.els.paper.getBoundingClientRect()];
      const [x, y, d, f] = [r.left - p.left, r.top - p.top, r.right - p.left, r.bottom - p.top].map(
        (n) => n / sheet.zoom,
      );
      return { x: x!, y: y!, d: d!, f: f! };
    };
    const mira = (donde: string) => {
      const cajas = [...doc.regions.values()]
        .map((r) => ({ id: r.id, type: r.type, ...caja(r.el!) }))
        .toSorted((a, b) => a.y - b.y);
      const encima = cajas.flatMap((b, i) =>
        cajas
          .slice(0, i)
          .filter((a) => Math.min(a.d, b.d) - Math.max(a.x, b.x) > 4 && a.f - b.y > 4)
          .map((a) => `${donde}: ${b.id} lies on ${a.id}`),
      );
      return { cajas, encima };
    };
    const pantalla = mira('screen');
    const cortado = Corta!.cortaPaginas(sheet);
    const papel = mira('paper');
    const { h: alto } = sheet.pageSize();
    const { arriba, abajo } = Pagina!.margenesPx();
    const cortadas = papel.cajas.filter(({ type, y, f }) => {
      const pagina = Math.floor((y + 1) / alto) * alto;
      return type !== 'text' && (y < pagina + arriba - 6 || f > pagina + alto - abajo + 6);
    });
    cortado.vuelve();
    const [orden, impreso] = [pantalla, papel].map(({ cajas }) => cajas.map((c) => c.id));
    return {
      orden: orden!,
      mal: [
        ...pantalla.encima,
        ...papel.encima,
        ...cortadas.map((c) => `cut: ${c.id}`),
        ...(orden!.join() === impreso!.join() ? [] : ['paper has another order']),
      ],
    };
  });

const registros = (page: Page): Promise<unknown[]> =>
  page.evaluate(() => TORV.App.doc.serialize().regions.map(({ id, x, y }) => [id, x, y]));

/** As another program puts it on the clipboard. */
const pega = (page: Page, tipo: string, texto: string): Promise<void> =>
  page.evaluate(
    ([t, dice]) => {
      const clipboardData = new DataTransfer();
      clipboardData.setData(t, dice);
      document.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
    },
    [tipo, texto] as const,
  );

const portapapeles = (page: Page, que: 'copy' | 'paste'): Promise<void> =>
  page.evaluate((q) => (TORV.App as unknown as { clipboard(que: string): void }).clipboard(q), que);

/** What somebody puts on the new line, and how many regions that is. */
const MANERAS: Record<string, (page: Page) => Promise<number>> = {
  async 'three lines'(page) {
    for (const linea of ['p:=1200 kg', 'q:=20 m/s', 'E:=½p·q²=']) {
      await page.keyboard.type(linea);
      await page.keyboard.press('Enter');
    }
    return 3;
  },
  async 'a plot of the ribbon'(page) {
    await page.getByRole('button', { name: 'Gráfica', exact: true }).first().click();
    return 1;
  },
  async 'a text of the ribbon'(page) {
    await page.getByRole('button', { name: 'Texto', exact: true }).first().click();
    await page.keyboard.type(FRASE.repeat(4));
    return 1;
  },
  async 'a pasted formula'(page) {
    await pega(page, 'text/plain', 'b:=3');
    return 1;
  },
  async 'pasted cells'(page) {
    await pega(page, 'text/plain', 't\tx\n1\t2\n2\t4\n');
    return 1;
  },
  async 'copied regions'(page) {
    await portapapeles(page, 'paste');
    return 3;
  },
};

for (const [i, [que, pon]] of Object.entries(MANERAS).entries()) {
  test(`${que}, put in near a page's end, comes before what follows and lies on nothing`, async ({ hoja: page }) => {
    test.setTimeout(segundos(90));
    for (const semilla of [i + 1, i + 11]) {
      const al = azar(semilla);
      await abreHoja(page, al);
      const [antes, sitios] = [await revisa(page), await registros(page)];
      expect({ semilla, ...antes }).toMatchObject({ mal: [] });
      // from the last one to the first, as somebody may choose them
      await page.evaluate(() => TORV.App.doc.select(['r3', 'r2', 'r1']));
      await portapapeles(page, 'copy');
      // of the lines near a page's end, the last of all apart
      const tras = await page.evaluate((n) => {
        const { doc, sheet } = TORV.App;
        const { h: alto } = sheet.pageSize();
        const cerca = [...doc.regions.values()]
          .filter((r) => r.type === 'math' && r.y % alto > alto - 260)
          .slice(0, -1);
        const r = cerca[Math.floor(n * cerca.length)]!;
        sheet.scrollToRegion(r);
        r.focus();
        return r.id;
      }, al());
      await page.keyboard.press('End');
      await page.keyboard.press('Enter');
      const cuantas = await pon(page);
      await expect.poll(() => page.evaluate(() => TORV.App.doc.regions.size)).toBe(sitios.length + cuantas);
      await pasan(page, 400);
      const { orden, mal } = await revisa(page);
      const nuevas = orden.filter((id) => !antes.orden.includes(id));
      const debe = antes.orden.flatMap((id) => (id === tras ? [id, ...nuevas] : [id]));
      expect({ semilla, tras, orden, mal }).toEqual({ semilla, tras, orden: debe, mal: [] });
      await page.evaluate(() => {
        while (TORV.App.doc.history.undo());
      });
      expect(await registros(page)).toEqual(sitios);
    }
  });
}

/** A sheet of short formulas: name, x, y. */
async function abreFormulas(page: Page, formulas: [string, number, number][]): Promise<void> {
  const regions = formulas.map(([id, x, y]) => ({ id, type: 'math', x, y, latex: `${id}\\coloneq 1` }));
  await page.evaluate((hoja) => TORV.App.cambiaHoja(hoja as never), {
    formato: 'torv-1',
    title: '',
    meta: {},
    regions,
  });
}

async function enterTras(page: Page, id: string): Promise<void> {
  await page.evaluate((r) => TORV.App.doc.regions.get(r)!.focus(), id);
  await page.keyboard.press('End');
  await page.keyboard.press('Enter');
}

test('what is put in on a new line comes before what stands a little farther in', async ({ hoja: page }) => {
  for (const que of ['three lines', 'a plot of the ribbon', 'a text of the ribbon', 'a pasted formula']) {
    await abreFormulas(page, [
      ['a', 76, 120],
      ['b', 106, 166],
      ['c', 76, 212],
    ]);
    await enterTras(page, 'a');
    const cuantas = await MANERAS[que]!(page);
    await expect.poll(() => page.evaluate(() => TORV.App.doc.regions.size)).toBe(3 + cuantas);
    await pasan(page, 100);
    const { orden, mal } = await revisa(page);
    const lugares = ['a', 'b', 'c'].map((id) => orden.indexOf(id));
    expect({ que, lugares, mal }).toEqual({ que, lugares: [0, cuantas + 1, cuantas + 2], mal: [] });
  }
});

test('below a line that was pasted between two others there is room for whatever comes next', async ({
  hoja: page,
}) => {
  for (const que of ['a plot of the ribbon', 'a text of the ribbon', 'a pasted formula']) {
    await abreFormulas(page, [
      ['a', 76, 120],
      ['b', 76, 166],
      ['c', 76, 212],
    ]);
    await enterTras(page, 'a');
    await pega(page, 'text/plain', 'm:=5');
    await expect.poll(() => page.evaluate(() => TORV.App.doc.regions.size)).toBe(4);
    await page.evaluate(() => [...TORV.App.doc.regions.values()].at(-1)!.focus());
    await page.keyboard.press('End');
    await page.keyboard.press('Enter');
    await MANERAS[que]!(page);
    await expect.poll(() => page.evaluate(() => TORV.App.doc.regions.size)).toBe(5);
    await pasan(page, 100);
    const { orden, mal } = await revisa(page);
    expect({ que, lugares: ['a', 'b', 'c'].map((id) => orden.indexOf(id)), mal }).toEqual({
      que,
      lugares: [0, 3, 4],
      mal: [],
    });
  }
});

test('below a title between two lines, once it is a text, the next line makes room as below any other', async ({
  hoja: page,
}) => {
  await abreFormulas(page, [
    ['a', 76, 120],
    ['b', 76, 166],
    ['c', 76, 212],
  ]);
  await enterTras(page, 'a');
  await page.keyboard.type('Ejercicio de moles\n');
  await page.getByRole('button', { name: 'Convertir a texto' }).click();
  await page.keyboard.type('d:=5\n');
  await pasan(page, 100);
  const { orden, mal } = await revisa(page);
  expect({ lugares: ['a', 'b', 'c'].map((id) => orden.indexOf(id)), mal }).toEqual({ lugares: [0, 3, 4], mal: [] });
});

test('a line that is carried past others while it is written moves only what it is put on, until that is undone', async ({
  hoja: page,
}) => {
  const lineas: [string, number, number][] = [
    ['a', 76, 120],
    ['b', 76, 166],
    ['c', 76, 212],
    ['d', 76, 320],
  ];
  await abreFormulas(page, lineas);
  await page.locator('.torv-region[data-id=a]').click();
  const asa = (await page.locator('.torv-ctx-region:visible').boundingBox())!;
  const [x, y] = [asa.x + asa.width / 2, asa.y + asa.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  for (let i = 1; i <= 9; i++) {
    await page.mouse.move(x, y + 20 * i * (await page.evaluate(() => TORV.App.sheet.zoom)));
    await pasan(page, 20);
  }
  await page.mouse.up();
  await pasan(page, 100);
  const alturas = () => page.evaluate(() => [...TORV.App.doc.regions.values()].map((r) => r.y));
  const [a, b, c, d] = await alturas();
  expect([b, c]).toEqual([166, 212]);
  expect(a).toBeGreaterThan(280);
  expect(d).toBeGreaterThan(320);
  await page.keyboard.press('Control+z');
  await expect.poll(alturas).toEqual(lineas.map(([, , alto]) => alto));
});

test('a copied exercise stands whole below it, and before the next one', async ({ hoja: page }) => {
  const texto = (id: string, y: number) => ({ id, type: 'text', x: 76, y, w: 560, cuadro: { tipo: 'ejercicio' } });
  const linea = (id: string, y: number) => ({ id, type: 'math', x: 76, y, latex: `${id}\\coloneq 1` });
  const regions = [texto('uno', 120), linea('a', 220), linea('b', 266), texto('dos', 320), linea('c', 420)];
  await page.evaluate((hoja) => TORV.App.cambiaHoja(hoja as never), {
    formato: 'torv-1',
    title: '',
    meta: {},
    regions,
  });
  await page.evaluate(() => {
    const { doc, sheet } = TORV.App;
    doc.select(['b', 'uno', 'a']);
    sheet.enfoca();
  });
  await page.keyboard.press('Control+d');
  await expect.poll(() => page.evaluate(() => TORV.App.doc.regions.size)).toBe(8);
  await pasan(page, 100);
  const { orden, mal } = await revisa(page);
  const tipos = await page.evaluate((ids) => ids.map((id) => TORV.App.doc.regions.get(id)!.type), orden.slice(3, 6));
  expect({ orden: [...orden.slice(0, 3), ...orden.slice(6)], tipos, mal }).toEqual({
    orden: ['uno', 'a', 'b', 'dos', 'c'],
    tipos: ['text', 'math', 'math'],
    mal: [],
  });
});

test('an exercise pasted where somebody has pressed keeps its lines below its text, which is as wide as the page', async ({
  hoja: page,
}) => {
  const regions = [
    { id: 'uno', type: 'text', x: 76, y: 120, caja: 'pagina', cuadro: { tipo: 'ejercicio' } },
    { id: 'a', type: 'math', x: 76, y: 220, latex: 'a\\coloneq 1' },
  ];
  await page.evaluate((hoja) => TORV.App.cambiaHoja(hoja as never), {
    formato: 'torv-1',
    title: '',
    meta: {},
    regions,
  });
  const distancias = () =>
    page.evaluate(() => {
      const { doc } = TORV.App;
      const [textos, lineas] = ['text', 'math'].map((t) => [...doc.regions.values()].filter((r) => r.type === t));
      return lineas!.map((r, i) => r.x - textos![i]!.x);
    });
  const [antes] = await distancias();
  await page.evaluate(() => {
    TORV.App.doc.select(['uno', 'a']);
    TORV.App.sheet.enfoca();
  });
  await portapapeles(page, 'copy');
  const papel = (await page.locator('#torv-paper').boundingBox())!;
  await page.mouse.click(papel.x + 500, papel.y + 500);
  await portapapeles(page, 'paste');
  await expect.poll(distancias).toEqual([antes, antes]);
});
