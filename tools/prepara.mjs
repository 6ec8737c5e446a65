// What `npm start` and `npm test` need before they begin. Nothing here may import an installed package at the
// top: on a fresh clone there is none yet.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';

export const raiz = resolve(import.meta.dirname, '..');
const marca = join(raiz, '.cache/construido');

/** Runs an npm command without its chatter; what it said shows only when it fails. */
async function npm(...argumentos) {
  const proceso = spawn('npm', argumentos, {
    cwd: raiz,
    shell: process.platform === 'win32',
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  const dicho = { stdout: '', stderr: '' };
  for (const salida of ['stdout', 'stderr']) {
    proceso[salida].setEncoding('utf8').on('data', (trozo) => {
      dicho[salida] += trozo;
    });
  }
  const fallo = await new Promise((acaba) => {
    proceso.on('error', ({ message }) => acaba(message));
    proceso.on('close', (codigo) => acaba(codigo === 0 ? null : ''));
  });
  if (fallo === null) return dicho.stdout;
  console.error(`${dicho.stdout}${dicho.stderr}${fallo}`.trim());
  throw new Error(`falló «npm ${argumentos.join(' ')}»`);
}

function instaladoAlDia() {
  const lee = (ruta) => JSON.parse(readFileSync(join(raiz, ruta), 'utf8')).packages;
  try {
    const hay = lee('node_modules/.package-lock.json');
    return Object.entries(lee('package-lock.json')).every(
      ([ruta, { version, optional }]) => !ruta || optional || hay[ruta]?.version === version,
    );
  } catch {
    return false;
  }
}

/** Installs the packages when they are missing or the lock file asks for others. */
export async function instala() {
  if (instaladoAlDia()) return;
  console.log('Instalando las bibliotecas…');
  // those of Python come meanwhile; what goes wrong there is told by the step that needs them
  const dePython = spawn(process.execPath, [join(raiz, 'tools/python/bibliotecas.mjs')], { stdio: 'ignore' });
  const traidas = new Promise((acaba) => dePython.on('error', acaba).on('close', acaba));
  await npm(existsSync(join(raiz, 'node_modules')) ? 'install' : 'ci');
  await traidas;
}

const noCuenta = (ruta) => /\.test\.ts$|^public.python/.test(ruta);

/** Digest of names, sizes and dates of all that the build reads; the runtime, which it makes itself, aside. */
function huellaDeFuentes() {
  const huella = createHash('sha256');
  const anota = (ruta) => {
    const { size, mtimeMs } = statSync(join(raiz, ruta));
    huella.update(`${ruta}:${size}:${mtimeMs}\n`);
  };
  for (const ruta of ['index.html', 'package.json', 'package-lock.json', 'vite.config.ts']) anota(ruta);
  for (const carpeta of ['src', 'public', 'tools'].filter((nombre) => existsSync(join(raiz, nombre)))) {
    const entradas = readdirSync(join(raiz, carpeta), { recursive: true, withFileTypes: true });
    const rutas = entradas
      .filter((entrada) => entrada.isFile())
      .map(({ parentPath, name }) => join(parentPath, name).slice(raiz.length + 1));
    for (const ruta of rutas) if (!noCuenta(ruta)) anota(ruta);
  }
  return huella.digest('hex');
}

/** What a build without network has left out; noted behind its digest. */
const INCOMPLETO = ' sin motor';

/** Whether the libraries of the algebra engine, which could not be had the last time, come now; the build then finds them. */
function llegaElMotor() {
  console.log('La última vez faltó el motor de álgebra. Se vuelve a buscar…');
  const { status } = spawnSync(process.execPath, [join(raiz, 'tools/python/bibliotecas.mjs'), '--todas']);
  if (status !== 0) console.log('Sigue sin poder descargarse: por ahora no hay respuestas exactas.');
  return status === 0;
}

/** Builds the program when something changed since the last time, or when it lacked something that can be had now. */
export async function construye() {
  const hecha = existsSync(marca) && existsSync(join(raiz, 'dist/index.html')) ? readFileSync(marca, 'utf8') : '';
  const huella = huellaDeFuentes();
  if (hecha === huella || (hecha === huella + INCOMPLETO && !llegaElMotor())) return;
  console.log('Construyendo el programa…');
  const avisos = (await npm('run', 'build', '--silent')).split('\n').filter((linea) => linea.startsWith('Sin '));
  if (avisos.length) console.log(avisos.join('\n'));
  mkdirSync(join(raiz, '.cache'), { recursive: true });
  writeFileSync(marca, avisos.length ? huella + INCOMPLETO : huella);
}
