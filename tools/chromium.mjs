import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const NOMBRES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'chrome.exe'];
const FUERA_DE_PATH = {
  darwin: ['/Applications/Google Chrome.app/Contents/MacOS/Google Chrome'],
  win32: ['PROGRAMFILES', 'PROGRAMFILES(X86)', 'LOCALAPPDATA']
    .filter((variable) => process.env[variable])
    .map((variable) => join(process.env[variable], 'Google/Chrome/Application/chrome.exe')),
};

/**
 * Each new window loads two pages for the list under its address bar, which cost as much as a test and which no test sees.
 * The last list of a command line counts, so the others are those that the test tool turns off.
 */
const SIN_ESTO = [
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  'AimEnabled',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'SuppressFullscreenFromUnfocusedView',
  'TcpPortRandomizationWin',
  'ThirdPartyStoragePartitioning',
];

/** Keeps the browser from looking for the network by itself, and from loading what no test looks at. */
export const argumentos = [
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--disable-quic',
  '--no-first-run',
  `--disable-features=${SIN_ESTO}`,
];

function seEjecuta(ruta) {
  try {
    accessSync(ruta, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** The browser of the tests: the setting CHROMIUM, else the first one installed, else undefined. */
export function rutaChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const enPath = (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((carpeta) => NOMBRES.map((nombre) => join(carpeta, nombre)));
  return [...enPath, ...(FUERA_DE_PATH[process.platform] ?? [])].find(seEjecuta);
}

/** Installs Chromium with the system's packages, or as the test tool's own download; throws saying what to do. */
export function aseguraChromium() {
  if (rutaChromium()) return;
  console.log('Instalando Chromium para las pruebas…');
  const corre = (orden, ...resto) => spawnSync(orden, resto, { stdio: 'ignore', shell: process.platform === 'win32' });
  if (process.getuid?.() === 0) {
    corre('apt-get', 'update');
    corre('apt-get', 'install', '--yes', '--no-install-recommends', 'chromium');
    if (rutaChromium()) return;
  }
  if (corre('npx', 'playwright', 'install', 'chromium').status === 0) return;
  throw new Error('Las pruebas necesitan Chromium o Chrome: instálelo, o diga dónde está con CHROMIUM=ruta.');
}
