// `npm run bench`: runs the measurements of bench/ and prints their table. `bench/medida.ts` says how to add one.
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { argumentos, aseguraChromium, rutaChromium } from './chromium.mjs';
import { construye, instala, raiz } from './prepara.mjs';
import { sirve } from './servidor.mjs';

const MINIMO_MS = 300;
const MINIMO_VECES = 5;

const milis = (ms) => `${ms.toLocaleString('es-CO', { maximumSignificantDigits: 3 })} ms`;

/** Median time of one run, after one to warm up. */
async function mediana(corre) {
  await corre();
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

async function midePagina(funcion) {
  aseguraChromium();
  await construye();
  const { chromium } = await import('playwright');
  const navegador = await chromium.launch({ executablePath: rutaChromium(), args: argumentos });
  const { url, cierra } = await sirve(join(raiz, 'dist'));
  try {
    const disco = pathToFileURL(join(raiz, 'dist/index.html')).href;
    return await funcion(await navegador.newPage({ locale: 'es-CO' }), { servidor: url, disco });
  } finally {
    await navegador.close();
    cierra();
  }
}

/** Loads a TypeScript file of bench/ with all it imports from the program. */
async function carga(fichero, taller) {
  const { build } = await import('esbuild');
  const outfile = join(taller, fichero.replace(/ts$/, 'mjs'));
  const opciones = { bundle: true, platform: 'node', format: 'esm', packages: 'external', logLevel: 'error' };
  await build({ ...opciones, entryPoints: [join(raiz, 'bench', fichero)], outfile, loader: { '.css': 'empty' } });
  return (await import(pathToFileURL(outfile).href)).default;
}

function imprime(titulo, filas) {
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
try {
  const pedido = process.argv[2] ?? '';
  const ficheros = readdirSync(join(raiz, 'bench')).filter(
    (f) => /\.(bench|pagina)\.ts$/.test(f) && f.includes(pedido),
  );
  for (const fichero of ficheros.sort()) {
    const medidas = await carga(fichero, taller);
    imprime(fichero.split('.')[0], await (fichero.endsWith('.pagina.ts') ? midePagina(medidas) : mideCalculo(medidas)));
  }
} finally {
  rmSync(taller, { recursive: true, force: true });
}
