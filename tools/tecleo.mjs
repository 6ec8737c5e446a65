// Types formulas in the built program with real keys and tells what each came to: what stands in sight, and what its
// buttons do. `teclea.mjs` does so with a table of your own.
import { acierta, DATO, juicio } from './notaciones.mjs';

const VACIA = { formato: 'torv-1', title: 'Hoja de trabajo', meta: {}, regions: [] };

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
  // the browser takes them in this order; to wait for each takes twice as long
  await Promise.all([
    cdp.send('Input.dispatchKeyEvent', { type: text ? 'keyDown' : 'rawKeyDown', ...dicho, ...conTexto }),
    cdp.send('Input.dispatchKeyEvent', { type: 'keyUp', ...dicho }),
  ]);
}

async function escribe(cdp, texto) {
  for (const letra of texto) await tecla(cdp, letra);
}

/** A formula of a sheet as it is saved. */
const enHoja = (dibujada, i) => ({ type: 'math', id: `d${i}`, x: 100, y: 40 + ENTRE_LINEAS * i, ...dibujada });

/** The browser takes them in this order, and nobody waits for one to be drawn. */
const deUnaVez = (cdp, teclas) => Promise.all([...teclas].map((letra) => tecla(cdp, letra)));

/**
 * What keys draw of each line of a sheet. The next one is typed once the one before has been calculated: the keys ask what
 * its names are worth. `sabida`: what the lines are as a record that only stand above. `aqui.escribe`: another keyboard.
 */
export async function dibuja(aqui, { lugar, puestas, lineas, sueltas }, sabida) {
  const { page, cdp, escribe = (teclas) => deUnaVez(cdp, teclas) } = aqui;
  await page.evaluate(pausaMotor, true);
  await pon(page, { ...VACIA, regions: puestas.map((linea, i) => enHoja(sabida(linea), i)) });
  await empiezaLinea(aqui, puestas.length > 0);
  const salida = [];
  for (const [i, teclas] of [...lineas, ...sueltas].entries()) {
    await escribe(teclas);
    await tecla(cdp, '⏎');
    salida.push({ teclas, lugar, ...(await page.evaluate(tomaLinea, i < lineas.length)) });
  }
  await page.evaluate(pausaMotor, false);
  return salida;
}

/** In the page: equations wait for ever, since what they come to is no matter of the keys. */
async function pausaMotor(calla) {
  while (!TORV.SymPy) await new Promise((sigue) => setTimeout(sigue, 20));
  const { contestaba = TORV.SymPy.solveStatement } = TORV.SymPy;
  const solveStatement = calla ? () => new Promise(() => {}) : contestaba;
  TORV.SymPy = { ...TORV.SymPy, contestaba, solveStatement };
}

/** In the page: what was written last, once all is calculated. */
async function tomaLinea(queda) {
  const { doc, sheet } = TORV.App;
  const formulas = () => [...doc.regions.values()].filter((r) => r.type === 'math');
  while (formulas().some((r) => r.editing || !(r.lastResult || r.parseError)))
    await new Promise((sigue) => setTimeout(sigue, 5));
  const r = formulas().at(-1);
  const { latex, palabras } = r.data;
  const recuerda = ['conComaAlta', 'conAspa', 'conRaizSuelta'].filter((que) => r[que]).map((que) => [que, true]);
  if (!queda) {
    const { x, y } = r;
    doc.remove(r.id);
    sheet.setCrosshair(x, y);
  }
  return { latex, ...(palabras && { palabras }), ...Object.fromEntries(recuerda) };
}

/** Until no formula changes any more, nor waits for the algebra engine. */
const calma = (page) =>
  page.evaluate(async () => {
    const formulas = () => [...TORV.App.doc.regions.values()].filter((r) => r.type === 'math');
    const como = () =>
      formulas()
        .map((r) => `${r.latex}${r.calculada}${r.el?.textContent}`)
        .join();
    for (let [antes, veces] = ['', 0]; veces < 3; ) {
      const ahora = como();
      veces = ahora === antes && !formulas().some((r) => r.aunCalcula) ? veces + 1 : 0;
      antes = ahora;
      await new Promise((sigue) => setTimeout(sigue, 30));
    }
  });

/** Another sheet, all of its formulas calculated. */
async function pon(page, hoja) {
  await page.evaluate((hoja) => {
    while (TORV.App.modalOpen()) TORV.App._cierraModal(null);
    TORV.App.cambiaHoja(hoja);
  }, hoja);
  await page.waitForFunction(
    (n) => [...TORV.App.doc.regions.values()].filter((r) => r.latex && r.lastResult).length >= n,
    hoja.regions.filter((r) => r.latex).length,
  );
}

/** A formula, or the last one: its value, what can be read beside it, and its buttons. */
const lee = (page, cual = -1) =>
  page.evaluate((cual) => {
    const formulas = [...TORV.App.doc.regions.values()].filter((r) => r.latex);
    const r = formulas.at(cual);
    const valor = r.lastResult?.value;
    const error = r.parseError ?? r.lastResult?.error ?? '';
    // a drawn formula is read as its words; what is folded away is not read at all
    const dibujadas = [...r.body.querySelectorAll('math-field, [role="img"]')];
    for (const una of dibujadas) una.style.display = 'none';
    const respuesta = r.pill.querySelector('[role="img"]') && !r.pill.hidden ? r.pill.title : '';
    // biome-ignore lint/performance/useDomNodeTextContent: words that are folded away don't count
    const visto = `${respuesta} ${r.body.innerText}`.replace(/\s+/g, ' ').trim();
    for (const una of dibujadas) una.style.display = '';
    const botones = [...r.body.querySelectorAll('.torv-err-fix')].filter((b) => b.offsetWidth > 0);
    return {
      si: valor?.si,
      dim: valor?.dim,
      error,
      visto,
      latex: r.latex,
      botones: botones.map((b) => b.textContent.trim()),
    };
  }, cual);

/** What each button beside the last formula leads to; the sheet is left as it was. */
async function pulsaBotones({ page }, fila, { botones }) {
  const pulsados = [];
  for (const [i, boton] of botones.entries()) {
    await page.evaluate((i) => {
      const r = [...TORV.App.doc.regions.values()].filter((r) => r.latex).at(-1);
      [...r.body.querySelectorAll('.torv-err-fix')].filter((b) => b.offsetWidth > 0)[i]?.click();
    }, i);
    await calma(page);
    const leido = await lee(page);
    const sinValor = !!leido.error || (leido.si === undefined && !/[=→]/.test(leido.visto));
    pulsados.push({ boton, bien: acierta(fila, leido), sinValor, ...leido });
    await page.evaluate(() => {
      document.activeElement?.blur();
      TORV.App.doc.history.undo();
    });
    await calma(page);
  }
  return pulsados;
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

/** «m := 5 kg» is the same formula on every sheet: those that were typed once are only put there again. */
const tecleados = new Map();
const ENTRE_LINEAS = 46;

/** The lines above, typed too; what it answers is the sheet with them. */
export async function escribeArriba(aqui, lineas) {
  const hasta = lineas.findIndex((linea) => !tecleados.has(linea));
  const sabidas = hasta < 0 ? lineas : lineas.slice(0, hasta);
  const regions = sabidas.map((linea, i) => ({ ...tecleados.get(linea), id: `d${i}`, y: 40 + ENTRE_LINEAS * i }));
  const hoja = await teclea(aqui, { ...VACIA, regions }, lineas.slice(sabidas.length));
  const formulas = hoja.regions.filter((r) => r.latex).sort((a, b) => a.y - b.y);
  if (formulas.length === lineas.length)
    for (const [i, linea] of lineas.entries()) if (DATO.test(linea)) tecleados.set(linea, formulas[i]);
  return hoja;
}

async function teclea(aqui, hoja, lineas) {
  const { page, cdp } = aqui;
  await pon(page, hoja);
  if (lineas.length > 0) await empiezaLinea(aqui, hoja.regions.length > 0);
  for (const linea of lineas) {
    await escribe(cdp, `${linea}⏎`);
    // «x(0,5» has a decimal comma once x(t) is known
    await page.waitForFunction(() =>
      [...TORV.App.doc.regions.values()].every((r) => !r.latex || r.lastResult || r.parseError),
    );
    await page.waitForTimeout(60);
  }
  await calma(page);
  return page.evaluate(() => TORV.App.doc.serialize());
}

/** Presses the button by which all data get their values, where there is one. */
async function daValores({ page }) {
  await page.evaluate(() => {
    const esEse = (b) => b.offsetWidth > 0 && /^(?:Cambiar todas|Dar valor a los datos)$/.test(b.textContent.trim());
    [...document.querySelectorAll('.torv-err-fix')].find(esEse)?.click();
  });
  await calma(page);
}

/**
 * Types a whole lesson, line by line as a class writes it, and gives all data their values; what did not come to what it
 * must.
 */
export async function daLeccion(aqui, { filas }) {
  await teclea(
    aqui,
    VACIA,
    filas.map((f) => f.teclas),
  );
  const mal = [];
  const mira = async (pedidas) => {
    for (const [i, pedida] of pedidas.entries()) {
      if (!pedida.pide) continue;
      const leido = await lee(aqui.page, i);
      if (!acierta(pedida, leido)) mal.push(`${filas[i].teclas} [${pedida.pide}]: ${leido.si ?? ''} ${leido.visto}`);
    }
  };
  await mira(filas);
  await daValores(aqui);
  await mira(filas.map((f) => f.luego));
  return mal;
}

/** Types one line below a sheet. */
export async function prueba(aqui, hoja, fila) {
  const { page, cdp } = aqui;
  await pon(page, hoja);
  await empiezaLinea(
    aqui,
    hoja.regions.some((r) => r.latex),
  );
  await escribe(cdp, `${fila.teclas}⏎`);
  await calma(page);
  const leido = await lee(page);
  const pulsados = await pulsaBotones(aqui, fila, leido);
  return { es: juicio(fila, leido, pulsados), ...leido, pulsados };
}
