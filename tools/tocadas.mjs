// `npm run test:touched`: runs the tests that lead to a changed file. What is changed is not committed yet, or differs
// from the branch that is named. The imports are read as text: to build every module for it takes longer than the tests.
import { execFileSync, spawn } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, normalize, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';

const raiz = resolve(import.meta.dirname, '..');

const IMPORTADO =
  /(?:^|[;}\s])(?:import|export)\s+(?!type\s)(?:[\w*{][^'";]*?\sfrom\s*)?['"]([^'"]+)['"]|\bimport\(\s*['"]([^'"]+)['"]|@import\s+(?:url\()?['"]([^'"]+)['"]|new URL\(\s*['"]([^'"]+)['"]/g;
const GLOB = /import\.meta\.glob(?:<[^(]*>)?\(([^)]*)/g;
const SOLO_TIPOS = /import\s*\{\s*(?:type\s+[\w$ ]+,?\s*)+\}\s*from\s*['"][^'"]+['"]/g;
const EXTENSIONES = ['', '.ts', '/index.ts', '.mjs'];

/** What a source names: paths, or patterns with stars. */
function nombrados(texto) {
  const sinTipos = texto.replace(SOLO_TIPOS, '');
  const sueltos = Array.from(sinTipos.matchAll(IMPORTADO), (m) => m.slice(1).find(Boolean));
  const globales = Array.from(sinTipos.matchAll(GLOB), ([, dentro]) =>
    Array.from(dentro.matchAll(/['"]([^'"]+)['"]/g), ([, patron]) => patron),
  );
  return [...sueltos, ...globales.flat()]
    .filter((de) => /^(?:\.{0,2}\/|\.{1,2}$)/.test(de))
    .map((de) => de.replace(/\?.*$/, ''));
}

/** The tests among the files (path → text) that are one of the changed ones, or lead to one. */
export function tocadas(ficheros, cambiados) {
  const usadoPor = new Map();
  const rutas = [...ficheros.keys()];
  const anota = (otra, ruta) => usadoPor.set(otra, [...(usadoPor.get(otra) ?? []), ruta]);
  for (const [ruta, texto] of ficheros) {
    for (const de of nombrados(texto)) {
      const base = (de.startsWith('/') ? de.slice(1) : normalize(join(dirname(ruta), de)))
        .replaceAll('\\', '/')
        .replace(/\/$/, '');
      if (base.includes('*')) {
        const escapada = base.replace(/[.+^${}()|[\]]/g, '\\$&');
        const modelo = new RegExp(`^${escapada.replace(/\*\*\/|\*/g, (m) => (m === '*' ? '[^/]*' : '(?:.*/)?'))}$`);
        for (const otra of rutas) if (modelo.test(otra)) anota(otra, ruta);
        // one that is gone was there for whoever takes the whole folder
        for (const otra of cambiados) if (!ficheros.has(otra) && modelo.test(otra)) anota(otra, ruta);
      } else for (const extension of EXTENSIONES) anota(base + extension, ruta);
    }
  }
  const alcanzadas = new Set(cambiados);
  for (const ruta of alcanzadas) for (const otra of usadoPor.get(ruta) ?? []) alcanzadas.add(otra);
  return [...alcanzadas].filter((ruta) => /\.test\.ts$/.test(ruta) && ficheros.has(ruta)).sort();
}

function git(...argumentos) {
  return execFileSync('git', argumentos, { cwd: raiz, encoding: 'utf8' }).split('\0').filter(Boolean);
}

function corre(proyecto, pruebas) {
  const vitest = join(raiz, 'node_modules/vitest/vitest.mjs');
  const argumentos = [vitest, 'run', `--project=${proyecto}`, ...pruebas];
  const proceso = spawn(process.execPath, argumentos, { cwd: raiz, stdio: ['ignore', 'pipe', 'pipe'] });
  let texto = '';
  for (const salida of [proceso.stdout, proceso.stderr]) salida.on('data', (trozo) => (texto += trozo));
  return new Promise((acaba) => {
    proceso.on('close', (codigo) => {
      console.log(texto.trim());
      acaba(codigo === 0);
    });
  });
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  const rama = process.argv[2];
  const cambiados = [
    ...git('diff', '--name-only', '--no-renames', '-z', rama ? `${rama}...HEAD` : 'HEAD'),
    ...(rama ? git('diff', '--name-only', '--no-renames', '-z', 'HEAD') : []),
    ...git('ls-files', '--others', '--exclude-standard', '-z'),
  ];
  const ficheros = new Map(
    ['src', 'tools'].flatMap((carpeta) =>
      readdirSync(join(raiz, carpeta), { recursive: true, withFileTypes: true })
        .filter((entrada) => entrada.isFile())
        .map(({ parentPath, name }) => join(parentPath, name))
        .map((ruta) => [
          ruta.slice(raiz.length + 1).replaceAll('\\', '/'),
          /\.(ts|mjs|css)$/.test(ruta) ? readFileSync(ruta, 'utf8') : '',
        ]),
    ),
  );
  // what every test stands on
  const comun = readFileSync(join(raiz, 'vitest.config.ts'), 'utf8');
  const deTodas = (ruta) =>
    /^(package(-lock)?\.json|vitest\.config\.ts)$/.test(ruta) || comun.includes(`'./${ruta.replace(/\.ts$/, '')}`);
  const pruebas = cambiados.some(deTodas)
    ? [...ficheros.keys()].filter((ruta) => /\.test\.ts$/.test(ruta))
    : tocadas(ficheros, cambiados);
  const deNavegador = (ruta) => /\.browser\.test\.ts$/.test(ruta);
  const grupos = [
    ['node', pruebas.filter((ruta) => !deNavegador(ruta))],
    ['navegador', pruebas.filter(deNavegador)],
  ].filter(([, suyas]) => suyas.length);
  if (!grupos.length) console.log('Ninguna prueba llega a lo que ha cambiado.');
  const bien = await Promise.all(grupos.map(([proyecto, suyas]) => corre(proyecto, suyas)));
  process.exitCode = bien.every(Boolean) ? 0 : 1;
}
