import { hazDocx, li, lista, p, t } from '../src/math/documentos/docx/documento.prueba';
import { abre, expect, test } from './programa';

const ECUACION = '<m:oMath><m:r><m:t>x=5</m:t></m:r></m:oMath>';
const archivo = (name: string, datos: Uint8Array) => ({ name, mimeType: '', buffer: Buffer.from(datos) });

test('a document chosen in the ribbon comes with its formulas, and one undo takes all of it away', async ({
  page,
  casas,
}) => {
  await abre(page, casas.disco);
  const elige = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Word', exact: true }).click();
  const docx = hazDocx({ cuerpo: p(t('Sea ') + ECUACION) + li('uno') + li('dos'), listas: lista(1, 'decimal') });
  await (await elige).setFiles(archivo('guía.docx', docx));
  await expect(page.getByRole('dialog')).toContainText('1 ecuación de Office');
  await page.keyboard.press('Enter');
  const texto = page.locator('.torv-region ol');
  await expect(texto).toContainText('unodos');
  await expect(page.locator('.torv-region .torv-tex .katex')).toBeVisible();
  await page.keyboard.press('Control+z');
  await expect(texto).toHaveCount(0);
});

test('a page of a PDF comes as a picture; the next file waits for its turn', async ({ page, casas }) => {
  await page.setContent('<h1>Ejercicio 1</h1>');
  const pdf = await page.pdf();
  await abre(page, casas.disco);
  const files = [pdf, hazDocx({ cuerpo: p(t('después')) })].map((datos) => Buffer.from(datos).toString('base64'));
  await page.evaluate(([uno, dos]) => {
    const datos = new DataTransfer();
    const bytes = (texto: string) => Uint8Array.from(atob(texto), (c) => c.charCodeAt(0));
    datos.items.add(new File([bytes(uno!)], 'a.pdf'));
    datos.items.add(new File([bytes(dos!)], 'b.docx'));
    const soltar = new DragEvent('drop', {
      dataTransfer: datos,
      clientX: 400,
      clientY: 400,
      bubbles: true,
      cancelable: true,
    });
    document.querySelector('#torv-paper')!.dispatchEvent(soltar);
  }, files);
  await expect(page.getByRole('dialog')).toContainText('«a.pdf» tiene 1 página.');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toContainText('«b.docx» trae:');
  await page.keyboard.press('Enter');
  await expect(page.locator('.torv-region img')).toBeVisible();
  await expect(page.locator('.torv-region', { hasText: 'después' })).toBeVisible();
});
