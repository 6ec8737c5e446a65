// What the keyboard of a phone writes arrives: a word there is a composition until something ends it.
import type { Page } from '@playwright/test';
import type { RegionRecord } from '../src/core/documento';
import type { TORV as Modulos } from '../src/torv';
import { tecladoDeTelefono } from '../tools/telefono';
import { abre, expect, pasan, test } from './programa';

declare const TORV: typeof Modulos;

test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });

interface Sitio {
  region: RegionRecord;
  campo: string;
  escribe: string;
  /** What the sheet then holds. */
  queda: string;
  /** Whether a pause makes a step there, or only who leaves the field. */
  pasos?: 'con pausas' | 'al salir';
}

const HOJA = { hojas: [{ nombre: 'A', celdas: [[['s', 'a'], null], [['n', 4]]] }] };
const TABLA = '<table><tbody><tr><td>a</td><td>b</td></tr></tbody></table>';

/** A place of each kind where one writes. */
const SITIOS: Record<string, Sitio> = {
  text: {
    region: { type: 'text', w: 300, html: '<p>a</p>' },
    campo: '.torv-tx-body',
    escribe: ' Según Ángel, $v^2$ es',
    queda: String.raw`<p>a Según Ángel, <span class=\"torv-tex\" data-latex=\"v^2\">`,
    pasos: 'con pausas',
  },
  'table of a text': {
    region: { type: 'text', w: 300, html: TABLA },
    campo: 'td',
    escribe: 'ño 2026',
    queda: '<td>año 2026</td>',
    pasos: 'con pausas',
  },
  formula: {
    region: { type: 'math', latex: 'a' },
    campo: '.torv-mf-sitio',
    escribe: ':=2^3+b',
    queda: '"a:=2^3+b"',
    pasos: 'con pausas',
  },
  'value table': {
    region: { type: 'table' },
    campo: 'input[aria-label="Expresión de la columna 2"]',
    escribe: '-x^2+3x',
    queda: '"-x^2+3x"',
    pasos: 'con pausas',
  },
  matrix: {
    region: { type: 'matrix', cells: [['', '']] },
    campo: 'input[aria-label="Celda 1,1"]',
    escribe: '-2^a',
    queda: '"-2^a"',
    pasos: 'con pausas',
  },
  curve: {
    region: { type: 'plot', w: 340, h: 300, traces: [{ tipo: 'fx', expr: 'x' }] },
    campo: 'input[aria-label="Fórmula en x"]',
    escribe: '^2-sen(x)',
    queda: '"x^2-sen(x)"',
    pasos: 'con pausas',
  },
  Python: {
    region: { type: 'code', w: 340, code: 'a' },
    campo: '.cm-content',
    escribe: ' = [2, "año"]',
    queda: String.raw`"a = [2, \"año\"]"`,
    pasos: 'con pausas',
  },
  spreadsheet: {
    region: { type: 'hojacalc', w: 340, h: 300, libro: HOJA },
    campo: '.torv-hc-celda[data-r="0"][data-c="1"]',
    escribe: '=A2^2+raiz(9)',
    queda: '["n",19,null,"A2^2+SQRT(9)"]',
    pasos: 'al salir',
  },
  name: {
    region: { type: 'slider', name: 'a' },
    campo: 'input[aria-label^="Nombre"]',
    escribe: '_max',
    queda: '"a_max"',
    pasos: 'al salir',
  },
  laboratory: {
    region: { type: 'lab-optica', campos: { R: '' } },
    campo: 'input[aria-label^="radio R"]',
    escribe: '-14,5',
    queda: '"R":"-14,5"',
  },
};

/** Opens a sheet with one region, which a finger then chooses, and writes at the end of its field. */
async function entra(page: Page, { region, campo }: Sitio): Promise<void> {
  await page.evaluate(async (r) => {
    await TORV.Document!.asegura([r.type]);
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: '', meta: {}, regions: [{ id: 'r', x: 20, y: 40, ...r }] });
    // something to undo
    TORV.App!.doc.move('r', 20, 60);
    TORV.App!.sheet.setZoom(1);
  }, region);
  const sitio = page.locator(campo).first();
  const dentro = (): Promise<boolean> =>
    page.evaluate(() => !!document.activeElement?.matches('input, math-field, [contenteditable]'));
  if (region.type === 'plot') {
    await page.locator('.torv-region').tap();
    await page.getByRole('button', { name: 'Editar', exact: true }).tap();
  }
  await sitio.tap();
  await pasan(page, 50);
  // the first tap may only choose the region
  if (!(await dentro())) await sitio.tap();
  await expect.poll(dentro).toBe(true);
  await page.keyboard.press('End');
}

async function telefonoDe(page: Page): Promise<ReturnType<typeof tecladoDeTelefono>> {
  const sesion = await page.context().newCDPSession(page);
  return tecladoDeTelefono(() => sesion);
}

/** What the sheet holds, as it would be saved. */
const guardado = (page: Page): Promise<string> =>
  page.evaluate(() => JSON.stringify(TORV.App!.doc.serialize().regions));

test('what a phone writes arrives in every place where one writes', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  const { escribe } = await telefonoDe(page);
  for (const [nombre, sitio] of Object.entries(SITIOS)) {
    await entra(page, sitio);
    await escribe(sitio.escribe);
    if (!/text|Python/.test(nombre)) await page.keyboard.press('Enter');
    await expect.poll(() => guardado(page), nombre).toContain(sitio.queda);
  }
});

test('Deshacer takes back the word that is being written, and it alone; Rehacer brings it back', async ({
  page,
  casas,
}) => {
  await abre(page, casas.servidor);
  const { compone, escribe } = await telefonoDe(page);
  const boton = {
    undo: () => page.getByRole('button', { name: 'Deshacer' }).tap(),
    redo: () => page.evaluate(() => void TORV.App!.command('redo')),
  };
  const tecla = {
    undo: () => page.keyboard.press('Control+z'),
    redo: () => page.keyboard.press('Control+Shift+z'),
  };
  for (const [nombre, sitio] of Object.entries(SITIOS).filter(([, { pasos }]) => pasos)) {
    for (const historia of /text|formula/.test(nombre) ? [boton, tecla] : [boton]) {
      const va = async (sentido: 'undo' | 'redo', hasta: string): Promise<void> => {
        await historia[sentido]();
        await expect.poll(() => guardado(page), `${nombre}, ${sentido}`).toContain(hasta);
      };
      await entra(page, sitio);
      const estados = [await guardado(page)];
      // one letter each: a slow machine makes no pause in them
      await escribe('p');
      if (sitio.pasos === 'con pausas') {
        await page.evaluate(() => TORV.App!.doc.asienta());
        estados.push(await guardado(page));
      }
      await compone('q');
      await va('undo', estados.at(-1)!);
      await va('redo', 'pq');
      estados.push(await guardado(page));
      for (const estado of estados.slice(0, -1).reverse()) await va('undo', estado);
      for (const estado of estados.slice(1)) await va('redo', estado);
    }
  }
});

test('a button works with the word that is being written', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  const { compone, escribe } = await telefonoDe(page);
  await entra(page, SITIOS.text!);
  await compone('b');
  await page.getByRole('button', { name: 'Negrita' }).tap();
  await escribe(' c');
  await expect.poll(() => guardado(page)).toContain('<p>ab<b>&nbsp;c</b></p>');
});
