import { numeroEscrito } from '../../../core/comun/bloque';
import { coma } from '../../../core/comun/texto';

/** What makes a point a decimal one for sure: «1.250·10^3», «1.250e3», and the uncertain digits of «1.250(2)». */
const CON_ORDEN = String.raw`(?:[eE][+\-−]?\d|\(\d+\)|\s*(?:[·×*x]|\\cdot|\\times)\s*10\s*(?:\^|[⁻⁰¹²³⁴-⁹]))`;
/** Exactly three digits behind a single point. */
const CON_PUNTO = new RegExp(String.raw`(?<![\d.,}_])[1-9]\d{0,2}\.\d{3}(?!\d|[.,]\d|\{,\}|\\,\d|${CON_ORDEN})`, 'g');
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
