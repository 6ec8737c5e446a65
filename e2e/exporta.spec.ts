import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import type { Modulos } from '../src/torv';
import { abre, expect, test } from './programa';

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
  const descarga = page.waitForEvent('download', { timeout: 60_000 });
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

test('la hoja sale igual desde el disco: con sus letras, sus iconos y su membrete', async ({ page, casas }) => {
  const fotos: Buffer[] = [];
  for (const casa of ['servidor', 'disco'] as const) {
    await abre(page, casas[casa]);
    await page.evaluate((hoja) => TORV.App.cambiaHoja(hoja as never), HOJA);
    await expect(page.locator('.torv-hf.is-enc')).toHaveText('Colegio San José');
    await expect(page.locator('.torv-result')).toContainText('4');
    await page.evaluate(() => document.fonts.ready);
    fotos.push(await exporta(page, 'Imagen'));
  }
  expect(await distintos(page, fotos)).toBeLessThan(200);

  const web = (await exporta(page, 'Página web')).toString();
  expect(web).toMatch(/@font-face\{font-family:"Caveat";[^}]*src:url\(data:font\/woff2;base64,.{9999}/);
});
