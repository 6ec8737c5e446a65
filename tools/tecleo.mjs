// Types formulas in the built program with real keys and tells what each came to: what stands in sight, and what its
// buttons do. `teclea.mjs` does so with a table of your own, `e2e/notaciones.spec.ts` with those of the tests.

const BASES = ['m', 'kg', 's', 'A', 'K', 'mol', 'cd'];
const VACIA = { formato: 'torv-1', title: 'Hoja de trabajo', meta: {}, regions: [] };

/**
 * The lines of a table, those below the same formulas together. Columns, parted by tabs below a heading: kind, lines above
 * (parted by « | »), keys (› is the right arrow), value in SI units, dimension («m s-2»), and what must be read in sight,
 * where «…» stands for further digits.
 */
export function grupos(texto, solo = /(?:)/u) {
  const porHoja = new Map();
  for (const linea of texto.trim().split('\n').slice(1)) {
    if (!solo.test(linea)) continue;
    const [, arriba = '', teclas, valor = '', dim = '', leido = ''] = linea.split('\t');
    const fila = { teclas, valor: valor.trim() ? Number(valor) : null, dim: dim.trim(), leido: leido.trim() };
    porHoja.set(arriba, [...(porHoja.get(arriba) ?? []), fila]);
  }
  return [...porHoja].map(([arriba, filas]) => ({ arriba: arriba ? arriba.split(' | ') : [], filas }));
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
  // the browser takes them in this order; to wait for each takes twice as long
  await Promise.all([
    cdp.send('Input.dispatchKeyEvent', { type: text ? 'keyDown' : 'rawKeyDown', ...dicho, ...conTexto }),
    cdp.send('Input.dispatchKeyEvent', { type: 'keyUp', ...dicho }),
  ]);
}

async function escribe(cdp, texto) {
  for (const letra of texto) await tecla(cdp, letra);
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

/** A formula, or the last one: its value, what can be read beside it, its buttons, and what the names above it are worth. */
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
    const arriba = formulas.slice(0, -1).map((f) => `${f.lastResult?.writes}=${f.lastResult?.value?.si}`);
    return {
      si: valor?.si,
      dim: valor?.dim,
      error,
      visto,
      latex: r.latex,
      botones: botones.map((b) => b.textContent.trim()),
      arriba: arriba.join(),
    };
  }, cual);

const dimensionDe = (texto) =>
  BASES.map((u) => {
    const suya = texto.split(' ').find((t) => t.replace(/-?\d+$/, '') === u);
    return suya ? Number(suya.slice(u.length) || 1) : 0;
  });

const GRIEGAS = { alpha: 'α', beta: 'β', theta: 'θ', lambda: 'λ', mu: 'μ', rho: 'ρ', phi: 'φ', omega: 'ω' };
const DE_PALABRA = new RegExp(Object.keys(GRIEGAS).join('|'), 'g');

/** Answers of the algebra engine are told with names of letters and functions. */
const llano = (texto) =>
  texto
    .replace(/\babs\(([^()]*)\)/g, '|$1|')
    .replace(DE_PALABRA, (nombre) => GRIEGAS[nombre])
    .replace(/[\s·*]+/g, '')
    .replaceAll('−', '-')
    .replaceAll('^2', '²');

/** Whether a text tells so: «a = 2» stands neither in «a = 2,5» nor in «−a = 2». */
function dice(visto, leido) {
  return leido.split(', ').every((parte) => {
    const entera = llano(parte.replace(/…$/, '')).replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
    return new RegExp(
      `${/^[\d-]/.test(entera) ? '(?<![\\d,.-])' : '(?<![\\p{L}-])'}${entera}${parte.endsWith('…') ? '' : '(?![\\d]|,\\d)'}`,
      'u',
    ).test(llano(visto));
  });
}

/** Whether a line came to what it must. */
function acierta({ valor, dim, leido }, { si, dim: suya, error, visto }) {
  if (leido) return dice(visto, leido);
  if (error || si === undefined) return false;
  const cerca = Math.abs(si - valor) <= 2e-6 * Math.max(Math.abs(si), Math.abs(valor)) || Math.abs(si - valor) < 1e-30;
  return cerca && (!dim || dimensionDe(dim).every((e, i) => e === suya?.[i]));
}

/** What each button beside the last formula leads to; the sheet is left as it was. */
async function pulsaBotones({ page }, fila, { botones }) {
  const pulsados = [];
  for (const [i, boton] of botones.entries()) {
    const antes = await lee(page);
    await page.evaluate((i) => {
      const r = [...TORV.App.doc.regions.values()].filter((r) => r.latex).at(-1);
      [...r.body.querySelectorAll('.torv-err-fix')].filter((b) => b.offsetWidth > 0)[i]?.click();
    }, i);
    await calma(page);
    const leido = await lee(page);
    const sinValor = !!leido.error || (leido.si === undefined && !/[=→]/.test(leido.visto));
    pulsados.push({ boton, bien: acierta(fila, leido), sinValor, arriba: leido.arriba !== antes.arriba, ...leido });
    await page.evaluate(() => {
      document.activeElement?.blur();
      TORV.App.doc.history.undo();
    });
    await calma(page);
  }
  return pulsados;
}

/**
 * What a line is: right; wrong with its other reading in sight and a button that leads there; refused; wrong without a
 * word; or right until somebody presses a button that takes its value away.
 */
function juicio(fila, leido, pulsados) {
  const bien = acierta(fila, leido);
  if (bien) return pulsados.some((p) => !p.bien && p.sinValor) ? 'SPOILT' : 'right';
  if (pulsados.some((p) => p.bien)) return 'in sight';
  return leido.error || /todavía|no se puede|¿/i.test(leido.visto) ? 'refused' : 'WRONG';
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
const DATO = /^\p{L}:=[\d,]+(?: [^ |]+)?$/u;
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

/** The lessons of a text: a title behind «#», then a line each, and behind a tab what it must come to. */
export const lecciones = (texto) =>
  texto.split(/^# /m).flatMap((una) => {
    const [titulo, ...lineas] = una.trim().split('\n');
    const filas = lineas.map((linea) => {
      const [teclas, pide = ''] = linea.split('\t');
      const esNumero = /^-?[\d.]+(?:e[+-]?\d+)?$/.test(pide);
      return { teclas, pide, valor: esNumero ? Number(pide) : null, leido: esNumero ? '' : pide };
    });
    return titulo ? [{ titulo, filas }] : [];
  });

/** Types a whole lesson, line by line as a class writes it; what did not come to what it must. */
export async function daLeccion(aqui, { filas }) {
  await teclea(
    aqui,
    VACIA,
    filas.map((f) => f.teclas),
  );
  const mal = [];
  for (const [i, fila] of filas.entries()) {
    if (!fila.pide) continue;
    const leido = await lee(aqui.page, i);
    if (!acierta(fila, leido)) mal.push(`${fila.teclas} [${fila.pide}]: ${leido.si ?? ''} ${leido.visto}`);
  }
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
