// Types a table of formulas in the built program with real keys, and tells what each came to, which words stay in sight and
// what its buttons lead to. `tecleo.mjs` says which columns a table has.
//   node tools/teclea.mjs TABLE.tsv [--a-la-vez 3] [--solo PATTERN]
// Whole lessons, one formula below the other, stand in a text: `e2e/notaciones/lessons.txt`.
//   node tools/teclea.mjs LESSONS.txt [--a-la-vez 3] [--solo PATTERN]
// Without a table it types those of the tests that are new, or that match, and writes down what keys draw of them.
//   node tools/teclea.mjs [--solo PATTERN]
import { readFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { argumentos, rutaChromium } from './chromium.mjs';
import { dibujadas, fija, grupos, lecciones, porTeclear } from './notaciones.mjs';
import { sirve } from './servidor.mjs';
import { daLeccion, dibuja, escribeArriba, prueba } from './tecleo.mjs';

const [tabla, ...resto] = /^--/.test(process.argv[2] ?? '--') ? ['', ...process.argv.slice(2)] : process.argv.slice(2);
const opcion = (nombre, normal) => resto[resto.indexOf(`--${nombre}`) + 1 || resto.length] ?? normal;
/** So many formulas a page types before another one takes over. */
const TANDA = 40;

const solo = new RegExp(opcion('solo', ''), 'u');
const texto = tabla && readFileSync(tabla, 'utf8');
const clases = tabla.endsWith('.txt') ? lecciones(texto).filter(({ titulo }) => solo.test(titulo)) : [];
const tandas = (!tabla || tabla.endsWith('.txt') ? [] : grupos(texto, solo)).flatMap(({ arriba, filas }) =>
  Array.from({ length: Math.ceil(filas.length / TANDA) }, (_, i) => ({
    arriba,
    filas: filas.slice(i * TANDA, (i + 1) * TANDA),
  })),
);

async function abre(navegador, url) {
  const contexto = await navegador.newContext({
    locale: 'es-CO',
    serviceWorkers: 'block',
    viewport: tabla ? { width: 1440, height: 1700 } : { width: 900, height: 500 },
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
    cuenta.lines = (cuenta.lines ?? 0) + clase.filas.filter((f) => f.luego.pide).length;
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

/** Types what has no drawing yet, or the sheets and lines that `--solo` names, and keeps the others. */
async function anota(paginas) {
  const sabidas = dibujadas();
  const toca = (linea, lugar) => (resto.includes('--solo') ? solo.test(`${lugar}\t${linea}`) : !sabidas(linea, lugar));
  const todas = porTeclear();
  const nuevas = new Map();
  const dibujada = (linea, lugar) => nuevas.get(`${linea}\t${lugar}`) ?? sabidas(linea, lugar);
  const hojas = todas
    .map((hoja) => ({ ...hoja, sueltas: hoja.sueltas.filter((linea) => toca(linea, hoja.lugar)) }))
    .filter(({ lugar, lineas, sueltas }) => sueltas.length > 0 || lineas.some((linea) => toca(linea, lugar)));
  const escribe = async (aqui, estas) => {
    for (const hoja of estas)
      for (const { teclas, lugar, ...dada } of await dibuja(aqui, hoja, (linea) => dibujada(linea, '')))
        nuevas.set(`${teclas}\t${lugar}`, dada);
  };
  // the data first, which stand on the other sheets
  const quedan = hojas.values();
  if (hojas[0]?.lugar === '') await escribe(paginas[0], [quedan.next().value]);
  await Promise.all(paginas.map((aqui) => escribe(aqui, quedan)));
  fija(
    todas.flatMap(({ lugar, lineas, sueltas }) =>
      [...lineas, ...sueltas].map((teclas) => ({ teclas, lugar, ...dibujada(teclas, lugar) })),
    ),
  );
  console.log(`${nuevas.size} lines were typed`);
}

const { url, cierra } = await sirve(process.cwd());
const navegador = await chromium.launch({ executablePath: rutaChromium(), args: argumentos });
const paginas = Array.from({ length: Number(opcion('a-la-vez', 3)) }, () => abre(navegador, `${url}dist/`));
await Promise.all((await Promise.all(paginas)).map(trabaja));
if (tabla) console.log(cuenta);
else await anota(await Promise.all(paginas));
await navegador.close();
cierra();
process.exitCode = cuenta.WRONG || cuenta.SPOILT || cuenta.wrong ? 1 : 0;
