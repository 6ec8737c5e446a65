import { numeroEscrito } from '../../../core/comun/bloque';
import { coma } from '../../../core/comun/texto';
import { queToma } from '../../../core/evaluador/funciones/toma';
import { tomaDatos } from '../../../kits/coma-decimal';

/** What makes a point a decimal one for sure: «1.250·10^3», «1.250e3», and the uncertain digits of «1.250(2)». */
const CON_ORDEN = String.raw`(?:[eE][+\-−]?\d|\(\d+\)|\s*(?:[·×*x]|\\cdot|\\times)\s*10\s*(?:\^|[⁻⁰¹²³⁴-⁹]))`;
/** A bare comma between brackets parts two values, in a text as in a formula's LaTeX, where the decimal one has braces. */
const trasComa = (cifras: string): string => String.raw`(?:\{,\}${cifras}|,${cifras}(?![^()[\]]*(?:[)\]]|\\right)))`;
/** Exactly three digits behind a single point or comma. */
const TRES_CIFRAS = new RegExp(
  String.raw`(?<![\d.}_]|(?<!\\),)[1-9]\d{0,2}(?:\.\d{3}|${trasComa(String.raw`\d{3}`)})(?!\d|[.,]\d|\{,\}|\\,\d|${CON_ORDEN})`,
  'g',
);

/** The signs with which numbers show their decimals. */
export interface Signos {
  coma: boolean;
  punto: boolean;
  /** Some number has a decimal comma in all likelihood: 8,314 and «1,500 kg», though not 1,200 alone. */
  casiComa?: boolean;
  /**
   * Some number has thousandths behind a comma: 8,325, though neither 12,000 nor 3,750. Left out where only one field is
   * known: there 12,000 is asked about beside 9,455 too.
   */
  milesimas?: boolean;
}

const CON_PUNTO = /(?<![\d.])(?:0\.\d+|\d+\.(?:\d{1,2}|\d{4,}))(?![\d.])/;
const CON_COMA = new RegExp(
  String.raw`(?<![\d.,}])(?:0${trasComa(String.raw`\d+`)}|\d+${trasComa(String.raw`(?:\d{1,2}|\d{4,})`)})(?![\d.]|,\d|\{,\})|\d\.\d{3}(?:\.\d{3}|${trasComa(String.raw`\d`)})|\{,\}\d{3};`,
);

const comoTexto = (n: string): string => n.replace('{,}', ',');
const entero = (n: string): string => n.replace(/\D/g, '');

/** A whole number of three digits or more, and one with exactly three behind its sign. */
const LARGO = /^[+\-−]?[1-9]\d{2,}$/;
const CON_TRES = /^[+\-−]?([1-9]\d{0,2}[.,]\d{3})$/;

/** Thousands are parted after three digits at most: 1012,500 has decimals, and so have the 998,125 and the 1000 beside it. */
const DE_MEDIDA = /^[+\-−]?\d{4,}[.,]\d{3}$/;

type Valores = readonly string[];
const hay = (valores: Valores, como: RegExp): boolean => valores.some((v) => como.test(v));

/** Numbers of one kind tell by themselves that their sign parts thousands: nobody measures 950 beside 12,500. */
const conEnteros = (valores: Valores): boolean =>
  hay(valores, LARGO) && hay(valores, CON_TRES) && !hay(valores, DE_MEDIDA);

/** A function and its values in a formula's LaTeX. */
const LLAMADA = /(?<!\p{L})(\p{L}+)\}?\\left\(([^()]*)\\right\)/gu;

/** «media(12,500; 950)»: there a semicolon shows no decimal comma, and has a blank in front of it. */
const conMilesEnLista = (latex: string): string =>
  latex.replace(LLAMADA, (todo, nombre: string, datos: string) =>
    tomaDatos(queToma(nombre)) && conEnteros(datos.split(';').map(comoTexto)) ? todo.replaceAll(';', ' ;') : todo,
  );

/** Only a number that can be no thousands shows the decimal sign: 9,81 and 1.250,50, or 0.125; but neither 1,200 nor 4.186. */
export const signosDe = (texto: string): Signos => ({
  coma: CON_COMA.test(conMilesEnLista(texto)),
  punto: CON_PUNTO.test(texto),
});

/**
 * The numbers of a text, or of a formula's LaTeX, whose sign is read as the decimal one and may have parted thousands:
 * «1.250», «12,000». None where another number shows what the sign is. In a list a comma parts two values, and many decimals
 * have three digits: only who knows how the sheet writes its own (`hoja`) is told of commas, and of all or of none.
 */
export function milesDudosos(texto: string, hoja?: Signos): string[] {
  const numeros = texto.match(TRES_CIFRAS)?.map(comoTexto) ?? [];
  if (numeros.length === 0) return numeros;
  const suyos = signosDe(texto);
  const conPunto = suyos.punto || (hoja?.punto && !hoja.casiComa) ? [] : numeros.filter((n) => n.includes('.'));
  if (conPunto.length > 0 || !hoja || hoja.coma || suyos.coma) return conPunto;
  const conComa = numeros.filter((n) => n.includes(','));
  // 1,500 beside 1,512 was measured to the thousandth
  const aMilesimas = hoja.milesimas !== undefined && (hoja.milesimas || conComa.some((n) => !n.endsWith('0')));
  const redondos = !aMilesimas && conComa.some((n) => n.endsWith('00'));
  return hoja.punto || suyos.punto || redondos || conMilesEnLista(texto) !== texto ? conComa : [];
}

/**
 * The same for data, column by column. Measurements to the thousandth look like thousands: they are told only where something
 * gives them away, as a whole number does, a column with decimal points beside theirs, or the zeros of 12,000 where all end
 * so. Three columns are classes with their ends, and nobody writes 2,000 and 4,000 for 2 and 4.
 */
export function milesEnDatos(columnas: readonly Valores[]): string[] {
  const todos = columnas.flat();
  if (hay(todos, DE_MEDIDA)) return [];
  const { coma, punto } = signosDe(todos.join(' '));
  const miles = todos.flatMap((v) => CON_TRES.exec(v)?.[1] ?? []).filter((n) => (n.includes(',') ? !coma : !punto));
  const redondos = miles.length > 2 && miles.every((n) => n.endsWith('000'));
  const grandes = columnas.length > 2 || hay(miles, /^\d\d/);
  // a hand on the drawing writes points into every column
  const aparte = punto && !columnas.some((c) => hay(c, CON_PUNTO) && hay(c, CON_TRES));
  return columnas.some(conEnteros) || (redondos && grandes) || aparte ? miles : [];
}

/** A text, or the numbers that were found in it and in others. */
type Dudosos = string | readonly string[];
const halla = (de: Dudosos, hoja?: Signos): readonly string[] => (typeof de === 'string' ? milesDudosos(de, hoja) : de);

/** The same text with those numbers as whole ones: «900; 1.050» is «900; 1050». */
export function sinSignoDeMiles(texto: string, de: Dudosos = texto): string {
  const son = halla(de);
  return son.length > 0 ? texto.replace(TRES_CIFRAS, (n) => (son.includes(comoTexto(n)) ? entero(n) : n)) : texto;
}

/** The same where a comma is known to part thousands, as in $12,000. */
export const sinComaDeMiles = (texto: string): string =>
  signosDe(texto).coma ? texto : texto.replace(TRES_CIFRAS, (n) => (n.includes('.') ? n : entero(n)));

/** Who wrote one thousand two hundred and fifty as «1.250» is told that the point is the decimal one. */
export function avisoDeMiles(de: Dudosos): string | undefined {
  const [n = halla(de, { coma: false, punto: false })[0]] = halla(de);
  if (!n) return undefined;
  const signo = n.includes('.') ? 'punto' : 'coma';
  return `«${n}» se leyó como ${coma(String(numeroEscrito(n)))}, no como ${entero(n)}. Los miles se escriben sin ${signo}.`;
}

/** How the press is called that writes those numbers anew. */
export function botonDeMiles(de: Dudosos): string {
  const [n = '', otro] = new Set(halla(de));
  return otro ? `Escribir todos sin ${n.includes('.') ? 'punto' : 'coma'}` : `Escribir ${entero(n)}`;
}
