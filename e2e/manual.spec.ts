import type { Page } from '@playwright/test';
import { EJEMPLOS_COMENTADOS } from '../src/datos/ejemplos-comentados';
import { coincide } from '../src/datos/ejemplos-comentados/compara.prueba';
import { EJEMPLOS } from '../src/ui/manual/catalogo';
import { abre, expect, pulsaPapel, segundos, test } from './programa';

/** What the sheet shows of each formula, as far as this test reads it. */
interface Leida {
  tipo: string;
  latex: string;
  texto: string;
  error: string;
  /** How far its contents go beyond its frame, over what stands below. */
  sobra: number;
}

const lee = (page: Page): Promise<Leida[] | null> =>
  page.evaluate(() => {
    interface Region {
      type: string;
      el?: Element;
      data?: { latex?: string };
      lastResult?: { error?: string; needsSymbolic?: boolean; display?: { texto?: string } };
      _symbolic?: { pending?: boolean; ok?: boolean; error?: string; texto?: string; latex?: string };
    }
    const { doc } = (globalThis as never as { TORV: { App: { doc: { regions: Map<string, Region> } } } }).TORV.App;
    const regiones = [...doc.regions.values()];
    const espera = (r: Region): boolean =>
      !r.el ||
      (r.type === 'math' && !r.lastResult) ||
      /todavía está calculando/.test(r.lastResult?.error ?? '') ||
      Boolean(r.type === 'math' && r.lastResult?.needsSymbolic && (!r._symbolic || r._symbolic.pending));
    if (regiones.length === 0 || regiones.some(espera)) return null;
    return regiones.map((r) => {
      const exacta = r.lastResult?.needsSymbolic ? r._symbolic : null;
      return {
        tipo: r.type,
        latex: r.data?.latex ?? '',
        texto: exacta ? `${exacta.texto ?? ''} ${exacta.latex ?? ''}` : (r.lastResult?.display?.texto ?? ''),
        error: r.lastResult?.error ?? exacta?.error ?? '',
        sobra: r.el!.scrollHeight - r.el!.clientHeight,
      };
    });
  });

/** What the sheet holds, once nothing is being worked out any more. */
async function calculadas(page: Page): Promise<Leida[]> {
  let leidas: Leida[] | null = null;
  await expect
    .poll(async () => (leidas = await lee(page)) !== null, { timeout: segundos(90), intervals: [50] })
    .toBe(true);
  return leidas!;
}

/** Opens an example and waits until nothing is being worked out any more. */
async function carga(page: Page, id: string): Promise<Leida[]> {
  await page.evaluate(async (id) => {
    const { App, Manual } = (globalThis as never as { TORV: never }).TORV as {
      App: { _cargas: number; _sinArchivo: boolean };
      Manual: { carga(id: string): void };
    };
    const antes = App._cargas;
    App._sinArchivo = false;
    Manual.carga(id);
    while (App._cargas === antes) await new Promise((sigue) => setTimeout(sigue, 20));
  }, id);
  return calculadas(page);
}

const verdades = new Map(
  EJEMPLOS_COMENTADOS.flatMap((p) => p.areas.flatMap((a) => a.ejemplos.flatMap((e) => e.regiones)))
    .filter((r) => r.espera ?? r.esperaRe ?? r.esperaError)
    .map((r) => [r.latex, r]),
);

function fallo({ latex, texto, error, sobra }: Leida): string {
  if (sobra > 12) return `${sobra} px no caben en su marco`;
  const { espera, esperaRe, esperaError } = verdades.get(latex) ?? {};
  if (esperaError) return error.includes(esperaError) ? '' : `sin su error: ${error || texto}`;
  if (error) return error;
  if (esperaRe) return new RegExp(esperaRe).test(texto) ? '' : `${texto}, y no ${esperaRe}`;
  if (!espera) return '';
  return texto.split(' ').length > 1 && texto.trim().startsWith(espera)
    ? ''
    : coincide(texto.trim(), espera)
      ? ''
      : `${texto}, y no ${espera}`;
}

const GRUPOS = 4;
for (let g = 0; g < GRUPOS; g++) {
  test(`every example sheet opens without an error and gives what it says, ${g + 1} of ${GRUPOS}`, async ({
    page,
    casas,
  }) => {
    test.setTimeout(segundos(600));
    await abre(page, casas.servidor);
    await page.waitForFunction(() => 'Manual' in (globalThis as never as { TORV: object }).TORV);
    const fallos: string[] = [];
    // GeoGebra comes from the network
    for (const { id } of EJEMPLOS.filter((e, i) => i % GRUPOS === g && e.id !== 'geogebra')) {
      for (const r of await carga(page, id)) {
        const mal = fallo(r);
        if (mal) fallos.push(`${id}: ${r.tipo} ${r.latex} → ${mal}`);
      }
    }
    expect(fallos).toEqual([]);
  });
}

test('every formula that the manual says how to write is answered when it is typed so', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await page.keyboard.press('F1');
  const ventana = page.locator('.torv-man-contenido');
  await page.getByRole('button', { name: 'Todo', exact: true }).click();
  const hojas = await ventana.evaluate((nodo) => {
    // what is written into parts of a circuit and into vectors has fields of its own
    const articulos = [...nodo.querySelectorAll('article:not([id*="-valores"])')];
    const seguidas = articulos.flatMap((a) => [...a.querySelectorAll('.torv-man-demo')].map((d) => d.textContent));
    const sueltas = articulos
      .flatMap((a) => [...a.querySelectorAll('table')])
      .filter((tabla) => tabla.querySelector('th')?.textContent === 'Se escribe')
      .flatMap((tabla) => [...tabla.querySelectorAll('td:first-child code')].map((c) => c.textContent));
    return [...seguidas, ...sueltas].map((hoja) => hoja.split('\n'));
  });
  expect(hojas.length).toBeGreaterThan(25);
  await page.keyboard.press('Escape');
  for (const lineas of hojas) {
    await page.evaluate(() => {
      const { App } = (globalThis as never as { TORV: { App: { doc: { load(hoja: object): void } } } }).TORV;
      App.doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [] });
    });
    await pulsaPapel(page, 120, 60);
    for (const linea of lineas) {
      await page.keyboard.type(linea.replace(/[→π]/g, (signo) => ({ '→': '->', π: 'pi' })[signo]!));
      await page.keyboard.press('Enter');
    }
    await page.keyboard.press('Escape');
    const contestan = async (): Promise<string[]> =>
      (await calculadas(page))
        .filter(({ latex }) => latex)
        .map(
          ({ latex, texto, error }) => error || (/(=|\\to)\s*$/.test(latex) && !texto.trim() ? `${latex}?` : 'bien'),
        );
    await expect.poll(contestan, { message: lineas.join(' | '), intervals: [50] }).toEqual(lineas.map(() => 'bien'));
  }
});

test('a teacher finds how something is done, by keys alone', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await page.keyboard.press('F1');
  const campo = page.getByRole('searchbox', { name: 'Buscar en el manual' });
  await expect(campo).toBeFocused();
  await campo.fill('nada que exista');
  await expect(page.locator('.torv-man-cuenta')).toHaveText('Nada con «nada que exista»');
  await campo.fill('imprimir');
  await expect(page.locator('.torv-man-contenido mark').first()).toHaveText(/imprimir/i);
  const antes = await page.locator('.torv-man-entrada[aria-current]').textContent();
  await page.keyboard.press('Enter');
  await expect(page.locator('.torv-man-entrada[aria-current]')).not.toHaveText(antes!);
  await campo.fill('quimica');
  await expect(page.locator('.torv-man-entrada[aria-current]')).toHaveText('Química');
  await expect(page.locator('.torv-man-contenido mark').first()).toHaveText(/^química$/i);
  await campo.fill('unidades');
  await expect(page.locator('.torv-man-entrada[aria-current]')).toHaveText('Unidades');
  await page.keyboard.press('Escape');
  await expect(campo).toHaveValue('');
  await page.keyboard.press('Escape');
  await expect(campo).toBeHidden();
});

test('the manual comes back as it was when its example is declined', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await page.mouse.click(400, 500);
  await page.keyboard.type('2+2=');
  await page.keyboard.press('Escape');
  await page.keyboard.press('F1');
  const campo = page.getByRole('searchbox', { name: 'Buscar en el manual' });
  await campo.fill('estequiometría');
  const enlace = page.locator('[data-man-ejemplo="lab-termo"]');
  await enlace.click();
  await page.getByRole('button', { name: 'Cancelar' }).click();
  await expect(campo).toHaveValue('estequiometría');
  await expect(enlace).toBeFocused();
  await enlace.click();
  await page.getByRole('button', { name: 'Continuar' }).click();
  await expect(page.locator('#torv-title')).toHaveValue('Gases');
});

test('an example leaves no hole in the middle of a page', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await page.waitForFunction(() => 'Manual' in (globalThis as never as { TORV: object }).TORV);
  await carga(page, 'comentados-edo');
  /** Blank stretches that do not end at the top of a page. */
  const huecos = (): Promise<string[]> =>
    page.evaluate(() => {
      interface Region {
        bounds(): { y: number; h: number };
        data: { latex?: string };
        type: string;
      }
      const { doc } = (globalThis as never as { TORV: { App: { doc: { regions: Map<string, Region> } } } }).TORV.App;
      const PAGINA = 1056;
      let fin = 0;
      return [...doc.regions.values()]
        .map((r) => ({ ...r.bounds(), que: `${r.type} ${r.data.latex ?? ''}` }))
        .sort((a, b) => a.y - b.y)
        .flatMap(({ y, h, que }) => {
          const hueco = y - fin;
          fin = Math.max(fin, y + h);
          return hueco > 150 && y % PAGINA > 200 ? [`${Math.round(hueco)} px above ${que}`] : [];
        });
    });
  await expect.poll(huecos, { timeout: segundos(30) }).toEqual([]);
});
