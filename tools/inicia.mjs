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

const esDeCasa = () => /^(localhost|127\.|::1)/.test(HOST);

/** For the browser another port is another site, and has none of the sheets of the first. */
const otroSitio = (url) =>
  new URL(url).port === PORT || PORT === '0'
    ? []
    : [`  otro programa ocupa el puerto ${PORT}: lo que se autoguardó allí vuelve a verse cuando quede libre`];

/** Where other machines find the program, when it was asked to let them in. */
function direccionesDeFuera(url) {
  if (esDeCasa()) return [];
  const redes = Object.values(networkInterfaces()).flat();
  return redes
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => `  desde otro equipo: ${url.replace('localhost', address)}`);
}

try {
  await instala();
  await construye();
  const { url, ya } = await sirve(join(raiz, 'dist'), { puerto: Number(PORT), anfitrion: HOST, unico: true });
  const lineas = ya
    ? [
        `Torvaly ya estaba abierto en ${url}: se sigue ahí, donde están las hojas autoguardadas.`,
        ...(esDeCasa() ? [] : ['Para dejar entrar a otros equipos, termina antes el que está abierto.']),
      ]
    : [`Torvaly está en ${url}`, ...direccionesDeFuera(url), ...otroSitio(url), 'Para terminar, Ctrl+C.'];
  console.log(lineas.join('\n'));
  abreNavegador(url);
} catch (error) {
  console.error(`No se pudo iniciar: ${error.message}`);
  process.exitCode = 1;
}
