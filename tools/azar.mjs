// Does whatever comes to hand on sheets of every region type, then takes all back and makes it again: the built program
// has to show the sheet of the start, and that of the end; saved and opened, all stands where it stood. Each run prints the seed that repeats it.
//   node tools/azar.mjs [--desde 1] [--cuantas 200] [--lento 1] [--a-la-vez 2]
import { existsSync, readdirSync } from 'node:fs';
import { isDeepStrictEqual } from 'node:util';
import { chromium } from 'playwright';
import { argumentos, rutaChromium } from './chromium.mjs';
import { sirve } from './servidor.mjs';

const opcion = (nombre, normal) => {
  const i = process.argv.indexOf(`--${nombre}`);
  return i < 0 ? normal : Number(process.argv[i + 1]);
};
const DESDE = opcion('desde', 1);
const CUANTAS = opcion('cuantas', 200);
const LENTO = opcion('lento', 1);
const A_LA_VEZ = opcion('a-la-vez', 2);
const PASOS = 14;

const con = (carpeta, fichero) => readdirSync(carpeta).filter((t) => existsSync(`${carpeta}/${t}/${fichero}`));
const TIPOS = con('src/regions', 'tarjeta.ts');
const LABORATORIOS = con('src/labs', 'meta.ts').map((id) => `lab-${id}`);
/** They ask for a file, leave the page, or show something over all of it. */
const SALEN = /abrir|archivo|descarg|guardar|export|\.xlsx|\.csv|pantalla|copiar|imprim|micr|cámara|eliminar/i;
const TEXTOS = ['7', 'x+1', '12,5', '3*4=', 'sen(x)', 'b:=4', 'hola '];

/** Numbers below `n`, always the same for a seed. */
function azar(semilla) {
  let s = semilla * 7919 + 17;
  return (n) => {
    s = (s * 48271) % 2147483647;
    return s % n;
  };
}

/** All that undoing brings back; what one looks at, such as the window of a plane, is no step, nor is what a program wrote. */
const foto = (page) =>
  page.evaluate(() => {
    const { doc } = TORV.App;
    doc.asienta();
    const cajas = [...doc.regions.values()]
      .filter((r) => !r.calco)
      .map((r) => ({ id: r.id, ...r.bounds(), h: r.el.offsetHeight }));
    const comun = (a, la, b, lb) => Math.min(a + la, b + lb) - Math.max(a, b);
    const tapadas = cajas.flatMap((a, i) =>
      cajas
        .slice(i + 1)
        .filter((b) => comun(a.x, a.w, b.x, b.w) > 4 && comun(a.y, a.h, b.y, b.h) > 4)
        .map((b) => [a.id, b.id].sort().join(' y ')),
    );
    const regiones = doc.serialize().regions.map(({ vista: _, outputs: _salida, ...r }) => [r.id, r]);
    return { regiones: Object.fromEntries(regiones), tapadas };
  });

/** Until every answer is there, and no region has changed its place or height for a while. */
const calma = (page, ms = 700) =>
  page.evaluate(async (ms) => {
    const { doc } = TORV.App;
    const como = () => [...doc.regions.values()].map((r) => `${r.id} ${r.y} ${r.el?.offsetHeight}`).join();
    const tope = Date.now() + 60_000;
    for (let [antes, desde] = [como(), Date.now()]; Date.now() - desde < ms && Date.now() < tope; ) {
      await new Promise((ok) => setTimeout(ok, 50));
      const ahora = como();
      if (ahora !== antes || [...doc.regions.values()].some((r) => r.pendiente || r.aunCalcula))
        [antes, desde] = [ahora, Date.now()];
    }
  }, ms);

const nueva = (page, tipo, y) =>
  page.evaluate(
    async ([tipo, y]) => {
      const boton = TORV.Document.tarjetaDe(tipo)?.cinta?.[0];
      const nace = boton?.nace ?? boton?.variantes?.[0]?.nace;
      const datos = typeof nace === 'function' ? nace(TORV.App.doc) : nace;
      await TORV.App.nuevaRegion(tipo, { ...datos, ...(y && { x: 96, y }) });
    },
    [tipo, y],
  );

const guarda = (page) => page.evaluate(() => JSON.stringify(TORV.App.doc.serialize()));

/** The sheet as somebody opens it who has saved it before. */
async function reabre(page, guardada) {
  const texto = guardada ?? (await guarda(page));
  await page.evaluate((texto) => {
    TORV.App.cambiaHoja(TORV.Storage.validate(texto));
    TORV.App.doc.reemplazaPendientes();
  }, texto);
  await calma(page);
}

/** Chooses a region and brings it into sight; its box on the screen. */
const acerca = (page, n) =>
  page.evaluate((n) => {
    const { doc, sheet } = TORV.App;
    const todas = [...doc.regions.values()];
    const r = todas[n % todas.length];
    if (!r) return null;
    doc.select([r.id]);
    sheet.scrollToRegion(r);
    const { x, y, width, height } = r.el.getBoundingClientRect();
    return { id: r.id, tipo: r.type, x, y, width, height };
  }, n);

/** Controls of a region that can be pressed now. */
const mandos = (page, id, selector) =>
  page.evaluate(
    ([id, selector, salen]) =>
      [...(TORV.App.doc.regions.get(id)?.el?.querySelectorAll(selector) ?? [])].flatMap((n) => {
        const { x, y, width, height } = n.getBoundingClientRect();
        const punto = [x + width / 2, y + height / 2];
        const nombre = (n.ariaLabel || n.title || n.textContent || '').trim().slice(0, 40);
        const libre = width > 0 && n.contains(document.elementFromPoint(...punto));
        return libre && !new RegExp(salen, 'i').test(nombre) ? [{ nombre, punto }] : [];
      }),
    [id, selector, SALEN.source],
  );

async function pulsa(page, de, id, selector) {
  const hay = await mandos(page, id, selector);
  if (hay.length === 0) return '';
  const { nombre, punto } = hay[de(hay.length)];
  await page.mouse.click(...punto);
  return nombre;
}

const HACE = {
  async inserta(page, de) {
    const todos = [...TIPOS, ...LABORATORIOS];
    const tipo = todos[de(todos.length)];
    await nueva(page, tipo);
    return tipo;
  },
  async escribe(page, de, { id }) {
    await page.evaluate((id) => TORV.App.doc.regions.get(id).focus(), id);
    if (de(2)) await pulsa(page, de, id, 'input:not([type=checkbox]), textarea, td, [contenteditable=true]');
    const texto = TEXTOS[de(TEXTOS.length)];
    await page.keyboard.type(texto);
    if (de(2)) await page.keyboard.press('Enter');
    return texto;
  },
  async arrastra(page, de, { x, y, height }) {
    const punto = [x + 2, y + Math.min(height, 300) / 2];
    await page.mouse.move(...punto);
    await page.mouse.down();
    await page.mouse.move(punto[0] + de(60), punto[1] + de(120) - 30, { steps: 3 });
    await page.mouse.up();
  },
  async estira(page, de, { id }) {
    await page.evaluate(
      ([id, dw, dh]) => {
        const { doc } = TORV.App;
        const r = doc.regions.get(id);
        const { w, h } = r.bounds();
        doc.resize(id, Math.max(120, w + dw), r.h ? Math.max(60, h + dh) : null);
      },
      [id, de(200) - 80, de(200) - 80],
    );
  },
  pulsa: (page, de, { id }) => pulsa(page, de, id, 'button, summary, select, [role=tab]'),
  pasos: (page, de, { id }) => pulsa(page, de, id, 'summary, [aria-expanded]'),
  async quita(page, de) {
    await page.evaluate(() => TORV.App.sheet.enfoca());
    await page.keyboard.press(de(2) ? 'Control+d' : 'Delete');
  },
  historia: (page, de) => page.keyboard.press(de(3) ? 'Control+z' : 'Control+y'),
};
const CUALES = [
  'inserta',
  'escribe',
  'escribe',
  'escribe',
  'arrastra',
  'estira',
  'pulsa',
  'pasos',
  'pasos',
  'quita',
  'historia',
  'reabre',
];

const recorre = async (page, sentido) => {
  for (let quedan = true; quedan; ) {
    quedan = await page.evaluate((s) => TORV.App.doc.history[s](), sentido);
    await page.waitForTimeout(15);
  }
  await calma(page);
};

/** What differs, in a few words. */
function distinto(antes, ahora) {
  const ids = new Set([...Object.keys(antes.regiones), ...Object.keys(ahora.regiones)]);
  const dice = (v) => (JSON.stringify(v) ?? '—').slice(0, 80);
  const cambios = [...ids].flatMap((id) => {
    const [a, b] = [antes.regiones[id], ahora.regiones[id]];
    if (!a || !b) return [`${id}: ${a ? 'falta' : 'sobra'}`];
    const claves = [...new Set([...Object.keys(a), ...Object.keys(b)])].filter((k) => !isDeepStrictEqual(a[k], b[k]));
    return claves.map((k) => `${id}.${k}: ${dice(a[k])} → ${dice(b[k])}`);
  });
  const tapadas = ahora.tapadas.filter((par) => !antes.tapadas.includes(par));
  return [...cambios, ...tapadas.map((par) => `se tapan ${par}`)];
}

/** What stands elsewhere. */
const movidas = (antes, ahora) =>
  Object.entries(antes.regiones).flatMap(([id, { x, y }]) => {
    const r = ahora.regiones[id];
    return r?.x === x && r.y === y ? [] : [`${id}: ${x}, ${y} → ${r?.x}, ${r?.y}`];
  });

async function prueba(page, semilla) {
  const de = azar(semilla);
  const hecho = [];
  await page.evaluate(() => TORV.App.cambiaHoja({ formato: 'torv-1', title: 'x', meta: {}, regions: [] }));
  for (let i = 0, y = 60; i < 5; i++) {
    const tipo = i === 4 ? LABORATORIOS[de(LABORATORIOS.length)] : TIPOS[de(TIPOS.length)];
    await nueva(page, tipo, y);
    await calma(page, 150);
    y = await page.evaluate(
      () => Math.max(0, ...[...TORV.App.doc.regions.values()].map((r) => r.y + r.bounds().h)) + 24,
    );
    hecho.push(tipo);
  }
  await reabre(page);
  let antes = await foto(page);
  for (let paso = 0; paso < PASOS; paso++) {
    const que = CUALES[de(CUALES.length)];
    if (que === 'reabre') {
      if (de(2)) continue;
      await calma(page);
      await reabre(page);
      antes = await foto(page);
      hecho.push(que);
      continue;
    }
    const region = await acerca(page, de(1000));
    if (!region && que !== 'inserta') continue;
    const nota = await HACE[que](page, de, region);
    hecho.push(`${que} ${region?.id ?? ''} ${nota ?? ''}`.trim());
    if (await page.evaluate(() => TORV.App.modalOpen())) await page.keyboard.press('Escape');
    await page.waitForTimeout([20, 300, 900][de(3)]);
  }
  await page.evaluate(() => {
    TORV.App.doc.asienta();
    // a file keeps no steps unfolded, and the room that they took is given back
    for (const pasos of document.querySelectorAll('.torv-solve-pasos[open]')) pasos.open = false;
  });
  // holes are closed once a hand that may only be thinking rests
  await calma(page, 3500);
  const despues = await foto(page);
  const guardada = await guarda(page);
  const pasos = await page.evaluate(() => {
    // who presses «Deshacer» leaves an open cell
    document.activeElement?.blur();
    return TORV.App.doc.history.pila.length;
  });
  await recorre(page, 'undo');
  const fallos = distinto(antes, await foto(page)).map((f) => `deshecho  ${f}`);
  for (let i = 0; i < pasos; i++) {
    await page.evaluate(() => TORV.App.doc.history.redo());
    await page.waitForTimeout(15);
  }
  await calma(page);
  const rehecha = await foto(page);
  fallos.push(...distinto(despues, rehecha).map((f) => `rehecho  ${f}`));
  for (const [texto, estaba] of [
    [await guarda(page), rehecha],
    [guardada, despues],
  ]) {
    await reabre(page, texto);
    await calma(page, 3500);
    fallos.push(...movidas(estaba, await foto(page)).map((f) => `abierto  ${f}`));
  }
  return { hecho, fallos };
}

async function pagina(navegador, url, quejas) {
  const contexto = await navegador.newContext({ locale: 'es-CO', viewport: { width: 1440, height: 1000 } });
  await contexto.addInitScript(() => {
    if (self === top) localStorage.setItem('torv-empezo', '1');
  });
  const page = await contexto.newPage();
  page.on('pageerror', (e) => quejas.push(`error  ${e.message}`));
  page.on('dialog', (d) => d.accept());
  if (LENTO > 1) await (await contexto.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: LENTO });
  await page.goto(`${url}dist/`, { timeout: 180_000 });
  await page.locator('html[data-listo]').waitFor({ state: 'attached', timeout: 180_000 });
  await page.evaluate(async (tipos) => {
    const { App, Document } = TORV;
    App._tocada = true;
    if (App.modalOpen()) App._cierraModal(null);
    await Document.asegura(tipos);
  }, TIPOS);
  return page;
}

const { url, cierra } = await sirve(process.cwd());
const navegador = await chromium.launch({ executablePath: rutaChromium(), args: argumentos });
let siguiente = DESDE;
let malas = 0;
await Promise.all(
  Array.from({ length: A_LA_VEZ }, async () => {
    let page = null;
    let quejas = [];
    while (siguiente < DESDE + CUANTAS) {
      const semilla = siguiente++;
      let todo;
      try {
        quejas.length = 0;
        page ??= await pagina(navegador, url, quejas);
        const { hecho, fallos } = await prueba(page, semilla);
        todo = [...quejas, ...fallos];
        if (todo.length > 0) todo.unshift(hecho.join(' · '));
      } catch (error) {
        todo = [`no acabó: ${error.message.split('\n')[0]}`];
      }
      if (todo.length > 0) {
        malas++;
        await page?.context().close();
        page = null;
        quejas = [];
      }
      console.log(`semilla ${semilla}: ${todo.join('\n   ') || 'bien'}`);
    }
  }),
);
await navegador.close();
cierra();
console.log(`${CUANTAS - malas} de ${CUANTAS} bien`);
process.exitCode = malas > 0 ? 1 : 0;
