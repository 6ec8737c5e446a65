// Types a table of formulas in the built program with real keys, and tells what each came to and which words stay in sight.
//   node tools/teclea.mjs TABLE.tsv [--a-la-vez 3] [--solo PATTERN]
// Columns, parted by tabs below a heading: kind, lines above (parted by « | »), keys (› is the right arrow), value in SI units,
// dimension («m s-2»). A line is right, has another reading in sight, was refused, or is wrong without a word.
import { readFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { argumentos, rutaChromium } from './chromium.mjs';
import { sirve } from './servidor.mjs';

const [tabla, ...resto] = process.argv.slice(2);
const opcion = (nombre, normal) => resto[resto.indexOf(`--${nombre}`) + 1 || resto.length] ?? normal;
const SOLO = new RegExp(opcion('solo', ''), 'u');
/** So many formulas a page types before another one takes over. */
const TANDA = 40;
const BASES = ['m', 'kg', 's', 'A', 'K', 'mol', 'cd'];

function tandas() {
  const grupos = new Map();
  for (const linea of readFileSync(tabla, 'utf8')
    .trim()
    .split('\n')
    .slice(1)
    .filter((l) => SOLO.test(l))) {
    const [, arriba, teclas, valor, dim = ''] = linea.split('\t');
    grupos.set(arriba, [...(grupos.get(arriba) ?? []), { teclas, valor: Number(valor), dim: dim.trim() }]);
  }
  return [...grupos].flatMap(([arriba, filas]) =>
    Array.from({ length: Math.ceil(filas.length / TANDA) }, (_, i) => ({
      arriba: arriba ? arriba.split(' | ') : [],
      filas: filas.slice(i * TANDA, (i + 1) * TANDA),
    })),
  );
}

const SIN_LETRA = { '›': ['ArrowRight', 39], '⏎': ['Enter', 13] };

/** One key, as a keyboard sends it: «²» and «·» too are keys on some. */
async function tecla(cdp, letra) {
  const [key, codigo] = SIN_LETRA[letra] ?? [
    letra,
    /[a-z0-9 ]/i.test(letra) ? letra.toUpperCase().charCodeAt(0) : undefined,
  ];
  const text = key === 'Enter' ? '\r' : letra in SIN_LETRA ? undefined : letra;
  const dicho = { key, ...(codigo && { windowsVirtualKeyCode: codigo }), ...(letra in SIN_LETRA && { code: key }) };
  const conTexto = text && { text, unmodifiedText: text };
  await cdp.send('Input.dispatchKeyEvent', { type: text ? 'keyDown' : 'rawKeyDown', ...dicho, ...conTexto });
  await cdp.send('Input.dispatchKeyEvent', { type: 'keyUp', ...dicho });
}

async function escribe(cdp, texto) {
  for (const letra of texto) await tecla(cdp, letra);
}

/** Until no formula changes any more. */
const calma = (page) =>
  page.evaluate(async () => {
    const como = () =>
      [...TORV.App.doc.regions.values()].map((r) => `${r.latex}${r.calculada}${r.pill?.textContent}`).join();
    for (let [antes, veces] = ['', 0]; veces < 3; ) {
      const ahora = como();
      veces = ahora === antes ? veces + 1 : 0;
      antes = ahora;
      await new Promise((sigue) => setTimeout(sigue, 40));
    }
  });

const pon = (page, hoja) =>
  page.evaluate((hoja) => {
    while (TORV.App.modalOpen()) TORV.App._cierraModal(null);
    TORV.App.cambiaHoja(hoja);
  }, hoja);

/** The last formula: its value and what can be read beside it. */
const lee = (page) =>
  page.evaluate(() => {
    const r = [...TORV.App.doc.regions.values()].findLast((o) => o.latex);
    const valor = r.lastResult?.value;
    const error = r.parseError ?? r.lastResult?.error ?? '';
    // biome-ignore lint/performance/useDomNodeTextContent: words that are folded away don't count
    const visto = r.pill.parentElement.innerText.replace(/\s+/g, ' ').trim();
    return { si: valor?.si, dim: valor?.dim, error, visto };
  });

const dimensionDe = (texto) =>
  BASES.map((u) =>
    Number(
      texto
        .split(' ')
        .find((t) => t.replace(/-?\d+$/, '') === u)
        ?.slice(u.length) || (texto.split(' ').includes(u) ? 1 : 0),
    ),
  );

function juicio({ valor, dim }, { si, dim: suya, error, visto }) {
  if (error) return 'refused';
  const cerca = Math.abs(si - valor) <= 2e-6 * Math.max(Math.abs(si), Math.abs(valor)) || Math.abs(si - valor) < 1e-30;
  const mide = !dim || dimensionDe(dim).every((e, i) => e === suya?.[i]);
  if (cerca && mide) return 'right';
  return /«|¿|Es |Son /.test(visto) ? 'in sight' : 'WRONG';
}

async function abre(navegador, url) {
  const contexto = await navegador.newContext({
    locale: 'es-CO',
    serviceWorkers: 'block',
    viewport: { width: 1440, height: 1700 },
  });
  // the browser saves data: no algebra engine starts
  await contexto.addInitScript(() => {
    Object.defineProperty(navigator, 'connection', { configurable: true, value: { saveData: true } });
    localStorage.setItem('torv-empezo', '1');
  });
  const page = await contexto.newPage();
  await page.goto(url);
  await page.locator('html[data-listo]').waitFor({ state: 'attached', timeout: 120_000 });
  return { page, cdp: await contexto.newCDPSession(page) };
}

/** A press on the empty paper, or a new line below the last formula. */
async function empiezaLinea({ page, cdp }, hayArriba) {
  if (hayArriba) {
    await page.evaluate(() => [...TORV.App.doc.regions.values()].findLast((r) => r.latex).focus());
    await page.waitForFunction(() => document.activeElement?.localName === 'math-field');
    await page.keyboard.press('End');
    await tecla(cdp, '⏎');
  } else {
    const { x, y } = await page.locator('#torv-paper').boundingBox();
    await page.mouse.click(x + 100, y + 40);
  }
  await page.waitForTimeout(100);
}

/** The lines above, typed too; what it answers is the sheet with them. */
async function escribeArriba(aqui, lineas) {
  const { page, cdp } = aqui;
  await pon(page, { formato: 'torv-1', title: 'Hoja de trabajo', meta: {}, regions: [] });
  if (lineas.length > 0) await empiezaLinea(aqui, false);
  for (const linea of lineas) {
    await escribe(cdp, `${linea}⏎`);
    await page.waitForTimeout(60);
  }
  await calma(page);
  return page.evaluate(() => TORV.App.doc.serialize());
}

const cuenta = {};

async function trabaja(aqui, cola) {
  for (let tanda = cola.shift(); tanda; tanda = cola.shift()) {
    const { arriba, filas } = tanda;
    const hoja = await escribeArriba(aqui, arriba);
    for (const fila of filas) {
      await pon(aqui.page, hoja);
      await aqui.page.waitForFunction(
        (n) => [...TORV.App.doc.regions.values()].filter((r) => r.latex && r.lastResult).length >= n,
        arriba.length,
      );
      await empiezaLinea(aqui, arriba.length > 0);
      await escribe(aqui.cdp, `${fila.teclas}⏎`);
      await calma(aqui.page);
      const leido = await lee(aqui.page);
      const es = juicio(fila, leido);
      cuenta[es] = (cuenta[es] ?? 0) + 1;
      if (es !== 'right')
        console.log(
          [es, arriba.length ? 'below values' : '', fila.teclas, fila.valor, leido.si, leido.visto].join('\t'),
        );
    }
  }
}

const { url, cierra } = await sirve(process.cwd());
const navegador = await chromium.launch({ executablePath: rutaChromium(), args: argumentos });
const cola = tandas();
const paginas = Array.from({ length: Number(opcion('a-la-vez', 3)) }, () => abre(navegador, `${url}dist/`));
await Promise.all((await Promise.all(paginas)).map((aqui) => trabaja(aqui, cola)));
console.log(cuenta);
await navegador.close();
cierra();
process.exitCode = cuenta.WRONG ? 1 : 0;
