import { defineConfig } from '@playwright/test';
import { segundos } from './tools/calma.mjs';
import { argumentos, rutaChromium } from './tools/chromium.mjs';

/** Those that take longest go first, so that no core waits for them at the end. */
const LARGAS = /(manual|video-pasos|regiones|celda)\.spec/;

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  // a scene may share the machine with others
  timeout: segundos(300),
  expect: { timeout: segundos(30) },
  fullyParallel: true,
  workers: '100%',
  forbidOnly: !!process.env.CI,
  projects: [
    { name: 'largas', testMatch: LARGAS },
    { name: 'otras', testIgnore: LARGAS },
  ],
  reporter: 'list',
  use: {
    // a click that cannot land is a fault, and says so soon
    actionTimeout: segundos(15),
    locale: 'es-CO',
    // it stores the whole program, which takes longer than most tests: those that are about it allow it
    serviceWorkers: 'block',
    launchOptions: { executablePath: rutaChromium(), args: argumentos },
  },
});
