import { defineConfig } from '@playwright/test';
import { argumentos, rutaChromium } from './tools/chromium.mjs';

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  // a scene may share the machine with others
  timeout: 300_000,
  expect: { timeout: 30_000 },
  fullyParallel: true,
  workers: '100%',
  forbidOnly: !!process.env.CI,
  // a busy machine now and then misses a time limit; what fails three times is a fault
  retries: process.env.CI ? 2 : 0,
  reporter: process.env.PLAYWRIGHT_JSON_OUTPUT_FILE ? [['dot'], ['json']] : 'list',
  use: {
    // a click that cannot land is a fault, and says so soon
    actionTimeout: 15_000,
    locale: 'es-CO',
    launchOptions: { executablePath: rutaChromium(), args: argumentos },
  },
});
