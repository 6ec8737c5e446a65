// `npm start`: installs and builds what is missing, serves the program and opens it.
import { spawn } from 'node:child_process';
import { networkInterfaces } from 'node:os';
import { join } from 'node:path';
import { construye, instala, raiz } from './prepara.mjs';
import { sirve } from './servidor.mjs';

const { PORT = '8080', HOST = '127.0.0.1', BROWSER, CI, DISPLAY, WAYLAND_DISPLAY } = process.env;

function abreNavegador(url) {
  const sinPantalla = process.platform === 'linux' && !DISPLAY && !WAYLAND_DISPLAY;
  if (BROWSER === 'none' || CI || sinPantalla) return;
  const ordenes = { darwin: ['open', url], win32: ['cmd', '/c', 'start', '', url] };
  const [orden, ...argumentos] = BROWSER ? [BROWSER, url] : (ordenes[process.platform] ?? ['xdg-open', url]);
  // Without a browser the address on the screen is enough.
  spawn(orden, argumentos, { stdio: 'ignore', detached: true })
    .on('error', () => {})
    .unref();
}

/** Where other machines find the program, when it was asked to let them in. */
function direccionesDeFuera(url) {
  if (/^(localhost|127\.|::1)/.test(HOST)) return [];
  const redes = Object.values(networkInterfaces()).flat();
  return redes
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => `  desde otro equipo: ${url.replace('localhost', address)}`);
}

try {
  await instala();
  await construye();
  const { url } = await sirve(join(raiz, 'dist'), { puerto: Number(PORT), anfitrion: HOST });
  console.log([`Torvaly está en ${url}`, ...direccionesDeFuera(url), 'Para terminar, Ctrl+C.'].join('\n'));
  abreNavegador(url);
} catch (error) {
  console.error(`No se pudo iniciar: ${error.message}`);
  process.exitCode = 1;
}
