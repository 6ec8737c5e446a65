// Types a table of formulas in the built program with real keys, and tells what each came to, which words stay in sight and
// what its buttons lead to. `tecleo.mjs` says which columns a table has.
//   node tools/teclea.mjs TABLE.tsv [--a-la-vez 3] [--solo PATTERN]
// Whole lessons, one formula below the other, stand in a text: `e2e/notaciones/lessons.txt`.
//   node tools/teclea.mjs LESSONS.txt [--a-la-vez 3] [--solo PATTERN]
import { readFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { argumentos, rutaChromium } from './chromium.mjs';
import { sirve } from './servidor.mjs';
import { daLeccion, escribeArriba, grupos, lecciones, prueba } from './tecleo.mjs';

const [tabla, ...resto] = process.argv.slice(2);
const opcion = (nombre, normal) => resto[resto.indexOf(`--${nombre}`) + 1 || resto.length] ?? normal;
/** So many formulas a page types before another one takes over. */
const TANDA = 40;

const solo = new RegExp(opcion('solo', ''), 'u');
const texto = readFileSync(tabla, 'utf8');
const clases = tabla.endsWith('.txt') ? lecciones(texto).filter(({ titulo }) => solo.test(titulo)) : [];
const tandas = (tabla.endsWith('.txt') ? [] : grupos(texto, solo)).flatMap(({ arriba, filas }) =>
  Array.from({ length: Math.ceil(filas.length / TANDA) }, (_, i) => ({
    arriba,
    filas: filas.slice(i * TANDA, (i + 1) * TANDA),
  })),
);

async function abre(navegador, url) {
  const contexto = await navegador.newContext({
    locale: 'es-CO',
    serviceWorkers: 'block',
    viewport: { width: 1440, height: 1700 },
  });
  // the browser saves data: the algebra engine starts with the first question, once a page
  await contexto.addInitScript(() => {
    Object.defineProperty(navigator, 'connection', { configurable: true, value: { saveData: true } });
    localStorage.setItem('torv-empezo', '1');
  });
  const page = await contexto.newPage();
  await page.goto(url, { timeout: 120_000 });
  await page.locator('html[data-listo]').waitFor({ state: 'attached', timeout: 120_000 });
  return { page, cdp: await contexto.newCDPSession(page) };
}

const cuenta = {};

async function trabaja(aqui) {
  for (let clase = clases.shift(); clase; clase = clases.shift()) {
    const mal = await daLeccion(aqui, clase);
    cuenta.lines = (cuenta.lines ?? 0) + clase.filas.filter((f) => f.pide).length;
    cuenta.wrong = (cuenta.wrong ?? 0) + mal.length;
    for (const linea of mal) console.log(`${clase.titulo}\t${linea}`);
  }
  for (let tanda = tandas.shift(); tanda; tanda = tandas.shift()) {
    const { arriba, filas } = tanda;
    const hoja = await escribeArriba(aqui, arriba);
    for (const fila of filas) {
      const { es, si, visto, pulsados } = await prueba(aqui, hoja, fila);
      cuenta[es] = (cuenta[es] ?? 0) + 1;
      if (es === 'right') continue;
      const donde = arriba.length > 4 ? 'full sheet' : arriba.join(' | ');
      const botones = pulsados.map((p) => `[${p.boton}] → ${p.bien ? 'right' : p.error || p.visto}`);
      console.log([es, donde, fila.teclas, fila.leido || fila.valor, si, visto, ...botones].join('\t'));
    }
  }
}

const { url, cierra } = await sirve(process.cwd());
const navegador = await chromium.launch({ executablePath: rutaChromium(), args: argumentos });
const paginas = Array.from({ length: Number(opcion('a-la-vez', 3)) }, () => abre(navegador, `${url}dist/`));
await Promise.all((await Promise.all(paginas)).map(trabaja));
console.log(cuenta);
await navegador.close();
cierra();
process.exitCode = cuenta.WRONG || cuenta.SPOILT || cuenta.wrong ? 1 : 0;
