import type { Modulos } from '../src/torv';
import { abre, expect, pulsaPapel, test } from './programa';

declare const TORV: Modulos;

// As fast as a good typist.
const RITMO = { delay: 30 };

for (const casa of ['servidor', 'disco'] as const) {
  test(`a formula uses the one above and answers with its unit: ${casa}`, async ({ page, casas }) => {
    await abre(page, casas[casa]);
    await page.locator('#torv-paper').click({ position: { x: 200, y: 120 } });
    await page.keyboard.type('v:=72km/h', RITMO);
    await page.keyboard.press('Enter');
    await page.keyboard.type('v*10s=', RITMO);
    const respuesta = page.locator('.torv-region').nth(1);
    await expect(respuesta).toContainText('200');
    await expect(respuesta.locator('math-field')).toBeFocused();
  });
}

for (const titulo of ['Un coche rojo sale', '3. Extremos relativos', 'Un tren sale a las 8:00 de Madrid a 90 km/h']) {
  test(`«${titulo}», typed on the paper, becomes a text with its blanks`, async ({ hoja: page }) => {
    await pulsaPapel(page, 200, 120);
    await page.keyboard.type(titulo, RITMO);
    await page.keyboard.press('Enter');
    await expect(page.locator('.torv-region').getByRole('button')).toHaveText(['Convertir a texto']);
    await page.getByRole('button', { name: 'Convertir a texto' }).click();
    await expect(page.getByText(titulo, { exact: true })).toBeVisible();
    // the caret had left it: one goes on below
    await page.keyboard.type('2+3=', RITMO);
    await expect(page.locator('.torv-region').nth(1)).toContainText('5');
    await expect(page.getByText(titulo, { exact: true })).toBeVisible();
  });
}

test('what the mouse chooses in one formula is pasted into another', async ({ hoja: page }) => {
  await pulsaPapel(page, 200, 120);
  await page.keyboard.type('3*7', RITMO);
  await page.keyboard.press('Enter');
  const caja = (await page.locator('math-field').boundingBox())!;
  const y = caja.y + caja.height / 2;
  await page.mouse.move(caja.x + 1, y);
  await page.mouse.down();
  await page.mouse.move(caja.x + caja.width, y, { steps: 8 });
  await page.mouse.up();
  await page.keyboard.press('Control+c');
  await page.keyboard.press('Enter');
  await page.keyboard.type('2+', RITMO);
  await page.keyboard.press('Control+v');
  await page.keyboard.type('=', RITMO);
  await expect(page.locator('.torv-region').nth(1)).toContainText('23');
});

test('of marks copied with their names a formula takes the marks, and more than it can hold is refused in words', async ({
  hoja: page,
}) => {
  const pega = (texto: string): Promise<unknown> =>
    page.locator('math-field').evaluate((campo, copiado) => {
      const clipboardData = new DataTransfer();
      clipboardData.setData('text/plain', copiado);
      const dentro = campo.shadowRoot!.querySelector('[contenteditable]')!;
      dentro.dispatchEvent(
        new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true, composed: true }),
      );
    }, texto);
  await pulsaPapel(page, 200, 120);
  await page.keyboard.type('media(', RITMO);
  await pega('1\t2\n'.repeat(10_000));
  await expect(page.getByText('Son demasiados datos para una fórmula')).toBeVisible();
  await pega('Alumno\tNota\nAna\t7,5\nLuis\tNP\nEva\t9\n');
  await expect(page.locator('.torv-region')).toContainText('8,25');
  await expect(page.getByText('Quedó fuera de los datos: «Luis».')).toBeVisible();
});

/** What a teacher writes on the board, and what the sheet answers: results as they are spoken, with a decimal comma. */
const CLASE = [
  ['v_0:=72 km/h=m/s', '20 m/s'],
  ['alpha:=35º', '35°'],
  ['g:=9,8 m/s^2', '9,8 m/s² · aceleración'],
  ['m:=80 kg', '80 kg · masa'],
  ['v_y:=v_0*sen(alpha)=', '11,4715 m/s'],
  ['t_s:=v_y/g=', '1,17056 s'],
  ['h_max:=v_y^2/(2g)=cm', '671,408 cm'],
  ['R:=v_0^2*sen(2alpha)/g=', '38,3548 m'],
  ['E_c:=1/2 m v_0^2=kJ', '16 kJ'],
  ['x(t):=v_0*cos(alpha)*t', 'x(t)'],
  ['x(2 s)=', '32,7661 m'],
  ['v_f:=v_0+g*3 s=km/h', '177,84 km/h'],
  ['F:=m*9,8 m/s^2=', '784 N'],
  ['P:=F/(20 cm)^2=kPa', '19,6 kPa'],
  ['lambda:=550 nm', '550 nm · longitud'],
  ['E_f:=h*c/lambda=eV', '2,25426 eV'],
  ['q_1:=3 uC', '3 μC · carga'],
  ['F_e:=k_e*q_1^2/(20 cm)^2=', '2,0222 N'],
  ['sqrt(3^2+4^2)+3 1/2=', '8,5'],
  ['rho:=1,2 g/cm^3=kg/m^3', '1200 kg/m³'],
] as const;

test('a physics lesson, typed in haste and corrected', async ({ hoja: page }) => {
  test.slow();
  await pulsaPapel(page, 120, 60);
  const resultados = async (): Promise<(string | null)[]> =>
    page
      .locator('.torv-result')
      .evaluateAll((todos) =>
        todos.map((n) => n.querySelector('[role=img]')?.getAttribute('aria-label') ?? n.textContent),
      );
  for (const [formula] of CLASE) {
    await page.keyboard.type(formula, RITMO);
    await page.keyboard.press('Enter');
  }
  const esperados = CLASE.map(([, resultado]) => resultado);
  await expect.poll(resultados).toEqual(esperados);

  // a correction in the first formula reaches all that hang on it, and is taken back with them
  const pasos = (): Promise<number> => page.evaluate(() => TORV.App.doc.history.pila.length);
  const antes = await pasos();
  await page
    .locator('.torv-region')
    .first()
    .locator('math-field')
    .click({ position: { x: 4, y: 20 } });
  await page.keyboard.press('End');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('min', RITMO);
  await page.keyboard.press('Enter');
  await expect.poll(async () => (await resultados())[0]).toBe('1200 m/min');
  // a busy machine may have taken a pause between two keys for one of the typist
  for (let n = await pasos(); n > antes; n--) await page.keyboard.press('Control+z');
  await expect.poll(resultados).toEqual(esperados);
});
