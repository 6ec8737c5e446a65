import { chromium } from '@playwright/test';
import { argumentos, rutaChromium } from '../tools/chromium.mjs';
import { abrePantalla, hayPantalla } from '../tools/pantalla.mjs';
import { abre, expect, pulsaPapel, test } from './programa';

test('the first formula of an empty sheet begins with a power, typed with the system’s own Spanish keyboard', async ({
  casas,
}) => {
  test.skip(!hayPantalla(), 'Needs Xvfb, xdotool and setxkbmap.');
  const { env, pulsa, cierra } = await abrePantalla();
  const navegador = await chromium.launch({
    headless: false,
    executablePath: rutaChromium(),
    args: [...argumentos, '--ozone-platform=x11'],
    env,
  });
  try {
    const page = await navegador.newPage({ serviceWorkers: 'block', viewport: null });
    await abre(page, casas.servidor);
    await pulsaPapel(page, 100, 40);
    pulsa('2', 'shift+34', '3', 'equal');
    await expect(page.locator('.torv-math .torv-result')).toHaveText(/8/);
    await expect(page.locator('math-field')).toHaveJSProperty('value', '2^3=');
  } finally {
    await navegador.close();
    cierra();
  }
});
