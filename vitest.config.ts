import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { segundos } from './tools/calma.mjs';
import { argumentos, rutaChromium } from './tools/chromium.mjs';
import { guion } from './tools/guion';
import { LargosPrimero } from './tools/largos-primero';
import { modulosGuardados } from './tools/modulos-guardados';
import { pythonArmado } from './tools/python/armado.mjs';
import { reglasDePapel } from './tools/reglas-de-papel';

// The program's own constants, as the build writes them in.
const define = { TORV_PYTHON: JSON.stringify(pythonArmado()) };

const DEL_EDITOR = [
  ...['autocomplete', 'commands', 'lang-python', 'language', 'lint', 'search', 'state', 'view'].map(
    (parte) => `@codemirror/${parte}`,
  ),
  '@lezer/highlight',
];

// What is asked again and again: see `tools/paciencia.ts`.
const expect = { poll: { timeout: segundos(45) } };

export default defineConfig({
  test: {
    sequence: { sequencer: LargosPrimero },
    // all cores may be at work when the page is first asked for; it is read here, not in the project
    browser: { connectTimeout: segundos(300) },
    projects: [
      {
        define,
        plugins: [guion()],
        test: {
          name: 'node',
          include: ['{src,tools}/**/*.test.ts'],
          exclude: ['**/*.browser.test.ts'],
          environment: 'node',
          globalSetup: './tools/python/pruebas.ts',
          pool: 'threads',
          isolate: false,
          setupFiles: ['./tools/fichero-limpio.ts', './tools/sin-fallos.ts', './tools/paciencia.ts'],
          testTimeout: segundos(150),
          hookTimeout: segundos(150),
          expect,
        },
      },
      {
        define,
        plugins: [guion(), modulosGuardados()],
        css: { postcss: { plugins: [reglasDePapel()] } },
        // found only while a test runs, they would reload the page under it
        optimizeDeps: { include: ['katex', 'mathlive', 'plotly.js-gl3d-dist-min', ...DEL_EDITOR] },
        test: {
          name: 'navegador',
          include: ['src/**/*.browser.test.ts'],
          env: { LENTO: process.env.LENTO ?? '' },
          setupFiles: ['lento', 'sin-fallos', 'letras-listas', 'raton', 'paciencia'].map(
            (cual) => `./tools/${cual}.ts`,
          ),
          testTimeout: segundos(600),
          expect,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              launchOptions: { executablePath: rutaChromium(), args: argumentos },
              // a click that cannot land is a fault, and says so soon
              actionTimeout: segundos(15),
            }),
            // beside the frame that holds the test
            commands: { retiraElRaton: ({ page }) => page.mouse.move(1200, 0) },
            instances: [{ browser: 'chromium' }],
          },
        },
      },
    ],
  },
});
