// `npm run bench`: runs the measurements of bench/ and prints their table. `bench/medida.ts` says how to add one.
// With TORV_MIDE_POCO, as `npm test` calls it, each runs once on little, and only has to come to its end.
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { segundos } from './calma.mjs';
import { argumentos, aseguraChromium, rutaChromium } from './chromium.mjs';
import { construye, instala, raiz } from './prepara.mjs';
import { sirve } from './servidor.mjs';

const soloCorre = !!process.env.TORV_MIDE_POCO;
const MINIMO_MS = 300;
const MINIMO_VECES = 5;

const milis = (ms) => `${ms.toLocaleString('es-CO', { maximumSignificantDigits: 3 })} ms`;

/** Median time of one run, after one to warm up. */
async function mediana(corre) {
  await corre();
  if (soloCorre) return 0;
  const tiempos = [];
  for (let total = 0; total < MINIMO_MS || tiempos.length < MINIMO_VECES; ) {
    const inicio = performance.now();
    await corre();
    const ms = performance.now() - inicio;
    tiempos.push(ms);
    total += ms;
  }
  return tiempos.sort((a, b) => a - b)[tiempos.length >> 1];
}

async function mideCalculo(medidas) {
  const filas = [];
  for (const { nombre, corre, contra = {}, limite } of medidas) {
    const ms = await mediana(corre);
    const otros = [];
    for (const [otro, hazlo] of Object.entries(contra)) {
      const suyo = await mediana(hazlo);
      otros.push(`${otro} ${milis(suyo)} (×${(suyo / ms).toLocaleString('es-CO', { maximumSignificantDigits: 2 })})`);
    }
    filas.push({ nombre, ms, limite, otros });
  }
  return filas;
}

/** Serves the program to one browser, where each measurement gets a page with nothing stored. */
async function abreNavegador() {
  aseguraChromium();
  await construye();
  const { chromium } = await import('playwright');
  const navegador = await chromium.launch({ executablePath: rutaChromium(), args: argumentos });
  const { url, cierra } = await sirve(join(raiz, 'dist'));
  const casas = { servidor: url, disco: pathToFileURL(join(raiz, 'dist/index.html')).href };
  const { yaEmpezo } = await carga('tools/abre.ts');
  return {
    async mide(funcion) {
      const contexto = await navegador.newContext({ locale: 'es-CO', serviceWorkers: soloCorre ? 'block' : 'allow' });
      contexto.setDefaultTimeout(segundos(60));
      // a page that takes longer hangs
      const seCuelga = setTimeout(() => contexto.close(), segundos(300));
      try {
        await yaEmpezo(contexto);
        return await funcion(await contexto.newPage(), casas);
      } finally {
        clearTimeout(seCuelga);
        await contexto.close();
      }
    },
    async cierra() {
      await navegador.close();
      cierra();
    },
  };
}

/** Loads a TypeScript file with all it imports from the program. */
async function carga(fichero) {
  const { build } = await import('esbuild');
  const outfile = join(taller, fichero.replace(/ts$/, 'mjs'));
  const opciones = { bundle: true, platform: 'node', format: 'esm', packages: 'external', logLevel: 'error' };
  await build({ ...opciones, entryPoints: [join(raiz, fichero)], outfile, loader: { '.css': 'empty' } });
  return import(pathToFileURL(outfile).href);
}

function imprime(titulo, filas) {
  if (soloCorre) return;
  console.log(`\n${titulo}`);
  const ancho = Math.max(...filas.map(({ nombre }) => nombre.length));
  for (const { nombre, ms, limite, otros = [] } of filas) {
    const tarde = ms > limite ? `  ✗ pasa de ${milis(limite)}` : '';
    console.log(`  ${nombre.padEnd(ancho)}  ${milis(ms).padStart(10)}${tarde}  ${otros.join('  ')}`.trimEnd());
    if (tarde) process.exitCode = 1;
  }
}

await instala();
// Inside the repo, so that the measured code finds the installed packages.
const taller = mkdtempSync(join(raiz, 'node_modules/.medidas-'));
let navegador;

async function mide(fichero) {
  const nombre = fichero.split('.')[0];
  try {
    const medidas = (await carga(`bench/${fichero}`)).default;
    if (!fichero.endsWith('.pagina.ts')) return imprime(nombre, await mideCalculo(medidas));
    navegador ??= abreNavegador();
    imprime(nombre, await (await navegador).mide(medidas));
  } catch (error) {
    console.log(`\n${nombre}\n  ✗ no se pudo medir: ${error.stack ?? error}`);
    process.exitCode = 1;
  }
}

try {
  const pedido = process.argv[2] ?? '';
  const ficheros = readdirSync(join(raiz, 'bench')).filter((f) => /\.(bench|pagina)\.ts$/.test(f));
  const cola = ficheros.filter((f) => f.includes(pedido)).sort();
  if (cola.length === 0) {
    const partes = new Set(ficheros.map((f) => f.split('.')[0]).sort());
    console.error(`No hay ninguna medición «${pedido}». Las que hay: ${[...partes].join(', ')}.`);
    process.exitCode = 1;
  }
  const turno = async () => {
    for (let fichero = cola.shift(); fichero; fichero = cola.shift()) await mide(fichero);
  };
  // what is timed has the machine for itself
  await Promise.all(Array.from({ length: soloCorre ? 3 : 1 }, turno));
} finally {
  await (await navegador?.catch(() => null))?.cierra();
  rmSync(taller, { recursive: true, force: true });
}
