import { numeroEscrito } from '../../../core/comun/bloque';
import { coma } from '../../../core/comun/texto';

/** What makes a point a decimal one for sure: «1.250·10^3», «1.250e3», and the uncertain digits of «1.250(2)». */
const CON_ORDEN = String.raw`(?:[eE][+\-−]?\d|\(\d+\)|\s*(?:[·×*x]|\\cdot|\\times)\s*10\s*(?:\^|[⁻⁰¹²³⁴-⁹]))`;
/** Exactly three digits behind a single point. */
const CON_PUNTO = new RegExp(
  String.raw`(?<![\d.}_]|(?<!\\),)[1-9]\d{0,2}\.\d{3}(?!\d|[.,]\d|\{,\}|\\,\d|${CON_ORDEN})`,
  'g',
);
/** A comma is the decimal sign: only three decimals with zeros at the end, and no list around, look like thousands. */
const CON_COMA = /(?<![\d.,])[1-9]\d{0,2},\d00(?![\d.,])/;
/** Somebody who writes 2.5 or 0.125 parts no thousands with that sign. */
const DECIMAL = /(?<![\d.,])(?:0\.\d+|\d+\.(?:\d{1,2}|\d{4,}))(?![\d.]|,\d)/;

/**
 * The numbers of a text whose point is read as the decimal one and may have parted thousands: «1.250», as it stands or
 * with a unit behind, in a formula's LaTeX too. None where another number shows what the point is.
 */
export const milesConPunto = (texto: string): string[] => (DECIMAL.test(texto) ? [] : (texto.match(CON_PUNTO) ?? []));

/** The same text with all those numbers as whole ones: «900; 1.050» is «900; 1050». */
export const sinPuntoDeMiles = (texto: string): string =>
  DECIMAL.test(texto) ? texto : texto.replace(CON_PUNTO, (n) => n.replace('.', ''));

/** Who wrote one thousand two hundred and fifty as «1.250» is told that the point is the decimal one. */
export function avisoDeMiles(texto: string): string | undefined {
  const [n = CON_COMA.exec(texto.replace(/\([^()]*\)/g, '()'))?.[0]] = milesConPunto(texto);
  if (!n) return undefined;
  const signo = n.includes('.') ? 'punto' : 'coma';
  return `«${n}» se leyó como ${coma(String(numeroEscrito(n)))}, no como ${n.replace(/[.,]/, '')}. Los miles se escriben sin ${signo}.`;
}

/** How the press is called that writes those numbers anew. */
export function botonDeMiles(texto: string): string {
  const distintos = new Set(milesConPunto(texto));
  const [n = ''] = distintos;
  return distintos.size > 1 ? 'Escribir todos sin punto' : `Escribir ${n.replace('.', '')}`;
}

/** What the program itself and other pages part thousands with; no key writes it between two items. */
const ESTRECHO = /(?<![\d.,])([1-9]\d{0,2}(?:[\u00a0\u2009\u202f]\d{3})+)(?!\d)/g;
/** No item begins with 0 and goes on: the 000 of «10 000» is part of its number, and blanks part thousands there. */
const CON_CEROS = /(?<![\p{L}\d_.,])[1-9]\d{0,2} 0\d\d(?!\d)/u;
const CORTO = /(?<![\p{L}\d_.,])(?:[1-9]\d?(?: \d{3}(?!\d))(?: 0\d\d(?!\d))*|[1-9]\d\d(?: 0\d\d(?!\d))+)/gu;
const LARGO = /(?<![\p{L}\d_.,])[1-9]\d{0,2}(?: \d{3}(?!\d))+/gu;

const sinBlancos = (cifras: string): string => cifras.replace(/\s/g, '');

/** The numbers of a text in which blanks part other things too: «10 000 12 500» is 10000 12500, and «12 500» two numbers. */
export function juntaMilesSeguros(texto: string): string {
  const t = texto.replace(ESTRECHO, sinBlancos);
  return CON_CEROS.test(t) ? t.replace(CORTO, sinBlancos) : t;
}

/** «12 500 13 250», in lines too: a small number and one of three digits in turn, again and again, are thousands. */
const POR_TURNO = /^[1-9]\d? \d{3}(?:\s+[1-9]\d? \d{3})+$/;

/** Whoever wrote «12 150 14 160» and meant four numbers is told that they were read as two. */
export function avisoDeTurno(escrito: string): string | undefined {
  const texto = escrito.trim();
  if (/\n/.test(texto) || CON_CEROS.test(texto) || !POR_TURNO.test(texto)) return undefined;
  const [ultimo, ...otros] = juntaMiles(texto).split(/\s+/).reverse();
  return `«${texto}» se leyó como ${otros.reverse().join(', ')} y ${ultimo}. Si son ${2 * (otros.length + 1)} números, sepáralos con «;».`;
}

/** Pairs, one a line, whose second number has a blank inside: «1 10 500». */
const PAR_CON_MILES = /^(\s*\S+[\s;]+[1-9]\d?) (\d{3})\s*$/;
export function juntaMilesDePares(texto: string): string {
  const lineas = texto.split('\n');
  const asi = lineas.length > 1 && lineas.every((l) => !l.trim() || PAR_CON_MILES.test(l));
  return juntaMilesSeguros(asi ? lineas.map((l) => l.replace(PAR_CON_MILES, '$1$2')).join('\n') : texto);
}

/** The same for a list: where semicolons, or commas with a blank, part its items, a blank does not. */
export const juntaMiles = (texto: string): string =>
  /;|,\s/.test(texto) || POR_TURNO.test(texto.trim())
    ? texto.replace(ESTRECHO, sinBlancos).replace(LARGO, sinBlancos)
    : juntaMilesSeguros(texto);

/** «1.234,5» and «1.234.567» can be one number only. */
const SEGUROS = /(?<![\p{L}\d_.,])[1-9]\d{0,2}(?:(?:\.\d{3})+(?=,\d)|(?:\.\d{3}){2,}(?![\d.,]))/gu;

export const sinPuntosSeguros = (texto: string): string => texto.replace(SEGUROS, (n) => n.replaceAll('.', ''));
