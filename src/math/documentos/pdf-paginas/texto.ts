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

function letras({ str, transform, width = 0, height = 0 }: Trozo): Letras | null {
  if (typeof str !== 'string' || !transform) return null;
  const [, , , d = 0, x = 0, y = 0] = transform;
  return { texto: str, x, y, alto: Math.abs(d) || Math.abs(height) || 10, ancho: width };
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

const ancho = (fila: Fila): number => Math.max(...fila.map((l) => l.x + l.ancho)) - Math.min(...fila.map((l) => l.x));

/** Of the middle one: headings and last lines are short. */
const anchoUsual = (filas: readonly Fila[]): number => filas.map(ancho).sort((a, b) => a - b)[filas.length >> 1] ?? 0;

/** Where most lines have a gap between two texts; null when too few do. */
function calle(libres: readonly Hueco[][]): number | null {
  const dentro = libres.flat().filter((h) => Number.isFinite(h.desde) && Number.isFinite(h.hasta));
  const puestos = dentro.map((h) => {
    const x = (h.desde + h.hasta) / 2;
    return { x, veces: dentro.filter((o) => x > o.desde && x < o.hasta).length };
  });
  const mejor = puestos.reduce((a, b) => (b.veces > a.veces ? b : a), { x: 0, veces: 0 });
  return mejor.veces >= SEGUIDAS ? mejor.x : null;
}

/** The lines as they are read: where a gap runs through the page, one column after the other. */
function enOrden(letras: readonly Letras[]): Fila[] {
  const filas = filasDe(letras);
  const libres = filas.map(huecos);
  const x = calle(libres);
  if (x === null) return filas;
  const todo = ancho([...letras]);
  const salen: Fila[] = [];
  let juntas: Fila[] = [];
  const cierra = (): void => {
    const lados = [true, false].map((izq) => juntas.flat().filter((l) => l.x < x === izq));
    const columnas = lados.map(filasDe);
    const son = columnas.every((c) => c.length >= SEGUIDAS && anchoUsual(c) > ANCHA * todo);
    salen.push(...(son ? lados.flatMap(enOrden) : juntas));
    juntas = [];
  };
  filas.forEach((fila, i) => {
    if (libreEn(libres[i]!, x)) juntas.push(fila);
    else {
      cierra();
      salen.push(fila);
    }
  });
  cierra();
  return salen;
}

/** The lines of a page, from its top. */
export const renglones = (trozos: readonly Trozo[]): string[] =>
  enOrden(trozos.flatMap((trozo) => letras(trozo) ?? []))
    .map(junta)
    .filter(Boolean);
