// `npm start`: installs and builds what is missing, serves the program and opens it.
import { spawn } from 'node:child_process';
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

try {
  instala();
  construye();
  const { url } = await sirve(join(raiz, 'dist'), { puerto: Number(PORT), anfitrion: HOST });
  console.log(`Torvaly está en ${url}\nPara terminar, Ctrl+C.`);
  abreNavegador(url);
} catch (error) {
  console.error(`No se pudo iniciar: ${error.message}`);
  process.exitCode = 1;
}
