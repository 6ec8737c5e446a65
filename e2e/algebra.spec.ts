import { abre, conModulo, expect, segundos, test } from './programa';

const RITMO = { delay: 20 };

/** Formula as it is typed → what its answer holds. The arrow key leaves an exponent or a fraction. */
const FORMULAS: [teclas: string[], respuesta: string | RegExp][] = [
  [['x^2', '→', '-5x+6=0->'], /x\s*=\s*2.*x\s*=\s*3/],
  [['v=v_0', '→', '+at->'], /t\s*=/],
  [['integral(x^2', '→', ',x,0,3)='], '9'],
];

for (const casa of ['servidor', 'disco'] as const) {
  test(`formulas that ask for algebra answer with the exact result: ${casa}`, async ({ page, casas }) => {
    await abre(page, casas[casa]);
    await page.locator('#torv-paper').click({ position: { x: 120, y: 80 } });
    for (const [k, [teclas, respuesta]] of FORMULAS.entries()) {
      for (const trozo of teclas) {
        if (trozo === '→') await page.keyboard.press('ArrowRight');
        else await page.keyboard.type(trozo, RITMO);
      }
      await page.keyboard.press('Enter');
      const resultado = page.locator('.torv-region .torv-result').nth(k);
      // While the engine starts the formula says so.
      if (k === 0) await expect(resultado).toContainText('motor simbólico');
      await expect(resultado).toHaveClass(/is-symbolic-ok/, { timeout: segundos(60) });
      await expect(resultado).toContainText(respuesta);
    }
    await expect(page.locator('.torv-engine[data-engine="sympy"]')).toHaveAttribute('data-state', 'ok');
  });
}

for (const [cuando, hidden] of [
  ['the page rests', false],
  ['the first formula is typed', true],
] as const) {
  test(`the engine starts while ${cuando}`, async ({ page, casas }) => {
    // a page that nobody looks at does not rest: there only the writing starts it
    await page.addInitScript((value) => {
      Object.defineProperty(navigator, 'connection', { value: undefined });
      Object.defineProperty(document, 'hidden', { value });
    }, hidden);
    await abre(page, casas.servidor);
    const luz = page.locator('.torv-engine[data-engine="sympy"]');
    await expect(luz).toHaveAttribute('data-state', 'off');
    if (hidden) {
      await page.locator('#torv-paper').click({ position: { x: 120, y: 80 } });
      await page.keyboard.type('a:=', RITMO);
    }
    await expect(luz).toHaveAttribute('data-state', 'ok', { timeout: segundos(60) });
  });
}

test('an exact result changes with the values that it depends on', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await page.locator('#torv-paper').click({ position: { x: 120, y: 80 } });
  for (const formula of ['a:=3', 'ax=6->x']) {
    await page.keyboard.type(formula, RITMO);
    await page.keyboard.press('Enter');
  }
  const resultado = page.locator('.torv-region .torv-result.is-symbolic-ok');
  await expect(resultado).toContainText(/x\s*=\s*2/, { timeout: segundos(60) });
  await page.locator('.torv-region').first().click();
  await page.keyboard.press('End');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('6', RITMO);
  await expect(resultado).toContainText(/x\s*=\s*1/);
});

/** What the page publishes for its Python cells. */
interface Motor {
  ejecutaPython(corrida: { code: string; timeout?: number }): Promise<{ ok: boolean; valor: unknown; error: unknown }>;
  ayudaPython(pregunta: object): Promise<{ n: string }[] | null>;
}

for (const casa of ['servidor', 'disco'] as const) {
  test(`a Python cell without end is stopped, and the next one works: ${casa}`, async ({ page, casas }) => {
    await abre(page, casas[casa]);
    await conModulo(page, 'SymPy');
    const corre = (code: string, timeout?: number) =>
      page.evaluate((c) => (globalThis as unknown as { TORV: { SymPy: Motor } }).TORV.SymPy.ejecutaPython(c), {
        code,
        timeout,
      });
    expect(await corre('a = 6')).toMatchObject({ ok: true });
    expect(await corre('while True: pass', 500)).toMatchObject({ ok: false, error: { tipo: 'Motor' } });
    // Where the page can interrupt Python, what the cells had defined is still there.
    const [code, valor] = casa === 'servidor' ? ['a*7', 42] : ['a = 6\na*7', 42];
    expect(await corre(code)).toMatchObject({ ok: true, valor });
    const completas = await page.evaluate(() =>
      (globalThis as unknown as { TORV: { SymPy: Motor } }).TORV.SymPy.ayudaPython({
        tipo: 'completar',
        code: 'import math\nmath.sq',
        linea: 2,
        col: 7,
      }),
    );
    expect(completas?.map((c) => c.n)).toEqual(['sqrt']);
  });
}
