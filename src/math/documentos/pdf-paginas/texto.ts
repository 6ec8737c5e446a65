/** A piece of text as PDF readers give it. `transform` holds its place in its last two numbers, y growing upward. */
export interface Trozo {
  str?: string;
  transform?: readonly number[];
  width?: number;
  height?: number;
}

interface Letras {
  texto: string;
  x: number;
  y: number;
  alto: number;
  ancho: number;
}

/** The italic and bold letters of formulas as plain ones, which can be searched and edited. */
export const letrasNormales = (texto: string): string =>
  texto.replace(/[\u{1d400}-\u{1d7ff}]/gu, (c) => c.normalize('NFKC'));

/** Old typesetting programs keep joined letters where other texts have control characters. */
const LIGADAS: Readonly<Record<string, string>> = {
  '\u001b': 'ff',
  '\u001c': 'fi',
  '\u001d': 'fl',
  '\u001e': 'ffi',
  '\u001f': 'ffl',
  '\u000b': 'ff',
  '\u000c': 'fi',
  '\u000e': 'ffi',
  '\u000f': 'ffl',
};
const LIGADA = new RegExp(`[${Object.keys(LIGADAS).join('')}]`, 'g');

function letras({ str, transform, width = 0, height = 0 }: Trozo): Letras | null {
  if (typeof str !== 'string' || !transform) return null;
  const [, , , d = 0, x = 0, y = 0] = transform;
  return {
    texto: str.replace(LIGADA, (c) => LIGADAS[c]!),
    x,
    y,
    alto: Math.abs(d) || Math.abs(height) || 10,
    ancho: width,
  };
}

function junta(fila: Letras[]): string {
  let texto = '';
  let fin = Number.POSITIVE_INFINITY;
  for (const l of fila.sort((a, b) => a.x - b.x)) {
    const hueco = l.x - fin > l.alto / 4 && !/\s$/.test(texto) && !/^\s/.test(l.texto);
    texto += (hueco ? ' ' : '') + l.texto;
    fin = l.x + l.ancho;
  }
  return letrasNormales(texto).replace(/\s+/g, ' ').trim();
}

type Fila = Letras[];

function filasDe(letras: readonly Letras[]): Fila[] {
  const filas: { y: number; letras: Fila }[] = [];
  for (const l of letras) {
    const suya = filas.find(({ y }) => Math.abs(y - l.y) <= Math.max(2, l.alto / 2));
    if (suya) suya.letras.push(l);
    else filas.push({ y: l.y, letras: [l] });
  }
  return filas.sort((a, b) => b.y - a.y).map((f) => f.letras);
}

/** Of the height of a letter: no space between words is so wide, and the gap between two columns is wider. */
const HUECO = 0.9;
/** So many lines one below another have the gap, or it is chance. */
const SEGUIDAS = 4;
/** Of the whole width: narrower columns are a table, which is read in rows. */
const ANCHA = 0.25;

interface Hueco {
  desde: number;
  hasta: number;
}

/** The wide gaps of a line; before its beginning and behind its end all is free. */
function huecos(fila: Fila): Hueco[] {
  let desde = Number.NEGATIVE_INFINITY;
  const libres: Hueco[] = [];
  for (const l of fila.filter((l) => l.texto.trim()).sort((a, b) => a.x - b.x)) {
    if (l.x - desde > HUECO * l.alto) libres.push({ desde, hasta: l.x });
    desde = Math.max(desde, l.x + l.ancho);
  }
  return [...libres, { desde, hasta: Number.POSITIVE_INFINITY }];
}

const libreEn = (libres: readonly Hueco[], x: number): boolean => libres.some((h) => x > h.desde && x < h.hasta);

function ancho(fila: Fila): number {
  // the blanks behind a line may reach far into the margin
  const con = fila.filter((l) => l.texto.trim());
  return con.length > 0 ? Math.max(...con.map((l) => l.x + l.ancho)) - Math.min(...con.map((l) => l.x)) : 0;
}

/** Of the middle one: headings and last lines are short. */
const anchoUsual = (filas: readonly Fila[]): number => filas.map(ancho).sort((a, b) => a - b)[filas.length >> 1] ?? 0;

/** Lines one below another that are free at x, which may part them in two columns. */
interface Tramo {
  x: number;
  desde: number;
  hasta: number;
  /** So many of them have text on both sides. */
  veces: number;
}

const enMedio = (h: Hueco): boolean => Number.isFinite(h.desde) && Number.isFinite(h.hasta);

/** Whether a line has text on both sides of x, and room between them. */
const parteEn = (libres: readonly Hueco[], x: number): boolean =>
  libres.some((h) => enMedio(h) && x > h.desde && x < h.hasta);

/** So many lines with cells are a table, the one above them being its heading. */
const FILAS_DE_TABLA = 3;

/** The lines of tables that lie across x: Ana, 7,5 and 8 with much room between them. */
function deTablas(filas: readonly Fila[], libres: readonly Hueco[][], x: number): Set<number> {
  const llena = (fila: Fila): number => fila.reduce((n, l) => n + (l.texto.trim() ? l.ancho : 0), 0) / ancho(fila);
  const celdas = (i: number): number => (parteEn(libres[i]!, x) ? libres[i]!.filter(enMedio).length : 0);
  const suyas = new Set<number>();
  let seguidas = 0;
  filas.forEach((fila, i) => {
    seguidas = celdas(i) > 1 && llena(fila) < 0.5 ? seguidas + 1 : 0;
    if (seguidas < FILAS_DE_TABLA) return;
    for (let k = i - seguidas + 1; k <= i; k++) suyas.add(k);
    const cabecera = i - seguidas;
    if (cabecera >= 0 && celdas(cabecera) === celdas(i) && llena(filas[cabecera]!) < 0.75) suyas.add(cabecera);
  });
  return suyas;
}

/** Both sides are text with lines of some width. */
function sonColumnas(filas: readonly Fila[], x: number): boolean {
  const todo = ancho(filas.flat());
  return ladosDe(filas, x).every((lado) => {
    const suyas = filasDe(lado).filter((f) => ancho(f) > 0);
    return suyas.length >= SEGUIDAS && anchoUsual(suyas) > ANCHA * todo;
  });
}

const ladosDe = (filas: readonly Fila[], x: number): Letras[][] =>
  [true, false].map((izquierda) => filas.flat().filter((l) => l.x < x === izquierda));

function tramosEn(x: number, filas: readonly Fila[], libres: readonly Hueco[][]): Tramo[] {
  const tramos: Tramo[] = [];
  const tablas = deTablas(filas, libres, x);
  let actual: Tramo | null = null;
  filas.forEach((_, i) => {
    if (!libreEn(libres[i]!, x) || tablas.has(i)) {
      actual = null;
      return;
    }
    if (!actual) tramos.push((actual = { x, desde: i, hasta: i, veces: 0 }));
    actual.hasta = i;
    if (parteEn(libres[i]!, x)) actual.veces++;
  });
  return tramos;
}

/** Drawings full of letters have thousands of gaps, and no columns. */
const PROBADOS = 12;

/** The lines as they are read: where a gap runs through many of them, one column after the other. */
function enOrden(letras: readonly Letras[]): Fila[] {
  const filas = filasDe(letras);
  const libres = filas.map(huecos);
  const sitios = libres.flat().flatMap((h) => (enMedio(h) ? Math.round((h.desde + h.hasta) / 2) : []));
  const tramos = [...new Set(sitios)].flatMap((x) => tramosEn(x, filas, libres));
  const mejor = tramos
    .filter((t) => t.veces >= SEGUIDAS)
    .sort((a, b) => b.veces - a.veces)
    .slice(0, PROBADOS)
    .find((t) => sonColumnas(filas.slice(t.desde, t.hasta + 1), t.x));
  if (!mejor) return filas;
  const { x, desde, hasta } = mejor;
  return [
    ...enOrden(filas.slice(0, desde).flat()),
    ...ladosDe(filas.slice(desde, hasta + 1), x).flatMap(enOrden),
    ...enOrden(filas.slice(hasta + 1).flat()),
  ];
}

/** The lines of a page, from its top. */
export const renglones = (trozos: readonly Trozo[]): string[] =>
  enOrden(trozos.flatMap((trozo) => letras(trozo) ?? []))
    .map(junta)
    .filter(Boolean);
