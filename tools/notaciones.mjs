// The notations of schoolbooks in `e2e/notaciones`: what the tables hold, what keys draw of each line, and what a line came
// to. `src/regions/math/notaciones` judges them in Node, `e2e/notaciones.spec.ts` types them, `teclea.mjs` writes anew what
// keys draw.
import { readFileSync, writeFileSync } from 'node:fs';

const enCarpeta = (nombre) => new URL(`../e2e/notaciones/${nombre}`, import.meta.url);
const lee = (nombre) => readFileSync(enCarpeta(nombre), 'utf8');

const BASES = ['m', 'kg', 's', 'A', 'K', 'mol', 'cd'];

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

/** What a line must come to: a number in SI units, or what must be read in sight. */
function pedida(pide) {
  const esNumero = /^-?[\d.]+(?:e[+-]?\d+)?$/.test(pide);
  return { pide, valor: esNumero ? Number(pide) : null, leido: esNumero ? '' : pide };
}

/**
 * The lessons of a text: a title behind «#», then a line each. Behind a tab stands what it must come to as it is typed, and
 * behind a second one what only a press that gives all data their values brings: until then it has to say that it waits.
 */
export const lecciones = (texto) =>
  texto.split(/^# /m).flatMap((una) => {
    const [titulo, ...lineas] = una.trim().split('\n');
    const filas = lineas.map((linea) => {
      const [teclas, pide = '', luego = pide] = linea.split('\t');
      return { teclas, ...pedida(pide), luego: pedida(luego) };
    });
    return titulo ? [{ titulo, filas }] : [];
  });

export const TABLAS = ['numbers', 'letters'];
export const deTabla = (nombre) => grupos(lee(`${nombre}.tsv`));
export const deLecciones = () => lecciones(lee('lessons.txt'));
/** Sheets of right lines, as they are drawn: none of them needs a word. */
export const deCalladas = () =>
  lecciones(lee('quiet.txt')).map(({ titulo, filas }) => ({ titulo, lineas: filas.map((f) => f.teclas) }));

/** Right lines by the thousand: each sheet of `patterns.txt` as often as said, with other numbers. «⟨2-9⟩» is one of them, «⟨+|-⟩» a sign. */
export function deMuestra(veces) {
  let azar = 11;
  const una = (n) => {
    azar = (azar * 48271) % 2147483647;
    return azar % n;
  };
  const llena = (linea) =>
    linea.replace(/⟨(?:(\d+)-(\d+)|([^⟩]*))⟩/g, (_, a, b, otras) =>
      otras === undefined ? `${Number(a) + una(b - a + 1)}` : otras.split('|')[una(otras.split('|').length)],
    );
  return lecciones(lee('patterns.txt')).map(({ titulo, filas }) => ({
    titulo,
    hojas: Array.from({ length: veces }, () => filas.map((f) => llena(f.teclas))),
  }));
}

// --- what keys draw --------------------------------------------------------------------------------------------

/** «m := 5 kg» is the same formula on every sheet: it is typed once, and only put on the others. */
export const DATO = /^\p{L}:=[\d,]+(?: [^ |]+)?$/u;

/** Sheets to be typed: what only stands above, the lines that stay, and those that are taken away again. */
export function porTeclear() {
  const deTablas = TABLAS.flatMap(deTabla).map(({ arriba, filas }) => {
    const hasta = arriba.findIndex((linea) => !DATO.test(linea));
    const puestas = hasta < 0 ? arriba : arriba.slice(0, hasta);
    return {
      lugar: arriba.join(' | '),
      puestas,
      lineas: arriba.slice(puestas.length),
      sueltas: [...new Set(filas.map((f) => f.teclas))],
    };
  });
  const datos = [...new Set(deTablas.flatMap((t) => t.puestas))];
  const clases = deLecciones().map(({ titulo, filas }) => ({
    lugar: `# ${titulo}`,
    puestas: [],
    lineas: filas.map((f) => f.teclas),
    sueltas: [],
  }));
  return [{ lugar: '', puestas: [], lineas: [], sueltas: datos }, ...deTablas, ...clases];
}

const FIJADAS = 'keys.tsv';
const clave = (teclas, lugar) => `${teclas}\t${lugar}`;

/** What the keys of a line give below the lines of its sheet: its record, and what else a field remembers of its keys. */
export function dibujadas() {
  const todas = new Map();
  for (const linea of lee(FIJADAS).trim().split('\n').slice(1)) {
    const [teclas, latex, mas = '', lugar = '*'] = linea.split('\t');
    todas.set(clave(teclas, lugar), { latex, ...(mas && JSON.parse(mas)) });
  }
  return (teclas, lugar) => todas.get(clave(teclas, lugar)) ?? todas.get(clave(teclas, '*'));
}

/** Most lines are drawn alike wherever they stand: only the others name their sheet. */
export function fija(tecleadas) {
  const porTeclas = new Map();
  for (const { teclas, lugar, latex, ...mas } of tecleadas) {
    const dibujada = `${latex}\t${Object.keys(mas).length > 0 ? JSON.stringify(mas) : ''}`;
    porTeclas.set(teclas, [...(porTeclas.get(teclas) ?? []), { dibujada, lugar }]);
  }
  const filas = [...porTeclas].flatMap(([teclas, donde]) => {
    const [{ dibujada: comun }] = donde;
    const otras = donde.filter((d) => d.dibujada !== comun).map((d) => `${teclas}\t${d.dibujada}\t${d.lugar}`);
    return [`${teclas}\t${comun}`.trimEnd(), ...new Set(otras)];
  });
  writeFileSync(enCarpeta(FIJADAS), `typed\tdrawn\tremembered\tonly below\n${filas.join('\n')}\n`);
}

// --- what a line came to -----------------------------------------------------------------------------------------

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
export function acierta({ valor, dim, leido }, { si, dim: suya, error, visto }) {
  if (leido) return dice(visto, leido);
  if (error || si === undefined) return false;
  const cerca = Math.abs(si - valor) <= 2e-6 * Math.max(Math.abs(si), Math.abs(valor)) || Math.abs(si - valor) < 1e-30;
  return cerca && (!dim || dimensionDe(dim).every((e, i) => e === suya?.[i]));
}

/**
 * What a line is: right; wrong with its other reading in sight and a button that leads there; refused; wrong without a
 * word; or right until somebody presses a button that takes its value away.
 */
export function juicio(fila, leido, pulsados) {
  const bien = acierta(fila, leido);
  if (bien) return pulsados.some((p) => !p.bien && p.sinValor) ? 'SPOILT' : 'right';
  if (pulsados.some((p) => p.bien)) return 'in sight';
  return leido.error || /todavía|no se puede|¿/i.test(leido.visto) ? 'refused' : 'WRONG';
}
