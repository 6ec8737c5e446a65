import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import type { Modulos } from '../src/torv';
import { abre, expect, provoca, segundos, test } from './programa';

declare const TORV: Modulos;

const HOJA = {
  formato: 'torv-1',
  title: 'Guía',
  meta: {
    pagina: {
      tamano: 'carta',
      hf: { diseno: 'banda', color: '#1f4fb5', enc: { izq: 'Colegio San José' }, pie: { der: 'Taller' } },
    },
  },
  regions: [
    {
      type: 'text',
      x: 80,
      y: 140,
      w: 600,
      html: '<p><span style="font-family: var(--letra-caveat); font-size: 32px">La pluma y la piedra</span></p>',
    },
    { type: 'math', x: 80, y: 240, latex: 'v:=3+1' },
  ],
};

async function exporta(page: Page, formato: string): Promise<Buffer> {
  await page.evaluate(() => void TORV.Archivo.exportar());
  const descarga = page.waitForEvent('download', { timeout: segundos(60) });
  await page.getByRole('dialog').getByRole('button', { name: formato }).click();
  return readFile(await (await descarga).path());
}

/** How many points of two pictures differ clearly. */
const distintos = (page: Page, fotos: readonly Buffer[]): Promise<number> =>
  page.evaluate(
    async (datos) => {
      const [a, b] = await Promise.all(
        datos.map(async (dato) => {
          const bytes = Uint8Array.from(atob(dato), (c) => c.charCodeAt(0));
          const foto = await createImageBitmap(new Blob([bytes]));
          const ctx = new OffscreenCanvas(foto.width, foto.height).getContext('2d')!;
          ctx.drawImage(foto, 0, 0);
          return ctx.getImageData(0, 0, foto.width, foto.height).data;
        }),
      );
      return a!.length === b!.length ? a!.filter((v, k) => Math.abs(v - b![k]!) > 64).length : Number.POSITIVE_INFINITY;
    },
    fotos.map((foto) => foto.toString('base64')),
  );

test('the sheet is exported alike from disk: with its letters, its icons and its letterhead', async ({
  page,
  casas,
}) => {
  // whoever draws the picture asks for the style sheet, which no page may read from disk
  provoca(/style-.*css|ERR_FAILED/);
  const fotos: Buffer[] = [];
  for (const casa of ['servidor', 'disco'] as const) {
    await abre(page, casas[casa]);
    await page.evaluate((hoja) => TORV.App.cambiaHoja(hoja as never), HOJA);
    await expect(page.locator('.torv-hf.is-enc')).toHaveText('Colegio San José');
    await expect(page.locator('.torv-result')).toContainText('4');
    await page.evaluate(() => document.fonts.ready);
    // on a busy machine, each letter that a picture asks for takes as long
    await page.route('**/*.woff2', async (ruta) => {
      await new Promise((sigue) => setTimeout(sigue, 3500));
      await ruta.continue();
    });
    fotos.push(await exporta(page, 'Imagen'));
  }
  expect(await distintos(page, fotos)).toBeLessThan(200);

  const web = (await exporta(page, 'Página web')).toString();
  expect(web).toMatch(/@font-face\{font-family:"Caveat";[^}]*src:url\(data:font\/woff2;base64,.{9999}/);
});

/** Something of each kind that answers, with what only its answer says. */
const CON_RESPUESTA: readonly [registro: Record<string, unknown>, dice: string][] = [
  [{ type: 'math', latex: 'F:=12{,}5\\cdot 7{,}13' }, ''],
  [{ type: 'math', latex: 'F\\cdot 3=' }, '267{,}375'],
  [{ type: 'text', html: '<p>Vale <span class="torv-vivo" data-expr="F*7"></span></p>' }, '623{,}875'],
  [{ type: 'text', html: '<p>Sale 98,765 m.</p>', cuadro: { tipo: 'solucion', titulo: '' } }, '98,765'],
  [{ type: 'table', variable: 't', from: 0, to: 7, step: 1, columns: [{ head: 'x', expr: '3.7*t^2' }] }, '181,3'],
  [{ type: 'matrix', name: 'M', rows: 1, cols: 1, cells: [['4']] }, ''],
  [{ type: 'plot', h: 300, traces: [{ tipo: 'fx', expr: 'x^2-3', variable: 'x', notables: true }] }, '(1,73'],
  [{ type: 'solve', given: ['2x+3y=13{,}7', 'x-y=1{,}1'], find: 'x, y' }, '3{,}4'],
  [{ type: 'solve', modo: 'operacion', op: 'triangulo', datos: { a: '4', b: '9', C: '50' } }, '7{,}12'],
  [
    {
      type: 'programa',
      prog: { nombre: 'p', params: [], cuerpo: [{ t: 'linea', id: 'l', txt: '17.3*4.9' }] },
    },
    '84{,}77',
  ],
  [
    {
      type: 'code',
      name: 'k',
      code: 'resultado = 7.7*8.3',
      outputs: { stdout: 'sale 63.91', repr: null, resultado: 63.91, error: null, figuras: [], fecha: '' },
    },
    '63.91',
  ],
  [
    {
      type: 'circuito',
      h: 300,
      piezas: [
        { id: 'e', tipo: 'V', a: [0, 8], b: [0, 0], valor: '12 V', rotulo: 'E_1' },
        { id: 'r', tipo: 'R', a: [0, 0], b: [10, 0], valor: '7 kΩ', rotulo: 'R_1' },
      ],
      cables: [
        {
          id: 'c',
          pts: [
            [0, 8],
            [10, 8],
            [10, 0],
          ],
        },
      ],
      tierras: [{ id: 't', p: [0, 8] }],
      vista: { resultados: true },
    },
    '1,714\u00a0mA',
  ],
  [{ type: 'lab-triangulos', pestana: 'datos' }, '6{,}245'],
  [{ type: 'lab-financiera', pestana: 'compuesto' }, 'M(t)'],
  [{ type: 'lab-fisica', pestana: 'parabolico' }, '10,2 m'],
  [
    {
      type: 'hojacalc',
      libro: { hojas: [{ nombre: 'A', celdas: [[['n', 4.1]], [['n', 33.702, '33,702', 'A1*8.22']]] }] },
    },
    '33,702',
  ],
];

test('what is handed out tells no answer, and the web page tells all', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  const regions = CON_RESPUESTA.map(([r], i) => ({ w: 600, ...r, x: 80, y: 80 + 700 * i }));
  await page.evaluate((hoja) => TORV.App.cambiaHoja(hoja as never), { ...HOJA, title: 'Repaso', regions });
  const cuerpo = async (formato: string): Promise<string> => {
    const html = (await exporta(page, formato)).toString();
    return html.slice(html.indexOf('<body>'));
  };
  const [web, taller] = [await cuerpo('Página web'), await cuerpo('Taller')];
  for (const pagina of [web, taller]) expect.soft(pagina).toContain('Resolver un triángulo. Lado a: 4');
  for (const [registro, dice] of CON_RESPUESTA) {
    if (!dice) continue;
    expect.soft(web, registro.type as string).toContain(dice);
    expect.soft(taller, registro.type as string).not.toContain(dice);
  }
});

test('who reads the sheet while a slider moves has the last values, those far away too', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  const N = 500;
  await page.evaluate(async (n) => {
    await TORV.Document.asegura(['controles']);
    const items = [{ clase: 'deslizador', name: 'm', valor: 1, min: 0, max: 200, paso: 1 }];
    const lee = Array.from({ length: n }, (_, i) => ({
      type: 'math',
      latex: `m+${1000 * i}=`,
      x: 40,
      y: 200 + 50 * i,
    }));
    TORV.App.cambiaHoja({
      formato: 'torv-1',
      title: '',
      meta: {},
      regions: [{ type: 'controles', x: 40, y: 20, items }, ...lee],
    } as never);
  }, N);
  const respuestas = page.locator('.torv-math .torv-result');
  await expect(respuestas).toHaveCount(N);
  await expect(respuestas.last()).toHaveAttribute('title', String(1000 * (N - 1) + 1));

  /** How many formulas show what belongs to a value: right after a drag, and once somebody has asked for the sheet. */
  const arrastra = (hasta: number): Promise<[antes: number, leida: number]> =>
    page.evaluate(async (valor) => {
      const pista = document.querySelector<HTMLInputElement>('.torv-ct-rng')!;
      for (let v = valor - 20; v <= valor; v++) {
        pista.value = String(v);
        pista.dispatchEvent(new Event('input'));
        if (v < valor) await new Promise(requestAnimationFrame);
      }
      const alDia = (): number =>
        [...document.querySelectorAll<HTMLElement>('.torv-math .torv-result')].filter(
          (r, i) => r.title === String(1000 * i + valor),
        ).length;
      const antes = alDia();
      const lista = TORV.Archivo.preparaExporta(TORV.App.doc);
      const leida = alDia();
      await lista;
      return [antes, leida];
    }, hasta);

  const [antes, leida] = await arrastra(60);
  expect(antes).toBeLessThan(N);
  expect(leida).toBe(N);

  await page.locator('.torv-ct-rng').evaluate((pista: HTMLInputElement) => {
    pista.value = '90';
    pista.dispatchEvent(new Event('input'));
    pista.dispatchEvent(new Event('change'));
  });
  const malas = (): Promise<number> =>
    respuestas.evaluateAll(
      (todas) => todas.filter((r, i) => (r as HTMLElement).title !== String(1000 * i + 90)).length,
    );
  await expect.poll(malas).toBe(0);
});
