import { defineConfig } from '@playwright/test';
import { argumentos, rutaChromium } from './tools/chromium.mjs';

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  fullyParallel: true,
  workers: 4,
  forbidOnly: !!process.env.CI,
  reporter: process.env.PLAYWRIGHT_JSON_OUTPUT_FILE ? [['dot'], ['json']] : 'list',
  use: {
    locale: 'es-CO',
    launchOptions: { executablePath: rutaChromium(), args: argumentos },
  },
});
